// What it costs to keep the state of the game as entities with tracked changes, beside plain structs.
#include "bench/compare.h"
#include "velmora/ecs/sync.h"
#include "zorva_core/spaces/field.h"

using namespace Zorva;

namespace {

// A field full of agents whose ids run from 1 to count, which the loops over ids below rely on.
// Speeds go from 0 to 7 and repeat.
struct Agents {
    explicit Agents(uint32_t count) : count(count) {
        for (uint32_t i = 0; i < count; ++i)
            field.Create().Set(Field::agent, {1}).Set(Field::placement, {Fixed(i), 2, 3}).Set(Field::velocity, {Fixed(i % 8)});
    }

    /// Ten agents move a step, and the tick's changes are written.
    void Tock() {
        ++now.value;
        // Spreads ten changes evenly over the ids: 10, 20 and so on to 100 among a hundred agents,
        // 1000 to 10,000 among ten thousand. The number of changes is the same for each size, and
        // the smallest step is enough to make each a real one.
        for (uint32_t i = 1; i <= 10; ++i) field[i * count / 10].Edit(Field::placement)->x += Fixed::Epsilon;
        // The stream is emptied each time, so it holds one tick's changes and doesn't grow from
        // run to run.
        out.Reset();
        WriteSpace(out, field, Extent::Changes);
    }

    uint32_t count;
    Tick now{10};
    Space<Field> field{now};
    SkarnWriteStream out;
};

template <class F>
auto Times(int count, F work) {
    // The count and the work are copied into the returned lambda, so it may outlive this call.
    // What the work itself captured by reference must still live when it runs.
    return [=] {
        for (int i = 0; i < count; ++i) work(i);
    };
}

void CompareTicks() {
    Agents few(100), many(10'000);
    // Both sides make ten changes, so a ratio near 1 means that a tick costs what has changed, and
    // one near 100 that it costs what exists.
    Compare("a tick of 10 changes in 10,000 entities, beside 100", Times(200, [&](int) { many.Tock(); }),
            Times(200, [&](int) { few.Tock(); }));
}

void CompareWalks() {
    Agents agents(10'000);
    struct Plain {
        Placement placement;
        Field::Velocity velocity;
    };
    std::vector<Plain> plain;
    for (const auto& agent : agents.field) plain.push_back({agent[Field::placement], agent[Field::velocity]});
    // All three walks share this arithmetic, so they differ only in how they reach the data. The
    // test needs the velocity before the placement and leaves out one agent in eight, those with
    // speed 3.
    const auto use = [](int64_t& sum, const Placement& placement, const Field::Velocity& velocity) {
        if (velocity.velocity != Fixed(3)) sum += placement.x.raw + velocity.velocity.raw;
    };
    const auto array = [&] {
        int64_t sum = 0;
        for (const Plain& one : plain) use(sum, one.placement, one.velocity);
        benchmark::DoNotOptimize(sum);
    };
    Compare(
        "walking two kinds of 10,000 entities, beside an array",
        [&] {
            int64_t sum = 0;
            for (auto [agent, placement, velocity] : agents.field.With(Field::placement, Field::velocity)) use(sum, placement, velocity);
            benchmark::DoNotOptimize(sum);
        },
        array);
    Compare(
        "reading both from each entity by its id, beside an array",
        [&] {
            int64_t sum = 0;
            // Looks the entity up anew for each of the two components, as code that holds only an
            // id would.
            for (uint32_t id = 1; id <= agents.count; ++id) use(sum, agents.field[id][Field::placement], agents.field[id][Field::velocity]);
            benchmark::DoNotOptimize(sum);
        },
        array);
}

void CompareWrites() {
    Agents agents(100);
    auto& agent = agents.field[77];
    Placement plain;
    // The yardstick also compares before it stores. Handing out the pointer and clobbering memory
    // force the compiler to load and store each time instead of keeping the value in a register.
    const auto store = Times(10'000, [&](int i) {
        const Placement value{Fixed(i), 2, 3};
        Placement* place = &plain;
        benchmark::DoNotOptimize(place);
        if (!(*place == value)) *place = value;
        benchmark::ClobberMemory();
    });
    Compare("a second write in a tick through Set, beside compare and store",
            Times(10'000,
                  [&](int i) {
                      // The tick never advances here, so after the first write each one meets an
                      // entity already changed in this tick. The values differ from one to the
                      // next, so none is skipped as equal.
                      agent.Set(Field::placement, {Fixed(i), 2, 3});
                      benchmark::ClobberMemory();
                  }),
            store);
    Compare("the same through Edit",
            Times(10'000,
                  [&](int i) {
                      agent.Edit(Field::placement)->x = Fixed(i);
                      benchmark::ClobberMemory();
                  }),
            store);
}

}  // namespace

int main() {
    CompareTicks();
    CompareWalks();
    CompareWrites();
}
