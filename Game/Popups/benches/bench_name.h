#pragma once
#include "Game/names.h"
#include "zorva_core/spaces/spaces.h"

namespace Game {

/// What heads the page of a bench: the name of its level, and what it is for.
void DrawBenchName(Ui& ui, const Entity<BenchInfo>& level);

}  // namespace Game
