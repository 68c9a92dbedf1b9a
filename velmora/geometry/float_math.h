#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include "velmora/integer.h"

/// Float arithmetic with tolerances, for what is shown. The rules of the game compute in Fixed.
namespace Velmora::QXMath {

inline constexpr float FloatEpsilon = 0.0001f;
inline constexpr double DoubleEpsilon = 1e-08;
inline constexpr float Deg2Rad = 0.01745329f;
inline constexpr float Rad2Deg = 57.29578f;

inline bool IsZero(float v) { return std::abs(v) < FloatEpsilon; }
inline bool IsZero(double v) { return std::abs(v) < DoubleEpsilon; }
inline bool IsEqual(float a, float b) { return std::abs(a - b) < FloatEpsilon; }
inline bool IsEqual(double a, double b) { return std::abs(a - b) < FloatEpsilon; }
/// Whether both agree once they are rounded to so many decimals, halves to even.
inline bool IsEqual(double a, double b, int precision) {
    const double scale = std::pow(10.0, precision);
    return std::abs(std::nearbyint(a * scale) / scale - std::nearbyint(b * scale) / scale) < FloatEpsilon;
}

/// The whole part of a number; what T cannot hold stays at the end of its range, and what is no number counts as zero.
template <class T>
T Truncate(double v) {
    constexpr double end = double(std::numeric_limits<T>::max() / 2 + 1) * 2;
    if (std::isnan(v)) return 0;
    if (v >= end) return std::numeric_limits<T>::max();
    return v < -end ? std::numeric_limits<T>::min() : T(v);
}

/// Whether both lie in the same step of a scale.
inline bool IsStepEqual(float a, float b, float step) { return Truncate<int64_t>(a / step) == Truncate<int64_t>(b / step); }
inline bool IsStepEqual(uint32_t a, uint32_t b, uint32_t step) { return Div(a, step) == Div(b, step); }

inline float Atan2(float y, float x) { return float(std::atan2(double(y), double(x))); }

/// When the ends are swapped, max wins.
inline float Clamp(float v, float min, float max) { return std::min(max, std::max(min, v)); }
inline int32_t Clamp(int32_t v, int32_t min, int32_t max) { return std::min(max, std::max(min, v)); }
inline float Clamp01(float v) { return Clamp(v, 0.0f, 1.0f); }
inline double Clamp01(double v) { return std::min(1.0, std::max(0.0, v)); }

inline int32_t RoundDown(float v, float tolerance) { return Truncate<int32_t>(std::floor(v + tolerance)); }
inline int64_t RoundDown(double v, double tolerance) { return Truncate<int64_t>(std::floor(v + tolerance)); }
inline int32_t RoundUp(float v, float tolerance) { return Truncate<int32_t>(std::ceil(v - tolerance)); }

/// A whole number raised or lowered by whole percents.
inline int32_t Bonus(int64_t v, int64_t bonus, float tolerance) { return RoundDown((float(bonus) / 100 + 1) * float(v), tolerance); }
inline int32_t Debuff(int64_t v, int64_t bonus, float tolerance) { return RoundDown((1 - float(bonus) / 100) * float(v), tolerance); }

inline float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
inline float Lerp(float a, float b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
inline float InverseLerpUnclamped(float a, float b, float value) { return a == b ? 0 : (value - a) / (b - a); }
inline float InverseLerp(float a, float b, float value) { return Clamp01(InverseLerpUnclamped(a, b, value)); }

/// The part of a value to apply now when it is spread over the ticks that are left.
inline int64_t DistributeStep(int64_t value, int64_t ticksLeft) {
    const int64_t n = std::max<int64_t>(ticksLeft, 1);
    return value / n + (value % n != 0);
}

}  // namespace Velmora::QXMath
