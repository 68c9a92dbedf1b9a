#pragma once
#include "Game/names.h"
#include "platform/paint/icons.h"
#include "zorva_core/spaces/spaces.h"

namespace Game {

/// What players can choose. Two neighbours each come from one part of the world, the fairest first.
inline constexpr Rgba skinColors[] = {0xF0C4A0, 0xE8B48C, 0xD9A27A, 0xC98F66, 0x9A6440, 0x6B4530};
inline constexpr Rgba hairColors[] = {0x2A2328, 0x4A2E22, 0x7A4A2A, 0xB5652F, 0xD9A23A, 0xEFD9A0, 0xC9CCD6,
                                      0xB5283A, 0xE84F9A, 0x8A5AD8, 0x3F7FD0, 0x2FB8B0, 0x6FBF4A};
inline constexpr Rgba makeUpColors[] = {0xC8284E, 0x38C8E8, 0xFFC23A, 0x9A5CFF, 0x1E1A24, 0x5FBF5A, 0xF4F0EA, 0xFF6A2E};

/// A number that comes from elsewhere picks an entry; one that the list lacks picks the first.
template <class List>
constexpr const auto& EntryOrFirst(const List& list, size_t index) {
    return list[index < std::size(list) ? index : 0];
}

/// Both colours of a paint, as its name says: "scarlet_black". A word that is no colour gives one that cannot be seen.
Paints PaintsByName(std::string_view name);
/// Those of a paint of the design data, for weapons, clothes and their pictures. What has no paint, or one that nobody knows, is grey.
Paints GetEquipPaint(const Space<ColorInfo>& colors, uint32_t colorId);

}  // namespace Game
