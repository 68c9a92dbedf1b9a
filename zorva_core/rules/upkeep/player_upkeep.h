#pragma once
#include "zorva_core/rules/upkeep/countdown_systems.h"
#include "zorva_core/spaces/user.h"

namespace Zorva {

/// Keeps the player's own state in line, tick by tick.
namespace PlayerUpkeep {

/// A new level heals, save the dead.
void Heal(ZorvaWorld& world);

// What follows from level, perks, clothes and food
void SetSpeed(ZorvaWorld& world);
void SetMaxHealth(ZorvaWorld& world);
void SetMaxCharge(ZorvaWorld& world);
void SetMaxToxicity(ZorvaWorld& world);
/// Slots that the player has no more stay until they are empty.
void SetInventorySize(ZorvaWorld& world);

// What ends by itself
void ExpireBonuses(ZorvaWorld& world);
void ExpireVoucher(ZorvaWorld& world);
void RemoveConsumeBlock(ZorvaWorld& world);
void RemoveSuperHitBlock(ZorvaWorld& world);

/// Gives the player new adverts to watch when their period is over.
void RenewAds(ZorvaWorld& world);

}  // namespace PlayerUpkeep

/// Makes the player hungry and takes poison out of him, point by point, while he is active in a field. Elsewhere the time stands
/// still for him.
class DecreaseStatsSystem : public ISystem {
public:
    explicit DecreaseStatsSystem(ZorvaWorld& world) : _world(world) {}
    void Startup() override;
    void Execute() override;

    /// Ticks for a point.
    uint32_t GetSatietyTimeout() const;
    uint32_t GetToxicityTimeout() const;

private:
    ZorvaWorld& _world;
};

/// Gives the player new attempts to rob other cars, as many as he can have, played or not.
class HackAttemptsIncreaseSystem : public TimeoutComponentSystem<User::HackCarTimeout> {
public:
    using TimeoutComponentSystem::TimeoutComponentSystem;

private:
    Edit<User::HackCarTimeout> GetTimeoutComp() override { return world.me().Edit(User::hackCarTimeout); }
    bool IsRunning() override;
    uint32_t GetTimeout() override;
    void OnActionTick() override { ++world.me().Edit(User::hackCarAttempts)->count; }
};

}  // namespace Zorva
