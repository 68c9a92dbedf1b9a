#pragma once
#include <vector>
#include "velmora/value.h"
#include "velmora/wire/stream.h"

namespace Velmora {

/// The compact binary form of plain values: each says its own type, frequent keys are numbers, a checksum ends the whole.
namespace SkarnBinaryFormat {

struct ParseException : ParseError {
    using ParseError::ParseError;
};

std::vector<uint8_t> Write(const Dict& dict, size_t capacity = 1024);
/// Raises ParseException for what is malformed, OutOfRangeError for what is cut short.
Value Read(SkarnSpan document);

}  // namespace SkarnBinaryFormat
}  // namespace Velmora
