#include <algorithm>
#include <cmath>

#include "platform/services/audio.h"
#include "platform/services/synth/tables.h"
#include "platform/services/synth/tune.h"

namespace Platform {
namespace {

constexpr float blockSeconds = float(Tone::block) / Clip::rate;

constexpr std::pair<std::string_view, std::array<uint8_t, 7>> scales[] = {
    {"minor", {0, 2, 3, 5, 7, 8, 10}},    {"major", {0, 2, 4, 5, 7, 9, 11}},    {"dorian", {0, 2, 3, 5, 7, 9, 10}},
    {"phrygian", {0, 1, 3, 5, 7, 8, 10}}, {"harmonic", {0, 2, 3, 5, 7, 8, 11}}, {"mixolydian", {0, 2, 4, 5, 7, 9, 10}}};

std::shared_ptr<const Tune> ReadTune(std::string_view text) {
    auto tune = std::make_shared<Tune>();
    size_t sections = 1;
    std::string_view settings = CutUpTo(text, '\n');
    while (!settings.empty()) {
        const std::string_view word = CutWord(settings), value = CutWord(settings);
        if (word == "tempo") tune->stepBlocks = int(std::lround(15 / ToNumber(value) / blockSeconds));
        if (word == "root") tune->root = ToNumber(value);
        if (word == "chords") tune->chords = value;
        if (word == "level") tune->level = std::pow(10.f, ToNumber(value) / 20);
        if (word == "duck") tune->duck = ToNumber(value);
        if (word == "dull") tune->dull = ToNumber(value);
        if (word == "swing") tune->swing = ToNumber(value);
        for (const auto& [known, scale] : scales)
            if (word == known) tune->scale = scale, tune->root = ToNumber(value);
    }
    while (!text.empty()) {
        std::string_view line = CutUpTo(text, '\n');
        const std::string_view instrument = CutWord(line), level = CutWord(line), in = CutWord(line);
        Tune::Part& part = tune->parts.emplace_back(Recipe("=" + std::string(instrument)), "", std::string(in), ToNumber(level));
        while (!line.empty()) part.notes += CutWord(line);
        if (part.notes.starts_with('=')) part.isOfKey = true, part.notes.erase(0, 1);
        sections = std::max(sections, part.sections.size());
    }
    tune->steps = int(sections * tune->chords.size()) * Tune::stepsInBar;
    return tune;
}

}  // namespace

int Tune::Soften(int chord, int degree) const {
    const auto isIn = [&](int other) { return (other - chord + 14) % 7 % 2 == 0 && (other - chord + 14) % 7 < 5; };
    for (const int tone : {0, 2, 4}) {
        const int apart = (Pitch(0, degree) - Pitch(chord, tone) + 36) % 12;
        if (apart == 1 || apart == 11) return isIn(degree + 1) ? degree + 1 : degree - 1;
    }
    return degree;
}

double Tune::Seconds() const { return double(steps) * stepBlocks * Tone::block / Clip::rate; }

std::shared_ptr<const Tune> FindTune(std::string_view name) {
    for (std::string_view table = tuneTable; !table.empty();) {
        std::string_view row = CutRow(table);
        for (std::string_view names = CutWord(row); !names.empty();)
            if (CutUpTo(names, ',') == name) return ReadTune(row);
    }
    return nullptr;
}

}  // namespace Platform
