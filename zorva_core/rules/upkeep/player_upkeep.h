#pragma once
#include "velmora/ecs/system.h"
#include "zorva_core/world/world.h"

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

}  // namespace Zorva
