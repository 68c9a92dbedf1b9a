#pragma once
#include "zorva_core/world/arena.h"

/// Whom mobs turn on. All who are in a team do it alike, so mobs of different teams fight each other too.
namespace Zorva::AggressionRules {

/// The aggressive ones hunt whoever is nearest, wherever he is.
EntityAction Hunt(Arena& field, Entity<Field>& mob, const Marker&);
/// Who is hit turns on who hit him. Only a player can draw a mob away from another target.
EntityAction TurnOnAttacker(Arena& field, Entity<Field>&, const Field::Damage& hit, const Field::Reference& victim);
/// A noise lasts a tick and startles those who can see where it came from.
EntityAction Startle(Arena& field, Entity<Field>& noisy, const Marker&);
/// A mob that has lost sight of its target, or has been after it for long, may choose another.
EntityAction Hesitate(Arena& field, Entity<Field>& mob, const Field::Agro& agro);
/// Who is free to choose turns on the nearest enemy in sight.
EntityAction Notice(Arena& field, Entity<Field>& mob, const Field::Enemy& side, const Field::Aware& senses);
/// A moment after it has found a target, a mob calls those of its team who stand nearby.
EntityAction CallAllies(Arena& field, Entity<Field>& mob, const Field::BattleCry& cry);

}  // namespace Zorva::AggressionRules
