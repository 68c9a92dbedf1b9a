#pragma once
#include "platform/scene/people/head.h"

/// What is drawn on a head that is seen from near and from the front.
namespace Platform::People {

void PaintFace(Solids& solids, const NearHead& head);
void PaintBeard(Solids& solids, const NearHead& head);
void PaintGlasses(Solids& solids, const NearHead& head);

}  // namespace Platform::People
