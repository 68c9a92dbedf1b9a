/*
 * Gives agents a battle mode and takes it back when the fighting is over. Maintain and Enter write
 * it with an open end, which also wipes out any end that Leave has set. Leave turns the open end
 * into a tick and drops the mode once that tick has come.
 */
#include "zorva_core/rules/field/fight/battle_mode_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::BattleModeRules {
namespace {

// When battle mode ends: at a tick, or …
constexpr Tick openEnded{0};
constexpr Tick withNextStep{1};

}  // namespace

void Maintain(Arena& field) {
    auto& agent = field.world.MyAgent();
    if (field.info.Has(FieldInfo::noShoot) || !agent.Has(Field::activity)) return;
    if (AgentExtensions::IsMovable(agent[Field::activity].type)) agent.Set(Field::battleMode, {openEnded});
}

void Enter(Arena& field) {
    if (field.info.Has(FieldInfo::noShoot)) return;
    for (auto [agent, activity] : field.With(Field::activity))
        if (AgentExtensions::IsBattleable(activity.type) && !FieldExtensions::GetMobInfo(field, agent).Has(MobInfo::battleModeOff))
            agent.Set(Field::battleMode, {openEnded});
}

EntityAction Leave(Arena& field, Entity<Field>& agent, const Field::BattleMode& mode) {
    constexpr uint32_t afterglow = 5;
    const auto& input = field.world.input();
    const bool isPlayer = agent.Has(Field::player), isMaintained = input.Has(Input::maintainBattleMode);
    const auto* activity = agent.Get(Field::activity);
    if (!activity || !AgentExtensions::IsMovable(activity->type)) return EntityAction::DropComponents;
    if (isPlayer && field.world.me().Has(User::dialog)) return EntityAction::DropComponents;

    // A player who stands still keeps the mode however long he stands, as each call only sets the
    // end to tick 1. Once he moves, 1 lies in the past and the mode goes.
    if (isPlayer && !isMaintained && !input.Has(Input::move)) {
        agent.Set(Field::battleMode, {withNextStep});
    } else if (mode.removeTick != openEnded) {
        if (mode.removeTick <= field.Now()) return EntityAction::DropComponents;
    } else if (!(isPlayer && isMaintained) && !AgentExtensions::IsBattleable(activity->type)) {
        // Who is found no longer fighting at tick 100 gets 105 and leaves then, unless Enter opens
        // the end again.
        agent.Set(Field::battleMode, {field.Now() + afterglow});
    }
    return EntityAction::Keep;
}

}  // namespace Zorva::BattleModeRules
