#include "zorva_core/rules/field/fight/lasting_powers.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/player/limited_rules.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::LastingPowers {
namespace {

EntityAction DropWhen(bool isOver) { return isOver ? EntityAction::DropComponents : EntityAction::Keep; }

bool IsHit(const Arena& field, const Entity<Field>& agent) {
    for (const auto& [record, hit, victim] : field.With(Field::damage, Field::reference))
        if (victim.target == agent.Id()) return true;
    return false;
}

bool GivesAway(const Arena& field, const Entity<Field>& agent) {
    const auto& me = field.world.me();
    const ActivityType activity = agent[Field::activity].type;
    return field.world.input().Has(Input::clearStealth) || me.Has(User::dialog) ||
           (activity != ActivityType::Move && activity != ActivityType::CastStealth) ||
           (me.Has(User::toxicity) && FieldExtensions::IsAtMax(me[User::toxicity])) || IsHit(field, agent);
}

}  // namespace

EntityAction EndShield(Arena& field, Entity<Field>&, const Field::Shield& shield) {
    return DropWhen(field.Now() >= shield.tick || shield.val == 0);
}

EntityAction EndJammer(Arena& field, Entity<Field>&, const Field::Jammer& jammer) {
    return field.Now() >= jammer.tick ? EntityAction::DropEntity : EntityAction::Keep;
}

EntityAction EndControl(Arena& field, Entity<Field>& agent, const Field::Control& control) {
    const bool isOver = field.Now() >= control.tick;
    if (isOver && agent.Has(Field::enemy)) agent.Set(Field::enemy, {control.team});
    return DropWhen(isOver);
}

void Jam(Arena& field) {
    for (auto [agent, kind] : field.With(Field::agent)) {
        bool isJammed = false;
        for (const auto& [source, jammer] : field.With(Field::jammer))
            isJammed = isJammed || jammer.r > FieldExtensions::DistanceTo(agent, source);
        agent.Set(Field::jammed, isJammed);
    }
}

void PoisonSneaker(Arena& field) {
    constexpr uint32_t pause = 20;
    auto& agent = field.world.MyAgent();
    if (!agent.Has(Field::stealth) || agent[Field::stealth].nextToxicityIncTick > field.Now()) return;
    if (field.world.me().Has(User::toxicity)) FieldExtensions::Increment(*field.world.me().Edit(User::toxicity), 1);
    agent.Edit(Field::stealth)->nextToxicityIncTick = field.Now() + pause;
}

void EndStealth(Arena& field) {
    constexpr uint32_t grace = 5;
    auto& agent = field.world.MyAgent();
    if (!agent.Has(Field::stealth)) return;
    const Tick end = agent[Field::stealth].removeTick;
    if (end == Tick::Zero) {
        if (GivesAway(field, agent)) agent.Edit(Field::stealth)->removeTick = field.Now() + grace;
    } else if (end < field.Now()) {
        agent.Remove(Field::stealth);
    }
}

}  // namespace Zorva::LastingPowers
