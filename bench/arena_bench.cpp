// What a fight with forty enemies takes of a tick and of a frame, beside the game's own rules and the picture.
#include "bench/allocations.h"
#include "bench/compare.h"
#include "bench/nobody.h"

#include "Game/Popups/journal/goal_panel.h"
#include "Game/Popups/player/pages.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/no_loading.h"
#include "Game/start/bare_app.h"
#include "Game/tutorials/tutorials.h"
#include "platform/data_folder.h"
#include "velmora/test_ports.h"
#include "velmora/wire/transport/client.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/spawning_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/story/task_rules.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/user.h"

namespace {

using namespace Game;

/// The quickest of many runs, in percent of the time there is.
template <class F>
void Share(const char* what, double ms, const F& work) {
    // The time is that of the best run, but the allocations are those of all 300 together. A best
    // run of 2 ms out of 100 prints as 2 %.
    double best = 1e18;
    const size_t before = allocations;
    constexpr int runs = 300;
    for (int i = 0; i < runs; ++i) {
        const auto start = std::chrono::steady_clock::now();
        work();
        best = std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::printf("%-50s %.3f %%, %zu allocations in %d\n", what, best / ms * 100, allocations - before, runs);
}

}  // namespace

int main() {
    dataFolder = builtData;
    ErrorPrinter log;
    TestClock clock;
    SkarnNetSocketFactory sockets;
    SkarnNetClient net{clock, log, sockets};
    Nobody nobody;
    ZorvaCore core{clock, log, net, nobody, nobody, ZorvaEnviroment::Local};
    Stage stage;
    const TestFolder home;
    BareApp app{stage, core, dataFolder, home.path};
    // Plays simulated time in slices of 20 ms, moving the clock, the core and the stage together.
    // The rest is a double, so rounding can add a slice: 0.3 s takes 15 or 16 of them.
    const auto step = [&](double seconds) {
        for (; seconds > 0; seconds -= 0.02) {
            clock.ms += 20;
            core.Update();
            stage.Frame(0.02);
        }
    };
    core.LoadRefs(dataFolder);
    core.Run({}, false);
    // The calls to the core are followed by steps, because its updates have to run before the next
    // call can build on the result: first the run, then the player, then the field that he enters.
    step(0.3);
    core.ops().CreatePlayer({.perkId = 12});
    step(0.3);

    auto& world = WorldOf(core);
    constexpr uint32_t farm = 2, farmPin = 2;
    // The location must be made and set on its pin before Enter, which takes the id of the
    // player's current location.
    MapExtensions::SetLocation(world, world.pins.Ensure(farmPin), MapExtensions::CreateLocation(world, farm, world.refs.pins[farmPin], 0),
                               0);
    core.ops().Enter(world.MyLocation().Id());
    step(0.2);
    ArenaScenePresenter arena(app.flow);
    NoLoading progress;
    // Loading is asynchronous and goes on only while the loop below plays steps, so it can't
    // simply be waited for.
    const Async<> loading = arena.Load(progress);
    while (!loading.isCompleted()) step(0.02);
    // From here on the steps run the arena's systems as part of the core's own updates.
    core.updateSystemContainer().SetSystem(arena.updateSystem);
    core.beforeSystemContainer().SetSystem(arena.beforeSystem);
    core.clientSystemContainer().SetSystem(arena.clientSystem);
    stage.draw = [&](Ui& ui) { DrawHud(ui, arena); };
    // Five rows of eight, half a unit apart, beside the player. For i = 13 the column is 5 and the
    // row 1, so the mob stands at +3.5 and +0.5. Dividing a Fixed keeps the halves that integers
    // would lose. No step is played in between, so all are placed around the same spot.
    for (int i = 0; i < 40; ++i) {
        const FixedPoint me = FieldExtensions::GetPosition(world.MyAgent());
        FieldGenerator::CreateMob(*world.MyField(), world.random[RandomId::Item], Entity<SpawnInfo>::Nobody(),
                                  {me.x + Fixed(i % 8) / 2 + 1, me.y + Fixed(i / 8) / 2, 0}, world.refs.mobs.FindByName("punk").Id());
    }
    step(0.5);
    stage.Press("actions/attack");
    step(0.1);

    std::printf("%zu things and people, who fight: %s\n", arena.fieldAvatars.size(), arena.arenaWorld.currentAttackTarget ? "yes" : "no");
    // Only these two systems are timed. They are called directly, without the core, so its rules
    // don't count here.
    Share("the arena's rows, of a tick", 100, [&] {
        arena.beforeSystem->Execute();
        arena.clientSystem->Execute();
    });
    // The stage moves by 0.1 ms and the core isn't updated, so the figure is that of drawing an
    // unchanged fight.
    Share("a frame with nothing but the HUD, of a frame", 1000 / 60., [&] { stage.Frame(0.0001); });
    // Takes the arena's systems out of the core again, so that its updates no longer run them.
    for (ProxySystem* place : {&core.updateSystemContainer(), &core.beforeSystemContainer(), &core.clientSystemContainer()})
        place->SetSystem(nullptr);

    // What the player follows, and tutorials that he has finished.
    TaskExtensions::SetTracked(world, TaskExtensions::EnsureStartedComps(world, 5));
    stage.draw = [&](Ui& ui) { Draw(ui, *app.flow.goals); };
    stage.Step(0.1);
    Share("a frame with nothing but the goal panel, of a frame", 1000 / 60., [&] { stage.Frame(0.0001); });
    // Every bit is set before the tutorials are made and started, so they find themselves finished
    // from the outset.
    world.me().Set(User::tutorPopup, {~0u});
    std::vector<std::shared_ptr<ISystem>> tutorials;
    using enum TutorType;
    for (const TutorType type : {TakeAllTutor, CollectTutor, BatTutor, LeaderboardTutor, PistolTutor, Task2Tutor, RidePassTutor, Stealth})
        tutorials.push_back(MakeTutorial(app.flow, type));
    for (const auto& tutorial : tutorials) tutorial->Startup();
    Share("eight finished tutorials, of a tick", 100, [&] {
        for (const auto& tutorial : tutorials) tutorial->Execute();
    });

    // The bag has never been seen before. Nobody moves, so that its frames are its own.
    stage.isHurried = true;
    stage.draw = [&](Ui& ui) {
        ui.Show("arena", arena);
        Draw(ui, app.sharedScene);
    };
    // Times a single frame with its picture, not the best of many: what is done only at the first
    // opening would vanish from a minimum.
    const auto show = [&] {
        const auto start = std::chrono::steady_clock::now();
        stage.Frame(1 / 60.);
        stage.Picture();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    };
    // Sixty frames of the new drawing go by unmeasured, so that the figure for the scene alone
    // holds no first-time work.
    for (int i = 0; i < 60; ++i) show();
    std::printf("the scene alone %.1f ms; frames from the bag's first opening on:", show());
    ShowPage(app.flow, PlayerPage::Bag);
    // Each of the twelve frames is printed by itself, which shows in which one the work of opening
    // falls.
    for (int i = 0; i < 12; ++i) std::printf(" %.1f", show());
    std::puts(" ms");

    // The stage is declared before the app and the arena and outlives both. An empty drawing drops
    // the references to them that the last one captured, and one more frame is played without them
    // while they still exist.
    stage.draw = [](Ui&) {};
    stage.Frame(0.01);
}
