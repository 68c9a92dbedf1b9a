#include "platform/scene/road.h"

#include "platform/scene/ride/drive.h"

namespace Platform {

std::string_view DistrictAt(float along) { return Driving::DistrictOf(along).name; }
void Road::Paint(Painter& painter, const Rect& view) const { Driving::Drive(painter, *this, view).Paint(); }

}  // namespace Platform
