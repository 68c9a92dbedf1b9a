#pragma once
#include <array>
#include <optional>
#include <string>
#include "velmora/wire/stream.h"
#include "velmora/wire/transport/chunks.h"

namespace Velmora {

/// Puts the chunks that arrive, in whatever order and how often, together again and hands out whole messages, oldest first.
class SkarnRecvQueue {
public:
    enum class PutResult : uint8_t { Ok, CapacityExceeded };

    /// Takes in a chunk of a message of `count` chunks. One too far ahead for any honest peer is refused. One that only finds no
    /// room because messages wait to be read is left out and not acknowledged, so that the peer sends it again.
    PutResult Put(uint32_t index, uint32_t count, SkarnSpan bytes);
    /// Copies the next whole message to the start of the buffer. A buffer too small for it raises OutOfRangeError and loses
    /// nothing.
    std::optional<SkarnSpan> TryRead(std::span<uint8_t> buffer);

    /// The newest chunk that has arrived.
    uint32_t head() const { return _head; }
    /// The chunks missing below it: bit k stands for `head` - k.
    uint64_t mask() const;
    bool hasMissing() const { return _ackSize > 0; }
    bool isEmpty() const { return _size == 0; }
    std::string ToString() const;

private:
    struct Slot {
        uint16_t length = 0;
        uint8_t count = 0;
        bool hasArrived = false;
        std::array<uint8_t, SkarnChunks::Size> bytes;
    };

    Slot& At(uint32_t index) { return _slots[index % SkarnChunks::Window]; }
    const Slot& At(uint32_t index) const { return _slots[index % SkarnChunks::Window]; }

    std::array<Slot, SkarnChunks::Window> _slots;
    uint32_t _head = 0;
    uint32_t _size = 0;     // chunks from the oldest one not handed out up to the head
    uint32_t _ackSize = 0;  // chunks from the oldest one missing up to the head
};

}  // namespace Velmora
