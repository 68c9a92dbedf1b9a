#include "zorva_core/rules/upkeep/countdown_systems.h"

namespace Zorva {

void ExpiringComponentSystem::Startup() {
    auto countdown = GetExpiringComp();
    countdown->left = std::min(countdown->left, GetTimeout());
}

void ExpiringComponentSystem::Execute() {
    if (!IsRunning()) return;
    const bool isActive = IsActive();
    const Tick now = world.currentTick;
    Expiring countdown = *GetExpiringComp();
    if (int32_t(countdown.left) < 0) countdown.left = GetTimeout();

    if (countdown.since == Tick::Zero) {
        if (isActive) countdown = {now, countdown.left ? countdown.left : GetTimeout()};
    } else if (const int64_t rest = countdown.left - (now - countdown.since); rest <= 0) {
        if (isActive) OnExpired();
        countdown = {isActive ? now : Tick::Zero, GetTimeout()};
    } else if (!isActive) {
        countdown = {Tick::Zero, uint32_t(rest)};
    }
    *GetExpiringComp() = countdown;
}

}  // namespace Zorva
