#include <gtest/gtest.h>

#include "Game/app/fps_counter.h"
#include "Game/assets/colors.h"
#include "Game/assets/sprites.h"
#include "Game/ui/directions.h"
#include "Game/ui/json_viewer.h"
#include "Game/ui/texts.h"

namespace Game {
namespace {

TEST(Texts, KeepWhatPeopleWroteAsItIs) {
    EXPECT_EQ(Strikethrough(PaintWithHex("<b>", Colors::Text::Red.hex)).text, "<s><color=\1#E05A5A\2>\1<b>\2</color></s>");
}

TEST(Palette, FindsColoursByNameAndIndex) {
    EXPECT_EQ(Rgba(Colors::Inventory::TabIconNotSelected), Rgba(0, 0, 0, 153));
    EXPECT_EQ(Colors::Get(Colors::Rare::First.index + 3).hex, "#FFB85A");
    for (const int none : {-1, 0, 113}) EXPECT_EQ(Colors::Get(none).colour, Rgba());
    EXPECT_EQ(Sprites::GetVendorLogo(ItemLogo::VV), "logo_v");
    EXPECT_EQ(Sprites::GetVendorLogo(ItemLogo(35)), "ui_other");
    EXPECT_EQ(Sprites::GetBenchMinimapName(BenchType::Fridge), "minimap_locker");
    EXPECT_EQ(Sprites::GetBenchMinimapName(BenchType(15)), "");
}

TEST(FpsCounter, AFrameWithoutLengthSaysNothing) {
    FpsCounter counter(2);
    counter.Update(0);
    EXPECT_EQ(counter.Export().max, 0);
    for (const double seconds : {0.5, 0.1, 0.05}) counter.Update(seconds);
    EXPECT_FLOAT_EQ(counter.Export().min, 10);
    EXPECT_FLOAT_EQ(counter.Export().max, 20);
    EXPECT_FLOAT_EQ(counter.Export().avg, 15);
}

TEST(Directions, PointFromWithinABoxToWhatIsOutside) {
    EXPECT_FLOAT_EQ(Angle({0, 1}), 0);
    EXPECT_FLOAT_EQ(Angle({-1, 0}), 270);
    const Rect box{-10, -5, 20, 10};
    EXPECT_EQ(LineRectIntersection({}, {40, 10}, box), Vec2(10, 2.5f));
    EXPECT_EQ(LineRectIntersection({}, {0, -20}, box), Vec2(0, -5));
    EXPECT_EQ(LineRectIntersection({}, {9, 4}, box), std::nullopt);
    EXPECT_EQ(LineRectIntersection({}, {}, box), std::nullopt);
}

TEST(JsonViewer, GivesEachValueALine) {
    const Velmora::Tick tick{1};
    Space<Field> field(tick);
    auto& agent = field.Create().Set(Field::name, {.nick = "a:{,\""}).Set(Field::shield, {.val = 40});
    EXPECT_EQ(JsonViewer{Handle<const Entity<Field>>(agent)}.data(), R"({
  "name": {
    "nick": "a:{,\""
  },
  "shield": {
    "val": 40,
    "tick": 0
  }
})");
}

}  // namespace
}  // namespace Game
