#pragma once
#include <cstdint>

#include "velmora/fixed.h"
#include "velmora/tick.h"

namespace Game {

enum class BuffType : int32_t { Shock, Jammed, Heal, Detox, Hunger, FoodBonus, Lift, Shield };

/// An effect that the player is under.
struct BuffData {
    BuffType buffType{};
    Velmora::Tick tickAdded;
    uint32_t itemInfoRef = 0;  // the item that it comes from, if any
    Velmora::Fixed perkValue;
    uint32_t ticksTillFinish = 0;  // 0 if nobody knows
};

}  // namespace Game
