#pragma once

namespace Velmora {

/// A clock that only moves forward, whatever the user sets.
class IHardwareTimer {
public:
    virtual ~IHardwareTimer() = default;
    virtual double realtimeSinceStartup() const = 0;  // seconds
};

}  // namespace Velmora
