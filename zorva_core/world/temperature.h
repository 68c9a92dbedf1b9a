#pragma once
#include <array>
#include <cstdint>

namespace Zorva::Temperature {

struct Degrees {
    int32_t celsius, fahrenheit;
};

/// By the hour of the game's day.
inline constexpr std::array<Degrees, 24> TemperatureValues = {{
    {20, 68}, {19, 66}, {18, 64}, {17, 63}, {18, 64}, {19, 66}, {20, 68}, {21, 70},  // from midnight
    {22, 72}, {24, 75}, {26, 79}, {28, 82}, {30, 86}, {31, 88}, {34, 93}, {32, 90},  // from 8
    {31, 88}, {29, 84}, {27, 81}, {26, 79}, {25, 77}, {24, 75}, {22, 72}, {21, 70},  // from 16
}};

}  // namespace Zorva::Temperature
