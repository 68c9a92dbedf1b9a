#include "Game/ui/reel.h"

#include <algorithm>

#include "velmora/random/random_extensions.h"

namespace Game {
namespace {

constexpr double runSeconds = 3, fadeSeconds = 0.35, pause = 0.25, shineSeconds = 1;
constexpr double firstStep = 0.05, slowing = 50;  // a step lasts `firstStep` + (seconds so far)² / `slowing`

}  // namespace

void Reel::Start(int count, std::function<bool(int)> holds, int result) {
    Stop();
    _holds = std::move(holds);
    _leftAt.assign(size_t(count), -fadeSeconds);
    _isRunning = _isDimmed = true;
    Run(result);
}

void Reel::Stop() {
    EndAsync();
    _lit = -1;
    _isRunning = _isDimmed = false;
}

Velmora::Async<> Reel::Run(int result) {
    const double end = _stage.Time() + runSeconds;
    double next = _stage.Time();
    for (bool isLast = false; !isLast;) {
        const double now = _stage.Time(), spent = now - (end - runSeconds);
        next = now + spent * spent / slowing + firstStep;
        isLast = next > end;
        if (isLast && _lit == result) co_await _stage.NextFrame();
        Light(isLast ? result : PickNext());
        while (_stage.Time() <= next) co_await _stage.NextFrame();
    }
    co_await _stage.Wait(pause);
    Light(result);
    co_await _stage.Wait(pause);
    _isRunning = false;
    onResult();
    co_await _stage.Wait(shineSeconds);
    _lit = -1;
    _isDimmed = false;
}

void Reel::Light(int thing) {
    if (_lit >= 0) _leftAt[size_t(_lit)] = _stage.Time();
    _lit = thing;
    onStep();
}

/// Another one than now, if any other holds something.
int Reel::PickNext() {
    std::vector<int> others;
    for (int i = 0; i < int(_leftAt.size()); ++i)
        if (i != _lit && _holds(i)) others.push_back(i);
    if (others.empty()) return _lit;
    return others[Velmora::QXRandomExtensions::Range(_random, 0u, uint32_t(others.size() - 1))];
}

float Reel::Glow(int thing) const {
    if (!_isDimmed || thing < 0 || size_t(thing) >= _leftAt.size()) return 0;
    if (thing == _lit) return 1;
    return float(std::clamp(1 - (_stage.Time() - _leftAt[size_t(thing)]) / fadeSeconds, 0.0, 1.0));
}

float Reel::Alpha(int thing) const { return _isDimmed ? std::min(1.f, 0.5f + 0.8f * Glow(thing)) : 1; }

}  // namespace Game
