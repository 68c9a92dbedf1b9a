#include "Game/scenes/arena/play/showering.h"

#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/play/walking.h"
#include "zorva_core/rules/field/ground/placement_rules.h"

namespace Game {

IntentAction TakeShower(ArenaScenePresenter& arena, const IntentSpace::Shower& wish) {
    constexpr Fixed isThere = 0.05, aim = 0.01;
    constexpr int patience = 20;  // ticks
    IntentSpace& wishes = arena.flow.intent;
    const auto& shower = *wish.shower;
    if (!shower.Has(Field::placement)) return IntentAction::Drop;
    wishes.move.reset();
    wishes.action.reset();
    wishes.popup.reset();

    const FixedPlacement stands = FieldExtensions::GetPlacement(shower[Field::placement]);
    const FixedPoint before = stands.pos + stands.Forward();
    const Fixed left = (before - FieldExtensions::GetPosition(*arena.myAgent)).Magnitude();
    if (left <= isThere) {
        arena.flow.core.ops().Shower(shower, wish.isForAd);
        return IntentAction::Drop;
    }
    const bool isNearer = left < wish.left;
    if (!isNearer && wish.idleTicks >= patience) return IntentAction::Drop;
    WalkTowards(arena, before, aim);
    wishes.shower = {wish.shower, wish.isForAd, isNearer ? left : wish.left, isNearer ? 0 : wish.idleTicks + 1};
    return IntentAction::Keep;
}

}  // namespace Game
