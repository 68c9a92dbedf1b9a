#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "velmora/tasks/async.h"

/// What a phone offers besides its screen, a port for each service. A service may fail with an error, answer late or never: whoever asks
/// goes on without it.
namespace Platform {

/// The phone's account for games.
class ISignIn {
public:
    virtual ~ISignIn() = default;
    virtual Velmora::Async<bool> SignIn() = 0;  // false if the player declines
    virtual void SignOut() = 0;
    virtual std::string userId() const = 0;  // empty before the first sign-in
};

/// What the phone reminds the player of while the app is away.
class INotifications {
public:
    virtual ~INotifications() = default;
    virtual Velmora::Async<bool> AskPermission() = 0;
    virtual void Schedule(int id, std::string title, std::string text, int seconds) = 0;
    virtual void Cancel(int id) = 0;
    virtual void ClearAll() = 0;
    virtual int launchId() const = 0;  // the one that opened the app, or -1
};

/// Videos that are watched for a reward.
class IAds {
public:
    virtual ~IAds() = default;
    virtual Velmora::Async<bool> Start(bool hasConsent) = 0;
    virtual bool CanShow() const = 0;
    virtual Velmora::Async<bool> Show(std::string placement) = 0;  // whether the reward was earned
    virtual void OnPause(bool isPaused) = 0;
    virtual void ShowDebug() = 0;
};

/// What the player allows advertisers.
class IConsent {
public:
    virtual ~IConsent() = default;
    virtual Velmora::Async<bool> Ask() = 0;
    virtual std::string consentString() const = 0;
};

class IReview {
public:
    virtual ~IReview() = default;
    virtual Velmora::Async<bool> Request() = 0;  // false if the store asks nothing now
};

/// A service that counts what players do.
class IAnalytics {
public:
    struct Value {
        std::string_view name;
        std::variant<int64_t, double, std::string_view> value;
    };
    virtual ~IAnalytics() = default;
    virtual void SetUser(std::string userId, std::string appVersion) = 0;
    virtual void Send(std::string_view event, std::span<const Value> values) = 0;
};

class IVibration {
public:
    virtual ~IVibration() = default;
    virtual void Vibrate(int milliseconds) = 0;
};

class IClipboard {
public:
    virtual ~IClipboard() = default;
    virtual void Set(std::string text) = 0;
};

/// What notches and round corners take of the display at each side, in pixels.
struct Insets {
    int left = 0, top = 0, right = 0, bottom = 0;
};

/// The phone itself.
class IDevice {
public:
    virtual ~IDevice() = default;
    virtual Insets insets() const { return {}; }
    virtual std::string language() const = 0;  // two letters
    virtual void OpenPage(std::string address) = 0;
    virtual void Minimize() = 0;
};

}  // namespace Platform
