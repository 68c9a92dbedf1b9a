#pragma once
#include "velmora/geometry/fixed_area.h"

namespace Velmora {

/// What a cell can be blocked for. A query may ask for several at once.
enum class NavGridLayer : uint8_t { Walk = 1, Shot = 2, Look = 4 };
constexpr NavGridLayer operator|(NavGridLayer a, NavGridLayer b) { return NavGridLayer(uint8_t(a) | uint8_t(b)); }

/// The layers that an obstacle blocks, by its height.
enum class NavGridMask : int32_t { Base = 1, Tall = 3, Wall = 7 };

/// An area that is in the way.
struct NavGridObstacle {
    FixedArea area;
    NavGridMask mask = NavGridMask::Base;
};

}  // namespace Velmora
