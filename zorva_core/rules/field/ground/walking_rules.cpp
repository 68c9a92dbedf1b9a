#include "zorva_core/rules/field/ground/walking_rules.h"
#include <vector>
#include "velmora/navigation/nav_grid_extensions.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::FieldExtensions {
namespace {

constexpr int ticksPerSecond = 10;

void Approach(Arena& field, Entity<Field>& agent, FixedPoint target, Fixed velocity) {
    const FixedPoint way = target - GetPosition(agent);
    MoveAlong(field, agent, way.Normalized() * Fixed::Min(velocity / ticksPerSecond, way.Magnitude()));
}

void StepAround(const Arena& field, Entity<Field>& agent, FixedPoint target, NavGridLayer layer) {
    constexpr uint32_t searchSteps = 200;
    thread_local std::vector<FixedPoint> path;  // kept, so that a crowd on its way allocates nothing
    field.grid.Navigate(GetPosition(agent), target, layer, path, searchSteps);
    StepAlong(agent, path);
}

}  // namespace

void MoveAlong(Arena& field, Entity<Field>& agent, FixedPoint dir) {
    const FixedPoint from = GetPosition(agent.Ensure(Field::placement));
    SetPlacement(agent, {NavGridExtensions::MoveAlong(field.grid, from, dir), dir});
}

void StepTowards(Arena& field, Entity<Field>& agent, FixedPoint target) {
    if (agent.Has(Field::placement, Field::velocity)) Approach(field, agent, target, agent[Field::velocity].velocity);
}

void StepTowards(Arena& field, Entity<Field>& agent, const Entity<Field>& target) {
    if (target.Has(Field::placement)) StepTowards(field, agent, GetPosition(target));
}

void MoveTowards(Arena& field, Entity<Field>& agent, const Entity<Field>& target, Fixed velocity) {
    if (agent.Has(Field::placement) && target.Has(Field::placement)) Approach(field, agent, GetPosition(target), velocity);
}

void StepAlong(Entity<Field>& agent, std::span<const FixedPoint> path) {
    FixedPoint at = GetPosition(agent.Ensure(Field::placement));
    if (!agent.Has(Field::velocity)) return;
    Fixed left = agent[Field::velocity].velocity / ticksPerSecond;
    FixedPoint dir;
    for (size_t i = 1; i < path.size(); ++i) {
        dir = path[i] - at;
        const Fixed length = dir.Magnitude();
        if (left <= length) {
            at = at + dir.Normalized() * left;
            break;
        }
        left -= length;
        at = path[i];
    }
    SetPlacement(agent, {at, dir});
}

bool TryMoveTo(Arena& field, Entity<Field>& agent, FixedPoint target) {
    if (!agent.Has(Field::placement)) return false;
    if (!AgentExtensions::TryStartActivity(field, agent, ActivityType::Move)) return true;
    const NavGridLayer inTheWay = GetMobInfo(field, agent).Has(MobInfo::flying) ? NavGridLayer::Shot : NavGridLayer::Walk;
    if (field.grid.Raycast(GetPosition(agent), target, inTheWay).isOk)
        StepTowards(field, agent, target);
    else
        StepAround(field, agent, target, NavGridLayer::Walk);
    return true;
}

bool TryNavigateTo(Arena& field, Entity<Field>& agent, FixedPoint target, NavGridLayer layer) {
    if (!AgentExtensions::IsMovable(agent[Field::activity].type)) return false;
    StepAround(field, agent, target, layer);
    return true;
}

EntityAction UpdateVelocity(Arena& field, Entity<Field>& agent, const Stats& stats, const Agent& kind) {
    const auto* design = field.world.refs.mobs[kind.mobId].Get(MobInfo::stats);
    if (!design) return EntityAction::DropEntity;
    constexpr Fixed creeping = 1.8;
    const bool isCreeping = agent.Has(Field::stealth) && agent[Field::stealth].removeTick == Tick::Zero;
    const Fixed bonus = Fixed::FromPercent(int64_t{100} + stats.speed);
    agent.Set(Field::velocity,
              {isCreeping ? creeping : design->speed * (bonus * AgentExtensions::GetDecreaseFactorByActivity(field, agent))});
    return EntityAction::Keep;
}

void Move(Arena& field, const Input::Move& command) {
    auto& me = field.world.me();
    auto& agent = field.world.MyAgent();
    if (me.Has(User::dialog) || me.Has(User::cutScene) || !agent.Has(Field::activity)) return;
    if (!AgentExtensions::IsMovable(agent[Field::activity].type) && !AgentExtensions::TryStartActivity(field, agent, ActivityType::Move))
        return;
    if (!agent.Has(Field::velocity)) return;
    constexpr FixedPoint most(1000, 1000);  // beyond it lengths are no longer exact, and one would run
    FixedPoint dir = FixedPoint(command.dx, command.dy).Clamp(-most, most);
    if (dir.SqrMagnitude() > 1) dir = dir.Normalized();
    MoveAlong(field, agent, dir * (agent[Field::velocity].velocity / ticksPerSecond));
}

}  // namespace Zorva::FieldExtensions
