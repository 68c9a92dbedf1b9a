#pragma once
#include <string_view>
#include "velmora/ecs/space_core.h"

namespace Velmora {

/// Hears of the difference between two worlds. The texts are the structured forms of what differs, or "null".
class IValidateContext {
public:
    virtual ~IValidateContext() = default;
    virtual void LogIssue(std::string_view message, std::string_view source, std::string_view target) = 0;
};

/// Whether two spaces of the same kind hold the same. What changed on neither side in this tick counts as equal. Stops at
/// the first difference and tells the context of it, if there is one.
bool Validate(SpaceCore& target, SpaceCore& source, IValidateContext* context = nullptr);
bool Validate(EntityCore& target, EntityCore& source, IValidateContext* context = nullptr);

}  // namespace Velmora
