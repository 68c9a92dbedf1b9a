#include "Game/app/platform_controller.h"

#include "velmora/logs.h"

namespace Game {

std::string PlatformController::appVersion() const {
    const size_t mark = fullAppVersion.find("rc", 1);
    return mark == std::string::npos ? fullAppVersion : fullAppVersion.substr(0, mark - 1);
}

void PlatformController::RequestReview() {
    try {
        (void)_review.Request();
    } catch (const std::exception& error) {
        Velmora::Tracer::TraceError("No review: " + Velmora::FullText(error));
    }
}

void PlatformController::OpenPage(std::string address) {
    if (address.starts_with("https://")) _device.OpenPage(std::move(address));
}

}  // namespace Game
