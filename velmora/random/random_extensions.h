#pragma once
#include <concepts>
#include <iterator>
#include <type_traits>
#include <utility>
#include "velmora/errors.h"
#include "velmora/fixed.h"
#include "velmora/integer.h"
#include "velmora/random/random.h"

/// What the rules make of a sample. The server draws alike, so each result and each number of draws is fixed: one draw,
/// where nothing else is said.
namespace Velmora::QXRandomExtensions {

constexpr int32_t Max = 2147483647;

/// In [0, 1).
inline double NextValue(IQXRandom& random) { return random.Sample() / double{Max}; }
/// The next value in single precision, where the greatest samples give 1.
inline float Float(IQXRandom& random) { return float(NextValue(random)); }
/// 0.00 to 0.99.
inline Fixed NextFixed(IQXRandom& random) { return Fixed::FromRaw(random.Sample() % 100); }

/// An index below the length. A length of 0 gives the raw sample, as on the server.
template <std::integral T>
T Index(IQXRandom& random, T length) {
    const int64_t sample = random.Sample();
    return T(length == 0 ? sample : Mod(sample, int64_t(length)));
}

/// Both ends are included in the ranges of whole and of fixed numbers.
int32_t Range(IQXRandom& random, int32_t min, int32_t max);
uint32_t Range(IQXRandom& random, uint32_t min, uint32_t max);
Fixed Range(IQXRandom& random, Fixed min, Fixed max);
double Range(IQXRandom& random, double min, double max);
float Range(IQXRandom& random, float min, float max);
/// Two draws. Leans toward min; with a bias of 1 the smaller of the two counts.
uint32_t TriangleMin(IQXRandom& random, uint32_t min, uint32_t max, float bias);

inline bool Chance(IQXRandom& random, double chance) { return NextValue(random) < chance; }
/// A chance in steps of 0.01.
inline bool Chance(IQXRandom& random, Fixed chance) { return NextFixed(random) < chance; }
/// A chance in percent, in steps of 0.01 percent.
inline bool PercentChance(IQXRandom& random, Fixed percent) { return random.Sample() % 10000 < percent.raw; }

/// One of the items, all alike. An empty list raises OutOfRangeError.
template <class List>
auto& Element(IQXRandom& random, List& items) {
    const auto index = Index(random, std::size(items));
    if (std::empty(items)) throw OutOfRangeError("Cannot draw from an empty list");
    return items[index];
}

/// One of the items, or null without a draw when there are none.
template <class List>
auto* ElementOrDefault(IQXRandom& random, List& items) {
    return std::empty(items) ? nullptr : &Element(random, items);
}

/// A weight in which the rules weigh: Fixed or a whole number.
template <class F, class List>
concept FixedWeight = requires(F weight, List& items) {
    { weight(*std::begin(items)) } -> std::convertible_to<Fixed>;
    requires !std::floating_point<std::remove_cvref_t<decltype(weight(*std::begin(items)))>>;
};

/// An item drawn by its share in the sum of the weights, or null. A sum of 0 draws nothing. For weights in floating point
/// there is ElementByDouble, which draws otherwise.
template <class List, FixedWeight<List> F>
auto ElementOrDefault(IQXRandom& random, List& items, F weight) -> decltype(&*std::begin(items)) {
    Fixed total;
    for (auto& item : items) total += weight(item);
    if (total == Fixed::Zero) return nullptr;
    int64_t left = Mod(int64_t{random.Sample()}, total.raw) + 1;
    for (auto& item : items)
        if (const Fixed share = weight(item); share > Fixed::Zero && (left -= share.raw) < 1) return &item;
    return nullptr;
}

/// The same, where it is an ArgumentError when nothing can be drawn.
template <class List, FixedWeight<List> F>
auto& Element(IQXRandom& random, List& items, F weight) {
    if (auto* item = ElementOrDefault(random, items, weight)) return *item;
    throw ArgumentError("No item has a weight");
}

/// An index drawn by weights in floating point. The weights are meant to be 1 or more: below that, early items and the
/// first one above all come too often. 0 when nothing is drawn.
template <class List, class F>
size_t IndexByDouble(IQXRandom& random, List& items, F weight) {
    constexpr double least = 1e-20;
    double total = 0;
    for (auto& item : items) total += weight(item);
    double left = total * NextValue(random) + 1;
    size_t index = 0;
    for (auto& item : items) {
        if (const double share = weight(item); share > least && (left -= share) < least) return index;
        ++index;
    }
    return 0;
}

/// The item at that index, or null when there are none.
template <class List, class F>
auto* ElementByDouble(IQXRandom& random, List& items, F weight) {
    const auto index = std::ptrdiff_t(IndexByDouble(random, items, weight));
    return std::empty(items) ? nullptr : &*std::next(std::begin(items), index);
}

/// One draw less than there are items.
template <class List>
void Shuffle(IQXRandom& random, List& items) {
    using std::swap;
    for (size_t n = std::size(items); n > 1; --n) swap(items[Index(random, n)], items[n - 1]);
}

}  // namespace Velmora::QXRandomExtensions
