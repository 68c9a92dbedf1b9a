#pragma once
#include <array>
#include "zorva_core/items/inventory_stack.h"

namespace Zorva::Rewards {

/// What the player gets for trying the sister game.
inline constexpr std::array<InventoryStack, 3> FennicReward = {{
    {.itemId = 1052, .count = 1, .color = 49, .damage = 35},
    {.itemId = 1753, .count = 1, .armor = 125, .color = 26},
    {.itemId = 1032, .count = 1, .color = 49, .damage = 70},
}};

}  // namespace Zorva::Rewards
