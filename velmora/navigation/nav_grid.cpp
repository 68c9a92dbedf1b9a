/*
 * Keeps the blocked cells of a field up to date and answers questions about points and paths. A
 * point is read either as the cell it lies in or as a quad of four neighbouring cells, whose mask
 * picks the border to test against. Once a dynamic obstacle has come, static ones go into a copy,
 * and areas of the queried cells are rebuilt from it with the dynamic ones on top. Searches share
 * one JPS and its buffers, so even const calls of Navigate must not overlap on a grid.
 */
#include "velmora/navigation/nav_grid.h"
#include <algorithm>
#include <cmath>
#include <utility>
#include "velmora/errors.h"
#include "velmora/geometry/float_math.h"
#include "velmora/navigation/quad_border.h"

namespace Velmora {
namespace {

constexpr FixedPoint half(Fixed::Half, Fixed::Half);

int32_t CellsAlong(uint32_t side, uint8_t rStep) {
    // The check comes before the product: 1024 units of at most 255 cells make 261,120, which fits
    // an int32_t.
    if (side > NavGrid::MaxSide) throw OutOfRangeError(Format("A field cannot be {0} units long", side));
    return int32_t(side * rStep);
}

}  // namespace

NavGrid::NavGrid(uint32_t w, uint32_t h, uint8_t rStep, Fixed gap)
    : _rStep(rStep),
      _gap(gap),
      _min(FixedPoint::epsilon),
      _max(FixedPoint(w, h) - FixedPoint::epsilon),
      _cells(CellsAlong(w, rStep), CellsAlong(h, rStep)) {}

bool NavGrid::IsBlocked(FixedPoint pt, NavGridLayer layer) const {
    if (pt != pt.Clamp(_min, _max)) return true;
    const PointQuad quad = GetQuad(pt, layer);
    return BorderToward(quad.frac - half, quad.mask).IsBlocked(quad.frac * 2);
}

FixedPoint NavGrid::FindClosestUnblocked(FixedPoint pt, NavGridLayer layer) const {
    pt = pt.Clamp(_min, _max);
    if (!IsBlocked(pt, layer)) return pt;
    const PointQuad quad = GetQuad(pt, layer);
    if (quad.mask == 15) return (FixedPoint(FindSpiralUnblockedPos(quad.pos, layer)) - half) / _rStep;
    // The middle of the quad, or its free side when the border takes the middle in.
    const QuadBorder& border = BorderToward({}, quad.mask);
    // In doubled fractions the middle is (1, 1). With rStep 2 and the lower two cells of quad (1,
    // 1) blocked, the middle lies on the border, and half a step along the normal (0, 1) gives (1,
    // 1.5) / 2 = (0.5, 0.75).
    const FixedPoint aside = border.IsBlocked(FixedPoint::one) ? FixedPoint(border.normal) * Fixed::Half : FixedPoint();
    return (FixedPoint(quad.pos) + aside) / _rStep;
}

/// Goes around the cell in growing turns.
QXIntPoint NavGrid::FindSpiralUnblockedPos(QXIntPoint cell, NavGridLayer layer) const {
    const QXIntPoint start = cell + QXIntPoint::one;
    QXIntPoint at = start;
    // Even runs go left and down, odd ones right and up. The first turn passes around the quad,
    // the last reaches 8 cells beyond it. If nothing free turns up, the start is returned although
    // it is blocked.
    for (int32_t length = 2, sign = -1; length <= 17; ++length, sign = -sign)
        for (const QXIntPoint step : {QXIntPoint::posX * sign, QXIntPoint::posY * sign})
            for (int32_t i = 0; i < length; ++i) {
                at = at + step;
                if (!IsGridBlocked(at, layer)) return at;
            }
    return start;
}

NavGrid::PointQuad NavGrid::GetQuad(FixedPoint pt, NavGridLayer layer) const {
    // The half moves the centres of cells onto whole numbers: with rStep 4, x = 0.2 becomes 1.3,
    // three tenths of the way from the centre of cell 1 to that of cell 2.
    const FixedPoint q = pt * _rStep + half;
    const QXIntPoint pos{int32_t(Fixed::Floor(q.x)), int32_t(Fixed::Floor(q.y))};
    return {pos, q - FixedPoint(pos), GetQuadMask(pos, layer)};
}

uint8_t NavGrid::GetQuadMask(QXIntPoint pos, NavGridLayer layer) const {
    return uint8_t(IsGridBlocked(pos, layer) | IsGridBlocked(pos + QXIntPoint::posX, layer) << 1 |
                   IsGridBlocked(pos + QXIntPoint::posY, layer) << 2 | IsGridBlocked(pos + QXIntPoint::one, layer) << 3);
}

QXIntPoint NavGrid::ToGridPoint(FixedPoint pt) const {
    // Clamped first, the scaled value fits an int32_t. Floor, unlike a bare cast, takes −0.4 to −1
    // and so to cell 0 of the frame, not to cell 1.
    pt = BringNear(pt) * _rStep;
    return QXIntPoint{int32_t(Fixed::Floor(pt.x)), int32_t(Fixed::Floor(pt.y))} + QXIntPoint::one;
}

QXIntPoint NavGrid::ToGridPoint(QXPoint pt) const {
    pt = BringNear(pt) * _rStep;
    return QXIntPoint{int32_t(std::floor(pt.x)), int32_t(std::floor(pt.y))} + QXIntPoint::one;
}

FixedPoint NavGrid::ToFixedPoint(QXIntPoint cell) const { return Velmora::ToFixedPoint(QXPoint(cell) - QXPoint(0.4f, 0.4f)) / _rStep; }

QXPoint NavGrid::ToPoint(QXIntPoint cell) const { return (QXPoint(cell) - QXPoint(0.5f, 0.5f)) / _rStep; }

void NavGrid::FillObstacle(const NavGridObstacle& obstacle) {
    const ObstacleAid aid = ToAid(obstacle);
    aid.DrawInto(_statCells ? *_statCells : _cells, aid.aabb());
    if (_statCells) RedrawDynamicArea(aid.aabb());
}

void NavGrid::FillSquare(Fixed x, Fixed y, Fixed rx, Fixed ry, NavGridMask mask) {
    FillObstacle({{{x, y, 0}, {rx, ry}, FixedArea::Shape::Square}, mask});
}

uint32_t NavGrid::AddDynamicObstacle(const NavGridObstacle& obstacle) {
    // The copy must be taken before the first dynamic obstacle is drawn, or that one would count
    // as static.
    if (!_statCells) _statCells = _cells;
    const auto spare = std::find(_dynObstacles.begin(), _dynObstacles.end(), std::nullopt);
    const auto id = uint32_t(spare - _dynObstacles.begin());
    if (spare == _dynObstacles.end()) _dynObstacles.emplace_back();
    UpdateDynamicObstacle(id, obstacle);
    return id;
}

void NavGrid::UpdateDynamicObstacle(uint32_t id, const NavGridObstacle& obstacle) {
    const ObstacleAid aid = ToAid(obstacle);
    // The slot holds the new obstacle before anything is redrawn, so both passes below draw it
    // wherever the two areas overlap.
    const auto former = std::exchange(DynamicObstacleAt(id), aid);
    if (former == aid) return;
    if (former) RedrawDynamicArea(former->aabb());
    RedrawDynamicArea(aid.aabb());
}

void NavGrid::RemoveDynamicObstacle(uint32_t id) {
    if (const auto former = std::exchange(DynamicObstacleAt(id), std::nullopt)) RedrawDynamicArea(former->aabb());
}

void NavGrid::RemoveAllDynamicObstacles() {
    // The list is already empty at the first redraw, so just the static cells come back, and all
    // former ids become invalid.
    for (const auto& former : std::exchange(_dynObstacles, {}))
        if (former) RedrawDynamicArea(former->aabb());
}

std::optional<ObstacleAid>& NavGrid::DynamicObstacleAt(uint32_t id) {
    if (id >= _dynObstacles.size()) throw OutOfRangeError(Format("No dynamic obstacle has the id {0}", id));
    return _dynObstacles[id];
}

/// Draws the cells of an area anew: what is static there, and every dynamic obstacle that reaches into it.
void NavGrid::RedrawDynamicArea(const QXIntRect& area) {
    for (QXIntPoint cell = area.min; cell.y <= area.max.y; ++cell.y)
        for (cell.x = area.min.x; cell.x <= area.max.x; ++cell.x) _cells[cell] = (*_statCells)[cell];
    for (const auto& obstacle : _dynObstacles)
        if (obstacle) obstacle->DrawInto(_cells, area);
}

void NavGrid::Navigate(FixedPoint src, FixedPoint dst, NavGridLayer layer, std::vector<FixedPoint>& path, uint32_t steps) const {
    FindPath(src, dst, layer, path, steps, [this](QXIntPoint cell) { return ToFixedPoint(cell); });
}

void NavGrid::Navigate(QXPoint src, QXPoint dst, NavGridLayer layer, std::vector<QXPoint>& path, uint32_t steps) const {
    FindPath(src, dst, layer, path, steps, [this](QXIntPoint cell) { return ToPoint(cell); });
}

template <class Point, class Convert>
void NavGrid::FindPath(Point src, Point dst, NavGridLayer layer, std::vector<Point>& path, uint32_t steps, Convert toPoint) const {
    const QXIntPoint dstCell = ToGridPoint(dst);
    const std::vector<QXIntPoint>& cells = _jps.Find(_cells, {layer, ToGridPoint(src), dstCell, steps});
    path.resize(cells.size());
    if (path.empty()) return;
    std::transform(cells.rbegin(), cells.rend(), path.begin(), toPoint);
    path.front() = src;
    // A search that fell short ends in another cell, and the point of that cell then stays last.
    if (cells.front() == dstCell) path.back() = dst;
}

}  // namespace Velmora
