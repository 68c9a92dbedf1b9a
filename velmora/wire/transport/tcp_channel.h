#pragma once
#include "velmora/wire/transport/channel.h"
#include "velmora/wire/transport/hello.h"
#include "velmora/wire/transport/tcp_buffer.h"

namespace Velmora {

/// What both ends of a TCP channel share. It lives on the main thread alone and never waits: what the network does not take
/// at once stays in a bounded buffer, and a peer that lets that overflow is given up.
class SkarnTcpChannel : public SkarnNetChannel {
public:
    Guid userId() const override { return _hello.user; }
    SkarnNetChannelStatus status() const override { return _status; }
    bool isStable() const override { return IsOnline(); }
    float roundTripTimeMs() const override { return 0; }
    int64_t lastRecvMs() const override { return _lastRecvMs; }
    /// A message is at most 65,535 bytes long.
    bool TrySend(SkarnSpan message) override;
    std::optional<SkarnSpan> TryRecv(std::span<uint8_t> buffer) override { return _incoming.Write(buffer); }
    void Close() override;
    void ExecuteSend(int64_t nowMs) override;

protected:
    void WriteFrame(SkarnSpan message);
    /// Gives the network what it takes now; closes the channel when that fails or is too little.
    void Flush();

    SkarnNetChannelStatus _status = SkarnNetChannelStatus::Closed;
    SkarnHello _hello;
    std::unique_ptr<ISkarnNetStream> _stream;  // null when closed
    SkarnNetTcpBuffer _incoming;
    std::vector<uint8_t> _outgoing;
    int64_t _lastRecvMs = 0;
    int64_t _lastSendMs = 0;
};

}  // namespace Velmora
