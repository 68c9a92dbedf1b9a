#include "Game/app/platform_controller.h"

#include <ctime>
#include <functional>

#include "Game/app/build_settings.h"
#include "Game/app/popup_ports.h"
#include "platform/services/prefs.h"
#include "velmora/logs.h"
#include "zorva_core/save/version.h"

namespace Game {

using namespace Velmora;

namespace {

constexpr std::string_view loggedKey = "platform_logged_in", loginRejectedKey = "platform_login_rejected",
                           deviceWarningKey = "device_warning_disabled";

/// Anything but 1 is a no.
bool IsMarked(const Platform::Prefs& prefs, std::string_view key) { return prefs.GetInt(key) == 1; }

void Try(std::string_view what, const std::function<void()>& action) {
    try {
        action();
    } catch (const std::exception& error) {
        Tracer::TraceError(std::string(what) + " failed: " + FullText(error));
    }
}

}  // namespace

PlatformController::PlatformController(const Platform::Phone& phone, Platform::Prefs& prefs, std::string version, std::string server)
    : fullAppVersion(std::move(version)), _phone(phone), _prefs(prefs), _server(std::move(server)) {}

std::string PlatformController::appVersion() const {
    const size_t mark = fullAppVersion.find("rc", 1);
    return mark == std::string::npos ? fullAppVersion : fullAppVersion.substr(0, mark - 1);
}

PlatformUser PlatformController::user() const {
    return {.build = build(), .code = uint8_t(code()), .userId = _userId, .userToken = isSignedIn() ? userToken() : std::vector<uint8_t>()};
}

Async<> PlatformController::Load() {
    if (_server.empty()) co_return;
    if (IsMarked(_prefs, loggedKey) || !IsMarked(_prefs, loginRejectedKey)) co_await LogIn();
}

/// After an error the next start asks again; after a no it does not.
Async<bool> PlatformController::LogIn() {
    bool isRejected = false;
    _userId.clear();
    try {
        const bool isWilling = co_await SignIn();
        if (isWilling)
            _userId = _phone.signIn.userId();
        else
            isRejected = true;
    } catch (const std::exception& error) {
        Tracer::TraceError("Auth failed with " + FullText(error));
    }
    Remember(isSignedIn(), isRejected);
    co_return isSignedIn();
}

void PlatformController::LeaveAccount(bool isRejected) {
    _userId.clear();
    Remember(false, isRejected);
    Try("Signing out", [&] { _phone.signIn.SignOut(); });
}

void PlatformController::Remember(bool isLoggedIn, bool isLoginRejected) {
    _prefs.SetInt(loggedKey, isLoggedIn);
    _prefs.SetInt(loginRejectedKey, isLoginRejected);
    _prefs.Save();
}

void PlatformController::SetLoginAllowed(bool isAllowed) {
    _prefs.SetInt(loginRejectedKey, !isAllowed);
    _prefs.Save();
}

Async<> PlatformController::TryShowBadDeviceWarning() {
    if (isLowEndDevice() && !IsMarked(_prefs, deviceWarningKey)) _prefs.SetInt(deviceWarningKey, co_await _popups->ShowDeviceWarning());
}

void PlatformController::SetClipboard(std::string text) {
    Try("The clipboard", [&] { DoSetClipboard(std::move(text)); });
}

void PlatformController::Vibrate(int milliseconds) {
    Try("Vibrating", [&] { DoVibrate(milliseconds); });
}

void PlatformController::Minimize() {
    Try("Minimising", [&] { DoMinimize(); });
}

int64_t PlatformController::GetLocalUnixTimestamp() const {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    return timegm(localtime_r(&now, &local));
}

Async<> PlatformController::RequestReview() {
    bool isAsked = false;
    try {
        isAsked = co_await _phone.review.Request();
    } catch (const std::exception& error) {
        Tracer::TraceError("The review failed: " + FullText(error));
    }
    if (!isAsked && !BuildSettings::storePage.empty())
        Try("The store", [&] { _phone.device.OpenPage(std::string(BuildSettings::storePage)); });
}

void PlatformController::OpenPage(std::string address) {
    if (address.starts_with("https://")) Try("The browser", [&] { _phone.device.OpenPage(std::move(address)); });
}

/// The account service of a developer's own computer takes any build.
uint32_t FakePlatformController::build() const {
    return _server == BuildSettings::localAccountService ? 0 : Zorva::ZorvaVersion(2, 0, 10, 864).code;
}

Async<bool> FakePlatformController::SignIn() {
    // Asked within the condition, g++ 12 would destroy the name twice.
    const bool isWilling = co_await _popups->ShowLogin(_phone.signIn.userId());
    if (!isWilling) co_return false;
    co_return co_await _phone.signIn.SignIn();
}

}  // namespace Game
