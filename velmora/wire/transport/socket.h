#pragma once
#include <memory>
#include <span>
#include "velmora/errors.h"
#include "velmora/ip_end_point.h"
#include "velmora/wire/stream.h"

namespace Velmora {

enum class SkarnNetFamily : uint8_t { IPv4, IPv6 };

/// The network or the other side has failed; the text says at what.
struct SocketError : Error {
    using Error::Error;
};

/// Datagrams over one address family.
class ISkarnNetSocket {
public:
    virtual ~ISkarnNetSocket() = default;
    /// Waits up to 50 ms for a datagram.
    virtual void Wait() = 0;
    /// The length of the next datagram, of which the buffer gets what fits; 0 when none waits.
    virtual size_t ReceiveFrom(std::span<uint8_t> buffer, IpEndPoint& sender) = 0;
    /// A datagram that cannot be sent now is lost, as it may be anywhere on its way.
    virtual void SendTo(SkarnSpan datagram, const IpEndPoint& to) = 0;
};

/// One TCP connection. No call waits; one on a connection that has failed or ended raises SocketError.
class ISkarnNetStream {
public:
    virtual ~ISkarnNetStream() = default;
    virtual bool isConnected() = 0;
    /// How many of the bytes were taken.
    virtual size_t Send(SkarnSpan bytes) = 0;
    /// How many bytes have arrived.
    virtual size_t Receive(std::span<uint8_t> buffer) = 0;
};

class ISkarnNetListener {
public:
    virtual ~ISkarnNetListener() = default;
    /// The next connection, or null when none waits.
    virtual std::unique_ptr<ISkarnNetStream> Accept() = 0;
};

/// Where all sockets come from, so that a simulated network can stand in for the real one. What cannot be opened raises
/// SocketError.
class ISkarnNetSocketFactory {
public:
    virtual ~ISkarnNetSocketFactory() = default;
    /// Port 0 is any free port.
    virtual std::unique_ptr<ISkarnNetSocket> Bind(SkarnNetFamily family, uint16_t port) = 0;
    /// Starts to connect.
    virtual std::unique_ptr<ISkarnNetStream> Connect(const IpEndPoint& to) = 0;
    /// Listens on all addresses of both families.
    virtual std::unique_ptr<ISkarnNetListener> Listen(uint16_t port) = 0;
};

/// The sockets of the operating system.
class SkarnNetSocketFactory final : public ISkarnNetSocketFactory {
public:
    std::unique_ptr<ISkarnNetSocket> Bind(SkarnNetFamily family, uint16_t port) override;
    std::unique_ptr<ISkarnNetStream> Connect(const IpEndPoint& to) override;
    std::unique_ptr<ISkarnNetListener> Listen(uint16_t port) override;
};

}  // namespace Velmora
