#pragma once
#include "platform/names/sounds.h"

namespace Platform {

/// The name of a sound. A literal must be in data/names/sounds.txt, or it does not compile; names from data are converted by hand. A name
/// that ends in "_rnd" stands for its group, of which each time another member is heard.
struct SoundName {
    constexpr SoundName() = default;
    template <size_t N>
    consteval SoundName(const char (&literal)[N]) : text(literal, N - 1) {
        if (!IsNull() && soundList.CountOf(text) < 0) throw "there is no such sound";
    }
    constexpr explicit SoundName(std::string_view text) : text(text) {}

    constexpr bool IsNull() const { return text.empty() || text == "-"; }

    std::string_view text;
};

}  // namespace Platform
