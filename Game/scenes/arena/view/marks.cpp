#include "Game/scenes/arena/view/marks.h"

#include <algorithm>
#include <cmath>

#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/huds/controls.h"
#include "zorva_core/rules/upkeep/world_extensions.h"

namespace Game {
namespace {

const Body* BodyOf(ArenaScenePresenter& arena, uint32_t fieldEntity) {
    const Avatar* avatar = arena.GetAvatar(fieldEntity);
    return avatar && avatar->body ? &*avatar->body : nullptr;
}

}  // namespace

ArenaMarks::ArenaMarks(ArenaScenePresenter& arena)
    : _arena(arena),
      _use(arena.scene.root.Add("Mark/Use")),
      _foe(arena.scene.root.Add("Mark/Foe")),
      _way(arena.scene.root.Add("Mark/Way")),
      _light(arena.scene.root.Add("Fx/Guide")) {
    arena.arenaWorld.isGuided = !ZorvaWorldExtensions::IsTaskMarkerPhaseCompleted(arena.world);  // later on, players find their way alone
    for (Body* mark : {&_use, &_foe, &_way, &_light}) mark->isVisible = false;
}

void ArenaMarks::Execute() {
    FrameWhatIsUsed();
    MarkEnemy();
    PointTheWay();
}

void ArenaMarks::FrameWhatIsUsed() {
    const ArenaWorld& world = _arena.arenaWorld;
    const Body* thing = BodyOf(_arena, world.currentInteractionTarget);
    const auto& area = world.leaveArea;
    _use.isVisible = world.isUiVisible() && (thing || area);
    if (thing) {
        _use.place = thing->place;
        _use.turn = thing->turn;
        _use.size = {std::clamp(thing->size.x, 0.6f, 5.f), 0, std::clamp(thing->size.z, 0.6f, 5.f)};
    } else if (area) {
        _use.place = {float(area->plc.pos.x), 0, float(area->plc.pos.y)};
        _use.turn = -float(area->plc.rot);
        _use.size = {float(area->size.x) * 2, 0, float(area->size.y) * 2};
    }
}

void ArenaMarks::MarkEnemy() {
    const Body* enemy = BodyOf(_arena, _arena.arenaWorld.currentAttackTarget);
    if (enemy && !_arena.arenaWorld.isUiVisible()) return;
    _foe.isVisible = enemy != nullptr;
    if (!enemy) return;
    _foe.place = enemy->place;
    _foe.size = enemy->size;
}

void ArenaMarks::PointTheWay() {
    constexpr float near = 1.5f, perSecond = 10;
    const Body* me = BodyOf(_arena, _arena.myAgent->Id());
    const auto& target = (*_arena.myField)[_arena.arenaWorld.currentPointerTarget];
    const Body* thing = BodyOf(_arena, target.Id());
    const bool isGuided = _arena.arenaWorld.isGuided;
    _way.isVisible = isGuided && me && target && _arena.arenaWorld.isUiVisible();
    _light.isVisible = isGuided && target;
    const auto& placement = target[Field::placement];
    _light.place = thing ? thing->place : Vec3{float(placement.x), 0, float(placement.y)};
    if (!_way.isVisible) return;
    const Vec3 way = _light.place - me->place;
    if (thing && way.Length() < near) {
        _way.isVisible = false;
        return;
    }
    _way.place = me->place;
    const float goal = std::atan2(way.x, way.z) * 57.29578f;
    _way.turn += std::remainder(goal - _way.turn, 360.f) * std::min(_arena.frameTime * perSecond, 1.f);
}

void DrawTaskMark(Ui& ui, ArenaScenePresenter& arena) {
    const Body* thing = arena.arenaWorld.isGuided ? BodyOf(arena, arena.arenaWorld.currentTaskTarget) : nullptr;
    if (!thing || !arena.arenaWorld.isUiVisible()) return;
    const Vec3 head = thing->place + Vec3{0, std::max(thing->size.y, 1.f) + 0.6f, 0};
    const float pulse = 1.1f - 0.1f * std::cos(float(std::fmod(ui.Time(), 1.0)) * 6.2832f);
    auto at = arena.scene.camera.ToScreen(head, {0, 0, ui.Size().x, ui.Size().y});
    constexpr float half = 28;
    if (at) at = AsideOfControls(ui, *at, half);
    if (auto over = ui.Over(at, "task")) ui.Picture("mark", "ui_quest", {.colour = Colour::Warm, .width = 44 * pulse});
}

}  // namespace Game
