#include "zorva_core/rules/field/target_activities.h"
#include <algorithm>
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/vital_rules.h"
#include "zorva_core/rules/field/ground/chest_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/rules/player/limited_rules.h"
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/spaces/chest_info.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::Activities {
namespace {

/// A short move toward the target that takes effect in its middle.
template <class F>
ActivityAction Touch(Arena& field, Entity<Field>& agent, Tick started, F effect) {
    constexpr uint32_t middle = 3, end = 6;
    if (field.Now() >= started + end) return ActivityAction::Finish;
    auto& target = field[agent[Field::reference].target];
    if (!target) return ActivityAction::Keep;
    AgentExtensions::OrientTowards(agent, target);
    if (field.Now() == started + middle) effect(target);
    return ActivityAction::Keep;
}

}  // namespace

EntityAction OpenLock(Arena& field, Entity<Field>& lock, const Field::Progress& progress, const Field::Reference& looter) {
    auto& agent = field[looter.target];
    const ActivityType activity = agent[Field::activity].type;
    const bool isAtWork =
        (activity == ActivityType::Loot || activity == ActivityType::Unlock) && agent[Field::reference].target == lock.Id();
    if (!isAtWork) return EntityAction::DropComponents;
    if (progress.val < progress.max) ++lock.Edit(Field::progress)->val;
    if (progress.val < progress.max) return EntityAction::Keep;

    if (lock.Has(Field::chest)) {
        ChestExtensions::UnlockChestBy(field, lock, field.world.MyAgent());
        if (ChestExtensions::GetChestInfo(field, lock).Has(ChestInfo::autoCharge)) return EntityAction::DropComponents;
    } else {
        lock.Remove(Field::locked, Field::interactable);
    }
    AgentExtensions::StopActivity(agent);
    return EntityAction::DropComponents;
}

ActivityAction TakeCharge(Arena& field, Entity<Field>& agent, Tick started) {
    return Touch(field, agent, started, [&](Entity<Field>& chest) {
        const auto& info = ChestExtensions::GetChestInfo(field, chest);
        if (!info) return;
        auto& world = field.world;
        if (const auto* charge = info.Get(ChestInfo::autoCharge)) {
            const int32_t amount = Script::ToInt(world.script.Invoke(charge->script, agent));
            FieldExtensions::Increment(*world.me().Edit(User::charge), amount);
            if (amount != 0) world.events.Add(Event::notifyEvent, {NotifyTerm::ChargeTaken, uint32_t(amount)});
        }
        chest.Remove(Field::locked, Field::interactable);
        ChestExtensions::ReportOpened(world, info);
    });
}

ActivityAction FinishOff(Arena& field, Entity<Field>& agent, Tick started) {
    return Touch(field, agent, started, [&](Entity<Field>& target) {
        if (!target.Has(Field::fatality)) return;
        target.Set(Field::killer, {agent.Id()}).Remove(Field::fatality);
        const auto* prize = FieldExtensions::GetMobInfo(field, target).Get(MobInfo::fatality);
        if (!prize) return;

        auto& world = field.world;
        AgentExtensions::Heal(field, world.MyAgent(), PerkExtensions::GetPassiveBonus(world, PerkBonusType::Transfusion));
        const int32_t health = agent[Field::health].val, charge = agent[Field::charge].val;
        AgentExtensions::Heal(field, agent, prize->hp);
        AgentExtensions::Charge(agent, prize->charge);
        const auto gain = [](int32_t before, int32_t after, uint8_t most) {
            return uint32_t(std::clamp<int64_t>(int64_t{after} - before, 0, most));
        };
        world.events.Add(Event::finishOffEnd, {gain(health, agent[Field::health].val, prize->hp),
                                               gain(charge, agent[Field::charge].val, prize->charge), target.Id()});
    });
}

}  // namespace Zorva::Activities
