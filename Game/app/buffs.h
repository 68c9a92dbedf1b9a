#pragma once
#include <cstdint>
#include <vector>

#include "velmora/ecs/system.h"
#include "velmora/fixed.h"
#include "velmora/tick.h"

namespace Zorva {
class ZorvaCore;
}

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

/// Finds in every tick what the player is under, the oldest first.
class BuffSystem : public Velmora::ISystem {
public:
    explicit BuffSystem(const Zorva::ZorvaCore& core) : _core(core) {}
    void Execute() override;

    std::vector<BuffData> activeBuffs;

private:
    const Zorva::ZorvaCore& _core;
};

}  // namespace Game
