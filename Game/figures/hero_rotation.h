#pragma once
#include "Game/names.h"

namespace Game {

/// Turns a figure with a finger. Let go, it swings on and comes back to how it stood:
///
///     if (auto figure = ui.Canvas("figure", paint)) hero.turn = rotation.Follow(figure, ui.Time());
class HeroRotation {
public:
    explicit HeroRotation(float degreesPerUnit = 0.5f) : _speed(degreesPerUnit) {}

    /// Degrees from how it stands at rest, from -180 to 180.
    float Follow(const Touch& touch, double time);
    /// Whether a short tap has just ended, also one that slipped.
    bool isTapped() const { return _isTapped; }
    void ResetSpeed() { *this = HeroRotation(_speed); }

private:
    float _speed;
    float _turn = 0, _rate = 0;     // degrees, and degrees per second
    float _followed = 0, _way = 0;  // how far the finger is from where it went down, and how far it turned the figure in this frame
    double _time = 0, _since = 0;   // of the last frame, and when the finger went down
    bool _isHeld = false, _isTapped = false;
};

}  // namespace Game
