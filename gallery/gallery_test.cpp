#include <gtest/gtest.h>

#include "Game/language/languages.h"
#include "gallery/exhibit.h"
#include "gallery/speech.h"

namespace Gallery {
namespace {

/// A phone, a wide phone with a notch, and a tablet.
constexpr Screen shapes[] = {{.width = 1280, .height = 720},
                             {.width = 1688, .height = 780, .left = 87, .right = 87, .bottom = 38},
                             {.width = 1024, .height = 768}};

/// In each language of the game.
struct Gallery : testing::TestWithParam<Game::LangInfo> {};

TEST_P(Gallery, HoldsItsTextsInAllShapes) {
    std::vector<Exhibit> screens = Screens();
    for (auto* more : {Popups, Chats, PlayerPages, Scenes})
        for (Exhibit& screen : more())
            if (screen.shape.width == 0) screens.push_back(std::move(screen));
    Speak(GetParam().langKey);
    for (const Screen& shape : shapes)
        for (const Exhibit& screen : screens) {
            Stage stage(shape);
            stage.isHurried = true;  // pictures of things come later: they are the same in each language
            stage.draw = screen.draw;
            stage.Frame(1 / 60.0);
            EXPECT_EQ(stage.FindOverlap(), "") << screen.name << " at " << shape.width;
        }
}

INSTANTIATE_TEST_SUITE_P(In, Gallery, testing::ValuesIn(Game::languages), [](const auto& test) { return std::string(test.param.langKey); });

}  // namespace
}  // namespace Gallery
