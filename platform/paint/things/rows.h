#pragma once
#include <string_view>

namespace Platform {

/// A word of an item's name, and what the item is built of: x runs to the right, y up and z to the viewer, in any measure, since the
/// picture shows all of it. The longest row whose words a name has is the one that counts. Lines that begin with a space go on with the one
/// before.
///
///   paint MAJOR MINOR             its own two colours, for as long as the player has not painted it
///   view yaw pitch roll           from where it is seen
///   like ROW                      the parts of another row, with its paint and view where this one has none
///   at x y z roll yaw pitch       where the next parts stand, and how they are turned
///
///   plate PAINT thick round z     x y x y ...   an outline, cut out of a board
///   curve PAINT thick round z     x y x y ...   the same with smooth corners
///   card  PAINT width height thick x y z corner round
///   cog   PAINT thick round x y z teeth inner outer hole
///   lathe PAINT round             r y r y ...   an outline that turns around the upward axis
///   vase  PAINT round             r y r y ...   the same with smooth corners
///   box   PAINT width height depth x y z round
///   ball  PAINT x y z r           or x y z rx ry rz
///   tube  PAINT r                 x y z x y z ...
///   cone  PAINT r r2              x y z x y z ...
///   ring  PAINT radius r x y z
///   hole r x y                    through the last plate
///   mask x y x y ...              of the last part only what lies within this outline: a label, a visor
///
/// "two" before a part adds its mirror image at the other side. `round` takes the edges off. Paints are names or #RRGGBB; a sign says what
/// it is made of: % metal, * light, ~ glass, . cloth. "mark" shines in the colour of the thing's rarity.
extern const std::string_view weaponRows, clothesRows, supplyRows, goodsRows;

}  // namespace Platform
