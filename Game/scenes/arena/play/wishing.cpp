#include "Game/scenes/arena/play/wishing.h"

#include <numbers>

#include "Game/Popups/popup_manager.h"
#include "Game/app/intents.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/huds/arena_notify.h"
#include "Game/scenes/arena/huds/controls.h"
#include "Game/scenes/arena/play/hints.h"
#include "Game/scenes/arena/play/targets.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

void Wish(ArenaScenePresenter& arena, ActionIntentType type, uint32_t target = 0) { arena.flow.intent.action = {type, target}; }

/// Once for each push.
void TellIfStunned(ArenaScenePresenter& arena, const HudButton& button) {
    if (button.status() == ButtonStatus::Push && arena.myAgent->Has(Field::stun)) arena.hud.notify->Show(Tr("notify.player.stunned"));
}

}  // namespace

/// The camera looks along the diagonal of the ground, and the stick goes with what the player sees.
void WishToMove(ArenaScenePresenter& arena) {
    if (arena.hud.controls->dpad.status() == ButtonStatus::Push) arena.flow.intent.startMove = true;
    const Vec2 push{arena.hud.controls->stick.x, -arena.hud.controls->stick.y};
    if (push.x * push.x + push.y * push.y < 0.0001f) return;
    constexpr float half = 1 / std::numbers::sqrt2_v<float>;
    arena.flow.intent.move = {(push.x + push.y) * half, (push.y - push.x) * half};
}

void WishToInteract(ArenaScenePresenter& arena) {
    if (arena.hud.controls->interact.status() != ButtonStatus::Push) return;
    if (const uint32_t target = arena.arenaWorld.currentInteractionTarget)
        Wish(arena, ActionIntentType::Interact, target);
    else if (IsLeaving(arena))
        Wish(arena, ActionIntentType::Leave);
    else
        arena.hud.notify->Show(Tr("notify.nothing_to_use"), 0, ArenaNotifyManager::Mode::NotImportant);
}

/// Whoever goes on pressing goes on with the next enemy. He does not strike the air when there is none left.
void WishToAttack(ArenaScenePresenter& arena) {
    HudControls& controls = *arena.hud.controls;
    const uint32_t target = arena.arenaWorld.currentAttackTarget;
    if (!IsPressed(controls.attack.status())) {
        controls.hadTarget = false;
        return;
    }
    arena.flow.intent.battleMode = true;
    if (target || !controls.hadTarget) Wish(arena, ActionIntentType::Attack, target);
    controls.hadTarget |= target != 0;
}

/// An empty weapon is loaded when one would shoot with it.
void WishToReload(ArenaScenePresenter& arena) {
    const HudControls& controls = *arena.hud.controls;
    const auto weapon = AttackExtensions::GetWeapon(*arena.myField, *arena.myAgent);
    const auto* charge = weapon.info.Get(ItemInfo::charge);
    if (!charge) return;
    const bool isAsked = IsPressed(controls.reload.status()) && weapon.stack.charge < charge->capacity;
    const bool isNeeded = IsPressed(controls.attack.status()) && weapon.stack.charge == 0;
    if ((isAsked || isNeeded) && (*arena.myAgent)[Field::activity].type != ActivityType::Reload) Wish(arena, ActionIntentType::Reload);
    TellIfStunned(arena, controls.reload);
}

void WishToCast(ArenaScenePresenter& arena) {
    if (const auto slot = arena.hud.controls->cast.TakeChosen())
        arena.flow.intent.action = {ActionIntentType::Cast, arena.arenaWorld.currentAttackTarget, *slot};
}

void WishToSuperHit(ArenaScenePresenter& arena) {
    const HudButton& button = arena.hud.controls->superHit;
    if (!IsPressed(button.status())) return;
    arena.flow.intent.battleMode = true;
    arena.hud.hints->superHit.TryStop();
    const auto weapon = AttackExtensions::GetWeapon(*arena.myField, *arena.myAgent);
    const auto* activity = arena.myAgent->Get(Field::activity);
    const bool canStrike = activity && !AgentExtensions::IsSuperHitCast(activity->type) && weapon.stack.durability != 0;
    if (canStrike && !arena.world.me().Has(User::superHitBlock))
        Wish(arena, ActionIntentType::CastSuperHit, arena.arenaWorld.currentAttackTarget);
    TellIfStunned(arena, button);
}

void DropWishesWhileBusy(ArenaScenePresenter& arena) {
    if (!arena.world.me().Has(User::dialog) && !arena.flow.popup.isAnyOpened() && !arena.myAgent->Has(Field::corpse)) return;
    arena.flow.intent.action.reset();
    arena.flow.intent.move.reset();
}

void EndPushes(ArenaScenePresenter& arena) {
    HudControls& controls = *arena.hud.controls;
    for (HudButton* button : {&controls.attack, &controls.reload, &controls.interact, &controls.superHit, &controls.dpad}) button->Flush();
}

}  // namespace Game
