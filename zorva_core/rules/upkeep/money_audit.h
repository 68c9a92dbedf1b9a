#pragma once
#include "velmora/ecs/system.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/world.h"

namespace Zorva {

/// Compares the player's money with what the tick's records say that he paid and earned. It mends nothing: a difference is a
/// rule that forgot to report, or reported another amount.
class MoneyAudit : public ISystem {
public:
    explicit MoneyAudit(ZorvaWorld& world) : _world(world) {}
    void Startup() override;
    void Execute() override;

private:
    ZorvaWorld& _world;
    User::Money _before;
};

}  // namespace Zorva
