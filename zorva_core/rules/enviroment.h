#pragma once
#include <cstdint>

namespace Zorva {

/// Where the game runs. `Local` needs no server; in `Production` the testers' commands do nothing.
enum class ZorvaEnviroment : uint8_t { Dev, Local, Staging, Production };

}  // namespace Zorva
