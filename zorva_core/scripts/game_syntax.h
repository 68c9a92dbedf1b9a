#pragma once
#include "velmora/scripts/syntax.h"

/// The game's own nodes as script authors write them.
namespace Zorva::Syntax {
using namespace Velmora::Script::Syntax;

/// An item stack whose values are scripts; a value without one is left to the item.
struct ScriptedStack {
    int16_t item = 0;
    Node count, durability, armor, damage, charge, color;
};

/// Adds to the inventory of the owner.
Node InventoryAdd(ScriptedStack stack);
Node MoneyPool(Node coins, Node creds, Node tokens);
Node ItemPool(ScriptedStack stack);
Node IsItemUsed(uint32_t item);
Node IsTaskActive(uint32_t task);
Node ChestPool(uint32_t chest);
Node MobPool(uint32_t mob);

}  // namespace Zorva::Syntax
