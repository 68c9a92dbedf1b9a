// How long the game's start spends on design data of the real size.
#include "bench/compare.h"
#include "zorva_core/spaces/goal_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/spaces/task_info.h"
#include "zorva_core/world/refs_world.h"

namespace {

using namespace Zorva;

ErrorPrinter quiet;

/// 6,000 items, 650 prefabs with their spawn points and 120 tasks with their goals, as one file.
std::vector<uint8_t> MakeFile() {
    // This world serves only to be filled and written out; the benchmark loads the bytes into
    // worlds of its own.
    ZorvaRefsWorld refs(quiet);
    // The values vary with the id, so that the entries aren't all alike: item 437 gets tier 2, a
    // price of 1311 and 37 as its durability. Twenty items share each icon name, since 6000 ids
    // fall on 300 names.
    for (uint32_t id = 1; id <= 6000; ++id) {
        auto& item = refs.items.Ensure(id);
        item.Set(ItemInfo::ident, {"item_number_" + std::to_string(id)}).Set(ItemInfo::icon, {"item_icon_" + std::to_string(id % 300)});
        item.Set(ItemInfo::ware, {.tier = id % 5}).Set(ItemInfo::price, {.creds = id * 3}).Set(ItemInfo::durable, {id % 400});
        item.Set(ItemInfo::repairable, {{.itemId = 101, .count = 2}, {.itemId = 102, .count = 1}});
        // Odd ids become weapons and even ones things to consume, so both kinds of components are
        // in the file, 3000 times each.
        if (id % 2)
            item.Set(ItemInfo::weapon, {.range = 7, .ticks = 10, .delay = 3, .pierce = 8}).Set(ItemInfo::damage, {10, 20, 30});
        else
            item.Set(ItemInfo::stackable, {20}).Set(ItemInfo::immediate, {.health = 20, .satiety = 5}).Ensure(ItemInfo::kitchen);
    }
    for (uint32_t id = 1; id <= 650; ++id) {
        auto& prefab =
            refs.prefabs.Ensure(id).Set(PrefabInfo::ident, {"prefab_" + std::to_string(id)}).Set(PrefabInfo::thickness, {Fixed(1)});
        auto& points = prefab.Edit(PrefabInfo::spawnInfoSubspace);
        // Twelve points in each of 650 prefabs make 7,800 nested entities, more than there are
        // items.
        for (uint32_t point = 1; point <= 12; ++point)
            points.Ensure(point)
                .Set(SpawnInfo::placement, {point, id % 20, 90})
                .Set(SpawnInfo::obstacle, {.rx = 1, .ry = 2, .mask = NavGridMask::Wall});
    }
    for (uint32_t id = 1; id <= 120; ++id) {
        auto& task = refs.tasks.Ensure(id).Set(TaskInfo::ident, {"task" + std::to_string(id)}).Set(TaskInfo::reward, {100, 200});
        auto& goals = task.Edit(TaskInfo::goalInfoSubspace);
        // Five goals in each of 120 tasks make 600, with steps from 1 to 5.
        for (uint32_t goal = 1; goal <= 5; ++goal) goals.Ensure(goal).Set(GoalInfo::step, {uint8_t(goal)}).Set(GoalInfo::total, {3});
    }
    SkarnWriteStream out;
    // The tables hold different kinds of entities, but their common base lets one loop write them.
    // The full extent writes the whole state rather than the changes of a tick.
    for (SpaceCore* table : std::initializer_list<SpaceCore*>{&refs.items, &refs.prefabs, &refs.tasks})
        WriteSpace(out, *table, Extent::Full);
    out.WriteU8(0);
    return out.ToArray();
}

}  // namespace

int main() {
    // Made once, outside the timed work, so that neither building nor writing counts as loading.
    const std::vector<uint8_t> file = MakeFile();
    std::printf("%zu KB of design data\n", file.size() / 1024);
    // Each run loads into a new, empty world, and destroying that world is part of its time.
    // Reading the last item's id gives the compiler a result that it must keep.
    const auto load = [&] {
        ZorvaRefsWorld refs(quiet);
        refs.Load(file);
        benchmark::DoNotOptimize(refs.items[6000].Id());
    };
    // The yardstick goes through the same stream class byte by byte. The sum is handed on, or the
    // loop could be optimised away.
    Compare("loading it, beside reading each byte once", load, [&] {
        SkarnReadStream in(file);
        uint32_t sum = 0;
        while (in.Left()) sum += in.ReadU8();
        benchmark::DoNotOptimize(sum);
    });
}
