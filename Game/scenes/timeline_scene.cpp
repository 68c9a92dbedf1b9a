#include "Game/scenes/timeline_scene.h"

#include <algorithm>
#include <string>

#include "Game/figures/mesh_extension.h"
#include "Game/sound/sound_manager.h"
#include "platform/ui/stage.h"
#include "velmora/logs.h"
#include "velmora/text.h"
#include "zorva_core/core/core.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

constexpr double darkness = 0.35;  // seconds into and out of another place

const CutScenes::CutScene* Find(TimelineId id) {
    const auto* found = std::ranges::find(CutScenes::all, id, &CutScenes::CutScene::id);
    return found == std::end(CutScenes::all) ? nullptr : found;
}

}  // namespace

void Arrange(Tableau& place, const CutScenes::Shot& shot, const Person& player, float part) {
    for (Body* who : place.people) {
        if (!who->key.starts_with("Player/")) continue;
        who->key = player.key;
        who->stance.tints = player.tints;
    }
    place.aim = {shot.view.x, 1, shot.view.z};
    place.yaw = shot.view.yaw;
    place.pitch = shot.view.pitch;
    place.distance = shot.view.distance * (1 - 0.1f * part);
    place.Look();
}

TimelineScenePresenter::TimelineScenePresenter(ZorvaAppFlow& appFlow)
    : ScenePresenter(appFlow), _id(appFlow.core.world().me()[User::timeline].id), _cutScene(Find(_id)) {
    updateSystem->Add([this] { Advance(); });
    beforeSystem->Add([this] { TellOnce(); });
}

Async<> TimelineScenePresenter::Load(ILoadingProgress&) {
    if (!_cutScene) {
        Tracer::TraceError(Format("There is no cut scene {0}", int(_id)));
        _isFinished = true;
        return {};
    }
    if (flow.core.world().me().Has(User::look))
        _player = MeshExtension::Dress(flow.core.world());
    else
        _player.key = "Player/Female";  // as everywhere, for whoever has no look yet
    ShowShot();
    return {};
}

void TimelineScenePresenter::OnAttached() {
    if (!_cutScene) return;
    flow.sound.StartMusicWithFade(_cutScene->music);
    flow.sound.SetAmbient(_cutScene->ambient);
    PlayShot();
    _since = flow.stage.Time();
}

/// Who skips the scene hears no more of it.
TimelineScenePresenter::~TimelineScenePresenter() {
    flow.sound.SetAmbient({});
    flow.sound.StopMusicWithFade();
    for (const auto& sound : _sounds) sound->Stop();
}

void TimelineScenePresenter::TellOnce() {
    if (!_isFinished || _isSent) return;
    flow.core.ops().Timeline(_id);
    _isSent = true;
}

// ---- from shot to shot

void TimelineScenePresenter::Advance() {
    if (_isFinished || !isAttached() || flow.stage.Time() < _since + double(_cutScene->shots[_shot].seconds)) return;
    if (_shot + 1 == _cutScene->shots.size()) {
        _isFinished = true;
        return;
    }
    ++_shot;
    _since = flow.stage.Time();
    ShowShot();
    PlayShot();
}

void TimelineScenePresenter::PlayShot() {
    if (auto sound = flow.sound.PlaySound(_cutScene->shots[_shot].sound)) _sounds.push_back(std::move(sound));
}

void TimelineScenePresenter::ShowShot() {
    const auto& shots = _cutScene->shots;
    if (!_place || shots[_shot].place != shots[_shot - 1].place) _place.emplace(shots[_shot].place);
}

// ---- what is seen

void TimelineScenePresenter::Draw(Ui& ui) {
    if (!_cutScene) return ui.Cover("black", 0x000000, true);
    const auto& shots = _cutScene->shots;
    const CutScenes::Shot& shot = shots[_shot];
    const double age = ui.Time() - _since, left = double(shot.seconds) - age;
    Arrange(*_place, shot, _player, float(std::min(age / double(shot.seconds), 1.0)));
    _place->Live(ui.Time());
    (void)_place->scene.Draw(ui);

    const bool isFirst = _shot == 0 || shots[_shot - 1].place != shot.place;
    const bool isLast = _shot + 1 == shots.size() || shots[_shot + 1].place != shot.place;
    const double light = std::min(isFirst ? age / darkness : 1, isLast ? left / darkness : 1);
    auto layer = ui.Layer(ScreenLayer::Hud, "timeline");
    if (light < 1) ui.Cover("black", {0x000000, 1 - float(std::max(light, 0.0))}, false);
    if (auto foot = ui.Panel("foot", {.at = Zone::Bottom})) {
        const std::string caption = std::string(_cutScene->captions) + "." + std::to_string(_shot + 1);
        ui.Text("caption", TrKey(caption), {.align = Align::Centre, .size = 1.2f});
    }
    auto corner = ui.At(Zone::TopRight, "corner");
    if (ui.Button(Tr("ui.ride.skip"), {.enabled = !_isFinished, .icon = "ui_next"})) _isFinished = true;
}

}  // namespace Game
