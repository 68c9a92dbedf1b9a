#pragma once
#include <cstdint>
#include <string>

#include "platform/services/phone.h"

namespace Game {

/// The one door to the phone. What fails there is logged, and the game goes on.
class PlatformController {
public:
    PlatformController(Platform::IDevice& device, Platform::IClipboard& clipboard, Platform::IReview& review, std::string fullAppVersion,
                       uint32_t build)
        : fullAppVersion(std::move(fullAppVersion)), build(build), _device(device), _clipboard(clipboard), _review(review) {}

    const std::string fullAppVersion;
    const uint32_t build;
    /// Without what follows the version of a release candidate: "1.4.2" of "1.4.2.rc3".
    std::string appVersion() const;

    void SetClipboard(std::string text);
    /// Asks the store to ask the player. Nobody waits for that.
    void RequestReview();
    /// Only "https://" addresses leave for the browser.
    void OpenPage(std::string address);
    void Minimize();

private:
    Platform::IDevice& _device;
    Platform::IClipboard& _clipboard;
    Platform::IReview& _review;
};

}  // namespace Game
