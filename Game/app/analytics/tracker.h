#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Game/app/analytics/special_tracker.h"
#include "velmora/error_guard.h"
#include "zorva_core/world/tracker.h"

namespace Game {

/// How far a start has come. Each step is told once in the life of an installation, and none after a higher one.
enum class ClientFunnelStep : int32_t {
    None = 0,
    AppStarted = 1,
    PlatformAsked = 10,
    PlatformResolved = 15,
    AppLoaded = 30,
    AppPlayed = 40,
    UserCreated = 50
};

/// A service that counts what players do. Each passes on what it is there for.
class ITrackerClient {
public:
    virtual ~ITrackerClient() = default;
    virtual void Init(const std::string& /*userId*/, const std::string& /*appVer*/) {}
    virtual void Track(const Zorva::TrackEvent& evt, const Zorva::TrackEnv& env) = 0;
    virtual void TrackFunnel(ClientFunnelStep) {}
    virtual void TrackSpecial(std::string_view /*event*/, std::span<const TrackValue>) {}
};

/// Tells all services. What fails in one is logged, and neither the others nor the game notice.
class Tracker : public Zorva::IZorvaTracker, public SpecialTracker {
public:
    explicit Tracker(Velmora::IQXLogger& logger) : _guard(logger) {}

    void AddClient(std::unique_ptr<ITrackerClient> client) { _clients.push_back(std::move(client)); }

    void TrackInit(const std::string& userId, const std::string& appVer) {
        TellAll([&](ITrackerClient& client) { client.Init(userId, appVer); });
    }
    void Track(const Zorva::TrackEvent& evt, const Zorva::TrackEnv& env) override {
        TellAll([&](ITrackerClient& client) { client.Track(evt, env); });
    }
    void TrackFunnel(ClientFunnelStep step) {
        TellAll([&](ITrackerClient& client) { client.TrackFunnel(step); });
    }

private:
    void TrackSpecial(std::string_view event, std::span<const TrackValue> values) override {
        TellAll([&](ITrackerClient& client) { client.TrackSpecial(event, values); });
    }
    template <class F>
    void TellAll(F tell) {
        for (const auto& client : _clients) _guard.Run("Analytics", [&] { tell(*client); });
    }

    Velmora::ErrorGuard _guard;
    std::vector<std::unique_ptr<ITrackerClient>> _clients;
};

}  // namespace Game
