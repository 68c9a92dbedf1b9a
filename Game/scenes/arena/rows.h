#pragma once
#include "Game/scenes/arena/arena_scene.h"
#include "zorva_core/rules/rule.h"

namespace Game {

/// Adds the rows of the arena to its four systems.
void AddArenaRows(ArenaScenePresenter& arena);

/// A function in every pass of its list, and before the first one.
template <auto rule>
std::shared_ptr<ISystem> FromTheStart(ArenaScenePresenter& arena, ZorvaEnviroment enviroment) {
    auto system = std::make_shared<RuleFunction>();
    system->startup = system->execute = RuleFunction::Bind<rule>(arena, enviroment);
    return system;
}

}  // namespace Game
