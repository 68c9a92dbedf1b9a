#pragma once
#include <memory>

#include "Game/scenes/arena/view/location_view.h"
#include "Game/ui/smooth.h"
#include "velmora/ecs/system.h"

namespace Game {

class ArenaScenePresenter;
class SoundChannel;

/// The hour and the rain, and what they make of a place's colours.
struct WeatherControl {
    float hour = 12;
    float rainFactor = 0, rainGroundFactor = 0;
    Platform::Mood mood;  // which the scene shows

    void SetRain(float newRainFactor, float newRainGroundFactor) {
        rainFactor = newRainFactor;
        rainGroundFactor = newRainGroundFactor;
    }
    void Apply(const LocationView& location, bool isLowGraphics);
};

/// By the tick alone, so that all players see the same: under the sky, and not before the first task is done.
bool IsRaining(const ArenaScenePresenter& arena, int64_t tick);

// The rows.
void DecideRain(ArenaScenePresenter& arena);
void TellTime(ArenaScenePresenter& arena);
void ApplyWeather(ArenaScenePresenter& arena);

/// The rain comes and goes slowly, and is heard.
class ArenaView_RainSystem : public Velmora::ISystem {
public:
    explicit ArenaView_RainSystem(ArenaScenePresenter& arena) : _arena(arena) {}
    void Execute() override;
    void Cleanup() override;

private:
    ArenaScenePresenter& _arena;
    Smooth<float> _rain, _ground;
    std::shared_ptr<SoundChannel> _sound;
};

}  // namespace Game
