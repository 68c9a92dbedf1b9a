#include "Game/app/analytics/events_service.h"

#include "velmora/text.h"

namespace Game {

using Velmora::Format;

namespace {

std::string TextOf(const TrackValue& named) {
    return std::visit(
        []<class T>(const T& value) {
            if constexpr (std::is_arithmetic_v<T>)
                return std::to_string(value);
            else
                return std::string(value);
        },
        named.value);
}

}  // namespace

void LogEventsService::Initialize(std::string_view, std::string_view) { Log("Initialize called"); }
void LogEventsService::SetActiveLog(bool isActive) { Log(Format("SetActiveLog with {0}", isActive ? "True" : "False")); }
void LogEventsService::CustomEvent(std::string_view eventName, std::span<const TrackValue> params) {
    std::string text;
    for (const TrackValue& each : params) text += (text.empty() ? "" : ", ") + std::string(each.name) + " = " + TextOf(each);
    Log(Format("Custom event <b>{0}</b> with {1}", eventName, text));
}
void LogEventsService::Tutorial(int32_t step) { Log(Format("Tutorial with step = {0}", step)); }
void LogEventsService::LevelUp(int32_t newLevel) { Log(Format("LevelUp with newLevel = {0}", newLevel)); }
void LogEventsService::CurrencyAccrual(int64_t amount, std::string_view currencyName, Accrual type) {
    Log(Format("CurrencyAccrual with amount = {0}, currencyName = {1}, accrualType = {2}", amount, currencyName, int(type)));
}

}  // namespace Game
