#include "Game/app/platform_controller.h"

#include <functional>

#include "velmora/logs.h"

namespace Game {

static void Try(std::string_view what, const std::function<void()>& action) {
    try {
        action();
    } catch (const std::exception& error) {
        Velmora::Tracer::TraceError(std::string(what) + " failed: " + Velmora::FullText(error));
    }
}

std::string PlatformController::appVersion() const {
    const size_t mark = fullAppVersion.find("rc", 1);
    return mark == std::string::npos ? fullAppVersion : fullAppVersion.substr(0, mark - 1);
}

void PlatformController::SetClipboard(std::string text) {
    Try("The clipboard", [&] { _clipboard.Set(std::move(text)); });
}

void PlatformController::RequestReview() {
    Try("The review", [&] { (void)_review.Request(); });
}

void PlatformController::OpenPage(std::string address) {
    if (address.starts_with("https://")) Try("The browser", [&] { _device.OpenPage(std::move(address)); });
}

void PlatformController::Minimize() {
    Try("Minimising", [&] { _device.Minimize(); });
}

}  // namespace Game
