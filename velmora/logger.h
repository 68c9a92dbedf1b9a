#pragma once
#include <string_view>

namespace Velmora {

/// Where the whole system logs to. Implementations take any text from any thread, return at once and raise
/// nothing.
class IQXLogger {
public:
    virtual ~IQXLogger() = default;
    virtual void Log(std::string_view message) = 0;
    virtual void LogError(std::string_view message) = 0;
};

}  // namespace Velmora
