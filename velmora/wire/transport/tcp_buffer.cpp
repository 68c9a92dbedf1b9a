#include "velmora/wire/transport/tcp_buffer.h"
#include <algorithm>
#include <utility>

namespace Velmora {

bool SkarnNetTcpBuffer::TryRead(ISkarnNetStream& stream, size_t limit) {
    std::copy_n(_bytes.data() + _begin, _end - _begin, _bytes.data());
    _end -= std::exchange(_begin, 0);
    if (_bytes.size() < limit) _bytes.resize(limit);

    const size_t before = _end;
    while (_end < limit) {
        const size_t count = stream.Receive(std::span(_bytes).subspan(_end, limit - _end));
        if (count == 0) break;
        _end += count;
    }
    return _end > before;
}

std::optional<SkarnSpan> SkarnNetTcpBuffer::Write(std::span<uint8_t> buffer) {
    while (_end - _begin >= 2) {
        const auto length = size_t(_bytes[_begin] | _bytes[_begin + 1] << 8);
        if (length > 0 && (_end - _begin - 2 < length || length > buffer.size())) break;
        const auto frame = std::span(_bytes).subspan(_begin + 2, length);
        _begin += 2 + length;
        if (length == 0) continue;
        std::ranges::copy(frame, buffer.begin());
        return buffer.first(length);
    }
    return std::nullopt;
}

}  // namespace Velmora
