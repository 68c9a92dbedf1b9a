#pragma once
#include "zorva_core/world/arena.h"

/// Things that stand in a field and live on by themselves, whether the player is there or not.
namespace Zorva::FieldExtensions {

/// A charger regains its charge unit by unit, those included that were due while the player was away.
EntityAction RefillCharger(Arena& field, Entity<Field>& charger, const Field::Bench& bench, const Field::Cooldown& next,
                           const Limited& charge);
/// Shops get new goods in every period for those who have a pass; a new shop gets its first ones at once. Special offers do not always
/// come.
EntityAction RestockShop(Arena& field, Entity<Field>& counter, const Field::Shop& shop, const Field::Cooldown& last);
/// Some chests can be looked into only while something is in them.
EntityAction HideEmptyChest(Arena& field, Entity<Field>& chest, const Field::Chest& kind);

/// For when the player leaves: the way out is no target any more.
void UnmarkExit(Arena& field);

}  // namespace Zorva::FieldExtensions
