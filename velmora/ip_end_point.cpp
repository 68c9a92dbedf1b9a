#include "velmora/ip_end_point.h"
#include <arpa/inet.h>
#include "velmora/errors.h"

namespace Velmora {

IpEndPoint IpEndPoint::Parse(const std::string& address, uint16_t port) {
    IpEndPoint point{.port = port, .isV6 = address.find(':') != std::string::npos};
    if (inet_pton(point.isV6 ? AF_INET6 : AF_INET, address.c_str(), point.address.data()) != 1)
        throw FormatError(address + " is no IP address");
    return point;
}

std::string IpEndPoint::AddressText() const {
    char text[INET6_ADDRSTRLEN] = "";
    inet_ntop(isV6 ? AF_INET6 : AF_INET, address.data(), text, sizeof text);
    return text;
}

std::string IpEndPoint::ToString() const { return (isV6 ? "[" + AddressText() + "]" : AddressText()) + ":" + std::to_string(port); }

}  // namespace Velmora
