#include "velmora/fixed.h"
#include <gtest/gtest.h>
#include <cmath>
#include <tuple>
#include "velmora/integer.h"

namespace Velmora {

void PrintTo(const Fixed& value, std::ostream* out) { *out << value.ToString(); }

namespace {

constexpr int64_t min = std::numeric_limits<int64_t>::min(), max = std::numeric_limits<int64_t>::max();

Fixed Raw(int64_t raw) { return Fixed::FromRaw(raw); }

TEST(Fixed, DoublesRoundDownAfterANudge) {
    for (auto [value, raw] :
         {std::pair{0.29, 29L}, {-0.29, -29L}, {1.005, 100L}, {-0.001, -1L}, {0.0, 0L}, {1e30, max}, {-1e30, min}, {NAN, 0L}})
        EXPECT_EQ(Fixed(value).raw, raw) << value;
    static_assert(Fixed(0.29) == Fixed::FromRaw(29));
}

TEST(Fixed, PowersOfTenRoundHalvesAwayFromZero) {
    for (auto [value, power, raw] : {std::tuple{12345L, -4, 123L},
                                     {1255L, -3, 126L},
                                     {-1255L, -3, -126L},
                                     {5L, 0, 500L},
                                     {5L, -2, 5L},
                                     {7L, -128, 0L},
                                     {7L, 1, 7000L}})
        EXPECT_EQ(Fixed::From(value, int8_t(power)).raw, raw) << value << "e" << power;
}

TEST(Fixed, ProductsAndQuotientsRoundHalvesAwayFromZero) {
    for (auto [a, b, product] :
         {std::tuple{5L, 10L, 1L}, {-5L, 10L, -1L}, {4L, 10L, 0L}, {-4L, 10L, 0L}, {150L, -250L, -375L}, {max, 0L, 0L}}) {
        EXPECT_EQ((Raw(a) * Raw(b)).raw, product) << a << " " << b;
        EXPECT_EQ(Fixed::FromMul(WrapMul(a, b)).raw, product) << a << " " << b;
    }
    for (auto [a, b, quotient] : {std::tuple{100L, 300L, 33L},
                                  {200L, 300L, 67L},
                                  {-200L, 300L, -67L},
                                  {100L, 0L, 0L},
                                  {1L, 200L, 1L},
                                  {-1L, 200L, -1L},
                                  {1L, 300L, 0L}})
        EXPECT_EQ((Raw(a) / Raw(b)).raw, quotient) << a << " " << b;
    EXPECT_EQ((Fixed(0.05) * 3).raw, 15);
    EXPECT_EQ((Fixed(-0.05) / 2).raw, -3);
    EXPECT_EQ((Fixed(1) / 0).raw, 0);
    EXPECT_EQ(-Fixed::MinValue, Fixed::MinValue);
    EXPECT_EQ(Fixed::MaxValue + Fixed::Epsilon, Fixed::MinValue);
}

TEST(Fixed, WholeParts) {
    for (auto [raw, floor, ceiling, round, frac] : {std::tuple{50L, 0, 1, 0, 50},
                                                    {51L, 0, 1, 1, 51},
                                                    {150L, 1, 2, 1, 50},
                                                    {-49L, -1, 0, 0, 51},
                                                    {-50L, -1, 0, -1, 50},
                                                    {-150L, -2, -1, -2, 50},
                                                    {-1L, -1, 0, 0, 99},
                                                    {1L, 0, 1, 0, 1},
                                                    {-25L, -1, 0, 0, 75},
                                                    {-200L, -2, -2, -2, 0}}) {
        EXPECT_EQ(Fixed::Floor(Raw(raw)), floor) << raw;
        EXPECT_EQ(Fixed::Ceiling(Raw(raw)), ceiling) << raw;
        EXPECT_EQ(Fixed::Round(Raw(raw)), round) << raw;
        EXPECT_EQ(Fixed::Frac(Raw(raw)).raw, frac) << raw;
    }
    EXPECT_EQ(Fixed::Bonus(7, 10), 7);
    EXPECT_EQ(Fixed::Bonus(-7, 10), -8);
    EXPECT_EQ(Fixed::Bonus(Fixed(7), 10), Fixed(7.7));
}

TEST(Fixed, Interpolation) {
    EXPECT_EQ(Fixed::Lerp(10, 20, 1.5), Fixed(20));
    EXPECT_EQ(Fixed::LerpUnclamped(10, 20, 1.5), Fixed(25));
    EXPECT_EQ(Fixed::InverseLerp(10, 20, 30), Fixed(1));
    EXPECT_EQ(Fixed::InverseLerpUnclamped(20, 10, 30), Fixed(-1));
    EXPECT_EQ(Fixed::InverseLerp(10, 10, 30), Fixed(0));
}

TEST(Fixed, SquareRootsAreTheNearest) {
    for (auto [x, root] : {std::pair{2.0, 1.41}, {0.02, 0.14}, {2.11, 1.45}, {-4.0, 0.0}, {144.0, 12.0}})
        EXPECT_EQ(Fixed::Sqrt(x), Fixed(root)) << x;
    EXPECT_EQ(Fixed::Sqrt(Fixed::MaxValue).raw, 30370005000);  // where 64 bits would not hold the square
}

TEST(Fixed, AnglesComeFromTheTables) {
    for (auto [x, normal] : {std::pair{180, 180}, {-180, -180}, {190, -170}, {-190, 170}, {540, 180}, {-540, -180}, {720, 0}})
        EXPECT_EQ(Fixed::NormalizeAngle(x), Fixed(normal)) << x;
    // Thousandths are cut, so 45° has 0.70.
    for (auto [x, sine] : {std::pair{0.0, 0.0},
                           {1.3, 0.02},
                           {30.0, 0.5},
                           {-30.0, -0.5},
                           {45.0, 0.7},
                           {90.0, 1.0},
                           {150.0, 0.5},
                           {225.0, -0.7},
                           {300.0, -0.86},
                           {-450.0, -1.0}}) {
        EXPECT_EQ(Fixed::Sin(x), Fixed(sine)) << x;
        EXPECT_EQ(Fixed::Cos(Fixed(x) - Fixed(90)), Fixed(sine)) << x;
    }
    for (auto [y, x, angle] : {std::tuple{0.0, 0.0, 0.0},
                               {5.0, 0.0, 90.0},
                               {-5.0, 0.0, -90.0},
                               {0.0, -5.0, 180.0},
                               {1.0, 1.0, 45.0},
                               {-1.0, -1.0, -135.0},
                               {2.0, 1.0, 63.44},
                               {2.0, -1.0, 116.56},
                               {-2.0, 1.0, -63.44},
                               {-2.0, -1.0, -116.56},
                               {1.0, -2.0, 153.44},
                               {-0.01, 100.0, 0.0}})
        EXPECT_EQ(Fixed::Atan2(y, x), Fixed(angle)) << y << " " << x;
    EXPECT_EQ(Fixed::Atan2(Fixed::MaxValue, Fixed::MinValue), Fixed(135));
}

TEST(Fixed, TextHasTwoDecimals) {
    for (auto [raw, text] : {std::pair{0L, "0.00"}, {-1L, "-0.01"}, {150L, "1.50"}, {1234567L, "12345.67"}, {min, "-92233720368547758.08"}})
        EXPECT_EQ(Raw(raw).ToString(), text);
}

TEST(Integer, DivisionIsDefinedForEveryPair) {
    for (auto [a, b, quotient, remainder] : {std::tuple{7, -2, -3, 1}, {-7, 2, -3, -1}, {5, 0, 0, 0}, {INT32_MIN, -1, INT32_MIN, 0}}) {
        EXPECT_EQ(Div(a, b), quotient);
        EXPECT_EQ(Mod(a, b), remainder);
    }
    EXPECT_EQ(Div(5u, 0), 0u);
    EXPECT_EQ(Div<int8_t>(-128, -1), -128);
}

}  // namespace
}  // namespace Velmora
