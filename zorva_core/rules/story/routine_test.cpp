#include "zorva_core/rules/story/routine.h"
#include <gmock/gmock.h>
#include <memory>
#include <stdexcept>
#include <string>

namespace Zorva {
namespace {

struct RoutineTest : testing::Test {
    std::string told;
    bool isOpen = false, isFaulty = false;
    std::shared_ptr<int> prop = std::make_shared<int>();  // how many hold it tells whether all frames are gone

    Routine WaitForDoor(std::shared_ptr<int>, std::string text) {
        told += text;
        if (isFaulty) throw std::runtime_error("no door");
        co_await Until([&] { return isOpen; });
        told += "!";
    }
    Routine Play() {
        const auto held = prop;
        co_await WaitForDoor(prop, std::string(40, 'a'));
        for (int i = 0; i < 2; ++i) co_await WaitForDoor(held, "b");
        co_await NextTick();
        try {
            isFaulty = true;
            co_await WaitForDoor(held, "c");
        } catch (const std::runtime_error&) {
            told += "?";
        }
        co_await WaitForDoor(held, "d");
    }
};

TEST_F(RoutineTest, WaitsCostNoTickWhenTheyAreOver) {
    {
        Routine scene = Play();
        EXPECT_EQ(told, "") << "it begins when somebody asks";
        EXPECT_TRUE(scene.Advance());
        EXPECT_TRUE(scene.Advance());
        EXPECT_EQ(told, std::string(40, 'a'));
        told.clear();
        isOpen = true;
        EXPECT_TRUE(scene.Advance());
        EXPECT_EQ(told, "!b!b!");
        EXPECT_THROW(scene.Advance(), std::runtime_error);
        EXPECT_EQ(told, "!b!b!c?d");
    }
    EXPECT_EQ(prop.use_count(), 1);
    isOpen = isFaulty = false;
    {
        Routine scene = Play();
        scene.Advance();
        EXPECT_GT(prop.use_count(), 2);
        scene = Play();  // dropped while it waits within another
        EXPECT_EQ(prop.use_count(), 1);
    }
    int asked = 0;
    Routine counting = [](int& asked) -> Routine { co_await Until([&] { return ++asked == 3; }); }(asked);
    EXPECT_TRUE(counting.Advance());
    EXPECT_TRUE(counting.Advance());
    EXPECT_FALSE(counting.Advance());
    EXPECT_EQ(asked, 3) << "once per tick";
}

}  // namespace
}  // namespace Zorva
