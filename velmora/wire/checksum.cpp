#include "velmora/wire/checksum.h"

namespace Velmora {
namespace {

constexpr size_t kSize = 4;

constexpr auto kTable = [] {
    std::array<uint32_t, 256> table{};
    for (uint32_t i = 0; i < table.size(); i++) {
        uint32_t entry = i;
        for (int bit = 0; bit < 8; bit++) entry = entry & 1 ? entry >> 1 ^ SkarnChecksum::kPolynomial : entry >> 1;
        table[i] = entry;
    }
    return table;
}();

}  // namespace

uint32_t SkarnChecksum::ComputePart(SkarnSpan bytes, uint32_t reg) {
    for (const uint8_t byte : bytes) reg = kTable[(reg ^ byte) & 0xFF] ^ reg >> 8;
    return reg;
}

uint32_t SkarnChecksum::Compute(SkarnSpan bytes, SkarnSpan key) { return ~ComputePart(key, ComputePart(bytes, ~uint32_t{0})); }

void SkarnChecksum::WriteChecksum(SkarnWriteStream& out, SkarnSpan key) { out.WriteU32(Compute(out.span(), key)); }

bool SkarnChecksum::Verify(SkarnSpan message, SkarnSpan key) {
    if (message.size() < kSize) throw OutOfRangeError("Too short for a checksum");
    const size_t body = message.size() - kSize;
    return SkarnReadStream(message.subspan(body)).ReadU32() == Compute(message.first(body), key);
}

bool SkarnChecksum::VerifyChecksum(const SkarnReadStream& in, SkarnSpan key) { return Verify(in.content(), key); }

SkarnSpan SkarnChecksum::GetRestContentWithoutChecksum(const SkarnReadStream& in) {
    if (in.Left() < kSize) throw OutOfRangeError("Too short for a checksum");
    return in.Rest().first(in.Left() - kSize);
}

}  // namespace Velmora
