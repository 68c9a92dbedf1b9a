#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/services/phone.h"
#include "velmora/tasks/async_source.h"

namespace Platform {

/// A service of a phone on a desktop: it logs what a phone would do. Tests set its mood and read its calls.
class DesktopService {
public:
    /// How a service behaves.
    enum class Mood : uint8_t {
        Yes,     // it does what it is asked for
        No,      // the player declines, or there is nothing to show
        Broken,  // it raises an error
        Absent   // it never answers
    };

    Mood mood = Mood::Yes;
    std::vector<std::string> calls;  // the latest: "Vibrate 50"

protected:
    explicit DesktopService(std::string_view name) : _name(name) {}
    /// Something that needs no answer. What may be a secret is logged in other words.
    void Do(std::string call, std::string_view logged = {});
    /// The answer comes in the next frame.
    Velmora::Async<bool> Ask(std::string call);

private:
    std::string_view _name;
    std::vector<Velmora::AsyncSource<bool>> _unanswered;
};

class DesktopSignIn : public ISignIn, public DesktopService {
public:
    DesktopSignIn();
    Velmora::Async<bool> SignIn() override { return Ask("SignIn"); }
    void SignOut() override { Do("SignOut"); }
    std::string userId() const override { return user; }

    std::string user;  // who is logged in on this computer
};

class DesktopNotifications : public INotifications, public DesktopService {
public:
    DesktopNotifications() : DesktopService("Notifications") {}
    Velmora::Async<bool> AskPermission() override { return Ask("AskPermission"); }
    void SetChannel(const Channel& channel) override { Do("SetChannel " + std::string(channel.id)); }
    void Schedule(int id, std::string title, std::string text, int seconds) override;
    void Cancel(int id) override { Do("Cancel " + std::to_string(id)); }
    void ClearAll() override { Do("ClearAll"); }
    int launchId() const override { return opened; }

    int opened = -1;
};

class DesktopAds : public IAds, public DesktopService {
public:
    DesktopAds() : DesktopService("Ads") {}
    Velmora::Async<bool> Start(bool hasConsent) override { return Ask(hasConsent ? "Start with consent" : "Start without consent"); }
    bool CanShow() const override { return mood == Mood::Yes || mood == Mood::Broken; }
    Velmora::Async<bool> Show(std::string placement) override { return Ask("Show " + placement); }
    void OnPause(bool isPaused) override { Do(isPaused ? "Pause" : "Resume"); }
    void ShowDebug() override { Do("ShowDebug"); }
};

class DesktopConsent : public IConsent, public DesktopService {
public:
    DesktopConsent() : DesktopService("Consent") {}
    Velmora::Async<bool> Ask() override { return DesktopService::Ask("Ask"); }
    std::string consentString() const override { return {}; }
    bool isFormRequired() const override { return isRequired; }
    Velmora::Async<> ShowForm() override { (void)co_await DesktopService::Ask("ShowForm"); }

    bool isRequired = false;
};

class DesktopReview : public IReview, public DesktopService {
public:
    DesktopReview() : DesktopService("Review") {}
    Velmora::Async<bool> Request() override { return Ask("Request"); }
};

class DesktopAnalytics : public IAnalytics, public DesktopService {
public:
    DesktopAnalytics() : DesktopService("Analytics") {}
    void SetUser(std::string userId, std::string appVersion) override { Do("SetUser " + userId + ", " + appVersion); }
    void Send(std::string_view event, std::span<const Value> values) override;
};

class DesktopVibration : public IVibration, public DesktopService {
public:
    DesktopVibration() : DesktopService("Vibration") {}
    void Vibrate(int milliseconds) override { Do("Vibrate " + std::to_string(milliseconds)); }
};

/// The desktop has a real one. What is copied may be a secret, so the log does not tell it.
class DesktopClipboard : public IClipboard, public DesktopService {
public:
    DesktopClipboard() : DesktopService("Clipboard") {}
    void Set(std::string copied) override;

    std::string text;
};

class DesktopCrashReporter : public ICrashReporter, public DesktopService {
public:
    DesktopCrashReporter() : DesktopService("CrashReporter") {}
    void SetUserMetadata(std::string key, std::string value) override { Do("SetUserMetadata " + key + "=" + value); }
};

class DesktopDevice : public IDevice, public DesktopService {
public:
    DesktopDevice() : DesktopService("Device") {}
    int memoryMb() const override { return memory; }
    std::string language() const override;
    void OpenPage(std::string address) override;
    void Minimize() override { Do("Minimize"); }

    int memory = 8192;
};

struct DesktopPhone {
    DesktopSignIn signIn;
    DesktopNotifications notifications;
    DesktopReview review;
    DesktopVibration vibration;
    DesktopClipboard clipboard;
    DesktopDevice device;

    operator Phone() { return {signIn, notifications, review, vibration, clipboard, device}; }
};

/// Answers with what it has for a method, or else with yes.
class DesktopAndroidPlugin : public IAndroidPlugin, public DesktopService {
public:
    DesktopAndroidPlugin() : DesktopService("AndroidPlugin") {}
    Result Call(On target, std::string_view method, std::vector<Argument> arguments) override;

    std::map<std::string, Result, std::less<>> results{{"getSDKInt", int32_t{34}}, {"GetVersionCode", int32_t{200100864}}};
};

}  // namespace Platform
