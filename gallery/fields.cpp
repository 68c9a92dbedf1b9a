#include <algorithm>
#include <memory>

#include "gallery/exhibit.h"
#include "gallery/field_plan.h"
#include "gallery/host.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/scripts/game_nodes.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/world/refs_world.h"

namespace Gallery {
namespace {

using namespace Zorva;

struct Design {
    Design() {
        AddGameNodes(refs);
        refs.LoadFrom(DATA_FOLDER);
        refs.Init();
    }
    Silence log;
    ZorvaRefsWorld refs{log};
    ZorvaWorld world{refs, log};
};

/// The place of the map that the field belongs to: it decides who waits there. Nobody for a field without one.
const Entity<PinInfo>& PinOf(const ZorvaRefsWorld& refs, uint32_t field) {
    for (const auto& pin : refs.pins)
        for (const auto& fields : {pin[PinInfo::stages].fieldInfos, pin[PinInfo::pool].fieldInfos})
            if (std::ranges::find(fields, field) != fields.end()) return pin;
    return refs.pins[0];
}

}  // namespace

/// Every field of the shipped world, as the game makes it for a first visit.
std::vector<Exhibit> Fields() {
    const auto design = std::make_shared<Design>();
    std::vector<Exhibit> all;
    for (const auto& info : design->refs.fields) {
        const auto made = std::make_shared<std::shared_ptr<const Arena>>();  // once somebody looks at it
        all.push_back({.name = info[FieldInfo::ident].name, .draw = [design, made, id = info.Id()](Ui& ui) {
                           if (!*made) *made = Arena::Share(MapExtensions::CreateLocation(design->world, id, PinOf(design->refs, id), 0));
                           DrawPlan(ui, **made);
                           auto side = ui.Panel("side", {.at = Zone::Left, .width = 300});
                           ui.Title("name", (*made)->info[FieldInfo::ident].name);
                           for (const std::string& point : FindBlockedPoints(**made))
                               ui.Text(point, FormatLabel("Blocked: {0}", {point}), {.colour = Colour::Bad});
                       }});
    }
    return all;
}

}  // namespace Gallery
