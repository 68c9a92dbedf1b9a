#include <gtest/gtest.h>

#include <algorithm>
#include <array>

#include "gallery/exhibit.h"
#include "platform/paint/painter.h"

namespace Gallery {
namespace {

/// A frame that changes nothing paints nothing, which spares the battery.
TEST(GalleryAtRest, PaintsOnlyWhatLives) {
    // Somebody breathes there, cars drive, loot shines, or a bar or a caret pulses.
    constexpr std::array living{"talk",   "surgeon", "editor",   "reward",  "chat_map", "bag",    "gun",   "shop",
                                "trader", "Dealer",  "Weaponer", "Armorer", "painter",  "perks_", "death", "rename"};
    for (auto* room : {Screens, Popups, Chats, PlayerPages})
        for (const Exhibit& screen : room()) {
            if (std::ranges::any_of(living, [&](const char* name) { return screen.name.find(name) != std::string::npos; })) continue;
            Stage stage;
            stage.draw = screen.draw;
            for (int i = 0; i < 25; ++i) stage.Frame(0.1);
            const uint64_t seen = stage.Recording().Hash();
            for (int i = 0; i < 4; ++i) {
                stage.Frame(0.13);
                EXPECT_EQ(stage.Recording().Hash(), seen) << screen.name;
            }
        }
}

}  // namespace
}  // namespace Gallery
