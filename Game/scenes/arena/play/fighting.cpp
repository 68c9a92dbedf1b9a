#include "Game/scenes/arena/play/fighting.h"

#include "Game/app/vibrator.h"
#include "Game/language/deny_terms.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/huds/arena_notify.h"
#include "Game/scenes/arena/huds/controls.h"
#include "Game/scenes/arena/play/walking.h"
#include "Game/sound/sound_manager.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/fight/cast_rules.h"
#include "zorva_core/rules/field/fight/powers.h"
#include "zorva_core/rules/field/fight/super_hit_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

using enum IntentAction;
using Target = const Entity<Field>&;

constexpr auto notImportant = ArenaNotifyManager::Mode::NotImportant;

/// The stick is pulled.
bool IsWalking(const ArenaScenePresenter& arena) { return arena.flow.intent.move.has_value(); }
bool CanFightHere(const ArenaScenePresenter& arena) { return !arena.myField->info.Has(FieldInfo::noShoot); }

template <class Result>
void TellWhyNot(ArenaScenePresenter& arena, Result result) {
    if (const auto term = GetDenyTerm(result); !term.empty()) arena.hud.notify->Show(TrKey(term), 0, notImportant);
}

/// Straight up to the target, and in the last tick no farther than the weapon needs.
void StepStraight(ArenaScenePresenter& arena, Target target, Fixed gap) {
    const Fixed step = StepOf(arena);
    FixedPoint way = FieldExtensions::DirectionTo(*arena.myAgent, target);
    if (gap < step) way = way * (gap / step);
    arena.flow.core.ops().Move(way.x, way.y);
}

IntentAction Attack(ArenaScenePresenter& arena, Target target) {
    const Arena& field = *arena.myField;
    const auto& me = *arena.myAgent;
    const auto weapon = AttackExtensions::GetWeapon(field, me);
    if (!weapon || weapon.IsDischarged()) return Drop;
    if (const auto result = AttackExtensions::CanAttack(field, me, target); result != CanAttackResult::Ok) {
        TellWhyNot(arena, result);
        return Drop;
    }
    const Fixed gap = FieldExtensions::DistanceTo(me, target) - weapon.Design().range;
    const bool isInSight = !target || FieldExtensions::RaycastTo(field, me, target, NavGridLayer::Shot).isOk;
    if (!target || (isInSight && gap <= 0)) {
        arena.flow.core.ops().Attack(target);
        return Drop;
    }
    if (IsWalking(arena)) return Drop;
    if (isInSight && gap <= FieldExtensions::RaycastTo(field, me, target, NavGridLayer::Walk).len)
        StepStraight(arena, target, gap);
    else
        WalkAround(arena, FieldExtensions::GetPosition(target));
    return Keep;
}

IntentAction Reload(ArenaScenePresenter& arena) {
    if (CanFightHere(arena)) {
        arena.flow.core.ops().Reload();
        arena.flow.intent.clearStealth = true;
    } else {
        arena.hud.notify->Show(Tr("notify.perks.not_battle_loc"), 0, notImportant);
    }
    return Drop;
}

IntentAction Deny(ArenaScenePresenter& arena, CanCastResult result) {
    TellWhyNot(arena, result);
    arena.flow.sound.PlaySound("ui_denied");
    return Drop;
}

IntentAction SuperHit(ArenaScenePresenter& arena, Target target) {
    const auto weapon = AttackExtensions::GetWeapon(*arena.myField, *arena.myAgent);
    if (!weapon) return Drop;
    const CanCastResult result = SuperHitExtensions::CanCastSuperHit(*arena.myField, target);
    if (result == CanCastResult::NeedAproach && target.Has(Field::placement) && !IsWalking(arena)) {
        WalkTowards(arena, target, weapon.Design().range);
        return Keep;
    }
    // Whoever holds the button, as on the run, hears it once.
    if (result != CanCastResult::Ok) return arena.hud.controls->superHit.status() == ButtonStatus::Hold ? Drop : Deny(arena, result);
    arena.flow.core.ops().CastSuperHit(target.Id());
    arena.flow.vibrator.TryVibrate(Vibrator::Type::ActivePerkUse);
    return Drop;
}

/// Unlike a blow it takes the stick from the player until he touches that anew.
IntentAction Cast(ArenaScenePresenter& arena, Target target, uint32_t slot) {
    const uint32_t id = PerkExtensions::GetActivePerkFromSlot(arena.world.me(), slot);
    const auto& perk = arena.world.refs.perks[id];
    const auto* level = arena.world.perks[id].Get(Perk::level);
    if (!perk || !level) {
        arena.hud.notify->Show(Tr("notify.perks.none"), 0, notImportant);
        arena.flow.sound.PlaySound("ui_denied");
        return Drop;
    }
    const CanCastResult result = UserExtensions::CanCast(*arena.myField, target, perk, level->val);
    if (result == CanCastResult::NeedAproach) {
        if (!target.Has(Field::placement)) return Drop;
        arena.flow.intent.move.reset();
        const Power* power = Power::Find(perk);
        WalkTowards(arena, target, power && power->aim ? power->aim->RangeOf(perk, level->val) : Fixed());
        return Keep;
    }
    if (result != CanCastResult::Ok) return Deny(arena, result);
    arena.flow.core.ops().Cast(uint8_t(slot), target);
    arena.flow.vibrator.TryVibrate(Vibrator::Type::ActivePerkUse);
    return Drop;
}

}  // namespace

IntentAction Fight(ArenaScenePresenter& arena, const IntentSpace::Action& wish) {
    IntentSpace& wishes = arena.flow.intent;
    wishes.popup.reset();
    wishes.emote.reset();
    wishes.clearActivity = true;
    const auto& target = (*arena.myField)[wish.targetId];
    switch (wish.type) {
        case ActionIntentType::Attack: return Attack(arena, target);
        case ActionIntentType::Reload: return Reload(arena);
        case ActionIntentType::Cast: return Cast(arena, target, wish.index);
        case ActionIntentType::CastSuperHit: return SuperHit(arena, target);
        case ActionIntentType::Interact:
        case ActionIntentType::Leave: break;
    }
    return Keep;
}

IntentAction Emote(ArenaScenePresenter& arena, const IntentSpace::Emote& wish) {
    arena.flow.core.ops().Emote(wish.type);
    return Drop;
}

IntentAction ClearActivity(ArenaScenePresenter& arena) {
    if (AgentExtensions::CanClearActivity(*arena.myAgent)) arena.flow.core.ops().ClearActivity();
    return Drop;
}

IntentAction ClearStealth(ArenaScenePresenter& arena) {
    if (arena.myAgent->Has(Field::stealth)) arena.flow.core.ops().ClearStealth();
    return Drop;
}

IntentAction MaintainBattleMode(ArenaScenePresenter& arena) {
    const auto& me = *arena.myAgent;
    if (!me.Has(Field::stealth) && AgentExtensions::IsMovable(me[Field::activity].type) && CanFightHere(arena))
        arena.flow.core.ops().MaintainBattleMode();
    return Drop;
}

}  // namespace Game
