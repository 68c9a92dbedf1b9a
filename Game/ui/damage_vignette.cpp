#include "Game/ui/damage_vignette.h"

#include <algorithm>

#include "platform/ui/stage.h"

namespace Game {

void DamageVignette::TryShow() { _shownAt = _stage.Time(); }

float DamageVignette::alpha() const {
    const float left = 1 - float(std::clamp((_stage.Time() - _shownAt) / seconds, 0.0, 1.0));
    return left * left * (3 - 2 * left);
}

void Draw(Ui& ui, const DamageVignette& vignette) {
    if (const float alpha = vignette.alpha(); alpha > 0) ui.Alarm("vignette", Rgba(0xB00A28, 0.75f * alpha));
}

}  // namespace Game
