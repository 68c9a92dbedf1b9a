#include "platform/services/host_names.h"

#include <netdb.h>
#include <netinet/in.h>
#include <sys/socket.h>

#include <cstring>
#include <thread>

#include "velmora/tasks/async_source.h"

namespace Platform {
namespace {

using Velmora::IpEndPoint;

std::vector<IpEndPoint> AskSystem(const std::string& name, uint16_t port) {
    const addrinfo wanted{.ai_socktype = SOCK_DGRAM};  // one entry for each address
    addrinfo* found = nullptr;
    if (getaddrinfo(name.c_str(), nullptr, &wanted, &found)) return {};
    std::vector<IpEndPoint> points;
    for (const addrinfo* each = found; each; each = each->ai_next) {
        IpEndPoint point{.port = port, .isV6 = each->ai_family == AF_INET6};
        if (point.isV6)
            std::memcpy(point.address.data(), &reinterpret_cast<const sockaddr_in6*>(each->ai_addr)->sin6_addr, 16);
        else if (each->ai_family == AF_INET)
            std::memcpy(point.address.data(), &reinterpret_cast<const sockaddr_in*>(each->ai_addr)->sin_addr, 4);
        else
            continue;
        points.push_back(point);
    }
    freeaddrinfo(found);
    return points;
}

}  // namespace

/// The thread belongs to nobody: the end of the app does not wait for a name server.
Velmora::Async<std::vector<IpEndPoint>> LookUpHost(std::string name, uint16_t port) {
    const Velmora::AsyncSource<std::vector<IpEndPoint>> source;
    std::thread([source, name = std::move(name), port] { source.Complete(AskSystem(name, port)); }).detach();
    return source.task();
}

}  // namespace Platform
