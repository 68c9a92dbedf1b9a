#include "Game/scenes/arena/play/walking.h"

#include "Game/scenes/arena/arena_scene.h"
#include "zorva_core/rules/field/ground/placement_rules.h"

namespace Game {
namespace {

void Step(ArenaScenePresenter& arena, FixedPoint way) { arena.flow.core.ops().Move(way.x, way.y); }

}  // namespace

Fixed StepOf(const ArenaScenePresenter& arena) {
    constexpr Fixed usual = 3.5;
    const auto* velocity = arena.myAgent->Get(Field::velocity);
    return (velocity ? velocity->velocity : usual) / 10;
}

void WalkTowards(ArenaScenePresenter& arena, FixedPoint place, Fixed distance) {
    const FixedPoint me = FieldExtensions::GetPosition(*arena.myAgent);
    const FixedPoint way = place - me;
    const auto free = arena.myField->grid.Raycast(me, place, NavGridLayer::Walk);
    const bool isNear = way.Magnitude() < distance;  // and still not there: a wall stands between
    if ((isNear && !free.isOk) || (place - free.pos).Magnitude() >= distance) return WalkAround(arena, place);
    const Fixed step = StepOf(arena);
    Step(arena, way.Magnitude() > step ? way.Normalized() : way / step);  // the last step is a shorter one
}

void WalkTowards(ArenaScenePresenter& arena, const Entity<Field>& target, Fixed distance) {
    WalkTowards(arena, FieldExtensions::GetPosition(target), distance + target[Field::thickness].radius);
}

void WalkAround(ArenaScenePresenter& arena, FixedPoint place) {
    constexpr uint32_t searchSteps = 200;
    static thread_local std::vector<FixedPoint> path;  // kept, so that walking allocates nothing
    arena.myField->grid.Navigate(FieldExtensions::GetPosition(*arena.myAgent), place, NavGridLayer::Walk, path, searchSteps);
    if (path.size() >= 2) Step(arena, (path[1] - path[0]).Normalized());
}

IntentAction Walk(ArenaScenePresenter& arena, const IntentSpace::Move& way) {
    IntentSpace& wishes = arena.flow.intent;
    if (wishes.action && (wishes.action->type == ActionIntentType::Interact || wishes.action->type == ActionIntentType::Leave))
        wishes.action.reset();
    wishes.popup.reset();
    wishes.emote.reset();
    Step(arena, {Fixed(way.x), Fixed(way.y)});
    return IntentAction::Drop;
}

IntentAction StartWalking(ArenaScenePresenter& arena) {
    auto& action = arena.flow.intent.action;
    if (action && action->type == ActionIntentType::Cast) action.reset();
    return IntentAction::Drop;
}

}  // namespace Game
