#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "Game/app/analytics/special_tracker.h"
#include "velmora/logger.h"

namespace Game {

/// The service that takes all events of the game.
class IEventsService {
public:
    enum class Accrual { Earned, Purchased };

    virtual ~IEventsService() = default;
    virtual void Initialize(std::string_view applicationKey, std::string_view secretKey) = 0;
    virtual void SetActiveLog(bool isActive) = 0;
    virtual void SetUser(const std::string& userId, const std::string& applicationVersion) = 0;
    virtual void CustomEvent(std::string_view eventName, std::span<const TrackValue> params) = 0;
    virtual void Tutorial(int32_t step) = 0;
    virtual void LevelUp(int32_t newLevel) = 0;
    virtual void CurrencyAccrual(int64_t amount, std::string_view currencyName, Accrual type) = 0;
};

/// Sends nothing; a developer reads in the log what a phone would send.
class LogEventsService : public IEventsService {
public:
    explicit LogEventsService(Velmora::IQXLogger& logger) : _logger(logger) {}

    void Initialize(std::string_view applicationKey, std::string_view secretKey) override;
    void SetActiveLog(bool isActive) override;
    void SetUser(const std::string&, const std::string&) override {}
    void CustomEvent(std::string_view eventName, std::span<const TrackValue> params) override;
    void Tutorial(int32_t step) override;
    void LevelUp(int32_t newLevel) override;
    void CurrencyAccrual(int64_t amount, std::string_view currencyName, Accrual type) override;

private:
    void Log(const std::string& call) { _logger.Log("Events: " + call); }

    Velmora::IQXLogger& _logger;
};

}  // namespace Game
