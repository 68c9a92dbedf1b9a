#pragma once
#include "platform/ui/element.h"

namespace Platform {

class Theme;

/// Gives each element its place: widths from the inside out and back, heights from the inside out, places from the outside in.
void Arrange(Drawing& drawing, const Theme& theme, Vec2 screen, const Rect& safe);

/// What is taken of a box that stands in a corner: a fan leaves most of its own free.
Rect TakenBy(const Element& element);

}  // namespace Platform
