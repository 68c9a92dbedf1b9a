#pragma once
#include <memory>
#include <random>
#include <string>
#include <vector>

#include "velmora/ecs/system.h"

namespace Game {

class ArenaScenePresenter;
class SoundChannel;

/// What is heard of a place now and then: a neon tube, a passing car. Each sound keeps its own pauses. Once the map is opened the player is
/// as good as gone, and all of them end.
class ArenaDecorEffects : public Velmora::ISystem {
public:
    explicit ArenaDecorEffects(ArenaScenePresenter& arena);
    void Execute() override;

private:
    struct DecorSound {
        std::string name;
        float rest;  // seconds until it is heard
        std::shared_ptr<SoundChannel> channel = {};
    };
    float Pause();

    ArenaScenePresenter& _arena;
    std::minstd_rand _random{std::random_device{}()};
    std::vector<DecorSound> _sounds;
};

}  // namespace Game
