#include "velmora/wire/transport/recv_queue.h"
#include <algorithm>
#include "velmora/errors.h"
#include "velmora/text.h"

namespace Velmora {

SkarnRecvQueue::PutResult SkarnRecvQueue::Put(uint32_t index, uint32_t count, SkarnSpan bytes) {
    if (index > _head) {
        const uint64_t ahead = index - _head;
        if (_ackSize + ahead > SkarnChunks::Window) return PutResult::CapacityExceeded;
        if (_size + ahead > SkarnChunks::Window) return PutResult::Ok;
        while (_head < index) At(++_head).hasArrived = false;
        _size += uint32_t(ahead);
        _ackSize += uint32_t(ahead);
    }
    const bool isHandedOut = _head - index >= _size;
    Slot& slot = At(index);
    if (isHandedOut || slot.hasArrived) return PutResult::Ok;

    std::ranges::copy(bytes, slot.bytes.begin());
    slot.length = uint16_t(bytes.size());
    slot.count = uint8_t(count);
    slot.hasArrived = true;
    while (_ackSize > 0 && At(_head - _ackSize + 1).hasArrived) --_ackSize;
    return PutResult::Ok;
}

std::optional<SkarnSpan> SkarnRecvQueue::TryRead(std::span<uint8_t> buffer) {
    const uint32_t first = _head - _size + 1;
    const uint32_t arrived = _size - _ackSize;  // without a gap, from the first one on
    if (arrived == 0 || At(first).count > arrived) return std::nullopt;

    const uint32_t end = first + At(first).count;
    size_t length = 0;
    for (uint32_t index = first; index < end; ++index) length += At(index).length;
    if (length > buffer.size()) throw OutOfRangeError("The buffer is too small for the message");

    auto to = buffer.begin();
    for (uint32_t index = first; index < end; ++index) to = std::ranges::copy_n(At(index).bytes.begin(), At(index).length, to).out;
    _size = _head - end + 1;
    return buffer.first(length);
}

uint64_t SkarnRecvQueue::mask() const {
    uint64_t mask = 0;
    for (uint32_t k = 0; k < _ackSize; ++k) mask |= uint64_t{!At(_head - k).hasArrived} << k;
    return mask;
}

std::string SkarnRecvQueue::ToString() const {
    char mask[17];
    std::snprintf(mask, sizeof mask, "%llX", static_cast<unsigned long long>(this->mask()));
    return Format("RecvQ {0}@{1}/{2}({3})", _head, std::string_view(mask), _size, _ackSize);
}

}  // namespace Velmora
