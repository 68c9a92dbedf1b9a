#include <gmock/gmock.h>

#include <algorithm>

#include "Game/Popups/lock/cypher_popup.h"
#include "Game/Popups/player/player_popup.h"
#include "Game/Popups/popup_manager.h"
#include "Game/scenes/arena/arena_test.h"
#include "Game/ui/tutor_flags.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

using testing::ElementsAre;

/// The digits of the columns in which every sign has one.
std::vector<std::string> FindPasswords(const CypherModel& model) {
    std::vector<std::string> found;
    for (const CypherColumn& column : model.columns()) {
        std::string digits;
        for (const char32_t sign : column.symbols)
            if (const size_t digit = model.outputAlphabet().find(sign); digit != std::u32string::npos) digits += char('0' + digit);
        if (digits.size() == column.symbols.size()) found.push_back(digits);
    }
    return found;
}

TEST(CypherModel, EachPuzzleHasOneAnswer) {
    QXRandom random(7);
    for (uint32_t i = 0; i < 10000; ++i) {
        CypherModel model(CypherDescription(i % 7, random), 50, QXRandom(int32_t(i)));
        ASSERT_EQ(FindPasswords(model).size(), 1) << i;
        EXPECT_EQ(model.duration(), i % 7 ? 45 : 90);
        model.SetState(CypherState::StartPlay);
        const std::string password = FindPasswords(model)[0];
        for (const char digit : password) model.InputKey(digit - '0');
        ASSERT_EQ(model.state(), CypherState::Passed) << i;
        EXPECT_FALSE(model.InputKey(0));
    }
}

struct LockTest : ArenaTest {
    LockTest() {
        TravelTo(farm);
        for (auto& entity : *world.MyField())
            if (entity.Has(Field::enemy) && !entity.Has(Field::player)) entity.Destroy();
        InventoryExtensions::Clear({world.me(), User::inventory});
        flow.tutorFlags.SetTutorFlag(TutorType::Cypher);
    }
    /// Puts a locked chest before the player, who uses it.
    Entity<Field>& UseChest(uint32_t level) {
        const auto& [x, y, r] = world.MyAgent()[Field::placement];
        auto& chest = Put(53, x + 0.5, y).Set(Field::interactable, {Interaction::Unlock}).Set(Field::cypher, {level, 0});
        chest.Set(Field::chest, {4}).Set(Field::locked, {.ticks = 5});
        const Bag inside = chest.Edit(Field::inventory);
        inside.SetSize(1);
        inside.Set(0, {.itemId = 31, .count = 2});
        Step(0.3);
        Tap("actions/interact");
        popup = flow.popup.Find<CypherPopupPresenter>();
        EXPECT_TRUE(popup);
        return chest;
    }
    void Tap(std::string_view path, double rest = 0.3) {
        stage.Tap(path);
        Step(rest);
    }
    void Type(const std::string& digits) {
        for (const char digit : digits) Tap(std::string("digits/") + digit, 0.1);
    }
    void Fail() {
        Tap("start");
        const char right = FindPasswords(popup->model())[0][0];
        Type(right == '0' ? "1" : "0");
        EXPECT_EQ(popup->model().state(), CypherState::Failed);
        Step(2.2);
    }

    bool IsOpen() const { return flow.popup.IsOpened<CypherPopupPresenter>(); }
    bool IsLootOpen() const { return flow.popup.IsOpened<PlayerPopupPresenter>(); }

    std::shared_ptr<CypherPopupPresenter> popup;
};

TEST_F(LockTest, EachLevelIsBrokenByTaps) {
    world.me().Edit(User::headPerks)->slots = {10};
    world.perks.Ensure(10).Set(Perk::level, {5});
    for (uint32_t level = 0; level <= 5; ++level) {
        SCOPED_TRACE(level);
        auto& chest = UseChest(level);
        Tap("start");
        Type(FindPasswords(popup->model())[0]);
        EXPECT_EQ(popup->model().state(), CypherState::Passed);
        EXPECT_FALSE(chest.Has(Field::cypher));
        Step(2.2);
        Tap("end", 1.5);
        EXPECT_FALSE(IsOpen());
        ASSERT_TRUE(IsLootOpen()) << "it goes on as if the chest had just been used";
        Tap("take_all", 0.5);
        EXPECT_EQ((world.me()[User::inventory][0]), (InventoryStack{.itemId = 31, .count = uint16_t(2 * level + 2)}));
        chest.Destroy();
        Step(0.5);
    }
}

TEST_F(LockTest, FailuresBlockAndCoinsOpen) {
    auto& chest = UseChest(1);
    UserExtensions::Settle(world, {.group = "test", .coins = world.me()[User::money].coins - 1});
    for (int i = 0; i < 3; ++i) Fail();
    EXPECT_EQ(popup->model().state(), CypherState::Blocked);
    EXPECT_EQ(chest[Field::cypher].attempts, 3);
    EXPECT_FALSE(stage.Reachable("start"));
    Tap("pass", 1.5);
    EXPECT_EQ(world.me()[User::money].coins, 0);
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(IsLootOpen());
}

TEST_F(LockTest, WhoeverLeavesHasLost) {
    auto& chest = UseChest(1);
    const auto reopen = [&] {
        Tap("actions/interact");
        popup = flow.popup.Find<CypherPopupPresenter>();
        ASSERT_TRUE(popup);
    };
    Tap("start");
    popup->OnBackClicked();
    Step(0.5);
    EXPECT_EQ(chest[Field::cypher].attempts, 1);
    reopen();
    Tap("start");
    const std::string password = FindPasswords(popup->model())[0];
    Type(password.substr(0, 1));
    EXPECT_FALSE(stage.Reachable(std::string("digits/") + password[0])) << "each digit counts once";
    Step(31);
    EXPECT_EQ(chest[Field::cypher].attempts, 2) << "time is over";

    // Without coins and without the perk.
    chest.Set(Field::cypher, {4, 0});
    flow.popup.HideAll();
    Step(0.5);
    reopen();
    UserExtensions::Settle(world, {.group = "test", .coins = world.me()[User::money].coins});
    Tap("pass");
    Tap("start");
    EXPECT_EQ(popup->model().state(), CypherState::AwaitStart);
    EXPECT_TRUE(chest.Has(Field::cypher));

    // It vanishes while one plays.
    chest.Destroy();
    Step(0.5);
    EXPECT_FALSE(IsOpen());
}

/// The lock on which one learned comes back as soon as it is open.
TEST_F(LockTest, PracticeNeverEndsAndCostsNothing) {
    constexpr uint32_t swampy = 104, lesson = 4;
    TravelTo(swampy);
    world.tasks.Ensure(lesson).Ensure(Task::completed);
    const auto& lock = world.MyField()->FindByName("cypher");
    world.MyAgent().Set(Field::placement, {lock[Field::placement].x, lock[Field::placement].y - 1, 0});
    for (int times = 0; times < 2; ++times) {
        Step(0.5);
        Tap("actions/interact");
        popup = flow.popup.Find<CypherPopupPresenter>();
        ASSERT_TRUE(popup);
        EXPECT_FALSE(stage.Sees("pass"));
        Tap("start");
        Type(FindPasswords(popup->model())[0]);
        Step(2.2);
        Tap("end", 1);
        EXPECT_FALSE(IsOpen());
    }
}

}  // namespace
}  // namespace Game
