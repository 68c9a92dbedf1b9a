/*
 * Computes the turns, headings, exact comparisons and text of float points and placements.
 * Rotation hands out cosine and sine as a point's x and y; Rotate and Forward combine them with
 * the signs of a clockwise turn.
 */
#include "velmora/geometry/point.h"
#include <charconv>
#include <cmath>
#include "velmora/geometry/float_math.h"
#include "velmora/text.h"

namespace Velmora {
namespace {

// NaN differs from itself under ==, so it needs its own test.
bool IsSame(float a, float b) { return a == b || (std::isnan(a) && std::isnan(b)); }

}  // namespace

bool QXPoint::Equals(QXPoint other) const { return IsSame(x, other.x) && IsSame(y, other.y); }

float QXPoint::Angle() const {
    // With x as the first argument 0 lies at +y; (−1, 0) gives −90 and then 270.
    const auto degrees = float(std::atan2(double(x), double(y)) * QXMath::Rad2Deg);
    return x < 0 ? degrees + 360 : degrees;
}

QXPoint QXPoint::Rotation(float degrees) {
    const double radians = degrees * QXMath::Deg2Rad;
    return {float(std::cos(radians)), float(std::sin(radians))};
}

QXPoint QXPoint::Rotate(float degrees) const {
    const auto [c, s] = Rotation(degrees);
    return {x * c + y * s, y * c - x * s};
}

QXPoint QXPoint::Clamp(QXPoint min, QXPoint max) const { return {QXMath::Clamp(x, min.x, max.x), QXMath::Clamp(y, min.y, max.y)}; }

std::string QXPoint::ToString() const { return Format("({0:F2}, {1:F2})", x, y); }

QXPoint QXPlacement::Forward() const {
    const auto [c, s] = QXPoint::Rotation(rot);
    return {s, c};
}

bool QXPlacement::Equals(const QXPlacement& other) const { return pos.Equals(other.pos) && IsSame(rot, other.rot); }

std::string QXPlacement::ToString() const {
    char text[32];
    // to_chars writes no terminator, so the pointer it returns marks the end.
    return pos.ToString() + "@" + std::string(text, std::to_chars(text, text + sizeof text, rot).ptr);
}

}  // namespace Velmora
