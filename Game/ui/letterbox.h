#pragma once
#include "Game/names.h"

namespace Game {

/// The black bars at the top and the bottom of the picture while somebody talks, something is shown or the player lies dead.
class Letterbox {
public:
    static constexpr double seconds = 0.35;  // to come or to go

    void Show(double now) { _isVisible = true, _since = now; }
    void Hide(double now) { _isVisible = false, _since = now; }
    bool isShowFinished(double now) const { return _isVisible && now - _since >= seconds; }
    bool isHideFinished(double now) const { return !_isVisible && now - _since >= seconds; }
    /// How far they have come in, from 0 to 1.
    float Part(double now) const {
        const double moved = (now - _since) / seconds;
        const float part = moved < 1 ? float(moved) : 1;
        return _isVisible ? part : 1 - part;
    }

private:
    bool _isVisible = false;
    double _since = -seconds;
};

void DrawLetterbox(Ui& ui, const Letterbox& bars);

}  // namespace Game
