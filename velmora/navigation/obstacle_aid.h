#pragma once
#include "velmora/navigation/nav_cells.h"

namespace Velmora {

/// An obstacle ready to be drawn into cells.
class ObstacleAid {
public:
    /// The obstacle grows by the gap on all sides.
    ObstacleAid(const NavGridObstacle& obstacle, const NavCells& cells, Fixed cellsPerUnit, Fixed gap);

    bool operator==(const ObstacleAid&) const = default;
    /// The cells that it may cover, none of them in the frame.
    const QXIntRect& aabb() const { return _aabb; }
    /// Blocks the covered cells of an area.
    void DrawInto(NavCells& cells, const QXIntRect& area) const;

private:
    bool Covers(QXIntPoint cell) const;

    FixedHalfPlane _xPlane;
    FixedHalfPlane _yPlane;
    FixedPoint _radius;
    FixedArea::Shape _shape;
    uint8_t _mask;
    QXIntRect _aabb;
};

}  // namespace Velmora
