#pragma once
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/arena.h"
#include "zorva_core/world/test_world.h"

namespace Zorva {

/// The world in which rules are tried, with short forms for what lies in an inventory.
struct RulesTest : TestWorld {
    RulesTest() { world.currentTick = {1000}; }

    /// What lies in the slots, by item and count.
    using Content = std::vector<std::pair<int, uint32_t>>;
    static Content ContentOf(const Inventory& inventory) {
        Content content;
        for (const auto& slot : inventory.slots) content.emplace_back(slot.stack.itemId, slot.stack.count);
        return content;
    }
    static void Fill(Bag bag, const Content& content) {
        bag.SetSize(content.size());
        for (size_t i = 0; i < content.size(); ++i) bag.Set(i, {.itemId = int16_t(content[i].first), .count = content[i].second});
    }
};

}  // namespace Zorva
