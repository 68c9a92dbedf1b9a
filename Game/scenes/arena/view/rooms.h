#pragma once
#include <vector>

namespace Zorva {
class Arena;
}

namespace Game {

class ArenaScenePresenter;
class Regions;

/// Above 0 for each region that is seen: one with an open room, or without any.
void FindOpenRegions(const Zorva::Arena& field, const Regions& regions, std::vector<float>& open);

/// After each tick: doors come, and go with what they close.
void BuildDoors(ArenaScenePresenter& arena);
/// In each frame: rooms come out of the dark, once, and doors swing.
void OpenRooms(ArenaScenePresenter& arena);
void SwingDoors(ArenaScenePresenter& arena);

}  // namespace Game
