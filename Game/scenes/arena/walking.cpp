#include "Game/scenes/arena/walking.h"

#include "Game/scenes/arena/arena_scene.h"

namespace Game {

IntentAction Walk(ArenaScenePresenter& arena, const IntentSpace::Move& way) {
    IntentSpace& wishes = arena.flow.intent;
    if (wishes.action && (wishes.action->type == ActionIntentType::Interact || wishes.action->type == ActionIntentType::Leave))
        wishes.action.reset();
    wishes.popup.reset();
    wishes.emote.reset();
    arena.flow.core.ops().Move(Fixed(way.x), Fixed(way.y));
    return IntentAction::Drop;
}

IntentAction StartWalking(ArenaScenePresenter& arena) {
    auto& action = arena.flow.intent.action;
    if (action && action->type == ActionIntentType::Cast) action.reset();
    return IntentAction::Drop;
}

}  // namespace Game
