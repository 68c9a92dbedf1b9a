#include "platform/audio.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "platform/hash.h"
#include "platform/stage.h"
#include "velmora/logs.h"

namespace Platform {

// ---- clips

std::shared_ptr<const Clip> LoadWav(const std::string& file) {
    SDL_AudioSpec form{};
    Uint8* bytes = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV(file.c_str(), &form, &bytes, &size)) return nullptr;
    SDL_AudioStream* const stream = SDL_NewAudioStream(form.format, form.channels, form.freq, AUDIO_S16SYS, 2, Clip::rate);
    auto clip = std::make_shared<Clip>();
    if (stream && !SDL_AudioStreamPut(stream, bytes, int(size)) && !SDL_AudioStreamFlush(stream)) {
        clip->samples.resize(size_t(SDL_AudioStreamAvailable(stream)) / sizeof(int16_t));
        SDL_AudioStreamGet(stream, clip->samples.data(), int(clip->samples.size() * sizeof(int16_t)));
    }
    SDL_FreeAudioStream(stream);
    SDL_FreeWAV(bytes);
    return clip;
}

std::shared_ptr<const Clip> MakeTone(std::string_view name) {
    constexpr int steps[] = {0, 2, 4, 7, 9, 12, 14, 16};  // half tones that sound well in any order
    const bool isTune = name.starts_with("music") || name.starts_with("ambient") || name.ends_with("_loop");
    const double seconds = isTune ? 0.8 : 0.08, loudness = isTune ? 1500 : 4000, lowest = isTune ? 147 : 440;
    uint64_t dice = HashText(name);
    auto clip = std::make_shared<Clip>();
    for (int note = isTune ? 12 : 2; note > 0; --note) {
        dice = Mix(dice, 1);
        const double pitch = lowest * std::exp2(steps[dice % std::size(steps)] / 12.0) * 2 * M_PI / Clip::rate;
        const int length = int(seconds * Clip::rate);
        for (int i = 0; i < length; ++i) {
            const double part = double(i) / length, swell = std::min(1.0, part * 20) * (1 - part) * (1 - part);
            const auto sample = int16_t(std::sin(pitch * i) * swell * loudness);
            clip->samples.insert(clip->samples.end(), {sample, sample});
        }
    }
    return clip;
}

// ---- playing

void Voice::MixInto(std::span<float> samples, float loudness) {
    const auto& from = _clip->samples;
    const float side = pan, left = volume * loudness * std::min(1.f, 1 - side), right = volume * loudness * std::min(1.f, 1 + side);
    for (size_t i = 0; i + 1 < samples.size() && _next + 1 < from.size(); i += 2) {
        samples[i] += float(from[_next]) * left;
        samples[i + 1] += float(from[_next + 1]) * right;
        _next += 2;
        if (_isLooped && _next + 1 >= from.size()) _next = 0;
    }
    if (_next + 1 >= from.size()) _isPlaying = false;
}

Audio::Audio(Stage& stage) : _time(stage.Time()) {
    _everyFrame = stage.Each(Phase::Routines, "Sound", [this, &stage] { Advance(stage.Time()); });
}

Audio::~Audio() {
    if (!_device) return;
    SDL_CloseAudioDevice(_device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool Audio::Open() {
    SDL_AudioSpec wanted{};
    wanted.freq = Clip::rate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* audio, Uint8* bytes, int size) {
        static_cast<Audio*>(audio)->Mix({reinterpret_cast<int16_t*>(bytes), size_t(size) / sizeof(int16_t)});
    };
    if (!SDL_InitSubSystem(SDL_INIT_AUDIO)) {
        _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (_device) {
            SDL_PauseAudioDevice(_device, 0);
            return true;
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Velmora::Tracer::Trace(std::string("No sound: ") + SDL_GetError());
    return false;
}

std::shared_ptr<Voice> Audio::Play(std::shared_ptr<const Clip> clip, Bus bus, bool isLooped) {
    auto voice = std::make_shared<Voice>(std::move(clip), bus, isLooped);
    const std::lock_guard guard(_lock);
    _voices.push_back(voice);
    return voice;
}

void Audio::SetPaused(bool isPaused) {
    if (_device) SDL_PauseAudioDevice(_device, isPaused);
}

void Audio::Advance(double time) {
    std::array<int16_t, 4096> unheard;
    if (_device) _time = time;
    for (auto left = size_t(std::max(0.0, time - _time) * Clip::rate); left > 0;) {
        const size_t pairs = std::min(unheard.size() / 2, left);
        Mix(std::span(unheard).first(pairs * 2));
        _time += double(pairs) / Clip::rate;
        left -= pairs;
    }
}

void Audio::Mix(std::span<int16_t> samples) {
    _mixed.assign(samples.size(), 0);
    {
        const std::lock_guard guard(_lock);
        for (const auto& voice : _voices)
            if (voice->IsPlaying()) voice->MixInto(_mixed, _volumes[size_t(voice->_bus)]);
        std::erase_if(_voices, [](const auto& voice) { return !voice->IsPlaying(); });
    }
    for (size_t i = 0; i < samples.size(); ++i) samples[i] = int16_t(std::clamp(_mixed[i], -32767.f, 32767.f));
}

}  // namespace Platform
