// What the game model takes of the time that it has: 100 ms for a tick, 16 ms for a frame.
#include <vector>
#include "bench/allocations.h"
#include "bench/compare.h"
#include "bench/nobody.h"
#include "velmora/test_ports.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/field/mobs/aware_rules.h"
#include "zorva_core/rules/field_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/scripts/game_nodes.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/arena.h"

namespace {

using namespace Zorva;

ErrorPrinter quiet;
TestClock timer;

Nobody nobody;

/// The quickest of many runs, in percent of the time there is.
template <class F>
void Share(const char* what, double ms, int runs, const F& work) {
    // Keeps the quickest run and sets it against the time allowed: 0.5 ms of a 100 ms tick prints
    // as 0.5 %.
    double best = 1e18;
    for (int i = 0; i < runs; ++i) {
        const auto start = std::chrono::steady_clock::now();
        work();
        best = std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::printf("%-60s %8.4f %% of %.0f ms\n", what, best / ms * 100, ms);
}

}  // namespace

int main() {
    // Ticks as they run online, with the message to the server
    ZorvaRefsWorld refs(quiet);
    AddGameNodes(refs);
    refs.LoadFrom(builtData);
    ZorvaWorld world(refs, quiet);
    // The world gets its tick before anything is created in it, and the player is created before
    // the tick's systems start up.
    world.currentTick = {1};
    ZorvaWorldExtensions::Create(world, {}, {timer.ms});
    SystemSpace space(quiet);
    space.session.channel = &nobody;
    ChatRealm chat;
    ZorvaChatOps chatOps(&chat, quiet);
    ClientTick tick(space, world, chat, chatOps, nobody, ZorvaEnviroment::Production);
    tick.Startup();
    // One tick: the number goes up first, so that the systems work under the new one.
    const auto run = [&] {
        ++space.time.clientTick.value;
        tick.Execute();
    };
    // Entering is an input like any other and takes effect in the next tick. Only after that run
    // does the player have an agent in the field whose presence can be set.
    world.input().Set(Input::enter, {ZorvaWorld::homeFieldId});
    run();
    world.MyAgent().Set(Field::presence, {PlayerStatus::Active});
    Share("a quiet tick at home, with all rules", 100, 10'000, run);

    auto& field = *world.MyField();
    std::vector<Entity<Field>*> things;
    for (int i = 0; i < 100; ++i) {
        // A grid of ten by ten, two units apart: thing 37 lands at 14, 6 with 259 as its third
        // value. The pointers are kept to destroy the things after the measurement.
        things.push_back(&field.Create().Set(Field::placement, {i % 10 * 2, i / 10 * 2, i * 7}));
        things.back()->Set(Field::obstacle, {0.25, 1, Shape::Square, NavGridMask::Tall});
    }
    Share("the same with 100 doors and cars at rest", 100, 10'000, run);
    for (auto* thing : things) thing->Destroy();

    // The player runs round in a ring, in the open or between walls that none of them can shoot over.
    refs.fields[ZorvaWorld::homeFieldInfoId].Remove(FieldInfo::noShoot);  // or nobody would fight here
    // Sets up the chase, runs one lap unmeasured and ten measured, then removes all that it made,
    // so that the next call starts from the same field. An empty mask means no walls; the mobs and
    // the way are the same in both cases.
    const auto beChased = [&](const char* what, NavGridMask walls) {
        constexpr FixedPoint corners[] = {{4, 4}, {16, 4}, {16, 16}, {4, 16}};
        constexpr uint32_t punk = 2;
        std::vector<Entity<Field>*> made;
        const auto add = [&](FixedPoint at) -> auto& {
            made.push_back(&field.Create().Set(Field::placement, {at.x, at.y, 0}));
            return *made.back();
        };
        for (const FixedPoint at : {FixedPoint(7, 7), FixedPoint(13, 7), FixedPoint(7, 13), FixedPoint(13, 13)})
            if (walls != NavGridMask{}) add(at).Set(Field::obstacle, {2, 0.5, Shape::Square, walls});
        // Four rows of ten: mob 23 stands at x = 1 + 3 * 2 = 7 and y = 2 + 2 * 5 = 12.
        for (int i = 0; i < 40; ++i) {
            auto& mob = add({1 + i % 10 * 2, 2 + i / 10 * 5}).Set(Field::agent, {punk}).Set(Field::health, {100, 100});
            mob.Ensure(Field::stats).Set(Field::activity, {ActivityType::Move, field.Now()}).Edit(Field::equipment).SetSize(1);
            // Each mob is turned to the player at once, so the chase doesn't wait until he has
            // been noticed.
            FieldExtensions::TurnToEnemy(mob, world.MyAgent().Id());
        }
        // Slowly enough to be hit, again and again. He survives it.
        constexpr int side = 60, lap = 4 * side;
        size_t blows = 0;
        const auto flee = [&] {
            for (int tick = 0; tick < lap; ++tick) {
                // The player goes along one side in 60 ticks, and % 4 leads the last side back to
                // the first corner. At tick 75 he is 15 of 60 ticks along the second side, a
                // quarter of the way from (16, 4) to (16, 16), that is at (16, 7). Fixed comes
                // before the division, or the quotient would be 0.
                const FixedPoint from = corners[tick / side], to = corners[(tick / side + 1) % 4];
                const FixedPoint at = from + (to - from) * (Fixed(tick % side) / side);
                // He is placed by hand and healed before each tick, so neither the rules of
                // walking nor his wounds end the lap.
                world.MyAgent().Set(Field::placement, {at.x, at.y, 0}).Set(Field::health, {100, 100});
                run();
                // Read right after the tick, while the damage that it dealt is still recorded on
                // the field. Records without an amount don't count.
                for (const auto& [record, hit] : field.With(Field::damage)) blows += hit.amount > 0;
            }
        };
        // In the first lap the mobs get moving and the containers grow. Its counts are thrown away
        // in the next line, so the printed figures belong to the ten measured laps.
        flee();
        allocations = blows = 0;
        // A lap has 240 ticks of 100 ms, so its share is taken of 24,000 ms.
        Share(what, 100 * lap, 10, flee);
        std::printf("    %zu allocations and %zu blows in 10 such laps of %d ticks\n", allocations, blows, lap);
        for (auto* thing : made) thing->Destroy();
        // One more tick, so that the removals are dealt with here and not in the next measurement.
        run();
    };
    beChased("a lap of 240 ticks in which 40 mobs chase the player", NavGridMask{});
    beChased("the same round walls", NavGridMask::Wall);

    // The game stands still while it makes a field.
    const Entity<PinInfo>* place = nullptr;
    const Entity<FieldInfo>* largest = &refs.fields[ZorvaWorld::homeFieldInfoId];
    const auto areaOf = [](const Entity<FieldInfo>& info) { return info[FieldInfo::size].w * info[FieldInfo::size].h; };
    for (const auto& pin : refs.pins)
        for (const auto& list : {pin[PinInfo::pool].fieldInfos, pin[PinInfo::stages].fieldInfos})
            for (const uint32_t id : list)
                if (!place || areaOf(refs.fields[id]) > areaOf(*largest)) place = &pin, largest = &refs.fields[id];
    // Each run destroys its location, so the 500 of them don't pile up in the world. That
    // destruction is part of the time.
    Share("making the largest field and starting its rules", 16, 500, [&] {
        auto& location = MapExtensions::CreateLocation(world, largest->Id(), *place, 0);
        RuleSystem rules(FieldRules(), Arena::Of(location), ZorvaEnviroment::Production, quiet);
        rules.Startup();
        location.Destroy();
    });

    for (int i = 0; i < 200; ++i) field.Create().Set(Field::placement, {1, 1, 0}).Set(Field::health, {100, 100}).Set(Field::velocity, {1});
    struct Crowd : ISystem {
        Arena& field;
        explicit Crowd(Arena& field) : field(field) {}
        void Execute() override {
            // Changes three components of everyone who has a placement and health, so the tick has
            // that much to process and to write for the server.
            for (const auto& [agent, place, health] : field.With(Field::placement, Field::health)) {
                agent.Edit(Field::placement)->x = place.x + Fixed(1);
                agent.Edit(Field::health)->val--;
                agent.Set(Field::activity, {ActivityType::Attack, field.Now()});
            }
        }
    };
    tick.before.SetSystem(std::make_shared<Crowd>(field));
    Share("a tick in which 200 agents move, fight and bleed", 100, 2000, run);
    std::printf("    %zu bytes to the server\n", nobody.sent);

    // The whole core
    const auto start = [&] {
        // The design data must be loaded before the core runs. The timer isn't moved here, so the
        // loop relies on the first tick coming without any time passing.
        auto core = std::make_unique<ZorvaCore>(timer, quiet, nobody, nobody, nobody, ZorvaEnviroment::Local);
        core->LoadRefs(builtData);
        core->Run({}, false);
        while (core->time().clientTick == Tick::Zero) core->Update();
        return core;
    };
    // The returned core is dropped within the timed call, so its destruction counts too.
    Share("from nothing to the first tick", 16, 50, start);
    const auto core = start();
    // One update goes by uncounted to finish what the start left over. After it the timer stands
    // still, so the updates below find no new tick due.
    core->Update();
    allocations = 0;
    Share("a frame without a tick", 16, 10'000, [&] { core->Update(); });
    std::printf("    %zu allocations in 10000 such frames\n", allocations);
}
