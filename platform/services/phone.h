#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "velmora/tasks/async_source.h"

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
    struct Channel {  // under which the player finds them in the phone's settings
        std::string_view id, name, description, icon;
    };
    virtual Velmora::Async<bool> AskPermission() = 0;
    virtual void SetChannel(const Channel& channel) = 0;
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
    virtual bool isFormRequired() const = 0;  // the law wants players to be able to see the form again
    virtual Velmora::Async<> ShowForm() = 0;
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

/// Takes down crashes, and what is to be known about them.
class ICrashReporter {
public:
    virtual ~ICrashReporter() = default;
    virtual void SetUserMetadata(std::string key, std::string value) = 0;
};

/// The phone itself.
class IDevice {
public:
    virtual ~IDevice() = default;
    virtual int memoryMb() const { return 8192; }
    virtual bool hasInstancing() const { return true; }  // of the graphics card
    virtual Insets insets() const { return {}; }
    virtual std::string language() const = 0;  // two letters
    virtual void OpenPage(std::string address) = 0;
    virtual void Minimize() = 0;
};

/// What a phone has.
struct Phone {
    ISignIn& signIn;
    INotifications& notifications;
    IReview& review;
    IVibration& vibration;
    IClipboard& clipboard;
    IDevice& device;
};

/// The app's own plug-in on Android: methods of its bridge or of the app's activity, which are called by name.
class IAndroidPlugin {
public:
    enum class On : uint8_t { Bridge, Activity, SystemVersion };
    struct Activity {};  // the app's, as an argument
    using Argument = std::variant<Activity, bool, int32_t, int64_t, std::string, std::vector<int64_t>, Velmora::AsyncSource<bool>>;
    using Result = std::variant<std::monostate, bool, int32_t, int64_t, double>;

    virtual ~IAndroidPlugin() = default;
    virtual Result Call(On target, std::string_view method, std::vector<Argument> arguments) = 0;
};

}  // namespace Platform
