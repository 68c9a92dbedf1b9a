#include "gallery/field_plan.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "platform/paint/painter.h"
#include "velmora/enum_names.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/refs_world.h"

namespace Gallery {

using namespace Platform;
using namespace Velmora;
using namespace Zorva;

namespace {

/// Field units on the screen: x to the right, y up.
struct Map {
    Map(Vec2 screen, const Arena& field) {
        const auto& size = field.info[FieldInfo::size];
        const Vec2 units{float(std::max(size.w, 1u)), float(std::max(size.h, 1u))};
        scale = std::min((screen.x - 360) / units.x, (screen.y - 40) / units.y);
        corner = {320 + (screen.x - 340 - units.x * scale) / 2, screen.y / 2 + units.y * scale / 2};
        box = {corner.x, corner.y - units.y * scale, units.x * scale, units.y * scale};
    }
    Vec2 operator()(float x, float y) const { return {corner.x + x * scale, corner.y - y * scale}; }
    Vec2 operator()(FixedPoint at) const { return (*this)(float(at.x), float(at.y)); }

    float scale;
    Vec2 corner;
    Rect box;
};

/// Whoever enters there walks on from there.
bool IsWayIn(const Entity<SpawnInfo>& point) {
    return point.Has(SpawnInfo::entrance) || point.Has(SpawnInfo::reborn) || point.Has(SpawnInfo::agent);
}

void PaintGrid(Painter& painter, const Map& map, const NavGrid& grid) {
    constexpr float step = 0.25f;
    const int columns = int(map.box.w / map.scale / step), rows = int(map.box.h / map.scale / step);
    const auto kindAt = [&](int column, int row) {
        const QXPoint at{(float(column) + 0.5f) * step, (float(row) + 0.5f) * step};
        return int(grid.IsBlocked(at, NavGridLayer::Walk)) + int(grid.IsBlocked(at, NavGridLayer::Shot));
    };
    constexpr Rgba colours[] = {{}, 0x7A5A2E, 0x8A93B8};
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns;) {
            const int from = column, kind = kindAt(from, row);
            while (column < columns && kindAt(column, row) == kind) ++column;
            const Vec2 corner = map(float(from) * step, float(row + 1) * step);
            if (kind) painter.Box({corner.x, corner.y, float(column - from) * step * map.scale, step * map.scale}, colours[kind]);
        }
}

void PaintArea(Painter& painter, const Map& map, const FixedArea& area, Rgba colour) {
    std::array<Vec2, 16> corners;
    for (size_t i = 0; i < corners.size(); ++i) {
        const float turn = float(i) * 6.2831853f / float(corners.size());
        Vec2 at{std::sin(turn), std::cos(turn)};
        if (area.shape == FixedArea::Shape::Square) at = at * (1 / std::max(std::abs(at.x), std::abs(at.y)));
        const FixedPoint corner{area.size.x * Fixed(at.x), area.size.y * Fixed(at.y)};
        corners[i] = map(area.plc.Transform({corner, 0}).pos);
    }
    painter.Shape(corners, colour.Faded(0.25f));
    for (size_t i = 0; i < corners.size(); ++i) painter.Line(corners[i], corners[(i + 1) % corners.size()], 1.5f, colour);
}

struct Sign {
    std::string_view name;
    Rgba colour;
};
/// What stands there, as the design data calls it.
Sign SignOf(const Arena& field, const Entity<Field>& thing) {
    const ZorvaRefsWorld& refs = field.world.refs;
    const auto nameOr = [](const std::string& name, std::string_view other) { return name.empty() ? other : std::string_view(name); };
    if (const auto* agent = thing.Get(Field::agent)) return {nameOr(refs.mobs[agent->mobId][MobInfo::ident].name, "agent"), Colour::Bad};
    if (const auto* bench = thing.Get(Field::bench)) return {NameOf(bench->type), Colour::Charge};
    if (thing.Has(Field::chest)) return {"chest", Colour::Warm};
    if (thing.Has(Field::door)) return {"door", Colour::Good};
    if (thing.Has(Field::car)) return {"car", Colour::Good};
    return {nameOr(thing[Field::ident].name, refs.prefabs[thing[Field::prefab].prefabId][PrefabInfo::ident].name), Colour::Quiet};
}

void Paint(Painter& painter, const Map& map, const Arena& field) {
    painter.Box(map.box, {.top = 0x1A2140, .bottom = 0x141930, .line = 0x5A689E, .lineWidth = 2});
    PaintGrid(painter, map, field.grid);
    for (const auto& [point, area, placement] : field.info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::area, SpawnInfo::placement))
        PaintArea(painter, map, {FieldExtensions::GetPlacement(placement), {area.rx, area.ry}, area.shape}, Colour::Accent);
    for (const auto& [point, area, placement] : field.info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::namedArea, SpawnInfo::placement))
        PaintArea(painter, map, {FieldExtensions::GetPlacement(placement), {area.rx, area.ry}, area.shape}, Colour::Epic);
    for (const auto& [thing, placement] : field.With(Field::placement)) {
        const Vec2 at = map({placement.x, placement.y});
        const float heading = float(placement.r) * 0.0174532925f;
        painter.Line(at, at + Vec2{-std::sin(heading), -std::cos(heading)} * 12, 2, SignOf(field, thing).colour);
        painter.Ring(at, 5, 0, SignOf(field, thing).colour);
    }
}

bool IsBlocked(const Arena& field, const Entity<SpawnInfo>& point) {
    return IsWayIn(point) && field.grid.IsBlocked(FieldExtensions::GetPlacement(point[SpawnInfo::placement]).pos, NavGridLayer::Walk);
}

}  // namespace

std::vector<std::string> FindBlockedPoints(const Arena& field) {
    std::vector<std::string> found;
    for (const auto& [point, placement] : field.info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::placement))
        if (IsBlocked(field, point)) found.push_back(std::to_string(point.Id()) + " " + point[SpawnInfo::ident].name);
    return found;
}

void DrawPlan(Ui& ui, const Arena& field) {
    const Map map(ui.Size(), field);
    (void)ui.Backdrop("plan", [map, &field](Painter& painter, const Rect& box) {
        painter.Box(box, 0x0B0E1C);
        Paint(painter, map, field);
    });
    const auto sign = [&](FixedPoint at, int id, const Sign& what, float size) {
        if (what.name.empty()) return;
        if (auto place = ui.Over(map(at) + Vec2{0, -4}, id)) ui.Note("name", what.name, {.colour = what.colour, .size = size});
    };
    for (const auto& [thing, placement] : field.With(Field::placement))
        sign({placement.x, placement.y}, int(thing.Id()), SignOf(field, thing), 0.6f);
    for (const auto& [point, placement] : field.info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::placement)) {
        const bool isBlocked = IsBlocked(field, point);
        if (isBlocked || point.Has(SpawnInfo::area) || point.Has(SpawnInfo::dontCreate) || IsWayIn(point))
            sign(FieldExtensions::GetPlacement(placement).pos, int(point.Id()) + 100000,
                 {point[SpawnInfo::ident].name, isBlocked ? Colour::Bad : Colour::Accent}, isBlocked ? 1 : 0.6f);
    }
}

}  // namespace Gallery
