#pragma once
#include "Game/names.h"
#include "zorva_core/world/world.h"

namespace Game {

/// The player's health and the shield of their agent, as a bar of the arena.
struct HealthPresenter {
    const ZorvaWorld& world;
};
void Draw(Ui& ui, const HealthPresenter& presenter);

}  // namespace Game
