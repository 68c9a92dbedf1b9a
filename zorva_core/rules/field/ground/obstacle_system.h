#pragma once
#include <map>
#include "velmora/ecs/system.h"
#include "zorva_core/world/arena.h"

namespace Zorva {

/// Keeps what can move or vanish, such as cars and doors, in the way on the field's grid. What stays as it was costs the grid nothing.
class ObstacleSystem : public ISystem {
public:
    explicit ObstacleSystem(Arena& field) : _field(field) {}
    void Startup() override { Execute(); }
    void Execute() override;
    void Cleanup() override;

private:
    struct Standing {
        uint32_t gridId;
        Placement placement;
        Obstacle obstacle;
        bool isSeen;
    };

    Arena& _field;
    std::map<uint32_t, Standing> _standing;  // by entity
};

}  // namespace Zorva
