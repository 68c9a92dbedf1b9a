#pragma once
#include <functional>
#include <string_view>
#include <vector>
#include "zorva_core/rules/upkeep/countdown_systems.h"
#include "zorva_core/world/arena.h"

/// More enemies for a player who stays in a field: the police of a tense district, who else passes by, and those whom a mob calls. A
/// script says who comes, and they come where the player does not see it.
namespace Zorva {
namespace FieldExtensions {

/// The nearest point for such enemies that is not right beside the agent; nobody where there is none.
const Entity<SpawnInfo>& FindClosestButNotVisiblePvePointToAgent(const Arena& field, const Entity<Field>& agent);

/// Runs the script, makes the mobs that it chooses, each at the next point, and turns them on the player. Whoever gets no point does
/// not come.
std::vector<Entity<Field>*> SpawnAttackers(Arena& field, std::string_view script,
                                           const std::function<const Entity<SpawnInfo>&()>& nextPoint);

}  // namespace FieldExtensions

/// Where the district is angry at the player, waves hunt him. How many, how often and who depends on its star.
class TensionSpawnSystem : public ExpiringComponentSystem {
public:
    explicit TensionSpawnSystem(Arena& field) : ExpiringComponentSystem(field.world), _field(field) {}

private:
    struct TensionParams {
        Fixed spawnChance;
        uint8_t tensionLimit;
        std::string_view tensionWave;
        uint32_t firstCooldown, defaultCooldown;
    };
    TensionParams GetTensionParams() const;

    Edit<Expiring> GetExpiringComp() override;
    bool IsRunning() override;
    bool IsActive() override;
    uint32_t GetTimeout() override;
    void OnExpired() override;

    Arena& _field;
};

/// Some places have passers-by. A roll that brings nobody counts as well, so that it grows quiet in the end.
class PveSystem : public ExpiringComponentSystem {
public:
    explicit PveSystem(Arena& field) : ExpiringComponentSystem(field.world), _field(field) {}

private:
    Edit<Expiring> GetExpiringComp() override;
    bool IsRunning() override;
    bool IsActive() override;
    uint32_t GetTimeout() override;
    void OnExpired() override;

    Arena& _field;
};

/// When several mobs chase the player and cannot get hold of him, one of them may call for help. Who jams the call is left alone,
/// until the next one tries.
namespace BackupRules {

void Watch(Arena& field);
ActivityAction Call(Arena& field, Entity<Field>& mob, Tick started);
void Answer(Arena& field);

}  // namespace BackupRules
}  // namespace Zorva
