#include "Game/tutorials/tutorials.h"

#include <algorithm>

#include "Game/Popups/popup_manager.h"
#include "Game/scenes/arena/arena_test.h"
#include "Game/ui/tutor_flags.h"
#include "Game/ui/tutor_marks.h"
#include "velmora/text.h"
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/shop_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

/// A player at home who presses what pulses.
struct TutorialsTest : ArenaTest {
    TutorialsTest() {
        Open();
        InventoryExtensions::Clear({world.me(), User::inventory});
    }
    void Reach(uint32_t task, uint8_t step) {
        world.tasks.Ensure(task).Set(Task::step, {step});
        Step(0.3);
    }
    /// Where only this one is.
    void EnterHideout(std::string_view enemy) {
        const auto& hideout = world.refs.pins.FindByName(ZorvaWorldExtensions::GetPinNameForTask1WithAb(world));
        const uint32_t field = hideout[PinInfo::stages].fieldInfos.at(0);
        MapExtensions::SetLocation(world, world.pins.Ensure(hideout.Id()), MapExtensions::CreateLocation(world, field, hideout, 0), 0);
        Open();
        for (auto& entity : *world.MyField())
            if (entity.Has(Field::enemy) && !entity.Has(Field::player) && entity[Field::ident].name != enemy) entity.Destroy();
    }
    void Use(std::string_view name) {
        const auto& thing = world.MyField()->FindByName(name);
        ASSERT_TRUE(thing) << name;
        const auto& [x, y, r] = thing[Field::placement];
        world.MyAgent().Set(Field::placement, {x, y - 1, 0});
        Step(0.4);
        ASSERT_EQ(arena->arenaWorld.currentInteractionTarget, thing.Id()) << name;
        Tap("actions/interact", 0.6);
    }
    void Tap(std::string_view path, double rest = 0.8) {
        stage.Tap(path);
        Step(rest);
    }
    /// As long as anything does, and at most so often. Tells what it was.
    std::string Follow(int most = 20) {
        std::vector<std::pair<std::string, std::string>> buttons = {
            {"take_all_button", "take_all"},          {"consume_button", "use"},
            {"upgrade_button", "panel/collect"},      {"close_button", "close"},
            {"inventory_button", "inventory"},        {"shop_buy_button", "buy"},
            {"computer_back_button", "back"},         {"computer_chat_button", "chat"},
            {"computer_chat_connect_button", "talk"}, {"computer_market_button", "market"},
            {"computer_market_buy_button", "buy"}};
        for (int i = 0; i < 5; ++i) buttons.emplace_back(Format("inventory_slot_{0}", i), Format("bag/slots/{0}", i));
        for (int i = 0; i < 5; ++i) buttons.emplace_back(Format("shop_slot_{0}", i), Format("wares/{0}/ware", i));
        const auto pulses = [this](const auto& button) {
            if (!flow.tutorMarks.IsPointedAt(button.first) || !stage.Reachable(button.second)) return false;
            const std::string shown = stage.Print(button.second);
            EXPECT_TRUE(std::string_view(shown).substr(0, shown.find('\n')).ends_with(", pulses")) << shown;
            return true;
        };
        std::string pressed;
        for (; most > 0; --most) {
            const auto next = std::ranges::find_if(buttons, pulses);
            if (next == buttons.end()) break;
            pressed += (pressed.empty() ? "" : " ") + next->first;
            Tap(next->second);
        }
        return pressed;
    }
    bool IsShowed(TutorType type) const { return flow.tutorFlags.IsShowed(type); }
};

TEST_F(TutorialsTest, TheComputerIsPutTogetherAndUsed) {
    EXPECT_EQ(Follow(), "");
    Reach(2, 1);
    Use("locker_comp");
    Tap("close");
    EXPECT_EQ(Follow(), "") << "what is closed cannot pulse";
    Use("locker_comp");
    EXPECT_EQ(Follow(), "take_all_button");
    EXPECT_TRUE(IsShowed(TutorType::TakeAllTutor));

    Use("computer");
    EXPECT_EQ(Follow(1), "inventory_slot_0");
    Tap("close");
    Use("computer");
    EXPECT_EQ(Follow(), "inventory_slot_0 consume_button inventory_slot_1 consume_button upgrade_button");
    EXPECT_TRUE(IsShowed(TutorType::CollectTutor));

    Reach(2, 2);
    Use("computer");
    EXPECT_EQ(Follow(), "computer_chat_button computer_chat_connect_button");
    Reach(2, 3);
    EXPECT_EQ(Follow(), "computer_back_button computer_market_button computer_market_buy_button");
    Step(6);
    Reach(2, 4);
    Use("computer");
    EXPECT_EQ(Follow(1), "computer_chat_button");
    EXPECT_FALSE(IsShowed(TutorType::Task2Tutor));
    world.tasks[2].Remove(Task::step).Ensure(Task::completed);
    Step(0.3);
    EXPECT_EQ(Follow(), "close_button");
    EXPECT_TRUE(IsShowed(TutorType::Task2Tutor));
}

TEST_F(TutorialsTest, TheFirstBatIsPutOn) {
    EnterHideout("punk1");
    auto& punk = world.MyField()->FindByName("punk1");
    punk.Remove(Field::enemy, Field::aware, Field::agro)
        .Ensure(Field::corpse)
        .Set(Field::chest, {ZorvaWorld::chestCorpseId})
        .Set(Field::interactable, {Interaction::Loot});
    const Bag inside = punk.Edit(Field::inventory);
    inside.SetSize(4);
    inside.Set(0, AttackExtensions::CreateWeaponStack(world, world.refs.items.FindByName("kin_bat_1_v1").Id()));
    Reach(1, 4);
    EXPECT_TRUE(IsShowed(TutorType::Stealth)) << "nobody is left to be surprised";
    Use("punk1");
    EXPECT_EQ(Follow(), "take_all_button inventory_button inventory_slot_0 consume_button close_button");
    EXPECT_TRUE(IsShowed(TutorType::BatTutor));
}

TEST_F(TutorialsTest, ThePunkIsTakenBySurprise) {
    EnterHideout("stealth_tutor_mob");
    auto &me = world.MyAgent(), &punk = world.MyField()->FindByName("stealth_tutor_mob");
    punk.Remove(Field::enemy, Field::aware);
    const auto pulses = [this](std::string_view tutor) {
        Step(0.3);
        return flow.tutorMarks.IsPointedAt(tutor);
    };
    Reach(1, 4);
    world.MyField()->FindByName("door1").Remove(Field::locked);
    EXPECT_TRUE(pulses("first_perk_slot"));
    me.Set(Field::stealth, {{}, world.currentTick + 1000});
    EXPECT_FALSE(pulses("first_perk_slot") || flow.tutorMarks.IsPointedAt("AttackTutor")) << "he is too far away";
    me.Set(Field::placement, {punk[Field::placement].x - 0.8, punk[Field::placement].y, 0});
    EXPECT_TRUE(pulses("AttackTutor"));
    EXPECT_FALSE(IsShowed(TutorType::Stealth));
    Tap("actions/attack");
    EXPECT_TRUE(IsShowed(TutorType::Stealth));
}

TEST_F(TutorialsTest, TheFirstPistolIsBoughtAndPutOn) {
    TravelTo(downtown);
    auto& shop = Put(52, world.MyAgent()[Field::placement].x + 0.5, world.MyAgent()[Field::placement].y);
    shop.Set(Field::interactable, {Interaction::Shop})
        .Set(Field::shop, {{0, world.refs.shops.FindByName("task3_free_item").Id()}, ShopKind::Weapon});
    Reach(3, 2);
    Tap("actions/interact", 0.6);
    EXPECT_EQ(Follow(1), "shop_slot_1");
    Tap("bag/slots/5");
    EXPECT_EQ(Follow(), "shop_buy_button close_button inventory_button inventory_slot_0 consume_button close_button");
    EXPECT_TRUE(IsShowed(TutorType::PistolTutor));
}

TEST_F(TutorialsTest, AnotherPlayerLearnsItAnew) {
    Reach(2, 1);
    const auto tutorial = MakeTutorial(flow, TutorType::CollectTutor);
    const auto isOver = [&] {
        tutorial->Startup();
        tutorial->Execute();
        tutorial->Cleanup();
        return IsShowed(TutorType::CollectTutor);
    };
    EXPECT_FALSE(isOver());
    const uint32_t computer = world.refs.benches.FindByName("home_computer").Id();
    world.market.Ensure(computer).Set(Market::completed, {1});
    EXPECT_TRUE(isOver());
    Step(0.5);

    world.market[computer].Remove(Market::completed);
    world.me().Set(User::auth, {Guid{{7}}, {}}).Remove(User::tutorPopup);
    systems = RunSystems(flow, log, false);
    Step(0.3);
    EXPECT_FALSE(isOver());
    world.market[computer].Set(Market::completed, {1});
    tutorial->Startup();
    tutorial->Execute();
    EXPECT_TRUE(IsShowed(TutorType::CollectTutor));
}

}  // namespace
}  // namespace Game
