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

    /// From an address as AddressText writes it. Another text raises FormatError.
    static IpEndPoint Parse(const std::string& address, uint16_t port);

    auto operator<=>(const IpEndPoint&) const = default;
    /// As "127.0.0.1" or "::1".
    std::string AddressText() const;
    /// As "127.0.0.1:80" or "[::1]:80".
    std::string ToString() const;
};

}  // namespace Velmora
