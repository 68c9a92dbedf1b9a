#include "platform/paint/things.h"
#include "gallery/exhibit.h"
#include "platform/paint/things/table.h"
#include "platform/ui/surfaces.h"

namespace Gallery {
namespace {

void PaintSlot(Painter& painter, const Rect& cell, const std::string& sprite, Rgba rarity) {
    const Rect slot = cell.Grown(cell.w * -0.06f);
    const Surface surface = rarity.a ? Surface{well.Mixed(rarity, 0.08f), well.Mixed(rarity, 0.5f), rarity.Darker(0.15f)} : wellSurface;
    PaintPlate(painter, slot, surface, slot.w / 8);
    PaintModel(painter, sprite, slot.Grown(slot.w * -0.02f), rarity);
}

Exhibit Shelf(std::string name, std::vector<std::string> sprites, int columns, int size) {
    const int rows = (int(sprites.size()) + columns - 1) / columns;
    return Hang(std::move(name), {columns, rows, size, size, [=](Painter& painter, const Rect& cell, int column, int row) {
                                      constexpr Rgba rarities[] = {{}, Colour::Uncommon, {}, Colour::Rare, {}, Colour::Legendary};
                                      const size_t i = size_t(row * columns + column);
                                      if (i < sprites.size()) PaintSlot(painter, cell, sprites[i], rarities[i % 6]);
                                  }});
}

}  // namespace

std::vector<Exhibit> Things() {
    std::vector<std::string> all;
    for (const std::string_view word : WordsOfThings()) all.push_back("item_" + std::string(word));
    std::vector<std::string> painted;
    for (const char* sprite : {"item_pistol", "item_katana", "item_jacket_1", "item_rifle"})
        for (const auto& [major, minor] : {std::pair<Rgba, Rgba>{0xE84F9A, 0x2B2530}, {0x46D6C4, 0xF0C34A}})
            painted.push_back(Painted(sprite, major, minor));
    return {
        Shelf("all", all, 18, 96),
        Shelf("weapons",
              {"item_pistol", "item_rifle", "item_shotgun", "item_smg", "item_katana", "item_knife", "item_bat", "item_knuckles"}, 4, 320),
        Shelf("painted", painted, 4, 320)};
}

}  // namespace Gallery
