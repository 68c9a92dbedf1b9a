#include "Game/scenes/loading_screen.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/ui/stage.h"
#include "velmora/errors.h"
#include "velmora/logs.h"

namespace Game {

constexpr float fadeSeconds = 0.5f;

LoadingScreenPresenter::LoadingScreenPresenter(ZorvaAppFlow& appFlow)
    : flow(appFlow), _time(appFlow.stage.Time()), _everyFrame(appFlow.stage.Each(Phase::Routines, "Loading screen", [this] { Creep(); })) {}

void LoadingScreenPresenter::Creep() {
    const auto seconds = float(flow.stage.Time() - std::exchange(_time, flow.stage.Time()));
    if (_isVisible && _progress < _stageEnd) _progress = std::min(_progress + seconds * _speed, 1.f);
}

void LoadingScreenPresenter::SetStage(float maxProgress, float speed) {
    if (maxProgress > _stageEnd) _progress = std::max(_progress, _stageEnd);
    _stageEnd = maxProgress;
    _speed = speed;
}

void LoadingScreenPresenter::SetProgress(float newProgress) { _progress = std::max(_progress, newProgress); }

// ---- coming and going

void LoadingScreenPresenter::ShowImmediate() {
    if (_isVisible) return;
    _isVisible = true;
    _progress = 0;
    _alpha = 1;
}

Async<> LoadingScreenPresenter::Show() {
    if (_isVisible) co_return;
    try {
        co_await OnShow();
    } catch (const std::exception& error) {
        Tracer::TraceError("The loading screen lacks something: " + FullText(error));
    }
    _isVisible = true;
    _progress = _alpha = 0;
    co_await FadeTo(1);
}

Async<> LoadingScreenPresenter::Hide() {
    if (!_isVisible) co_return;
    co_await FadeTo(0);
    _isVisible = _alpha > 0;
}

/// The last wish counts.
Async<> LoadingScreenPresenter::FadeTo(float alpha) {
    _wished = alpha;
    for (double last = flow.stage.Time(); _alpha != alpha && _wished == alpha;) {
        co_await flow.stage.NextFrame();
        const auto step = float(flow.stage.Time() - std::exchange(last, flow.stage.Time())) / fadeSeconds;
        _alpha += std::clamp(alpha - _alpha, -step, step);
    }
}

// ---- what is seen

/// Through black: neither picture shows through the other.
void LoadingScreenPresenter::Draw(Ui& ui) {
    if (!_isVisible) return;
    auto layer = ui.Layer(ScreenLayer::Loading, "loading");
    const float black = 1 - std::abs(2 * _alpha - 1);
    if (_alpha > 0.5f) {
        DrawPicture(ui);
        DrawContent(ui);
    }
    if (black > 0) ui.Cover("black", {0x000000, black}, true);
}

void LoadingScreenPresenter::DrawBar(Ui& ui) const { ui.Bar("progress", _progress, {}, {.colour = Colour::White}); }

}  // namespace Game
