#pragma once
#include <string>
#include <vector>

#include "platform/ui/ui.h"
#include "zorva_core/world/arena.h"

namespace Gallery {

/// A live field from above, for whoever lays places out: where one can walk and shoot, areas, things and the points that the design names.
void DrawPlan(Platform::Ui& ui, const Zorva::Arena& field);
/// What nobody would notice before he is stuck: points at which somebody or something comes into the field, and which are blocked.
std::vector<std::string> FindBlockedPoints(const Zorva::Arena& field);

}  // namespace Gallery
