#include "Game/scenes/path_walker.h"

#include <algorithm>

#include "Game/ui/directions.h"
#include "velmora/logs.h"

namespace Game {

PathWalker::PathWalker(Body& body, Settings settings) : _body(body), _settings(std::move(settings)) {
    const size_t count = _settings.points.size(), first = _settings.firstPointOnStart;
    if (count < 2) Tracer::Trace("Bad path with name " + body.key + ". Add more points");
    StartFrom(first < count ? first : std::max<size_t>(count, 2) - 2);
}

void PathWalker::StartFrom(size_t point) {
    _timeUntilRestart = -1;
    _currentPassedPoint = point;
    if (_settings.points.empty()) return;
    _body.place = _settings.points[point];
    Turn();
}

void PathWalker::Update(float seconds) {
    if (_currentPassedPoint + 1 < _settings.points.size()) return Move(_settings.speed * seconds);
    if (_timeUntilRestart <= 0) _timeUntilRestart = _settings.delay.Next(_random);
    _timeUntilRestart -= seconds;
    if (_timeUntilRestart <= 0) Restart();
}

void PathWalker::Move(float way) {
    const auto& points = _settings.points;
    while (way > 0 && _currentPassedPoint + 1 < points.size()) {
        const Vec3 next = points[_currentPassedPoint + 1], left = next - _body.place;
        const float distance = left.Length();
        if (way <= distance) {
            _body.place = _body.place + left * (way / distance);
            return;
        }
        way -= distance;
        _body.place = next;
        ++_currentPassedPoint;
        Turn();
    }
}

/// Towards the next point; at the last one it looks on as it came.
void PathWalker::Turn() {
    const auto& points = _settings.points;
    if (!_settings.shouldRotateToNextPoint || points.size() < 2) return;
    const size_t from = std::min(_currentPassedPoint, points.size() - 2);
    const Vec3 way = points[from + 1] - points[from];
    if (way.Length() > 1e-5f) _body.turn = Angle({way.x, way.z});
}

}  // namespace Game
