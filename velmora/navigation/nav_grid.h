#pragma once
#include <optional>
#include <vector>
#include "velmora/navigation/jps.h"
#include "velmora/navigation/obstacle_aid.h"

namespace Velmora {

/// Where one can walk, shoot and see in a field. Static obstacles are stamped once; dynamic ones come, move and go by their id.
/// The border between free and blocked cells runs halfway between their centres and cuts corners at 45 degrees; points on it
/// are blocked.
///
/// With rStep cells to a unit, cell (i, j) covers x from (i − 1) / rStep to i / rStep, and y likewise.
class NavGrid {
public:
    static constexpr uint32_t MaxSide = 1024;

    struct FixedRaycastResult {
        bool isOk = false;  // whether nothing was hit
        Fixed len;
        FixedPoint pos;
        FixedPoint nrm;  // of the wall that was hit
    };
    struct RaycastResult {
        bool isOk = false;
        float len = 0;
        QXPoint pos;
        QXPoint nrm;
    };

    /// A free field of w by h units. Obstacles grow by the gap on all sides.
    NavGrid(uint32_t w, uint32_t h, uint8_t rStep, Fixed gap = Fixed::FromRaw(20));

    bool IsBlocked(FixedPoint pt, NavGridLayer layer) const;
    bool IsBlocked(QXPoint pt, NavGridLayer layer) const { return IsBlocked(Velmora::ToFixedPoint(pt), layer); }
    /// Whether a cell is blocked; all cells outside the field are.
    bool IsGridBlocked(QXIntPoint cell, NavGridLayer layer) const { return _cells.IsBlocked(cell, layer); }
    /// The point itself if it is free, or a free one near it. Deep inside a wall there may be none; the result is then blocked.
    FixedPoint FindClosestUnblocked(FixedPoint pt, NavGridLayer layer) const;

    QXIntPoint ToGridPoint(FixedPoint pt) const;
    QXIntPoint ToGridPoint(QXPoint pt) const;
    /// The point that stands for a cell in a path, a little beyond its centre.
    FixedPoint ToFixedPoint(QXIntPoint cell) const;
    /// The centre of a cell.
    QXPoint ToPoint(QXIntPoint cell) const;

    void FillObstacle(const NavGridObstacle& obstacle);
    void FillSquare(Fixed x, Fixed y, Fixed rx, Fixed ry, NavGridMask mask);
    /// Returns the id of the new obstacle.
    uint32_t AddDynamicObstacle(const NavGridObstacle& obstacle);
    void UpdateDynamicObstacle(uint32_t id, const NavGridObstacle& obstacle);
    void RemoveDynamicObstacle(uint32_t id);
    void RemoveAllDynamicObstacles();

    /// Looks from src toward dst. A ray that hits a wall ends a hundredth before it.
    FixedRaycastResult Raycast(FixedPoint src, FixedPoint dst, NavGridLayer layer) const;
    /// The same from cell to cell: quicker, but walls face along the axes.
    FixedRaycastResult FastRaycast(FixedPoint src, FixedPoint dst, NavGridLayer layer) const;
    /// The same for the scene, from cell to cell: walls face along the axes.
    RaycastResult Raycast(QXPoint src, QXPoint dst, NavGridLayer layer) const;

    /// Fills path with the points where the way from src to dst turns. When dst is not reached within so many steps of the
    /// search, the path leads to the place nearest to it that was found; when there is nowhere to go, it is empty.
    void Navigate(FixedPoint src, FixedPoint dst, NavGridLayer layer, std::vector<FixedPoint>& path, uint32_t steps) const;
    void Navigate(QXPoint src, QXPoint dst, NavGridLayer layer, std::vector<QXPoint>& path, uint32_t steps) const;

private:
    /// The cells around a point (bit by bit as for QuadBorder) and where it lies between their centres.
    struct PointQuad {
        QXIntPoint pos;
        FixedPoint frac;
        uint8_t mask;
    };

    /// What lies far beyond every field, as a point does that stands for no place, comes near enough to reckon with.
    static constexpr int32_t farAway = 80'000;
    static FixedPoint BringNear(FixedPoint pt) { return pt.Clamp({-farAway, -farAway}, {farAway, farAway}); }
    static QXPoint BringNear(QXPoint pt) { return pt.Clamp({-farAway, -farAway}, {farAway, farAway}); }

    PointQuad GetQuad(FixedPoint pt, NavGridLayer layer) const;
    uint8_t GetQuadMask(QXIntPoint pos, NavGridLayer layer) const;
    QXIntPoint FindSpiralUnblockedPos(QXIntPoint cell, NavGridLayer layer) const;
    ObstacleAid ToAid(const NavGridObstacle& obstacle) const { return {obstacle, _cells, _rStep, _gap}; }
    std::optional<ObstacleAid>& DynamicObstacleAt(uint32_t id);
    void RedrawDynamicArea(const QXIntRect& area);
    template <class Point, class Convert>
    void FindPath(Point src, Point dst, NavGridLayer layer, std::vector<Point>& path, uint32_t steps, Convert toPoint) const;

    uint8_t _rStep;
    Fixed _gap;
    FixedPoint _min;  // what lies inside the field
    FixedPoint _max;
    NavCells _cells;                     // what all queries read
    std::optional<NavCells> _statCells;  // without the dynamic obstacles, from the first of them on
    std::vector<std::optional<ObstacleAid>> _dynObstacles;
    mutable JPS _jps;  // keeps its buffers
};

}  // namespace Velmora
