#pragma once
#include "Game/app/intent_system.h"
#include "Game/names.h"
#include "velmora/geometry/fixed_point.h"

namespace Game {

class ArenaScenePresenter;

/// How far the player gets in a tick.
Fixed StepOf(const ArenaScenePresenter& arena);
/// One step nearer, around what is in the way, until a straight walk ends within that distance. Nothing where no way leads.
void WalkTowards(ArenaScenePresenter& arena, FixedPoint place, Fixed distance);
/// The same to the rim of a thing.
void WalkTowards(ArenaScenePresenter& arena, const Entity<Field>& target, Fixed distance);
/// One step of the way around, whether or not a straight one would do.
void WalkAround(ArenaScenePresenter& arena, FixedPoint place);

/// The stick leads: what the player was on his way to do is off, but for a fight.
IntentAction Walk(ArenaScenePresenter& arena, const IntentSpace::Move& way);
/// Who touches the stick anew does not want to walk to the one at whom he aims a perk.
IntentAction StartWalking(ArenaScenePresenter& arena);

}  // namespace Game
