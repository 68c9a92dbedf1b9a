#include <gtest/gtest.h>
#include <array>
#include <cmath>
#include <limits>
#include <numeric>
#include "velmora/random/framed_chance.h"
#include "velmora/random/item_shuffler.h"
#include "velmora/random/random_extensions.h"
#include "velmora/random/random_provider.h"
#include "velmora/test_ports.h"

namespace Velmora {
namespace {

using namespace QXRandomExtensions;

template <class F>
auto With(std::initializer_list<int32_t> samples, F draw) {
    TestRandom random(samples);
    auto result = draw(random);
    EXPECT_TRUE(random.next.empty()) << "too few draws";
    return result;
}

TEST(Random, SeededSourcesKeepTheirSequence) {
    const auto three = [](IQXRandom&& random) { return std::array{random.Sample(), random.Sample(), random.Sample()}; };
    EXPECT_EQ(three(QXXorShiftRandom(1)), (std::array{270369, 67634689, 499951814}));
    EXPECT_EQ(three(QXLcgRandom(1)), (std::array{134775814, 1550691360, 870078620}));
    EXPECT_EQ(three(QXXorShiftRandom(0)), (std::array{0, 0, 0}));
    EXPECT_EQ(three(QXRandom(7)), three(QXRandom(7)));
    EXPECT_NE(three(QXRandom()), three(QXRandom()));
    QXStaticRandom fixed;
    for (auto [value, sample] : {std::pair{4294967295u, 1}, {4294967294u, 0}, {2147483647u, 0}, {5u, 5}}) {
        fixed.value = value;
        EXPECT_EQ(fixed.Sample(), sample);
    }
}

TEST(Random, ASampleMapsToNumbers) {
    const auto range = [](int32_t sample, auto min, auto max) { return With({sample}, [&](auto& r) { return Range(r, min, max); }); };
    EXPECT_EQ(range(7, 5, 5), 5);
    EXPECT_EQ(range(7, -3, 1), -1);
    EXPECT_EQ(range(7, 3u, 6u), 6u);
    EXPECT_EQ(range(7, std::numeric_limits<int32_t>::min(), std::numeric_limits<int32_t>::max()), std::numeric_limits<int32_t>::min() + 7);
    EXPECT_EQ(range(5, Fixed(1), Fixed(1.02)), Fixed(1.02));
    EXPECT_EQ(range(1, Fixed::MinValue, Fixed::MaxValue), Fixed::MinValue);
    EXPECT_EQ(range(0, 2.5, 4.0), 2.5);
    EXPECT_EQ(range(7, 5, 4), 12) << "an empty range";
    EXPECT_EQ(With({9}, [](auto& r) { return Index(r, 0); }), 9);

    EXPECT_EQ(With({2147483582}, Float), std::nextafter(1.0f, 0.0f));
    EXPECT_EQ(With({2147483583}, Float), 1.0f);
    EXPECT_LT(With({2147483646}, NextValue), 1.0);

    const int32_t half = 1073741823;
    const auto triangle = [](int32_t a, int32_t b, float bias) {
        return With({a, b}, [&](auto& r) { return TriangleMin(r, 10, 19, bias); });
    };
    EXPECT_EQ(triangle(half, 2147483646, 1), 15u);
    EXPECT_EQ(triangle(2147483646, half, 1), 15u);
    EXPECT_EQ(triangle(half, half, -1), 10u);
    EXPECT_EQ(With({2147483646, 2147483646}, [](auto& r) { return TriangleMin(r, 0, 4294967294u, 1); }), 4294967295u);
}

TEST(Random, ChancesHitInTheirSteps) {
    const auto chance = [](int32_t sample, auto chance) { return With({sample}, [&](auto& r) { return Chance(r, chance); }); };
    EXPECT_TRUE(chance(139, Fixed(0.4)));
    EXPECT_FALSE(chance(140, Fixed(0.4)));
    EXPECT_TRUE(chance(99, Fixed(1)));
    EXPECT_FALSE(chance(100, Fixed(0)));
    EXPECT_TRUE(chance(536870911, 0.25));
    EXPECT_FALSE(chance(536870912, 0.25));
    const auto percent = [](int32_t sample, Fixed chance) { return With({sample}, [&](auto& r) { return PercentChance(r, chance); }); };
    EXPECT_TRUE(percent(21233, 12.34));
    EXPECT_FALSE(percent(21234, 12.34));
}

TEST(Random, PicksFollowTheirWeights) {
    std::vector<int> items = {0, 3, -2, 1};
    const auto weight = [](int item) { return Fixed::FromRaw(item); };
    // The negative weight lowers the sum to 2, and is passed over by the walk.
    EXPECT_EQ(With({2}, [&](auto& r) { return ElementOrDefault(r, items, weight); }), &items[1]);
    items[2] = 0;
    EXPECT_EQ(With({2}, [&](auto& r) { return ElementOrDefault(r, items, weight); }), &items[1]);
    EXPECT_EQ(With({3}, [&](auto& r) { return ElementOrDefault(r, items, weight); }), &items[3]);
    EXPECT_EQ(With({299}, [&](auto& r) { return Element(r, items, [](int item) { return item; }); }), 3);

    std::vector<int> none = {0, 0};
    TestRandom undrawn{};
    EXPECT_EQ(ElementOrDefault(undrawn, none, weight), nullptr);
    EXPECT_THROW(Element(undrawn, none, weight), ArgumentError);

    const std::vector<double> shares = {1, 0, 1};
    const auto share = [](double item) { return item; };
    for (auto [sample, index] : {std::pair{429496729, size_t{2}}, {1288490188, size_t{0}}, {0, size_t{0}}})
        EXPECT_EQ(With({sample}, [&](auto& r) { return IndexByDouble(r, shares, share); }), index);
}

TEST(Random, PlainPicksAndShuffle) {
    std::vector<int> items = {1, 2, 3}, none;
    EXPECT_EQ(With({5}, [&](auto& r) { return Element(r, items); }), 3);
    TestRandom undrawn{};
    EXPECT_EQ(ElementOrDefault(undrawn, none), nullptr);
    TestRandom one{1};
    EXPECT_THROW(Element(one, none), OutOfRangeError);

    TestRandom two{0, 1};
    Shuffle(two, items);  // 1 and 3 change places, then 2 stays
    EXPECT_EQ(items, (std::vector{3, 2, 1}));
}

TEST(Random, TheShufflerRepeatsNothingWithinARound) {
    std::vector<int> values(20);
    std::iota(values.begin(), values.end(), 0);
    QXItemShuffler<int> shuffler(values, QXRandom(1));
    std::vector<int> rounds[2];
    for (auto& round : rounds) {
        for (size_t i = 0; i < shuffler.count(); ++i) round.push_back(shuffler.GetNextItem());
    }
    EXPECT_NE(rounds[0], rounds[1]);
    for (auto& round : rounds) {
        std::sort(round.begin(), round.end());
        EXPECT_EQ(round, values);
    }
    EXPECT_THROW(QXItemShuffler<int>({}), ArgumentError);
}

TEST(Random, AFramedChanceHasItsRateAndNoLongStreaks) {
    QXFramedChance chance(QXRandom(1), 0.25, 4);
    int hits = 0, misses = 0, longest = 0;
    for (int i = 0; i < 10000; ++i) {
        const bool hit = chance.Roll();
        hits += hit;
        misses = hit ? 0 : misses + 1;
        longest = std::max(longest, misses);
    }
    EXPECT_NEAR(hits, 2500, 5);
    EXPECT_LT(longest, 16);  // plain draws would bring 25 or more
}

}  // namespace
}  // namespace Velmora
