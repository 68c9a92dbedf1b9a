#pragma once
#include "zorva_core/spaces/common.h"

/// Health, charge, toxicity and satiety: values from 0 to a limit. `SetClamped(*me.Edit(User::health), 50);`
namespace Zorva::FieldExtensions {

void SetClamped(Limited& limited, int64_t value);
void Increment(Limited& limited, int32_t delta);
void SetMax(Limited& limited, uint32_t max);
/// False above it, too.
inline bool IsAtMax(const Limited& limited) { return int64_t{limited.val} == limited.max; }

}  // namespace Zorva::FieldExtensions
