#pragma once
#include <cstdint>

namespace Velmora {

/// The real-time clock of the whole system.
class ITimer {
public:
    virtual ~ITimer() = default;
    /// Milliseconds since 1970-01-01 UTC. Differences count as elapsed time.
    virtual int64_t realtimeMs() const = 0;
};

}  // namespace Velmora
