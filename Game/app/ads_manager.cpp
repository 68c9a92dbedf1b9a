#include "Game/app/ads_manager.h"

#include <chrono>

#include "Game/app/analytics/tracker.h"
#include "velmora/logs.h"
#include "velmora/tasks/async_race.h"
#include "velmora/text.h"
#include "zorva_core/core/core.h"
#include "zorva_core/world/arena.h"

namespace Game {

using namespace Zorva;

Async<> AdsManager::Init() {
    const Async<> consent = AskConsent();
    StartAfter(consent);
    co_await Race(consent, _delayer.Delay(std::chrono::seconds(10)));
}

Async<> AdsManager::AskConsent() {
    try {
        const bool isGiven = co_await _consent.Ask();
        Log(isGiven ? "consent given" : "no consent");
    } catch (const std::exception& error) {
        LogException(_logger, error, "ZorvaAdsManager: no answer about consent");
    }
}

/// What the player allows stands in a text that lists advertisers by number.
Async<> AdsManager::StartAfter(Async<> consent) {
    co_await consent;
    try {
        Log("trying initialize");
        const bool hasConsent = _consent.consentString().find("2878") != std::string::npos;
        _isInitialized = co_await _ads.Start(hasConsent);
        Log(_isInitialized ? "initialized successfully." : "not initialized");
    } catch (const std::exception& error) {
        LogException(_logger, error, "ZorvaAdsManager: initialize failed");
    }
}

Async<bool> AdsManager::Show(std::string placement) {
    if (_isAdInProgress) co_return false;
    _isAdInProgress = true;
    bool isEarned = false;
    try {
        const bool isHeld = co_await HoldSession();
        if (isHeld) isEarned = co_await Play(std::move(placement));
        if (isEarned) co_await AwaitServer();
    } catch (const std::exception& error) {
        LogException(_logger, error, "ZorvaAdsManager: Ad show failed");
    }
    _isAdInProgress = false;
    co_return isEarned;
}

/// The game stands still while a video runs. The server has to know before, or it would take the player for gone. False if the session is
/// lost meanwhile.
Async<bool> AdsManager::HoldSession() {
    _core.ops().Hold();
    const Tick asked = _core.world().currentTick;
    Log(Format("Entering hold {0}, {1}", asked, _core.serverAckdTick()));
    do {
        co_await _delayer.nextTick();
        if (_core.sessionStatus() != SessionStatus::Online) co_return false;
    } while (_core.serverAckdTick() <= asked);  // the next tick carries the command
    co_return true;
}

/// The reward is a command. The session may have been lost during the video, even if nobody has noticed yet; then the next one carries it.
Async<> AdsManager::AwaitServer() {
    for (bool isThere = false; !isThere;) {
        while (_core.sessionStatus() != SessionStatus::Online) co_await _delayer.nextTick();
        isThere = co_await HoldSession();
    }
}

/// A video that says nothing is over when the session is held no longer.
Async<bool> AdsManager::Play(std::string placement) {
    Log("Ad opened " + placement);
    _tracker.TrackAdStart();
    const bool isEarned = co_await Race(_ads.Show(placement), _delayer.Delay(std::chrono::minutes(5)));
    Log((isEarned ? "Ad show finished for " : "Ad closed ") + placement);
    if (isEarned) _tracker.TrackAdFinish();
    co_return isEarned;
}

Async<AdsManager::Thing> AdsManager::ShowAt(std::string placement, Thing thing) {
    const ZorvaWorld& world = _core.world();
    const uint32_t location = world.MyLocation().Id(), id = thing->Id();
    const bool isEarned = co_await Show(std::move(placement));
    const Arena* field = world.MyField();
    if (!isEarned || !field || world.MyLocation().Id() != location) co_return Thing();
    co_return Thing((*field)[id]);
}

Async<> AdsManager::ShowConsentForm() {
    try {
        co_await _consent.ShowForm();
    } catch (const std::exception& error) {
        _logger.LogError(std::string("Consent. Error showing privacy options form with error: ") + error.what());
    }
}

void AdsManager::ShowDebug() {
    if (_isInitialized)
        _ads.ShowDebug();
    else
        Log("Not initialized");
}

}  // namespace Game
