#include "velmora/ip_end_point.h"
#include <arpa/inet.h>

namespace Velmora {

std::string IpEndPoint::ToString() const {
    char text[INET6_ADDRSTRLEN] = "";
    inet_ntop(isV6 ? AF_INET6 : AF_INET, address.data(), text, sizeof text);
    return (isV6 ? "[" + std::string(text) + "]" : text) + ":" + std::to_string(port);
}

}  // namespace Velmora
