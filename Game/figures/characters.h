#pragma once
#include <span>

#include "Game/figures/mesh_extension.h"
#include "Game/sound/sound_names.h"

namespace Game {

/// What a weapon sounds like. A name that is missing is silent.
struct WeaponSound {
    SoundName preAttack, attack, reload, impactToRobot, impactToFlesh;
};

/// A voice, with the steps and the bare hands that go with it.
struct AgentSoundGroup {
    SoundName constant, streetStep, buildingStep, agro, impact, death, fall;
    WeaponSound hands;
};

/// A mob's own look in 32 bits, four for each number. A number beyond a list starts again from its first entry.
struct MobLook {
    uint8_t legs = 0, torso = 0, head = 0, paint = 0, skinColor = 0, hairColor = 0;

    static constexpr MobLook FromPacked(uint32_t packed) {
        const auto at = [packed](int bit) { return uint8_t(packed >> bit & 15); };
        return {at(0), at(4), at(8), at(12), at(16), at(20)};
    }
    constexpr uint32_t Pack() const {
        return legs | uint32_t{torso} << 4 | uint32_t{head} << 8 | uint32_t{paint} << 12 | uint32_t{skinColor} << 16 |
               uint32_t{hairColor} << 20;
    }
};

/// What a head has on: one of the cuts for the eyes and the head, a style of hair and a beard, from 1; 0 leaves both to the model.
struct HeadVariant {
    uint8_t wear = 0, style = 0, beard = 0;
};

/// What the game knows of a mob besides his build: the clothes and colours of his people, and how they speak.
struct Character {
    std::string_view key;  // or how it begins
    std::span<const AgentSoundGroup> voices;
    std::span<const HeadVariant> heads;  // none: he wears what his model has
    std::span<const uint8_t> torsos, legs;
    MobPaintsPalette palette;
    bool isAugmented = false;

    /// The same seed always has the same voice. Silent without one.
    const AgentSoundGroup& GetGroupBy(uint32_t seed) const;
};
/// Of a model that nobody knows, what most people are.
const Character& CharacterOf(std::string_view key);

namespace MeshExtension {

/// A mob as his look says.
Tints DressMob(const Character& who, const MobLook& look);
/// A mob without one: his seed draws it, so that he looks the same on every device.
Tints DressMob(const Character& who, uint32_t seed);

}  // namespace MeshExtension
}  // namespace Game
