#pragma once
#include "Game/figures/characters.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Game {

/// What a kind of weapon looks and sounds like in somebody's hand.
struct WeaponView {
    WeaponStyle style;
    bool isLit;  // it shoots light instead of lead
    Arm arm;
    WeaponSound sound;
    std::string_view hit, shot = {};  // what is seen where it lands, and what leaves its barrel
    float weight = 1;                 // how hard a blow pushes the picture
    SoundName shell = {};             // that it throws out
    int shells = 0;
};
/// Of what is no weapon, the bare hands.
const WeaponView& WeaponViewOf(const Entity<ItemInfo>& weapon);

}  // namespace Game
