/*
 * Checks NavGrid and the walks of MoveAlong, largely by tables that pair an input with its full
 * result. Small helpers draw a field from text, print a row of it or set up a block in the middle;
 * each test makes its own grids, so the tests share no state and can run in any order. Results in
 * Fixed are compared exactly, to the hundredth, while the rays and walks in float get a tolerance.
 * The random test has no expected points and asks only that nothing ends inside a wall.
 */
#include <gtest/gtest.h>
#include <random>
#include "velmora/errors.h"
#include "velmora/navigation/nav_grid_extensions.h"

namespace Velmora {
namespace {

using Layer = NavGridLayer;
using Path = std::vector<FixedPoint>;

// The end of the range of Fixed. It cannot be scaled to cells as it is, so it shows that the grid
// clamps a point before it multiplies.
constexpr FixedPoint nowhere(Fixed::MaxValue, Fixed::MaxValue);

/// A grid of 4 cells to a unit as it is drawn: # is blocked, the last line has y = 1.
NavGrid Draw(const std::vector<std::string>& lines) {
    // The first line sets the width for all. Both sides should be multiples of 4, as the division
    // into units drops the rest.
    const auto h = int32_t(lines.size()), w = int32_t(lines[0].size());
    NavGrid grid(uint32_t(w / 4), uint32_t(h / 4), 4, 0);
    for (int32_t y = 0; y < h; ++y)
        for (int32_t x = 0; x < w; ++x)
            if (lines[size_t(y)][size_t(x)] == '#') grid.FillSquare((x + 0.5) / 4, (h - y - 0.5) / 4, 0.05, 0.05, NavGridMask::Base);
    return grid;
}

// Cells count from 1, so character i of the row stands for cell i + 1.
std::string Row(const NavGrid& grid, int32_t y, int32_t cells, Layer layer = Layer::Walk) {
    std::string row;
    for (int32_t x = 1; x <= cells; ++x) row += grid.IsGridBlocked({x, y}, layer) ? '#' : '.';
    return row;
}

/// A field of 10 by 10 with a wall on [4, 6] by [4, 6]: 0.2 of it are the gap.
NavGrid FieldWithBlock() {
    // The default gap of 0.2 widens the half side of 0.8 to 1, which blocks cells 17 to 24 on both
    // axes.
    NavGrid grid(10, 10, 4);
    grid.FillSquare(5, 5, 0.8, 0.8, NavGridMask::Base);
    return grid;
}

// The centres lie at 0.25 and 0.75. With cell 1 alone blocked, the border runs from (0.5, 0.25) to
// (0.25, 0.5), where x + y = 0.75: (0.38, 0.37) is on it and (0.38, 0.38) is past it. Patterns 6
// and 9 come twice because two opposite corners are blocked and each has its own border.
TEST(NavGrid, BordersRunHalfwayAndCutCorners) {
    // Four cells around the middle of a unit, numbered 1 and 2 from the lower left and 4 and 8 above them. For each pattern a
    // point on the border, the next free one, and the free point that is closest to the first.
    const struct {
        int blocked;
        FixedPoint border, free, closest;
    } cases[] = {{1, {0.38, 0.37}, {0.38, 0.38}, {0.5, 0.5}},    {2, {0.62, 0.37}, {0.62, 0.38}, {0.5, 0.5}},
                 {3, {0.4, 0.5}, {0.4, 0.51}, {0.5, 0.75}},      {4, {0.37, 0.62}, {0.38, 0.62}, {0.5, 0.5}},
                 {5, {0.5, 0.4}, {0.51, 0.4}, {0.75, 0.5}},      {6, {0.37, 0.62}, {0.38, 0.62}, {0.5, 0.5}},
                 {6, {0.62, 0.37}, {0.62, 0.38}, {0.5, 0.5}},    {7, {0.62, 0.63}, {0.63, 0.63}, {0.75, 0.75}},
                 {8, {0.62, 0.63}, {0.62, 0.62}, {0.5, 0.5}},    {9, {0.62, 0.63}, {0.62, 0.62}, {0.5, 0.5}},
                 {9, {0.38, 0.37}, {0.38, 0.38}, {0.5, 0.5}},    {10, {0.5, 0.4}, {0.49, 0.4}, {0.25, 0.5}},
                 {11, {0.37, 0.62}, {0.37, 0.63}, {0.25, 0.75}}, {12, {0.4, 0.5}, {0.4, 0.49}, {0.5, 0.25}},
                 {13, {0.62, 0.37}, {0.63, 0.37}, {0.75, 0.25}}, {14, {0.38, 0.37}, {0.37, 0.37}, {0.25, 0.25}}};
    for (const auto& [blocked, border, free, closest] : cases) {
        NavGrid grid(1, 1, 2, 0);
        // Bit 0 of the number picks the right column and bit 1 the upper row, the same order as in
        // the mask of a quad.
        for (int cell = 0; cell < 4; ++cell)
            if (blocked >> cell & 1) grid.FillSquare(cell & 1 ? 0.75 : 0.25, cell & 2 ? 0.75 : 0.25, 0.1, 0.1, NavGridMask::Base);
        EXPECT_TRUE(grid.IsBlocked(border, Layer::Walk)) << blocked;
        EXPECT_FALSE(grid.IsBlocked(free, Layer::Walk)) << blocked;
        EXPECT_EQ(grid.FindClosestUnblocked(border, Layer::Walk), closest) << blocked;
        EXPECT_EQ(grid.FindClosestUnblocked(free, Layer::Walk), free) << blocked;
    }
}

TEST(NavGrid, NothingIsFreeOutsideTheField) {
    NavGrid grid(10, 10, 4);
    // The edge x = 0 is itself the border between the frame and cell 1, so the first free point is
    // a hundredth inside.
    for (const FixedPoint& inside : {FixedPoint(0.01, 5), FixedPoint(9.99, 5)}) EXPECT_FALSE(grid.IsBlocked(inside, Layer::Look));
    for (const FixedPoint& outside : {FixedPoint(0, 5), FixedPoint(10, 5), FixedPoint(5, -3), nowhere})
        EXPECT_TRUE(grid.IsBlocked(outside, Layer::Look)) << outside.ToString();
    // Clamped to (9.99, 9.99), the point falls in quad (40, 40), where just cell (40, 40) is free.
    // The middle is blocked, so the result is half a cell back, at 39.5 / 4 = 9.875, rounded.
    EXPECT_EQ(grid.FindClosestUnblocked(nowhere, Layer::Walk), FixedPoint(9.88, 9.88));  // the corner itself is cut

    // From cell (2, 21) the search turns around in growing squares, beyond the left edge too, and leaves the wall at (6, 16).
    grid.FillSquare(0, 5, 1, 1, NavGridMask::Base);
    // The wall fills columns 1 to 5 of rows 16 to 25. The run of nine to the right along row 16 is
    // the first to get past column 5.
    EXPECT_EQ(grid.FindClosestUnblocked({0.2, 5}, Layer::Walk), FixedPoint(1.38, 3.88));

    EXPECT_THROW(NavGrid(1025, 1, 4), OutOfRangeError);
    // Times 4 this would wrap around to −4 as an int32_t, so the side has to be checked before it
    // is multiplied.
    EXPECT_THROW(NavGrid(1, UINT32_MAX, 4), OutOfRangeError);
}

TEST(NavGrid, ObstaclesCoverTheCellsWhoseCentresTheyHold) {
    NavGrid grid(10, 10, 4);
    // With the gap the radius is 1.2. The centres of row 16 lie 1.125 below the middle, which
    // leaves 0.42 to either side and so cells 19 to 22.
    grid.FillObstacle({{{5, 5, 0}, {1, 1}, FixedArea::Shape::Circle}, NavGridMask::Wall});
    const std::string rows[] = {"...####...", "..######..", ".########.", "##########", "##########"};
    for (int32_t y = 0; y < 5; ++y) {
        EXPECT_EQ(Row(grid, 16 + y, 25, Layer::Look).substr(15), rows[y]) << y;
        EXPECT_EQ(Row(grid, 25 - y, 25, Layer::Look).substr(15), rows[y]) << y;
    }
    // The centres of row 15 are 1.375 away from the middle, beyond the radius.
    EXPECT_EQ(Row(grid, 15, 40, Layer::Look).find('#'), std::string::npos);

    // Half a unit wide and two units long, it lies along x when it is turned by 90 degrees.
    NavGrid lying(3, 1, 4, 0);
    lying.FillObstacle({{{1.5, 0.5, 90}, {0.25, 1}, FixedArea::Shape::Square}, NavGridMask::Tall});
    EXPECT_EQ(Row(lying, 2, 12, Layer::Shot), "..########..");
    EXPECT_EQ(Row(lying, 4, 12, Layer::Shot), "............");
    // Tall has the bits of Walk and Shot but not that of Look, so one can see over it.
    EXPECT_EQ(Row(lying, 2, 12, Layer::Look), "............");
    EXPECT_THROW(lying.FillObstacle({{{1, 1, 0}, {1, 1}, FixedArea::Shape(7)}, NavGridMask::Base}), OutOfRangeError);
}

TEST(NavGrid, DynamicObstaclesComeAndGoOverStaticOnes) {
    NavGrid grid(2, 1, 4, 0);
    // Each of these is two cells wide: at 0.75 it spans 0.5 to 1, which is cells 3 and 4.
    const auto at = [](double x) { return NavGridObstacle{{{x, 0.5, 0}, {0.25, 0.25}}, NavGridMask::Tall}; };
    grid.FillSquare(0.5, 0.5, 0.25, 0.25, NavGridMask::Base);
    EXPECT_EQ(Row(grid, 2, 8), ".##.....");

    const uint32_t a = grid.AddDynamicObstacle(at(0.75));
    const uint32_t b = grid.AddDynamicObstacle(at(1));
    EXPECT_EQ(Row(grid, 2, 8), ".####...");
    EXPECT_EQ(Row(grid, 2, 8, Layer::Shot), "..###...");
    grid.RemoveDynamicObstacle(a);
    EXPECT_EQ(Row(grid, 2, 8), ".####...");  // one cell each was shared
    EXPECT_EQ(Row(grid, 2, 8, Layer::Shot), "...##...");
    // Removing an empty slot again changes nothing, and the next obstacle to be added takes that
    // slot and its id.
    grid.RemoveDynamicObstacle(a);
    EXPECT_EQ(grid.AddDynamicObstacle(at(1.75)), a);
    grid.UpdateDynamicObstacle(b, at(1.5));
    EXPECT_EQ(Row(grid, 2, 8), ".##..###");

    // The new static square takes cells 5 and 6 while the dynamic obstacle b stands on 6 and 7. It
    // must outlast b, which the row after the removal of all dynamic ones shows.
    grid.FillSquare(1.25, 0.5, 0.25, 0.25, NavGridMask::Base);
    EXPECT_EQ(Row(grid, 2, 8), ".##.####");
    grid.RemoveAllDynamicObstacles();
    EXPECT_EQ(Row(grid, 2, 8), ".##.##..");
    // Unlike a single removal, clearing drops the slots themselves, so the old ids are now out of
    // range.
    EXPECT_THROW(grid.UpdateDynamicObstacle(a, at(1)), OutOfRangeError);
    EXPECT_THROW(grid.RemoveDynamicObstacle(a), OutOfRangeError);
}

TEST(NavGrid, RaysEndOnTheWall) {
    // The length is measured to the wall itself, but the position is set back a hundredth along
    // the normal; hence 3 goes with 3.99. On the diagonal the ray covers 3.0625 on each axis up to
    // the cut corner, and 3.0625 × √2 is 4.33.
    const NavGrid grid = FieldWithBlock();
    const struct {
        FixedPoint src, dst;
        bool isOk;
        Fixed len;
        FixedPoint pos, nrm;
    } cases[] = {
        {{1, 1}, {9, 1}, true, 8, {9, 1}, {0, 0}},
        {{1, 5}, {1, 5}, true, 0, {1, 5}, {0, 0}},
        {{1, 5}, {9, 5}, false, 3, {3.99, 5}, {-1, 0}},
        {{9, 5}, {1, 5}, false, 3, {6.01, 5}, {1, 0}},
        {{5, 1}, {5, 9}, false, 3, {5, 3.99}, {0, -1}},
        {{5, 9}, {5, 1}, false, 3, {5, 6.01}, {0, 1}},
        {{1, 5}, {3.99, 5}, true, 2.99, {3.99, 5}, {0, 0}},  // a hundredth before the wall
        {{1, 5}, {4, 5}, false, 3, {3.99, 5}, {-1, 0}},
        // The corners are cut where x + y or x − y is an eighth away from them, at (4.0625, 4.0625) and so on.
        {{1, 1}, {9, 9}, false, 4.33, {4.05, 4.05}, {-0.71, -0.71}},
        {{9, 9}, {1, 1}, false, 4.33, {5.95, 5.95}, {0.71, 0.71}},
        {{1, 9}, {9, 1}, false, 4.33, {4.05, 5.95}, {-0.71, 0.71}},
        {{9, 1}, {1, 9}, false, 4.33, {5.95, 4.05}, {0.71, -0.71}},
        // Out of the field: its edge is a wall. No place at all lies in the direction of both axes.
        {{9, 1}, {12, 1}, false, 1, {9.99, 1}, {-1, 0}},
        {{8, 7}, nowhere, false, 2.83, {9.99, 9}, {-1, 0}},
    };
    for (const auto& [src, dst, isOk, len, pos, nrm] : cases) {
        const auto ray = grid.Raycast(src, dst, Layer::Walk);
        EXPECT_EQ(std::tie(ray.isOk, ray.len, ray.pos, ray.nrm), std::tie(isOk, len, pos, nrm))
            << src.ToString() << " to " << dst.ToString() << ": " << ray.len.ToString() << " " << ray.pos.ToString() << " "
            << ray.nrm.ToString();
    }
}

TEST(NavGrid, WalksSlideAlongWalls) {
    const NavGrid grid = FieldWithBlock();
    const struct {
        FixedPoint src, dir, end;
    } cases[] = {
        {{1, 1}, {0.3, 0.4}, {1.3, 1.4}},
        {{3.5, 5}, {1, 0}, {3.99, 5}},
        // 0.71 of 1.13 are gone at the wall; 0.71 of the other 0.42 lead along it.
        {{3.5, 4.5}, {0.8, 0.8}, {3.99, 5.3}},
        {{9.5, 5.7}, {0.9, 0.2}, {9.99, 5.9}},
        // The second ray, up to 11.01, ends in the cut corner of the field.
        {{9.5, 9}, {2, 2}, {9.98, 9.88}},
    };
    for (const auto& [src, dir, end] : cases) EXPECT_EQ(NavGridExtensions::MoveAlong(grid, src, dir), end) << src.ToString();

    // The wall faces along x, so the slide keeps all of the 0.8 in y, from 4.5 to 5.3. A float ray
    // stops much closer to the wall than a hundredth, hence 4 and not 3.99.
    const QXPoint end = NavGridExtensions::MoveAlong(grid, QXPoint(3.5f, 4.5f), QXPoint(0.8f, 0.8f));
    EXPECT_NEAR(end.x, 4, 1e-3);
    EXPECT_NEAR(end.y, 5.3, 1e-3);
}

TEST(NavGrid, RaysOfTheSceneMeetWholeCells) {
    // Corners are not cut here: the diagonal ray meets the block right at (4, 4), after 3 × √2. It
    // crosses both lines at once, and since the cell beside the corner is free, the normal is the
    // one along y.
    const NavGrid grid = FieldWithBlock();
    const struct {
        QXPoint src, dst;
        float len;
        QXPoint pos, nrm;
    } cases[] = {{{1, 1}, {9, 1}, 8, {9, 1}, {0, 0}},
                 {{1, 5}, {9, 5}, 3, {4, 5}, {-1, 0}},
                 {{5.1f, 9}, {5.1f, 1}, 3, {5.1f, 6}, {0, 1}},
                 {{1, 1}, {9, 9}, 4.2426f, {4, 4}, {0, -1}},
                 {{9, 1}, {1e30f, 1}, 1, {10, 1}, {-1, 0}}};
    for (const auto& [src, dst, len, pos, nrm] : cases) {
        const auto ray = grid.Raycast(src, dst, Layer::Walk);
        // The table has no column for isOk; a zero normal stands for a ray that hit nothing.
        EXPECT_EQ(ray.isOk, nrm == QXPoint::zero) << dst.ToString();
        EXPECT_NEAR(ray.len, len, 1e-3) << dst.ToString();
        EXPECT_NEAR((ray.pos - pos).Magnitude(), 0, 1e-3) << ray.pos.ToString();
        EXPECT_EQ(ray.nrm, nrm) << dst.ToString();
    }
    // Here the margin is taken off the way before it is measured, so the length is 2.99, where
    // Raycast gives 3.
    const auto fast = grid.FastRaycast({1, 5}, {9, 5}, Layer::Walk);
    EXPECT_EQ(std::tie(fast.len, fast.pos, fast.nrm), std::make_tuple(Fixed(2.99), FixedPoint(3.99, 5), FixedPoint(-1, 0)));
    EXPECT_TRUE(grid.FastRaycast({1, 1}, {9, 1}, Layer::Walk).isOk);
}

TEST(NavGrid, NoWalkAndNoRayEndsInsideAWall) {
    // The seed is fixed, so the same build meets the same fields again and a failure can be
    // repeated.
    std::mt19937 random(5);
    // Both bounds are included and count hundredths: roll(0, 2000) gives 0 to 20 units, roll(0,
    // 36000) an angle up to 360 degrees.
    const auto roll = [&](int from, int to) { return Fixed::FromRaw(from + int(random() % unsigned(to - from + 1))); };
    // By the rounding of their last hundredth some lie on the border.
    const auto isInside = [](const NavGrid& grid, FixedPoint pt) {
        // A point counts as inside only if it and its four diagonal neighbours a hundredth away
        // are all blocked.
        for (const FixedPoint& aside : {FixedPoint(0, 0), {0.01, 0.01}, {0.01, -0.01}, {-0.01, 0.01}, {-0.01, -0.01}})
            if (!grid.IsBlocked(pt + aside, Layer::Walk)) return false;
        return true;
    };
    for (int field = 0; field < 20; ++field) {
        NavGrid grid(20, 20, 4);
        for (int i = 0; i < 20; ++i) {
            const auto shape = i % 2 ? FixedArea::Shape::Circle : FixedArea::Shape::Square;
            grid.FillObstacle({{{roll(0, 2000), roll(0, 2000), roll(0, 36000)}, {roll(5, 200), roll(5, 200)}, shape}, NavGridMask::Base});
        }
        for (int start = 0; start < 500; ++start) {
            FixedPoint at(roll(1, 1999), roll(1, 1999));
            if (grid.IsBlocked(at, Layer::Walk)) continue;
            // The target may lie up to 3 units outside the field, so rays meet its edges as well.
            const FixedPoint dst(roll(-300, 2300), roll(-300, 2300));
            EXPECT_FALSE(isInside(grid, grid.Raycast(at, dst, Layer::Walk).pos)) << at.ToString() << " to " << dst.ToString();
            for (int step = 0; step < 20; ++step) {
                const FixedPoint dir(roll(-60, 60), roll(-60, 60)), from = at;
                // Each walk starts where the last one ended, often right at a wall, so a slip in
                // one step would carry over into the next.
                at = NavGridExtensions::MoveAlong(grid, from, dir);
                EXPECT_FALSE(isInside(grid, at)) << from.ToString() << " by " << dir.ToString();
            }
        }
    }
}

TEST(NavGrid, PathsTurnWhereTheSearchTurned) {
    const NavGrid open = Draw({"................", "................", "................", "................"});
    const NavGrid wall = Draw({"........",  //
                               "........",  //
                               "...#....",  //
                               "...#...."});
    const NavGrid closed = Draw({"......#.", "......#.", "......#.", "......#."});
    const struct {
        const NavGrid& grid;
        FixedPoint src, dst;
        uint32_t steps;
        Path path;
    } cases[] = {
        {open, {0.3, 0.3}, {2.9, 0.4}, 200, {{0.3, 0.3}, {2.9, 0.4}}},
        {open, {0.3, 0.3}, {0.4, 0.4}, 200, {}},
        {open, nowhere, {0.4, 0.4}, 200, {}},
        // Cell (4, 3) lies above the wall, cell (6, 1) diagonally below it.
        {wall, {0.3, 0.2}, {1.6, 0.1}, 200, {{0.3, 0.2}, {0.9, 0.65}, {1.4, 0.15}, {1.6, 0.1}}},
        // Cells (6, 3) and (6, 1) are equally close to the goal; the heap gives (6, 3) first. With less effort it is (5, 2).
        {closed, {0.1, 0.3}, {1.9, 0.3}, 200, {{0.1, 0.3}, {0.4, 0.65}, {1.4, 0.65}}},
        {closed, {0.1, 0.3}, {1.9, 0.3}, 4, {{0.1, 0.3}, {1.15, 0.4}}},
        {closed, {0.1, 0.3}, {1.9, 0.3}, 1, {}},
    };
    // One vector serves all the cases, so an empty result after a full one also shows that old
    // points are cleared.
    Path path;
    for (const auto& [grid, src, dst, steps, expected] : cases) {
        grid.Navigate(src, dst, Layer::Walk, path, steps);
        EXPECT_EQ(path, expected) << dst.ToString() << " in " << steps;
    }

    std::vector<QXPoint> shown;
    // The turns are the true centres here, such as 3.5 / 4 = 0.875. Binary fractions hold these
    // exactly, so no tolerance is needed.
    wall.Navigate(QXPoint(0.3f, 0.2f), QXPoint(1.6f, 0.1f), Layer::Walk, shown, 200);
    EXPECT_EQ(shown, (std::vector<QXPoint>{{0.3f, 0.2f}, {0.875f, 0.625f}, {1.375f, 0.125f}, {1.6f, 0.1f}}));
    // The goal is brought near and becomes cell (320001, 320001), which no search can reach. The
    // path must then end at the point of a free cell and not at the goal itself.
    open.Navigate({0.3, 0.3}, nowhere, Layer::Walk, path, 200);
    EXPECT_FALSE(open.IsBlocked(path.back(), Layer::Walk));
}

}  // namespace
}  // namespace Velmora
