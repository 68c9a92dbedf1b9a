#include "Game/app/android/android_controller.h"

#include <algorithm>

#include "platform/services/prefs.h"
#include "velmora/logs.h"
#include "velmora/wire/checksum.h"
#include "velmora/wire/crypto.h"

namespace Game {

using namespace Velmora;

uint32_t AndroidController::build() const { return uint32_t(std::max(_android.GetVersionCode(), 0)); }

bool AndroidController::isLowEndDevice() const { return !_phone.device.hasInstancing() || _phone.device.memoryMb() < 2100; }

std::string AndroidController::DeviceToken() {
    std::string token = _prefs.GetString("device_token");
    if (token.empty()) _prefs.SetString("device_token", token = SkarnCrypto::ToText(SkarnCrypto::NewGuid()));
    return token;
}

Async<> AndroidController::Load() {
    try {
        co_await PrepareNotifications();
    } catch (const std::exception& error) {
        Tracer::TraceError("No notifications: " + FullText(error));
    }
    co_await PlatformController::Load();
}

/// Since version 33 of the system the player has to allow them; he is asked once.
Async<> AndroidController::PrepareNotifications() {
    constexpr std::string_view requestedKey = "is_notification_permission_requested";
    const std::string permission = "android.permission.POST_NOTIFICATIONS";
    co_await _phone.notifications.AskPermission();
    if (_android.GetSDKVersion() > 32 && !_android.HasPermission(permission) && _prefs.GetInt(requestedKey) != 1) {
        co_await _android.RequestPermission(permission, 112);
        _prefs.SetInt(requestedKey, 1);
    }
    _phone.notifications.ClearAll();
    _phone.notifications.SetChannel({.id = "zorvane", .name = "Zorvane", .description = "Zorvane", .icon = "zorvaz_icon_push"});
}

/// Four bytes that the account service can compute as well.
std::vector<uint8_t> AndroidController::userToken() const {
    SkarnWriteStream out;
    out.WriteU32(SkarnChecksum::Compute({reinterpret_cast<const uint8_t*>(_userId.data()), _userId.size()}));
    return out.ToArray();
}

}  // namespace Game
