#include "zorva_core/session/chat_realm.h"

namespace Zorva {

SpaceCore* ChatRealm::GetSpace(uint32_t id) {
    if (id == responses.Table().id) return &responses;
    return id == rooms.Table().id ? &rooms : nullptr;
}

void ChatRealm::Reset() {
    commands.Clear();
    responses.Clear();
    rooms.Clear();
    AcceptChanges();  // the clock goes on, or old marks would count as new ones
}

}  // namespace Zorva
