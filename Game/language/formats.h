#pragma once
#include <string>

#include "Game/names.h"

namespace Game {

/// A duration in ticks as the player reads it: "2 h 5 min". What would say little beside the rest is left out. It lasts until the next
/// frame.
Label FormatTimeSpan(int64_t ticks);
/// A time of day in hours, by the half hour: 7.75 is "07:30".
std::string FormatMapDayTime(float hours);

}  // namespace Game
