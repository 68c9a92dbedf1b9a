#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "Game/names.h"
#include "Game/scenes/arena/view/obstacles.h"

namespace Game {

class ArenaScenePresenter;

enum class MinimapLayer : uint8_t { Decor, Enemy, Player };  // from the bottom up

/// What the map shows of a thing in the field.
struct MinimapMark {
    std::string_view sprite;  // none: it is not shown
    MinimapLayer layer = MinimapLayer::Decor;
    bool isPulsating = false;
    uint32_t id = 0;  // of the thing
};

struct ArenaMinimap {
    std::vector<Footprint> obstacles;
    std::vector<MinimapMark> marks;  // in the order in which they are painted
};

/// Before the first tick: what never moves.
void SurveyGround(ArenaScenePresenter& arena);
// After each tick.
/// A visor shows more of the ground.
void MeasureMinimap(ArenaScenePresenter& arena);
void MarkMinimap(ArenaScenePresenter& arena);

/// The ground around the player as he sees it, from above. What matters and lies further away waits at the edge.
void DrawMinimap(Ui& ui, ArenaScenePresenter& arena);

}  // namespace Game
