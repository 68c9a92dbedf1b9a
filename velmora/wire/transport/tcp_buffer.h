#pragma once
#include <optional>
#include <vector>
#include "velmora/wire/transport/socket.h"

namespace Velmora {

/// Collects the bytes of a TCP connection and takes the messages out. Each travels as a frame: 2 bytes of length, then the
/// bytes. A frame of length 0 is a heartbeat.
class SkarnNetTcpBuffer {
public:
    static constexpr size_t Capacity = 131072;

    /// Reads what has arrived, as far as there is room, and tells whether that was anything. No more than `limit` bytes are
    /// held in all.
    bool TryRead(ISkarnNetStream& stream, size_t limit = Capacity);
    /// Moves the next message to the start of the buffer. One that is not whole yet, or longer than the buffer, stays.
    std::optional<SkarnSpan> Write(std::span<uint8_t> buffer);

private:
    std::vector<uint8_t> _bytes;
    size_t _begin = 0;
    size_t _end = 0;
};

}  // namespace Velmora
