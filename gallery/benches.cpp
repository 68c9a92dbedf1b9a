#include "gallery/benches.h"

#include <array>

#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/known_ids.h"
#include "zorva_core/world/refs_world.h"

namespace Gallery {
namespace {

using namespace Zorva;

Entity<Field>& Put(ZorvaWorld& world, std::string_view name, bool isBuilt = true) {
    const auto& level = world.refs.benches.FindByName(name);
    const uint32_t next = level[BenchInfo::links].next;
    auto& bench = world.MyField()->Create().Set(Field::placement, world.MyAgent()[Field::placement]);
    bench.Set(Field::bench, {isBuilt ? level.Id() : 0, isBuilt ? next : level.Id(), level[BenchInfo::bench].bench});
    return BenchExtensions::EnsureBenchComponents(*world.MyField(), bench);
}

InventoryStack Stack(ZorvaWorld& world, std::string_view item, uint32_t count = 1) {
    return AttackExtensions::CreateWeaponStack(world, world.refs.items.FindByName(item).Id()).WithCount(count);
}

}  // namespace

std::vector<ShownBench> PutBenches(ZorvaWorld& world) {
    world.tasks.Ensure(augmentationTask).Ensure(Task::completed);
    world.me().Set(User::charge, {1, 3});

    std::vector<ShownBench> all;
    const auto show = [&](std::string_view name, Entity<Field>& bench) -> Entity<Field>& {
        all.push_back({name, &bench});
        return bench;
    };
    show("recycler_empty", Put(world, "home_recycler"));
    show("recycler", Put(world, "home_recycler")).Edit(Field::equipment).Set(0, Stack(world, "kin_pistol_1_v1"));
    const Bag parts(show("recycler_done", Put(world, "home_recycler")), Field::inventory);
    parts.Set(0, Stack(world, "gungear_1", 3));
    parts.Set(1, Stack(world, "gunbarrel"));

    show("painter_empty", Put(world, "home_painter_1"));
    for (const auto& [name, item, paint] : {std::array{"painter", "jacket_1_v1", "paint_armor_olive_black"},
                                            std::array{"painter_weapon", "kin_bat_1_v1", "paint_weapon_scarlet_black"},
                                            std::array{"painter_refuses", "jacket_2_v1", "paint_armor_olive_black"}}) {
        const Bag inside(show(name, Put(world, "home_painter_1")), Field::inventory);
        inside.Set(0, Stack(world, item));
        inside.Set(1, Stack(world, paint, 3));
    }

    show("charger", Put(world, "home_charger_2")).Set(Field::charge, {3, 7}).Set(Field::cooldown, {world.currentTick + 9000});
    show("charger_empty", Put(world, "home_charger_1")).Set(Field::charge, {0, 5}).Set(Field::cooldown, {world.currentTick + 700});

    show("upgrade_not_bought", Put(world, "home_capsule_2", false));
    for (const std::string_view name : {"home_weapon_3", "car_2"}) {
        auto& site = show(name == "car_2" ? "upgrade_car" : "upgrade", Put(world, name, false));
        const auto& level = world.refs.benches.FindByName(name);
        world.market.Ensure(level.Id()).Set(Market::count, {1});
        const InventoryStack part = level[BenchInfo::recipe][0];
        site.Edit(Field::collection).Set(0, part.WithCount(part.count / 2));
    }
    return all;
}

}  // namespace Gallery
