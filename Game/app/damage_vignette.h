#pragma once
#include "Game/names.h"

namespace Platform {
class Stage;
}

namespace Game {

/// The edges of the screen glow red for a moment when it is getting dangerous, over popups as well.
class DamageVignette {
public:
    explicit DamageVignette(const Platform::Stage& stage) : _stage(stage) {}

    /// Again from its full strength.
    void TryShow();
    void TryHide() { _shownAt = -seconds; }
    /// From 0 to 1.
    float alpha() const;

private:
    static constexpr double seconds = 2;  // until it has faded

    const Platform::Stage& _stage;
    double _shownAt = -seconds;
};
void Draw(Ui& ui, const DamageVignette& vignette);

}  // namespace Game
