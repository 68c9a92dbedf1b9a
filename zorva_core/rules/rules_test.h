#pragma once
#include <gtest/gtest.h>
#include "zorva_core/core/arena.h"
#include "zorva_core/core/refs_world.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/user.h"

namespace Zorva {

/// A world in which rules are tried: the player, who has nothing and is nowhere, and no design data.
struct RulesTest : testing::Test {
    struct Lines : IQXLogger {
        std::vector<std::string> all;
        void Log(std::string_view message) override { all.emplace_back(message); }
        void LogError(std::string_view message) override { all.emplace_back(message); }
    };

    Lines log;
    ZorvaRefsWorld refs{log};
    ZorvaWorld world{refs, log};
    Entity<User>& me = world.me;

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
        for (size_t i = 0; i < content.size(); i++)
            bag.Set(i, {.itemId = static_cast<int16_t>(content[i].first), .count = content[i].second});
    }
};

}  // namespace Zorva
