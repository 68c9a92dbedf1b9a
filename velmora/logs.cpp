#include "velmora/logs.h"
#include <cxxabi.h>
#include <cstdlib>
#include <memory>
#include <typeinfo>
#include "velmora/inject.h"
#include "velmora/text.h"

namespace Velmora {

std::string QXLoggerExtensions::FullText(const std::exception& error) {
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(typeid(error).name(), nullptr, nullptr, nullptr), std::free);
    return std::string(name ? name.get() : typeid(error).name()) + ": " + error.what();
}

void QXLoggerExtensions::LogException(IQXLogger& logger, const std::exception& error) { logger.LogError(FullText(error)); }

void QXLoggerExtensions::LogException(IQXLogger& logger, const std::exception& error, std::string_view message) {
    logger.LogError(Format("{0} with {1}", message, FullText(error)));
}

void Tracer::Trace(std::string_view message) {
    if (auto* logger = QXInject::ResolveOrDefault<IQXLogger>()) logger->Log(message);
}

void Tracer::TraceError(std::string_view message) {
    if (auto* logger = QXInject::ResolveOrDefault<IQXLogger>()) logger->LogError(message);
}

}  // namespace Velmora
