#pragma once
#include <exception>
#include <string>
#include <string_view>
#include "velmora/logger.h"

namespace Velmora {

inline namespace QXLoggerExtensions {

/// The type and the message of an error, as logs show it.
std::string FullText(const std::exception& error);

void LogException(IQXLogger& logger, const std::exception& error);
/// "{message} with {the error}"
void LogException(IQXLogger& logger, const std::exception& error, std::string_view message);

}  // namespace QXLoggerExtensions

/// Logs through whatever logger the app has bound; until then it does nothing.
namespace Tracer {
void Trace(std::string_view message);
void TraceError(std::string_view message);
}  // namespace Tracer

}  // namespace Velmora
