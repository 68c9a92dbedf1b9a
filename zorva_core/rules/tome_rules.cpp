#include "zorva_core/rules/tome_rules.h"
#include "zorva_core/core/refs_world.h"
#include "zorva_core/spaces/tome.h"

namespace Zorva::TomeExtensions {

TomePageState GetPageState(const Entity<Tome>& tome, uint32_t page) {
    return TomePageState(EntryAt(tome[Tome::content].pages, page - size_t{1}));
}

}  // namespace Zorva::TomeExtensions
