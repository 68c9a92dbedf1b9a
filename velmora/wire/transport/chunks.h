#pragma once
#include <cstdint>

/// Messages travel in chunks, numbered from 1. Both ends of a line must agree on these measures.
namespace Velmora::SkarnChunks {

constexpr uint32_t Size = 1152;         // bytes in every chunk but a message's last
constexpr uint32_t Window = 64;         // chunks under way at a time
constexpr uint32_t MaxPerMessage = 63;  // so a message has at most 72,576 bytes

}  // namespace Velmora::SkarnChunks
