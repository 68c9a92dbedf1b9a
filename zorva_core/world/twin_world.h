#pragma once
#include <string>
#include "zorva_core/world/world.h"

namespace Zorva {

/// A second world that gets what each tick has changed, as a game server does. It finds the change that marks nothing: the own
/// world is right then, but server and screens never hear of it.
///
///     auto& fields = pin.Edit(Pin::stage)->fields;  // the guard ends here
///     fields[0] = 7;
class TwinWorld {
public:
    TwinWorld(ZorvaRefsWorld& refs, IQXLogger& logger) : _twin(refs, logger) {}

    /// To be called in every tick, and again before the next one when somebody writes in between. After a tick that it has missed
    /// it starts with a copy. Returns how the worlds differ, or nothing.
    std::string Follow(const ZorvaWorld& world);
    /// The world is another one now.
    void StartOver() { _isFollowing = false; }

private:
    std::string Compare(const ZorvaWorld& world) const;

    ZorvaWorld _twin;
    bool _isFollowing = false;
    int _ticks = 0;
};

}  // namespace Zorva
