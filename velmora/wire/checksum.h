#pragma once
#include "velmora/wire/stream.h"

namespace Velmora {

/// The system's own 32-bit checksum. The keyed form runs on over a secret, so that only who holds it can make or check
/// the value. A sealed message ends with the checksum of everything before it, in 4 bytes.
namespace SkarnChecksum {

constexpr uint32_t polynomial = 0xEB31D82E;  // reflected; both sides of the wire use the same
constexpr uint32_t connectTimeOffset = 0;    // between the client's clock and the time in its connects; the same holds

/// Runs the register on over the bytes; it starts with all ones.
uint32_t ComputePart(SkarnSpan bytes, uint32_t reg);
uint32_t Compute(SkarnSpan bytes, SkarnSpan key = {});

/// Appends the checksum of everything written so far.
void WriteChecksum(SkarnWriteStream& out, SkarnSpan key = {});
/// Whether the message ends with its checksum. One too short to hold any raises OutOfRangeError.
bool Verify(SkarnSpan message, SkarnSpan key = {});
/// The same for what the reader reads, wherever it stands.
bool VerifyChecksum(const SkarnReadStream& in, SkarnSpan key = {});
/// The bytes from the reader's position up to the checksum.
SkarnSpan GetRestContentWithoutChecksum(const SkarnReadStream& in);

}  // namespace SkarnChecksum
}  // namespace Velmora
