#pragma once
#include <cstdint>
#include <cstring>
#include <string_view>

namespace Platform {

/// Quick hashes for what lives within one run: paths, texts, pictures.
inline uint64_t Mix(uint64_t hash, uint64_t value) {
    const unsigned __int128 product = static_cast<unsigned __int128>(hash ^ value ^ 0x9E3779B97F4A7C15ull) * 0xD6E8FEB86659FD93ull;
    return uint64_t(product) ^ uint64_t(product >> 64);
}

inline uint64_t HashBytes(const void* data, size_t size, uint64_t hash = 0x51ED270B) {
    const char* at = static_cast<const char*>(data);
    uint64_t word;
    for (; size >= sizeof word; size -= sizeof word, at += sizeof word) {
        std::memcpy(&word, at, sizeof word);
        hash = Mix(hash, word);
    }
    word = 0;
    if (size) std::memcpy(&word, at, size);
    return Mix(hash, word + (uint64_t(size) << 56));
}

inline uint64_t HashText(std::string_view text, uint64_t hash = 0x51ED270B) { return HashBytes(text.data(), text.size(), hash); }

}  // namespace Platform
