#include "zorva_core/rules/player/limited_rules.h"
#include <algorithm>
#include <limits>

namespace Zorva::FieldExtensions {

void SetClamped(Limited& limited, int64_t value) {
    const int64_t max = std::min<int64_t>(limited.max, std::numeric_limits<int32_t>::max());
    limited.val = int32_t(std::clamp<int64_t>(value, 0, max));
}

void Increment(Limited& limited, int32_t delta) { SetClamped(limited, int64_t{limited.val} + delta); }

void SetMax(Limited& limited, uint32_t max) {
    limited.max = max;
    if (limited.val > int64_t{max}) limited.val = int32_t(max);
}

}  // namespace Zorva::FieldExtensions
