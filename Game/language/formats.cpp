#include "Game/language/formats.h"

#include <algorithm>
#include <cstdio>

#include "velmora/random/random.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/world/temperature.h"

namespace Game {

Label FormatTimeSpan(int64_t ticks) {
    const int64_t all = std::max<int64_t>(ticks, 0) / 10, days = all / 86400, hours = all / 3600 % 24, minutes = all / 60 % 60,
                  seconds = all % 60;
    const auto with = [&](Key pattern) -> Label { return Tr(pattern, days, hours, minutes, seconds); };
    if (days > 0) return hours > 0 ? with("ui.timespan.dh") : with("ui.timespan.d");
    if (hours > 0) return minutes > 0 ? with("ui.timespan.hm") : with("ui.timespan.h");
    if (minutes > 0) return seconds > 0 ? with("ui.timespan.ms") : with("ui.timespan.m");
    return with("ui.timespan.s");
}

Label FormatTimeLeft(const ZorvaWorld& world, Tick until) { return FormatTimeSpan(until - world.currentTick); }

std::string FormatMapDayTime(float hours) {
    const int hour = int(hours), minute = (hours - float(hour)) * 60 >= 30 ? 30 : 0;
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d", hour, minute);
    return text;
}

Label FormatTemperature(const ZorvaWorld& world, SpeedUnit unit) {
    const auto hour = size_t(ZorvaWorldExtensions::GetDayTime(world));
    const auto usual = Temperature::TemperatureValues[std::min<size_t>(hour, 23)];
    const auto chance = int32_t(QXXorShiftRandom::NextSample(ZorvaWorldExtensions::GetCurrentHourStartTick(world)));
    const int32_t change = chance % 5 - 2;
    if (unit == SpeedUnit::MilesPerHour) return Tr("ui.temperature.fahrenheit", usual.fahrenheit + change);
    return Tr("ui.temperature.celsius", usual.celsius + change);
}

}  // namespace Game
