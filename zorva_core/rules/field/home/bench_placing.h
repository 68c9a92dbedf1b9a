#pragma once
#include "velmora/ecs/system.h"
#include "zorva_core/world/arena.h"

namespace Zorva {

/// Puts the benches into the player's home that he has bought, each in its place; those that need parts come as building sites.
class BenchPlaceSystem : public ISystem {
public:
    explicit BenchPlaceSystem(Arena& field) : _field(field) {}
    void Startup() override;
    void Execute() override;

private:
    Arena& _field;
};

}  // namespace Zorva
