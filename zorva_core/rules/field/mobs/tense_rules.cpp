/*
 * Raises the tension of a farm's district when a mob there newly turns on the player's agent. The
 * farm's tensed mark lets it add only one level, while each new agro postpones the decrease.
 */
#include "zorva_core/rules/field/mobs/tense_rules.h"
#include <algorithm>
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
namespace {

bool IsPlayerChosen(const Arena& field) {
    const uint32_t me = field.world.MyAgent().Id();
    // Agro counts only while marked as changed, so a mob that merely stays on the player does not
    // trigger this again.
    for (const auto& [mob, agro] : field.With(Field::agro))
        if (agro.target == me && mob.IsChanged(Field::agro)) return true;
    return false;
}

}  // namespace

void TensionRules::TenseDistrict(Arena& field) {
    auto& world = field.world;
    auto& farm = world.MyPin();
    const auto& farmInfo = world.refs.pins[farm.Id()];
    if (farmInfo[PinInfo::category].type != MapPinType::Farm || !IsPlayerChosen(field)) return;
    const auto* home = farmInfo.Get(PinInfo::districtRef);
    auto& district = world.pins[farmInfo[PinInfo::districtRef].id];
    const auto* design = world.refs.pins[farmInfo[PinInfo::districtRef].id].Get(PinInfo::tension);
    // A district without a tension design is left alone silently. Past the next check, design
    // cannot be null.
    if (home && !design) return;
    if (!home || !district) return world.LogIssue("District to tense not found");

    district.Ensure(Pin::tension);
    if (!farm.Has(Pin::tensed)) {
        const size_t levels = std::max<size_t>(design->tensionLevels.size(), 1);  // a calm district has none
        // With four levels, 0 becomes 1 and 3 stays 3; with none, the result is 0. Adding in
        // size_t keeps 255 from wrapping before the cap.
        district.Set(Pin::tension, {uint8_t(std::min<size_t>({levels - 1, district[Pin::tension].value + size_t{1}, 255}))});
        farm.Ensure(Pin::tensed);
    }
    district.Set(Pin::tensionDecrease, {field.Now() + design->decreaseTimeout});
}

}  // namespace Zorva
