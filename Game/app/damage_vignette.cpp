#include "Game/app/damage_vignette.h"

#include "platform/ui/curve.h"
#include "platform/ui/stage.h"

namespace Game {

void DamageVignette::TryShow() { _shownAt = _stage.Time(); }

float DamageVignette::alpha() const { return 1 - Curve::Smooth(float((_stage.Time() - _shownAt) / seconds)); }

void Draw(Ui& ui, const DamageVignette& vignette) {
    if (const float alpha = vignette.alpha(); alpha > 0) ui.Alarm("vignette", Rgba(0xB00A28, 0.75f * alpha));
}

}  // namespace Game
