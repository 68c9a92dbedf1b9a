#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

/// A value that changes while something sounds: "150>45" falls at once and slows down, "200~400~150" glides evenly.
struct Glide {
    std::array<float, 3> points{};
    uint8_t count = 0;  // none: it is not used
    bool isQuick = false;

    float At(float part) const;
    void Scale(float factor);
};

enum class Source : uint8_t { Sine, Triangle, Saw, Pulse, Noise, Dust, Voice };

/// One thing that sounds: a source, its filters and its swell. Times are in seconds, pitches in Hz or, in an instrument, times the note.
struct Layer {
    Source source = Source::Sine;
    Glide pitch, sweep, low, high, band;
    std::string vowels = "a";
    float sharpness = 0.7f, level = 1, pan = 0;
    float at = 0, attack = 0, hold = 0, decay = 0.1f;
    float every = 0;                                          // it starts anew so often,
    int times = 1;                                            // so many times
    float ratio = 0, bend = 0;                                // of a sine that bends the phase: bells, metal
    float tremble = 0, trembling = 0, sway = 0, swaying = 0;  // how often and how much the level and the pitch waver
    float breath = 0.05f, rough = 0, size = 1;                // of a voice
    bool isHeld = false;                                      // as long as the note, and for ever in a loop
};

/// All that the table says of a name.
struct Recipe {
    explicit Recipe(std::string_view name);

    std::vector<Layer> layers;
    float pitch = 1, size = 1, rough = 0;  // apply to all layers, so one row can say how somebody speaks
    float drive = 0, room = 0, echo = 0, loudness = -20, vary = 0.04f, takes = 1, loop = 0, isWide = 0, radio = 0;
};

}  // namespace Platform
