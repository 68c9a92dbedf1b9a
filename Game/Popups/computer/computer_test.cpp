#include <gmock/gmock.h>

#include "Game/Popups/computer/computer_popup.h"
#include "Game/Popups/popup_manager.h"
#include "Game/scenes/arena/arena_test.h"
#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/rules/map/tension_rules.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/dialog_info.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

using testing::HasSubstr;

/// At home, with a computer before the player.
struct ComputerTest : ArenaTest {
    ComputerTest() {
        Open();
        const uint32_t level = world.refs.benches.FindByName("home_computer").Id();
        computer = &Put(52, world.MyAgent()[Field::placement].x + 0.5, world.MyAgent()[Field::placement].y);
        computer->Set(Field::interactable, {Interaction::Bench}).Set(Field::bench, {level, 0, BenchType::Computer});
        Step(0.3);
    }
    void Tap(std::string_view path, double rest = 0.3) {
        stage.Tap(path);
        Step(rest);
    }
    void Use() {
        Tap("actions/interact", 0.5);
        ASSERT_TRUE(IsOpen());
    }
    bool IsOpen() const { return flow.popup.IsOpened<ComputerPopupPresenter>(); }
    std::string Seen() const { return stage.Print("Computer"); }

    Entity<Field>* computer;
};

TEST_F(ComputerTest, SellsBlueprintsOfWhatIsThenSeen) {
    const auto& weaponer = world.refs.benches.FindByName("home_weapon_1");
    const auto& capsule = world.refs.benches.FindByName("home_capsule_1");
    Use();
    Tap("market");
    Tap("list/" + std::to_string(capsule.Id()));
    Tap("buy");
    EXPECT_EQ(world.market[capsule.Id()][Market::count].val, 0) << "it needs a higher level";
    EXPECT_THAT(stage.Print("toasts"), HasSubstr(TermText("notify.requirements_not_met")));

    Tap("list/" + std::to_string(weaponer.Id()));
    const int32_t creds = world.me()[User::money].creds;
    Tap("buy", 1);
    EXPECT_EQ(world.me()[User::money].creds, creds - int32_t(weaponer[BenchInfo::price].creds));
    EXPECT_FALSE(IsOpen());
    const auto* built = BenchExtensions::GetBuiltBenchComp(world, weaponer.Id());
    ASSERT_TRUE(built);
    EXPECT_EQ(arena->arenaWorld.cameraFocusTarget, built->entityIds.at(0));

    Step(6);
    Use();
    Tap("market");
    EXPECT_FALSE(stage.Reachable("list/" + std::to_string(weaponer.Id()))) << "what is bought lies at the end";
    computer->Destroy();
    Step(0.5);
    EXPECT_FALSE(IsOpen());
}

TEST_F(ComputerTest, PoliceSellQuiet) {
    const auto& slum = world.refs.pins.FindByName("zorvaslum");
    world.pins.Ensure(slum.Id()).Set(Pin::tension, {2});
    UserExtensions::SetTier(*world.me().Edit(User::districtPass), 1);
    const int32_t coins = world.me()[User::money].coins;
    TravelTo(farm);
    core.ops().Leave(world.MyCar());
    Step(1);
    Tap("yes", 0.5);  // what tension is
    Tap("descend", 0.5);
    EXPECT_FALSE(stage.Reachable("back")) << "from the map there is nothing but the police";
    Tap("districts/" + std::to_string(slum.Id()));
    Tap("talk/buy", 3);
    EXPECT_EQ(world.pins[slum.Id()][Pin::tension].value, 0);
    EXPECT_LT(world.me()[User::money].coins, coins);
    EXPECT_THAT(stage.Text("log"), HasSubstr(TermText("police.success.1.1")));
    EXPECT_FALSE(stage.Reachable("talk/buy"));
    Tap("screen/close");
    EXPECT_TRUE(stage.Reachable("enter"));
    EXPECT_FALSE(stage.Sees("descend")) << "the map knows that all is quiet";
}

TEST_F(ComputerTest, AVideoBuysQuietWhereItIsCheap) {
    const auto& slum = world.refs.pins.FindByName("zorvaslum");
    const auto& tension = world.pins.Ensure(slum.Id()).Set(Pin::tension, {2})[Pin::tension];
    auto& videos = world.bank.Ensure(world.refs.bank.FindByName("advertisment_other").Id());
    videos.Set(Bank::advertisment, {world.currentTick, 2});
    UserExtensions::SetTier(*world.me().Edit(User::districtPass), 1);
    const int32_t coins = world.me()[User::money].coins;
    (void)app.ads.Init();
    Use();
    Tap("policy");
    Tap(std::to_string(slum.Id()));
    EXPECT_FALSE(stage.Reachable("talk/buy")) << "one or the other";
    Tap("talk/for_ad", 0.1);
    app.video.mood = DesktopService::Mood::No;
    Step(3);
    EXPECT_EQ(tension.value, 2) << "it was broken off";

    app.video.mood = DesktopService::Mood::Yes;
    Step(0.1);
    Tap("talk/for_ad", 0.1);
    flow.popup.HideAll();
    Step(3);
    EXPECT_EQ(tension.value, 0) << "it counts even if the computer is gone meanwhile";
    EXPECT_EQ(videos[Bank::advertisment].count, 1);
    EXPECT_EQ(world.me()[User::money].coins, coins);
}

TEST_F(ComputerTest, AMessageIsReadToItsEndOrWaits) {
    for (const auto& [dialog, speeches] : world.refs.dialogs.With(DialogInfo::speechInfoSubspace))
        computer->Set(Field::dialog, {dialog.Id()});
    Use();
    Tap("chat");
    Tap("talk", 1);
    Tap("back");
    EXPECT_TRUE(computer->Has(Field::dialog)) << "it begins anew";
    Tap("chat");
    Tap("talk", 1);
    const auto dialog = (*computer)[Field::dialog];
    Tap("skip_all");
    EXPECT_FALSE(computer->Has(Field::dialog));
    computer->Set(Field::dialog, dialog);
    Tap("back");
    Tap("chat");
    Tap("talk", 1);
    for (int seconds = 0; computer->Has(Field::dialog) && seconds < 120; ++seconds) Step(1);
    EXPECT_FALSE(computer->Has(Field::dialog)) << "it typed itself out";
    Tap("back");
    Tap("chat");
    Tap("talk", 3);
    EXPECT_THAT(stage.Text("log"), HasSubstr(TermText("ui.computer.chat.signal_not_found")));
}

}  // namespace
}  // namespace Game
