#include "velmora/wire/stream.h"
#include <algorithm>
#include "velmora/text.h"

namespace Velmora {

void SkarnWriteStream::Grow(size_t count) { _bytes.resize(std::max(_length + count, _bytes.size() * 2)); }

void SkarnReadStream::FailPastEnd() { throw OutOfRangeError("Read past the end"); }

uint64_t SkarnReadStream::ReadLongLEB(uint8_t first, int most) {
    uint64_t value = first & 0x7F;
    for (int i = 1; i < most; i++) {
        const uint8_t next = ReadU8();
        value |= static_cast<uint64_t>(next & 0x7F) << (7 * i);
        if (next < 0x80) return value;
    }
    throw ParseError("Number too long");
}

int32_t SkarnReadStream::ReadILEB() {
    uint32_t value = 0;
    for (unsigned shift = 0; shift < 35; shift += 7) {
        const uint8_t next = ReadU8();
        value |= static_cast<uint32_t>(next & 0x7F) << shift;
        if (next >= 0x80) continue;
        if (next & 0x40 && shift + 7 < 32) value |= ~uint32_t{0} << (shift + 7);
        return static_cast<int32_t>(value);
    }
    throw ParseError("Number too long");
}

std::string SkarnReadStream::ReadString() {
    const SkarnSpan bytes = ReadVarBytes();
    return ToValidUtf8({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

Guid SkarnReadStream::ReadGuid() {
    Guid guid;
    std::ranges::copy(ReadBytes(guid.bytes.size()), guid.bytes.begin());
    return guid;
}

uint32_t SkarnReadStream::ReadCount(size_t leastSize) {
    const uint32_t count = ReadLEB();
    if (count > Left() / leastSize) FailPastEnd();
    return count;
}

}  // namespace Velmora
