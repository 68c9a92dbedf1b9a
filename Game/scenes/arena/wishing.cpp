#include "Game/scenes/arena/wishing.h"

#include <numbers>

#include "Game/app/intents.h"
#include "Game/scenes/arena/arena_scene.h"

namespace Game {

/// The camera looks along the diagonal of the ground, and the stick goes with what the player sees.
void WishToMove(ArenaScenePresenter& arena) {
    if (arena.hud.dpad.status() == ButtonStatus::Push) arena.flow.intent.startMove = true;
    const Vec2 right = arena.hud.stick, push{right.x, -right.y};
    if (push.x * push.x + push.y * push.y < 0.0001f) return;
    constexpr float half = 1 / std::numbers::sqrt2_v<float>;
    arena.flow.intent.move = {(push.x + push.y) * half, (push.y - push.x) * half};
}

void EndPushes(ArenaScenePresenter& arena) {
    for (HudButton* button : {&arena.hud.attack, &arena.hud.reload, &arena.hud.interact, &arena.hud.superHit, &arena.hud.dpad})
        button->Flush();
}

}  // namespace Game
