#pragma once
#include "Game/app/android/android_interface.h"
#include "Game/app/platform_controller.h"

namespace Game {

/// A phone with Android: what is the phone's own goes through the plug-in.
class AndroidController : public PlatformController {
public:
    AndroidController(const Platform::Phone& phone, Platform::IAndroidPlugin& plugin, Platform::Prefs& prefs, std::string fullAppVersion,
                      std::string server)
        : PlatformController(phone, prefs, std::move(fullAppVersion), std::move(server)), _android(plugin) {}

    uint32_t build() const override;
    Code code() const override { return Code::Android; }
    std::string_view icon() const override { return "ui_google"; }
    bool isLowEndDevice() const override;
    /// Made once for this device.
    std::string DeviceToken();

    Velmora::Async<> Load() override;
    int64_t GetLocalUnixTimestamp() const override { return _android.GetLocalUnixTimestamp(); }

protected:
    void DoSetClipboard(std::string text) override { _android.CopyToClipboard(text); }
    void DoVibrate(int milliseconds) override { _android.Vibrate(int64_t{milliseconds}); }
    void DoMinimize() override { _android.Minimize(); }
    std::vector<uint8_t> userToken() const override;

private:
    Velmora::Async<> PrepareNotifications();

    mutable AndroidInterface _android;
};

}  // namespace Game
