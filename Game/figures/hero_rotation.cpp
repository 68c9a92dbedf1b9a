#include "Game/figures/hero_rotation.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Game {
namespace {

constexpr float slowing = 2;   // of its speed it loses this part in a second
constexpr float slowest = 30;  // degrees per second; below it the figure turns back
constexpr double longestTap = 0.15;
constexpr float longestFrame = 0.1f;  // after a pause it does not jump

}  // namespace

/// A frame has several passes at the same time: the finger moves the figure in each, time passes in the first.
float HeroRotation::Follow(const Touch& touch, double time) {
    const bool wasHeld = std::exchange(_isHeld, touch.held);
    if (touch.held && !wasHeld) _since = time;
    _isTapped = wasHeld && !touch.held && time - _since <= longestTap;

    const float seconds = std::min(float(time - std::exchange(_time, time)), longestFrame);
    const float to = touch.held ? touch.moved.x : 0;
    if (seconds > 0 && (touch.held || _way != 0)) _rate = std::exchange(_way, 0.f) / seconds;
    if (touch.held) {
        const float way = (_followed - to) * _speed;
        _turn += way;
        _way += way;
    } else if (seconds > 0) {
        _rate -= _rate * std::clamp(slowing * seconds, 0.f, 1.f);
        _turn = std::fabs(_rate) > slowest ? _turn + _rate * seconds : _turn * (1 - seconds);
    }
    _followed = to;
    return _turn = std::remainder(_turn, 360.f);
}

}  // namespace Game
