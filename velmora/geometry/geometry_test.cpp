/*
 * Pins the geometry types to exact results, chiefly at their edges: rounding, wraparound, borders,
 * the zero vector and the point that stands for no place. The fixed-point cases compare with plain
 * equality, so a changed rounding step shows at once. Fixed headings are expected to turn
 * counterclockwise and float ones clockwise, so expected values cannot be carried over from one
 * family to the other.
 */
#include <gtest/gtest.h>
#include "velmora/errors.h"
#include "velmora/geometry/fixed_area.h"
#include "velmora/geometry/float_math.h"

namespace Velmora {
namespace {

TEST(Geometry, LengthsAreRoundedOnceAndEndFarAway) {
    EXPECT_EQ(FixedPoint(3, 4).Magnitude(), 5);
    EXPECT_EQ(FixedPoint(0.01, 0.01).Magnitude(), 0.01);
    // The raw values 7 and 7 give 98; times 100 that reads as 98.00, its root is 9.90, and a
    // hundredth of it rounds to 0.10.
    EXPECT_EQ(FixedPoint(0.07, 0.07).Magnitude(), 0.1);      // 0.0990
    EXPECT_EQ(FixedPoint(0.07, 0.07).SqrMagnitude(), 0.01);  // 0.0049 + 0.0049, not two zeros
    EXPECT_EQ(FixedPoint(3, -4).Normalized(), FixedPoint(0.6, -0.8));
    EXPECT_EQ(FixedPoint::zero.Normalized(), FixedPoint::zero);

    // Places with a negative coordinate push the difference past MaxValue. A saturated sum still
    // has a length of about 3,037,000, just above the bound tested.
    const FixedPoint nowhere(Fixed::MaxValue, Fixed::MaxValue);
    for (const FixedPoint& place : {FixedPoint::zero, FixedPoint(500, 20), FixedPoint(-0.01, -0.01), FixedPoint(-7, 3)}) {
        EXPECT_GT((nowhere - place).Magnitude(), 3'000'000) << place.ToString();
        EXPECT_GT((place - nowhere).SqrMagnitude(), 3'000'000) << place.ToString();
    }
}

TEST(Geometry, HeadingsTurnCounterclockwiseFromUp) {
    const std::pair<FixedPoint, Fixed> headings[] = {{{0, 1}, 0}, {{-1, 0}, 90}, {{1, 0}, -90}, {{0, -1}, 180}, {{-1, 1}, 45}, {{0, 0}, 0}};
    for (const auto& [direction, heading] : headings) EXPECT_EQ(direction.ForwardAngle(), heading) << direction.ToString();
    EXPECT_EQ(FixedPlacement::Forward(90), FixedPoint(-1, 0));
    // The local (0, 1) turned by 90 is (−1, 0), which moves (1, 2) to (0, 2). The headings add up
    // to 390 and are not brought back under 360.
    EXPECT_EQ(FixedPlacement(1, 2, 90).Transform({0, 1, 300}), FixedPlacement(0, 2, 390));
    EXPECT_EQ(FixedPlacement({1, 2}, FixedPoint(-5, 0)).ToString(), "(1.00, 2.00)@90.00");
    EXPECT_EQ(FixedPoint(1.11, 1.13).Rotate(45), FixedPoint(-0.01, 1.57));  // 0.7 · −0.02 and 0.7 · 2.24
}

TEST(Geometry, AreasHoldTheirBorder) {
    using Shape = FixedArea::Shape;
    // Turned by 90 degrees, the area's own x runs along +y and its own y along −x.
    const FixedArea lying{{10, 10, 90}, {1, 3}, Shape::Square};
    // Half sizes 1 and 3 make both shapes reach from 9 to 11 in y and from 7 to 13 in x. The
    // corner (7, 9) is thus in the rectangle alone.
    const FixedArea round{{10, 10, 90}, {1, 3}, Shape::Circle};
    const struct {
        FixedPoint pt;
        bool inSquare, inCircle;
    } cases[] = {{{10, 10}, true, true},      {{13, 10}, true, true},
                 {{13.01, 10}, false, true},  // 3.01 / 3 is 1.00
                 {{13.02, 10}, false, false}, {{10, 11}, true, true},
                 {{10, 11.01}, false, false}, {{7, 9}, true, false},
                 {{8.2, 10.8}, true, true},  // 0.6² + 0.8²
                 {{8.2, 10.81}, true, false}, {{Fixed::MaxValue, Fixed::MaxValue}, false, false}};
    for (const auto& [pt, inSquare, inCircle] : cases) {
        EXPECT_EQ(lying.ToAid().Contains(pt), inSquare) << pt.ToString();
        EXPECT_EQ(round.ToAid().Contains(pt), inCircle) << pt.ToString();
    }
    // Any int32_t fits the enum, so 2 reaches the throw after the switch.
    EXPECT_THROW((FixedArea{{}, {1, 1}, Shape(2)}.ToAid().Contains({0, 0})), OutOfRangeError);
}

TEST(Geometry, CellsMeasureTheirSteps) {
    EXPECT_EQ((QXIntPoint{7, 2} / 0), QXIntPoint::zero);
    EXPECT_EQ((QXIntPoint{-7, 2} / 2), (QXIntPoint{-3, 1}));
    EXPECT_EQ((QXIntPoint{INT32_MAX, INT32_MIN} + QXIntPoint{1, -1}), (QXIntPoint{INT32_MIN, INT32_MAX}));
    EXPECT_EQ((QXIntPoint{3, -1}.OctileMagnitude()), 3.4142137f);
    EXPECT_EQ((QXIntPoint{-9, 4}.ManhattanNormalized()), (QXIntPoint{-1, 1}));
    const QXIntRect rect{{1, 1}, {3, 3}};
    EXPECT_TRUE(rect.Intersects({{3, 3}, {5, 5}}));
    EXPECT_FALSE(rect.Intersects({{4, 1}, {5, 3}}));
}

TEST(Geometry, FloatsTurnClockwiseAndForgiveSmallDifferences) {
    const std::pair<QXPoint, float> headings[] = {{{0, 1}, 0}, {{1, 0}, 90}, {{0, -1}, 180}, {{-1, 0}, 270}};
    for (const auto& [direction, heading] : headings) EXPECT_NEAR(direction.Angle(), heading, 1e-4) << direction.ToString();
    EXPECT_EQ(QXPoint(1, 0).Rotate(90), QXPoint(0, -1));
    EXPECT_EQ(QXPlacement(1, 2, 90).Transform({0, 1, 10}).pos, QXPoint(2, 2));
    // The squared distance is 5e-9, under the 1e-8 that == allows, while Equals compares the
    // floats themselves.
    EXPECT_EQ(QXPoint(0, 0), QXPoint(0.00005f, 0.00005f));
    EXPECT_FALSE(QXPoint(0, 0).Equals({0.00005f, 0.00005f}));
    EXPECT_TRUE(QXPoint::nan.Equals(QXPoint::nan));
    EXPECT_EQ(QXPlacement(1.5f, -2, 22.5f).ToString(), "(1.50, -2.00)@22.5");

    // Shares round up: 10 over 3 ticks gives 4, then 6 over 2 gives 3 and 3.
    EXPECT_EQ(QXMath::DistributeStep(10, 3), 4);
    EXPECT_EQ(QXMath::DistributeStep(9, 3), 3);
    EXPECT_EQ(QXMath::DistributeStep(5, 0), 5);
    EXPECT_EQ(QXMath::Bonus(7, 10, 0.001f), 7);
    EXPECT_EQ(QXMath::Debuff(10, 30, 0.001f), 7);
    EXPECT_EQ(QXMath::RoundDown(3e12f, 0.0f), INT32_MAX);
}

}  // namespace
}  // namespace Velmora
