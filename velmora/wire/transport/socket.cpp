#include "velmora/wire/transport/socket.h"
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>
#include <algorithm>
#include <cerrno>
#include <cstring>
#include <system_error>
#include <utility>

namespace Velmora {
namespace {

[[noreturn]] void Fail(const std::string& what, int error = errno) {
    throw SocketError(what + ": " + std::generic_category().message(error));
}

/// Nothing has gone wrong; there is only nothing to do at the moment.
bool IsForLater(int error) { return error == EAGAIN || error == EWOULDBLOCK || error == EINTR || error == EINPROGRESS; }

/// An end point in the form of the system's calls.
struct Address {
    sockaddr_storage storage{};
    socklen_t length = sizeof storage;

    Address() = default;
    explicit Address(const IpEndPoint& endPoint) {
        if (endPoint.isV6) {
            auto& v6 = reinterpret_cast<sockaddr_in6&>(storage);
            v6.sin6_family = AF_INET6;
            v6.sin6_port = htons(endPoint.port);
            std::memcpy(&v6.sin6_addr, endPoint.address.data(), sizeof v6.sin6_addr);
            length = sizeof v6;
        } else {
            auto& v4 = reinterpret_cast<sockaddr_in&>(storage);
            v4.sin_family = AF_INET;
            v4.sin_port = htons(endPoint.port);
            std::memcpy(&v4.sin_addr, endPoint.address.data(), sizeof v4.sin_addr);
            length = sizeof v4;
        }
    }

    sockaddr* get() { return reinterpret_cast<sockaddr*>(&storage); }
    IpEndPoint ToEndPoint() const {
        IpEndPoint endPoint{.isV6 = storage.ss_family == AF_INET6};
        if (endPoint.isV6) {
            const auto& v6 = reinterpret_cast<const sockaddr_in6&>(storage);
            endPoint.port = ntohs(v6.sin6_port);
            std::memcpy(endPoint.address.data(), &v6.sin6_addr, sizeof v6.sin6_addr);
        } else {
            const auto& v4 = reinterpret_cast<const sockaddr_in&>(storage);
            endPoint.port = ntohs(v4.sin_port);
            std::memcpy(endPoint.address.data(), &v4.sin_addr, sizeof v4.sin_addr);
        }
        return endPoint;
    }
};

/// Owns a socket of the system.
class Handle {
public:
    explicit Handle(int fd) : _fd(fd) {
        if (_fd < 0) Fail("Cannot open a socket");
    }
    Handle(Handle&& other) noexcept : _fd(std::exchange(other._fd, -1)) {}
    ~Handle() {
        if (_fd >= 0) close(_fd);
    }

    int get() const { return _fd; }
    void Set(int level, int option, int value) const { setsockopt(_fd, level, option, &value, sizeof value); }
    void Bind(const IpEndPoint& endPoint) const {
        Address address(endPoint);
        if (bind(_fd, address.get(), address.length) != 0) Fail("Cannot use " + endPoint.ToString());
    }

private:
    int _fd;
};

/// A socket whose calls never wait; negative where the system has none of that kind.
int Open(int family, int type) { return socket(family, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0); }

class DatagramSocket final : public ISkarnNetSocket {
public:
    explicit DatagramSocket(Handle handle) : _handle(std::move(handle)) {}

    void Wait() override {
        pollfd poll{_handle.get(), POLLIN, 0};
        ::poll(&poll, 1, 50);
    }
    size_t ReceiveFrom(std::span<uint8_t> buffer, IpEndPoint& sender) override {
        Address address;
        const ssize_t length = recvfrom(_handle.get(), buffer.data(), buffer.size(), 0, address.get(), &address.length);
        if (length < 0 && !IsForLater(errno)) Fail("Cannot receive");
        if (length <= 0) return 0;
        sender = address.ToEndPoint();
        return size_t(length);
    }
    void SendTo(SkarnSpan datagram, const IpEndPoint& to) override {
        Address address(to);
        sendto(_handle.get(), datagram.data(), datagram.size(), MSG_NOSIGNAL, address.get(), address.length);
    }

private:
    Handle _handle;
};

class Stream final : public ISkarnNetStream {
public:
    explicit Stream(Handle handle) : _handle(std::move(handle)) { _handle.Set(IPPROTO_TCP, TCP_NODELAY, 1); }

    bool isConnected() override {
        pollfd poll{_handle.get(), POLLOUT, 0};
        if (::poll(&poll, 1, 0) <= 0) return false;
        int error = 0;
        socklen_t length = sizeof error;
        getsockopt(_handle.get(), SOL_SOCKET, SO_ERROR, &error, &length);
        if (error != 0) Fail("Cannot connect", error);
        return true;
    }
    size_t Send(SkarnSpan bytes) override {
        const ssize_t count = send(_handle.get(), bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (count < 0 && !IsForLater(errno)) Fail("Cannot send");
        return size_t(std::max<ssize_t>(count, 0));
    }
    size_t Receive(std::span<uint8_t> buffer) override {
        if (buffer.empty()) return 0;
        const ssize_t count = recv(_handle.get(), buffer.data(), buffer.size(), 0);
        if (count < 0 && !IsForLater(errno)) Fail("Cannot receive");
        if (count == 0) throw SocketError("Closed by the other side");
        return size_t(std::max<ssize_t>(count, 0));
    }

private:
    Handle _handle;
};

class Listener final : public ISkarnNetListener {
public:
    explicit Listener(Handle handle) : _handle(std::move(handle)) {}

    std::unique_ptr<ISkarnNetStream> Accept() override {
        const int fd = accept4(_handle.get(), nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
        return fd < 0 ? nullptr : std::make_unique<Stream>(Handle(fd));
    }

private:
    Handle _handle;
};

}  // namespace

std::unique_ptr<ISkarnNetSocket> SkarnNetSocketFactory::Bind(SkarnNetFamily family, uint16_t port) {
    const bool isV6 = family == SkarnNetFamily::IPv6;
    Handle handle(Open(isV6 ? AF_INET6 : AF_INET, SOCK_DGRAM));
    if (isV6) handle.Set(IPPROTO_IPV6, IPV6_V6ONLY, 1);
    handle.Bind({.port = port, .isV6 = isV6});
    return std::make_unique<DatagramSocket>(std::move(handle));
}

std::unique_ptr<ISkarnNetStream> SkarnNetSocketFactory::Connect(const IpEndPoint& to) {
    Handle handle(Open(to.isV6 ? AF_INET6 : AF_INET, SOCK_STREAM));
    Address address(to);
    if (connect(handle.get(), address.get(), address.length) != 0 && !IsForLater(errno)) Fail("Cannot connect");
    return std::make_unique<Stream>(std::move(handle));
}

std::unique_ptr<ISkarnNetListener> SkarnNetSocketFactory::Listen(uint16_t port) {
    const int dual = Open(AF_INET6, SOCK_STREAM);
    const bool isV6 = dual >= 0;  // a system without IPv6 listens on IPv4 alone
    Handle handle(isV6 ? dual : Open(AF_INET, SOCK_STREAM));
    if (isV6) handle.Set(IPPROTO_IPV6, IPV6_V6ONLY, 0);
    handle.Set(SOL_SOCKET, SO_REUSEADDR, 1);
    handle.Bind({.port = port, .isV6 = isV6});
    if (listen(handle.get(), SOMAXCONN) != 0) Fail("Cannot listen");
    return std::make_unique<Listener>(std::move(handle));
}

}  // namespace Velmora
