#pragma once
#include "Game/names.h"
#include "zorva_core/world/world.h"

namespace Game {

/// Who speaks in a dialog, head and shoulders, by the sprite of the face: "kay_angry". The player looks like himself.
void PaintFace(Painter& painter, const Rect& box, std::string_view face, const ZorvaWorld& world, double time);

}  // namespace Game
