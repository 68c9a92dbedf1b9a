#pragma once
#include <algorithm>
#include "velmora/ecs/edit.h"
#include "velmora/ecs/system.h"
#include "zorva_core/spaces/common.h"
#include "zorva_core/world/world.h"

namespace Zorva {

/// Something that happens again and again, each time after so much time in which it was active. While it is not, the countdown
/// keeps its rest.
class ExpiringComponentSystem : public ISystem {
public:
    explicit ExpiringComponentSystem(ZorvaWorld& world) : world(world) {}
    void Startup() override;
    void Execute() override;

protected:
    /// The countdown: `return world.me().Edit(User::missionExpiring);`
    virtual Edit<Expiring> GetExpiringComp() = 0;
    /// Otherwise it is left as it is.
    virtual bool IsRunning() { return true; }
    virtual bool IsActive() = 0;
    virtual uint32_t GetTimeout() = 0;  // in ticks
    virtual void OnExpired() = 0;

    ZorvaWorld& world;
};

/// Something that happens once in every period, played or not: what was missed is made up for when the ticks start. With a
/// period of 0 it rests.
/// R is a component with an `actionTick`.
template <class R>
class TimeoutComponentSystem : public ISystem {
public:
    explicit TimeoutComponentSystem(ZorvaWorld& world) : world(world) {}

    void Startup() override {
        const uint32_t period = GetTimeout();
        if (!IsRunning() || period == 0) return;
        const Tick due = GetTimeoutComp()->actionTick;
        if (due == Tick::Zero) {
            Schedule(world.currentTick + period);
        } else if (due <= world.currentTick) {
            const uint32_t missed = (world.currentTick.value - due.value) / period + 1;
            for (uint32_t i = 0; i < missed && IsRunning(); ++i) OnActionTick();
            Schedule(due + period * missed);
        }
    }
    void Execute() override {
        if (!IsRunning() || GetTimeout() == 0) return;
        const Tick due = GetTimeoutComp()->actionTick;
        if (due > world.currentTick) return;
        if (due == world.currentTick) OnActionTick();
        Schedule(world.currentTick + GetTimeout());
    }

protected:
    virtual Edit<R> GetTimeoutComp() = 0;
    virtual bool IsRunning() { return true; }
    virtual uint32_t GetTimeout() = 0;  // in ticks
    virtual void OnActionTick() = 0;

    ZorvaWorld& world;

private:
    void Schedule(Tick tick) { GetTimeoutComp()->actionTick = tick; }
};

}  // namespace Zorva
