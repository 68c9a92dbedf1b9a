#pragma once
#include <array>
#include <compare>
#include <cstdint>
#include <string>

namespace Velmora {

/// An address and port. IPv4 addresses use the first four bytes.
struct IpEndPoint {
    std::array<uint8_t, 16> address{};
    uint16_t port = 0;
    bool isV6 = false;

    auto operator<=>(const IpEndPoint&) const = default;
    /// As "127.0.0.1:80" or "[::1]:80".
    std::string ToString() const;
};

}  // namespace Velmora
