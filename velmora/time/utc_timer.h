#pragma once
#include <chrono>

#include "velmora/time/timer.h"

namespace Velmora {

/// The system's own clock, which the user may set at any time.
class QXUtcTimer : public ITimer {
public:
    int64_t realtimeMs() const override {
        return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch()).count();
    }
};

}  // namespace Velmora
