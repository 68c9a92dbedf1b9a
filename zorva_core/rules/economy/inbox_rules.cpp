#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/spaces/inbox.h"

namespace Zorva {

Entity<Inbox>& InboxExtensions::Add(Space<Inbox>& inbox, const InventoryStack& stack) {
    return inbox.Add(Inbox::item, stack).Set(Inbox::created, {inbox.Now()}).Ensure(Inbox::unacked).Ensure(Inbox::disposable);
}

}  // namespace Zorva
