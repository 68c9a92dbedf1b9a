#pragma once
#include <optional>
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/world/arena.h"

namespace Zorva {

/// What an active perk does when somebody casts it, the player or a mob. The check, the activity and the plans of mobs read the
/// same row.
struct Power {
    struct Cast {
        Arena& field;
        Entity<Field>& caster;
        Entity<Field>& target;  // nobody, unless the power is aimed
        const PerkExtensions::PerkData& data;
        int32_t ticksLeft;  // until it takes effect
        uint32_t duration;
    };
    using Effect = void (*)(const Cast&);

    /// At whom it can be cast: an enemy, with nothing in between.
    struct Aim {
        std::optional<Fixed> range = {};  // as the perk's level has it when it is missing
        MobType onlyFor = MobType::None;  // everybody
        bool reachesFlying = true;
        NavGridLayer inTheWay = NavGridLayer::Walk;

        bool WorksOn(MobType type) const { return onlyFor == MobType::None || type == onlyFor; }
        Fixed RangeOf(const Entity<PerkInfo>& perk, int32_t level) const {
            return range ? *range : PerkExtensions::GetPerkData(perk, level).distance;
        }
    };

    PerkBonusType bonus;
    ActivityType activity;
    Effect effect = nullptr;      // in one tick of the cast
    Effect eachTick = nullptr;    // while it lasts
    std::optional<Aim> aim = {};  // without it the target does not matter

    /// Null for what cannot be cast.
    static const Power* Find(const Entity<PerkInfo>& perk);
};

}  // namespace Zorva
