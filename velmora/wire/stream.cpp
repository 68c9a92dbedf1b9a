#include "velmora/wire/stream.h"
#include <algorithm>
#include "velmora/text.h"

namespace Velmora {

void SkarnWriteStream::Grow(size_t count) {
    const size_t used = length();
    _bytes.resize(std::max(used + count, _bytes.size() * 2));
    Place(used);
}

void SkarnReadStream::FailPastEnd() { throw OutOfRangeError("Read past the end"); }

void SkarnReadStream::FailTooLong() { throw ParseError("Number too long"); }

std::string SkarnReadStream::ReadString() {
    const SkarnSpan bytes = ReadVarBytes();
    return ToValidUtf8({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

uint32_t SkarnReadStream::ReadCount(size_t leastSize) {
    const uint32_t count = ReadLEB();
    if (count > Left() / leastSize) FailPastEnd();
    return count;
}

}  // namespace Velmora
