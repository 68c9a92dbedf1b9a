#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "platform/paint/geometry.h"

namespace Platform {

class Painter;
struct Bitmap;

/// The name of a sprite with the two colours in which its thing is painted. Without them it has its own.
const std::string& Painted(std::string_view sprite, Rgba major, Rgba minor);  // until the next one

/// A thing of the game in the middle of a box: a picture that is made once, of what the table in things/table.cpp says for the words of its
/// name. `light` is the colour of its rarity. False if the table knows none of these words.
bool PaintModel(Painter& painter, std::string_view sprite, const Rect& box, Rgba light = {});

/// For `Pictures`, which keeps it: the picture to the name that `PaintModel` gives it, or null.
std::unique_ptr<Bitmap> MakeModel(std::string_view name, int size);

}  // namespace Platform
