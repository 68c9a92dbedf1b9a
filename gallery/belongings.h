#pragma once
#include <string_view>
#include <vector>

#include "zorva_core/world/arena.h"

/// What a player has and finds, for pages and whoever tries them.
namespace Gallery {

/// One piece is broken, and another one nearly.
void Equip(Zorva::ZorvaWorld& world);
/// He has been asked for this and that.
void Employ(Zorva::ZorvaWorld& world);

/// Something that the player can use, where he stands.
Zorva::Entity<Zorva::Field>& Put(Zorva::ZorvaWorld& world, Zorva::Interaction use);
/// One of everything that can be used, all in one place.
std::vector<Zorva::Entity<Zorva::Field>*> PutThings(Zorva::ZorvaWorld& world);
struct ShownThing {
    std::string_view name;
    Zorva::Entity<Zorva::Field>* thing;
};
/// Shops and machines as they are when they are full, and when there is little left.
std::vector<ShownThing> PutShops(Zorva::ZorvaWorld& world);

}  // namespace Gallery
