#include "Game/scenes/arena/view/rooms.h"

#include <algorithm>

#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/view/obstacles.h"
#include "Game/sound/sound_manager.h"

namespace Game {
namespace {

constexpr float revealTime = 0.5f, swingTime = 0.5f;

/// A door is pushed, and slows down until it rests.
float SwungBy(float part) { return part * (2 - part); }

bool IsDark(const ArenaScenePresenter& arena, uint32_t room) { return (*arena.myField)[room].Has(Field::room, Field::locked); }

/// One that leads from a dark room to another is not seen. A door names only the rooms that it opens; the others name it.
bool IsDoorDark(const ArenaScenePresenter& arena, const Entity<Field>& door) {
    const auto* leads = door.Get(Field::door);
    if (!leads || leads->rooms.empty()) return false;
    for (const uint32_t id : leads->rooms)
        if (!IsDark(arena, id)) return false;
    for (const auto& [room, ways] : arena.myField->With(Field::room))
        if (!room.Has(Field::locked) && std::ranges::find(ways.doors, door.Id()) != ways.doors.end()) return false;
    return true;
}

Wall& AddDoor(ArenaScenePresenter& arena, Avatar& avatar, const Zorva::Placement& placement) {
    auto& walls = arena.scene.place.walls;
    const auto free = std::ranges::find_if(walls, [](const Wall& wall) { return wall.panels == " "; });
    avatar.wall = int(free - walls.begin());
    Wall& wall = free == walls.end() ? walls.emplace_back() : *free;
    const Footprint foot = FootprintOf(placement, {doorDepth / 2, doorWidth / 2, FixedArea::Shape::Square, NavGridMask::Tall});
    const Vec2 from = foot.middle - foot.half;
    wall = {.isAlongX = foot.half.x > foot.half.y, .from = from, .height = 2.7f, .panels = "D"};
    wall.depth = doorDepth;
    return wall;
}

}  // namespace

void BuildDoors(ArenaScenePresenter& arena) {
    auto& walls = arena.scene.place.walls;
    for (auto& [id, avatar] : arena.fieldAvatars) {
        const Entity<Field>& door = *avatar.entity;
        if (door[Field::prefab].prefabId != officeDoor || !door.Has(Field::placement)) continue;
        const float goal = !door.Has(Field::locked) && !door.Has(Field::obstacle);  // some are shut and have no lock
        if (avatar.wall < 0) {
            AddDoor(arena, avatar, door[Field::placement]);
            avatar.doorGoal = avatar.doorNow = goal;
        }
        if (goal != avatar.doorGoal) arena.flow.sound.PlaySound(goal > 0 ? SoundName("door_open") : SoundName("door_closed"));
        avatar.doorGoal = goal;
        walls[size_t(avatar.wall)].panels = IsDoorDark(arena, door) ? "#" : avatar.doorNow > 0 || goal > 0 ? "d" : "D";
    }
}

void SwingDoors(ArenaScenePresenter& arena) {
    for (auto& [id, avatar] : arena.fieldAvatars) {
        if (avatar.wall < 0) continue;
        const float way = avatar.doorGoal - avatar.doorNow, step = arena.frameTime / swingTime;
        avatar.doorNow += std::clamp(way, -step, step);
        Wall& wall = arena.scene.place.walls[size_t(avatar.wall)];
        wall.open = SwungBy(avatar.doorNow);
        if (wall.panels == "d" && avatar.doorNow <= 0 && avatar.doorGoal <= 0) wall.panels = "D";
    }
}

void FindOpenRegions(const Zorva::Arena& field, const Regions& regions, std::vector<float>& open) {
    open.assign(regions.Count(), 2);
    for (const auto& [room, ways, placement] : field.With(Field::room, Field::placement)) {
        const uint16_t region = regions.At({float(placement.x), float(placement.y)});
        if (region >= open.size()) continue;
        if (!room.Has(Field::locked)) open[region] = 1;
        if (open[region] > 1) open[region] = 0;
    }
}

void OpenRooms(ArenaScenePresenter& arena) {
    std::vector<float>& seen = arena.regionSeen;
    if (seen.empty()) return;
    const float step = arena.hasOpened ? arena.frameTime / revealTime : 1;  // what was open before is not revealed
    arena.hasOpened = true;
    FindOpenRegions(*arena.myField, arena.regions, arena.regionGoal);  // what is seen once stays so
    for (size_t i = 0; i < seen.size(); ++i)
        if (seen[i] < 1 && arena.regionGoal[i] > 0) seen[i] = std::min(1.f, seen[i] + step);
    for (size_t i = 0; i < arena.regionOfRoom.size(); ++i)
        if (arena.regionOfRoom[i] < seen.size()) arena.scene.place.rooms[i].seen = seen[arena.regionOfRoom[i]];
}

}  // namespace Game
