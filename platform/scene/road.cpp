#include "platform/scene/road.h"

#include "platform/scene/ride/drive.h"

namespace Platform {

void Road::Paint(Painter& painter, const Rect& view) const { Driving::Drive(painter, *this, view).Paint(); }

}  // namespace Platform
