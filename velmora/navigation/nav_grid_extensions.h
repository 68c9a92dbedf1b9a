#pragma once
#include "velmora/navigation/nav_grid.h"

namespace Velmora::NavGridExtensions {

/// Where one gets who walks from src along dir. A wall that stops the walk is slid along with what is left of the way.
FixedPoint MoveAlong(const NavGrid& grid, FixedPoint src, FixedPoint dir);
QXPoint MoveAlong(const NavGrid& grid, QXPoint src, QXPoint dir);

}  // namespace Velmora::NavGridExtensions
