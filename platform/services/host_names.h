#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "velmora/ip_end_point.h"
#include "velmora/tasks/async.h"

namespace Platform {

/// The addresses of a host, those first that the system would take first; none for a name that nobody knows. Name servers may take their
/// time, so they are asked in the background.
Velmora::Async<std::vector<Velmora::IpEndPoint>> LookUpHost(std::string name, uint16_t port);

}  // namespace Platform
