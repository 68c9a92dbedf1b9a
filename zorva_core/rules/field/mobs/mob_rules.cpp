/*
 * Looks up a mob's design through the id on its agent component, and turns some template ids into
 * one of two concrete ones.
 */
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "velmora/random/random_extensions.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
namespace FieldExtensions {

const Entity<MobInfo>& GetMobInfo(const Arena& field, const Entity<Field>& entity) {
    return field.world.refs.mobs[entity[Field::agent].mobId];
}

MobType GetMobType(const Arena& field, const Entity<Field>& entity) { return GetMobInfo(field, entity)[MobInfo::mobType].val; }

}  // namespace FieldExtensions

uint32_t MobInfoExtensions::GetActualPrefabId(uint32_t prefabId, IQXRandom& random) {
    constexpr uint32_t firstNeutral = 5001;
    // Punks, stormers and scammers, each followed by the augmented ones
    constexpr uint32_t menAndWomen[][2] = {{3, 5}, {4, 6}, {21, 23}, {22, 24}, {26, 28}, {27, 29}};
    // Unsigned subtraction lets one comparison check both ends: 5003 gives index 2 and draws 21 or
    // 23, while 5000 wraps to a huge index and comes back unchanged.
    const uint32_t index = prefabId - firstNeutral;
    return index < std::size(menAndWomen) ? QXRandomExtensions::Element(random, menAndWomen[index]) : prefabId;
}

}  // namespace Zorva
