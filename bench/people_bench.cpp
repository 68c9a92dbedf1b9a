// What forty people cost who fight around the player: to pose them in each frame, and to dress and arm them in each tick.
#include "bench/allocations.h"
#include "bench/compare.h"
#include "bench/nobody.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/people/acting.h"
#include "Game/scenes/arena/people/dressing.h"
#include "Game/scenes/arena/people/posing.h"
#include "Game/scenes/no_loading.h"
#include "Game/start/bare_app.h"
#include "platform/data_folder.h"
#include "velmora/test_ports.h"
#include "velmora/wire/transport/client.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/mobs/spawning_rules.h"
#include "zorva_core/rules/map/location_rules.h"

namespace {

using namespace Game;

class Fight {
public:
    Fight() {
        constexpr uint32_t farm = 2;
        _core.LoadRefs(dataFolder);
        _core.Run({}, false);
        Step(10);
        _core.ops().CreatePlayer({.perkId = 12});
        Step(10);
        MapExtensions::SetLocation(_world, _world.pins.Ensure(2), MapExtensions::CreateLocation(_world, farm, _world.refs.pins[2], 0), 0);
        Step(10);
        _core.ops().Enter(_world.MyLocation().Id());
        Step(10);
        constexpr uint32_t mobs[] = {2, 3, 4, 6, 122};
        for (int i = 0; i < 40; ++i)
            FieldGenerator::CreateMob(*_world.MyField(), _random, Entity<SpawnInfo>::Nobody(),
                                      {{Fixed(10 + i % 8), Fixed(5 + i / 8)}, FixedPoint(0, 1)}, mobs[i % 5]);
        arena = std::make_unique<ArenaScenePresenter>(_app.flow);
        const Async<> loading = arena->Load(_loading);
        while (!loading.isCompleted()) Step(1);
        _core.updateSystemContainer().SetSystem(arena->updateSystem);
        _core.clientSystemContainer().SetSystem(arena->clientSystem);
        Step(50);
    }
    ~Fight() {
        arena.reset();
        _core.updateSystemContainer().SetSystem(nullptr);
        _core.clientSystemContainer().SetSystem(nullptr);
    }
    void Strike() {
        for (auto [agent, mob] : _world.MyField()->With(Field::agent)) AgentExtensions::SetActivity(agent, ActivityType::Attack);
        Step(1);
    }
    void Step(int frames) {
        for (; frames > 0; --frames) {
            _clock.ms += 16;
            _core.Update();
            _stage.Frame(0.016);
        }
    }

    std::unique_ptr<ArenaScenePresenter> arena;

private:
    ErrorPrinter _log;
    TestClock _clock;
    SkarnNetSocketFactory _sockets;
    SkarnNetClient _net{_clock, _log, _sockets};
    Nobody _storage, _tracker;
    ZorvaCore _core{_clock, _log, _net, _storage, _tracker, ZorvaEnviroment::Local};
    ZorvaWorld& _world = WorldOf(_core);
    Stage _stage;
    TestFolder _home;
    BareApp _app{_stage, _core, dataFolder, _home.path};
    NoLoading _loading;
    QXRandom _random{1};
};

/// The best of many times, as a part of a frame.
void Time(const char* name, const std::function<void()>& work) {
    constexpr double frame = 1000.0 / 60;
    double best = 1e9;
    size_t taken = 0;
    for (int i = 0; i < 300; ++i) {
        const size_t before = allocations;
        const auto from = std::chrono::steady_clock::now();
        work();
        best = std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - from).count());
        taken = allocations - before;
    }
    std::printf("%-36s %.4f ms, %.2f %% of a frame, %zu allocations\n", name, best, best / frame * 100, taken);
}

}  // namespace

int main() {
    dataFolder = builtData;
    Fight fight;
    fight.Strike();
    ArenaScenePresenter& arena = *fight.arena;
    const auto seen = std::ranges::count_if(arena.fieldAvatars, [](const auto& each) { return IsAgent(each.second); });
    std::printf("%d people\n", int(seen));
    Time("pose them, in each frame", [&] { PosePeople(arena); });
    Time("dress and arm them, in each tick", [&] {
        DressPeople(arena);
        ArmPeople(arena);
        FollowActivities(arena);
    });
}
