#pragma once
#include <span>

#include "Game/figures/parts_indices.h"
#include "platform/scene/person.h"
#include "velmora/ecs/entity.h"
#include "velmora/random/random.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
class ZorvaWorld;
}

namespace Game {

/// Each has two colours of skin.
enum class Race : uint8_t { European, Asian, AfroAmerican };

/// The colours of a family of mobs, and how often its people come from where.
struct MobPaintsPalette {
    struct MobColors {
        Rgba emission, primary, secondary;
    };
    struct MobRaceData {
        Race race;
        int weight;
    };
    std::span<const MobColors> paints;
    std::span<const MobRaceData> races;
};

/// Dresses figures. What comes back is seen large on a canvas, or taken over by a body in a scene:
///
///     ui.Canvas("figure", MeshExtension::Dress(world));
///     body.stance.tints = MeshExtension::Dress(agent, refs).tints;
///     body.stance.tints.arm = GetEquipPaint(refs.colors, weapon.color);
namespace MeshExtension {

Person Dress(const PartsIndices& parts, bool isMale, bool isAugmented, const Space<ColorInfo>& colors);
/// With the paint of the weapon.
Person Dress(const Inventory& equipment, const Zorva::Look& look, bool isAugmented, const ZorvaRefsWorld& refs);
/// The player himself. Before he has a look, a woman stands in.
Person Dress(const ZorvaWorld& world);
/// In other things than he wears.
Person Dress(const ZorvaWorld& world, const Inventory& equipment);
/// The same without clothes and hair, beneath the perks that are in the body.
Person DressForPerks(const ZorvaWorld& world);
/// An agent in a field, or somebody's ghost.
template <class S>
Person Dress(const Entity<S>& who, const ZorvaRefsWorld& refs) {
    return Dress(who[S::equipment], who[S::look], who.Has(S::augmented), refs);
}

/// A weapon that has no paint, or takes none, keeps its own colours.
void ApplyWeaponColor(Tints& tints, const InventoryStack& weapon, const ZorvaRefsWorld& refs);

/// Paints a mob that has a colour, a skin and hair of its own; numbers beyond a list start again from its first entry.
void ApplyMobColor(Tints& tints, const MobPaintsPalette& palette, uint32_t paint, uint32_t skinColor, uint32_t hairColor);
/// The same seed gives the same colours everywhere.
void ApplyMobColor(Tints& tints, const MobPaintsPalette& palette, uint32_t seed);

}  // namespace MeshExtension
}  // namespace Game
