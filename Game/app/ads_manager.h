#pragma once
#include <string>

#include "platform/services/phone.h"
#include "velmora/ecs/handle.h"
#include "velmora/logger.h"
#include "velmora/tasks/async_owner.h"
#include "velmora/time/async_delay_system.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva {
class ZorvaCore;
}

namespace Game {

class Tracker;

/// Where a video can be watched for a reward, as the service knows the places.
namespace AdName {
inline constexpr const char *Watch_TV = "Android_Watch_TV", *DailyGift = "Android_Daily_Gift", *RollShop = "Android_Roll_Shop",
                            *Tension_Dec = "Android_Tension_Dec", *Repair = "Android_Repair", *Shower = "Android_Shower",
                            *Charger = "Android_Charger";
}  // namespace AdName

class AdsManager : public Velmora::AsyncOwner {
public:
    AdsManager(Platform::IAds& ads, Platform::IConsent& consent, Tracker& tracker, Zorva::ZorvaCore& core,
               Velmora::AsyncDelaySystem& delayer, Velmora::IQXLogger& logger)
        : _ads(ads), _consent(consent), _tracker(tracker), _core(core), _delayer(delayer), _logger(logger) {}

    /// Asks for the player's consent. If the answer takes long the game goes on, and videos follow when they can.
    Velmora::Async<> Init();
    bool CanShow() const { return _isInitialized && _ads.CanShow(); }
    /// Whether the reward was earned. One video runs at a time.
    Velmora::Async<bool> Show(std::string placement);
    /// For a reward that some thing in the player's field gives. It comes out if the reward was earned and the player is still there, also
    /// if a new session has replaced the world meanwhile.
    using Thing = Velmora::Handle<const Velmora::Entity<Zorva::Field>>;
    Velmora::Async<Thing> ShowAt(std::string placement, Thing thing);
    void ShowDebug();
    /// Where the law asks for it, the player can change his mind.
    bool isConsentFormRequired() const { return _consent.isFormRequired(); }
    Velmora::Async<> ShowConsentForm();
    bool isAdInProgress() const { return _isAdInProgress; }

private:
    Velmora::Async<> AskConsent();
    Velmora::Async<> StartAfter(Velmora::Async<> consent);
    Velmora::Async<bool> HoldSession();
    Velmora::Async<> AwaitServer();
    Velmora::Async<bool> Play(std::string placement);
    void Log(const std::string& message) { _logger.Log("ZorvaAdsManager: " + message); }

    Platform::IAds& _ads;
    Platform::IConsent& _consent;
    Tracker& _tracker;
    Zorva::ZorvaCore& _core;
    Velmora::AsyncDelaySystem& _delayer;
    Velmora::IQXLogger& _logger;
    bool _isInitialized = false, _isAdInProgress = false;
};

}  // namespace Game
