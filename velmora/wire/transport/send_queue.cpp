#include "velmora/wire/transport/send_queue.h"
#include <algorithm>
#include "velmora/text.h"

namespace Velmora {

SkarnSendQueue::AddResult SkarnSendQueue::Add(SkarnSpan message, int64_t nowMs) {
    const size_t count = (message.size() + SkarnChunks::Size - 1) / SkarnChunks::Size;
    if (_size + count > SkarnChunks::Window) return AddResult::CapacityExceeded;
    if (count > SkarnChunks::MaxPerMessage) return AddResult::BufferTooLarge;
    for (; !message.empty(); message = message.subspan(std::min<size_t>(message.size(), SkarnChunks::Size))) {
        Slot& slot = _slots[++_head % SkarnChunks::Window];
        _size++;
        const SkarnSpan part = message.first(std::min<size_t>(message.size(), SkarnChunks::Size));
        std::ranges::copy(part, slot.bytes.begin());
        slot.length = static_cast<uint16_t>(part.size());
        slot.count = static_cast<uint8_t>(count);
        slot.isAcked = false;
        slot.queuedMs = nowMs;
    }
    return AddResult::Ok;
}

SkarnSendQueue::AckResult SkarnSendQueue::Ack(uint32_t index, uint64_t missing, int64_t nowMs) {
    if (index > _head) return AckResult::IndexExceedsCurrent;
    _ackHead = std::max(_ackHead, index);
    for (; index >= first(); index--, missing >>= 1) {
        if (missing & 1) continue;
        Slot& slot = _slots[index % SkarnChunks::Window];
        slot.isAcked = true;
        // A chunk behind a lost one is measured again: it is of no use to the peer before that one arrives.
        _rtt.Add(static_cast<float>(nowMs - slot.queuedMs));
    }
    while (_size > 0 && _slots[first() % SkarnChunks::Window].isAcked) _size--;
    return AckResult::Ok;
}

std::string SkarnSendQueue::ToString() const { return Format("SendQ {0}({1})/{2}", _head, _ackHead, _size); }

}  // namespace Velmora
