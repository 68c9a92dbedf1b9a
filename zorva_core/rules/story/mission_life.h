#pragma once
#include "zorva_core/rules/upkeep/countdown_systems.h"

/// When missions come up, and what is left of them.
namespace Zorva {

/// Counts the time that the player spends in ordinary places. Each time it is up there may be a mission.
class MissionTimeoutSystem : public ExpiringComponentSystem {
public:
    using ExpiringComponentSystem::ExpiringComponentSystem;

private:
    Edit<Expiring> GetExpiringComp() override;
    bool IsActive() override;
    uint32_t GetTimeout() override;
    void OnExpired() override;
};

namespace MissionLife {

/// A new day has room for new missions.
void CountDays(ZorvaWorld& world);
/// The chance grows each time that none has come.
void TryStart(ZorvaWorld& world);
/// Once the player has left a mission that is over, its place goes; only what the day has brought is remembered.
void CleanUp(ZorvaWorld& world);

}  // namespace MissionLife
}  // namespace Zorva
