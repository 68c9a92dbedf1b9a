#include "zorva_core/rules/map/journey_test.h"
#include <gmock/gmock.h>
#include <ranges>
#include "zorva_core/rules/inventory/inventory_rules.h"

namespace Zorva {
namespace {

TEST_F(JourneyTest, ToAFarmAndHome) {
    LeaveBy(world.MyCar());
    RideTo(farm);
    isFeared = true;
    const FixedPoint beforeWall(9, 12.5), behindWall(9, 17.5);
    WalkTo(beforeWall);
    EXPECT_FALSE(world.MyField()->grid.Raycast(beforeWall, behindWall, NavGridLayer::Walk).isOk);
    WalkTo(behindWall);
    WalkTo({22, 17.25});
    const Entity<Field>* chest = nullptr;
    for (const auto& [thing, kind, lock] : world.MyField()->With(Field::chest, Field::locked))
        if (FieldExtensions::DistanceTo(world.MyAgent(), thing) < 1) chest = &thing;
    ASSERT_TRUE(chest);
    ops.Interact(chest->Id());
    Ticks(25);
    EXPECT_FALSE(chest->Has(Field::locked));
    WalkTo({1, 10});
    LeaveBy(Entity<Field>::Nobody());
    RideTo(ZorvaWorld::homePinId);
    EXPECT_TRUE(Find("bed"));
}

TEST_F(JourneyTest, AFightToTheDeathAndBeyond) {
    ops.admin.GiveItem({.item = pistol, .count = 1, .damage = 17, .durability = 200});  // nobody has loaded it
    Ticks();
    RideTo(farm);
    const auto& field = *world.MyField();
    const auto isChased = [&](bool isAroundCorner) {
        for (const auto& [mob, agro] : field.With(Field::agro)) {
            const bool isCut = !FieldExtensions::RaycastTo(field, mob, world.MyAgent(), NavGridLayer::Walk).isOk;
            if (agro.target == world.MyAgent().Id() && !mob.Has(Field::corpse) && (isCut || !isAroundCorner)) return true;
        }
        return false;
    };
    EXPECT_FALSE(isChased(false));
    WalkTo({11.7, 6.8});  // where somebody stands at the end of a wall
    EXPECT_TRUE(isChased(false));
    EXPECT_EQ(world.pins[2][Pin::tension].value, 1) << "the district hears of it";
    WalkTo({5.8, 6.7});
    bool wasAroundCorner = false;
    for (const Fixed y : {Fixed(5.7), Fixed(5.2), Fixed(4.6), Fixed(3.3)}) {
        WalkTo({5.8, y});
        wasAroundCorner |= isChased(true);
    }
    EXPECT_TRUE(wasAroundCorner);
    WalkTo({9, 3.3});
    const int32_t health = me[User::health].val;
    for (int ticks = 0; ticks < 150 && me[User::health].val >= health; ++ticks) Ticks();
    EXPECT_LT(me[User::health].val, health);

    const auto& bag = me[User::inventory];
    const auto& held = me[User::equipment];
    size_t slot = 0;
    while (slot < bag.Size() && bag[slot].itemId != pistol) ++slot;
    ASSERT_LT(slot, bag.Size());
    ops.DragItem({me, User::inventory, uint32_t(slot)}, {me, User::equipment, 0});
    Ticks();
    ASSERT_EQ(held[0].itemId, pistol);
    ops.Reload();
    Ticks(25);
    const uint16_t loaded = held[0].charge;
    EXPECT_GT(loaded, 0);

    const uint32_t xp = me[User::growth].xp;
    const auto& dog = KillNearest();
    EXPECT_LT(held[0].charge, loaded);
    EXPECT_EQ(me[User::growth].xp, xp + world.refs.mobs[dog[Field::agent].mobId][MobInfo::reward].xp);
    WalkTo({19, 8});
    const auto& punk = KillNearest();
    ASSERT_TRUE(punk.Has(Field::chest));

    const auto creds = [&] { return InventoryExtensions::GetItemCount(bag, uint32_t(ItemId::Creds)) + uint32_t(me[User::money].creds); };
    const uint32_t poor = creds();
    while (punk.Has(Field::locked) && !HasFailure()) {
        while (isChased(false) && !HasFailure()) KillNearest();  // the shots have called others
        WalkTo(FieldExtensions::GetPosition(punk));
        ops.Interact(punk.Id());
        Ticks(25);
    }
    ops.TakeAll(punk, 0, 0);
    Ticks();
    EXPECT_GT(creds(), poor);

    const auto die = [&] {
        for (int ticks = 0; ticks < 1500 && !world.MyAgent().Has(Field::corpse); ++ticks) {
            if (!isChased(false)) ops.admin.DecreaseHealth();  // nobody else is left
            Ticks();
        }
        ASSERT_TRUE(world.MyAgent().Has(Field::corpse));
    };
    WalkTo({21, 10.5});  // where the others are
    const auto coins = me[User::money].coins;
    die();
    ops.Reborn(true);
    Ticks();
    EXPECT_FALSE(world.MyAgent().Has(Field::corpse));
    EXPECT_EQ(me[User::health].val, int32_t(me[User::health].max));
    EXPECT_EQ(me[User::money].coins, coins) << "the first time is for nothing";
    die();
    ops.Reborn(false);
    Ticks();
    EXPECT_EQ(me[User::location].pin, ZorvaWorld::homePinId);
    EXPECT_TRUE(InventoryExtensions::IsEmpty(bag) && InventoryExtensions::IsEmpty(held)) << "all his things are gone";
    ComeIn();
    EXPECT_EQ(world.MyAgent()[Field::activity].type, ActivityType::Wakeup);
    EXPECT_THAT(log.errors, testing::Each("Player cannot arrive so fast!"));
}

TEST_F(JourneyTest, AnAngryDistrictHuntsThePlayerAndMobsCallForHelp) {
    core.debugOps()->SetBackupChance(100);
    isTough = true;
    const auto runAroundUntil = [&](auto isEnough) {
        constexpr FixedPoint corners[] = {{5, 3}, {20, 3}, {25, 14}, {5, 17}};
        for (size_t i = 0; i < 400 && !isEnough(); ++i) WalkTo(corners[i % 4]);
        EXPECT_TRUE(isEnough());
    };
    const auto getAnger = [&] { return world.pins[2][Pin::tension].value; };
    while (getAnger() < 2 && !HasFailure()) {  // a visit each time
        RideTo(farm);
        runAroundUntil([&, before = getAnger()] { return getAnger() > before; });
        WalkTo({1, 10});
        LeaveBy(Entity<Field>::Nobody());
        RideTo(ZorvaWorld::homePinId);
    }
    RideTo(farm);
    const auto count = [&](auto... kinds) {
        return std::ranges::count_if(std::views::iota(1u, 300u), [&](uint32_t id) { return (*world.MyField())[id].Has(kinds...); });
    };
    const auto residents = count(Field::agent, Field::origin);
    runAroundUntil([&] { return world.MyLocation().Has(Location::backupCooldown); });
    EXPECT_GE(count(Field::agent, Field::origin), residents + 2) << "whom they called";
    runAroundUntil([&] { return world.MyPin()[Pin::tensionSpawnCounter].value > 0; });
    EXPECT_GT(count(Field::agent, Field::aggressive), 0);
}

TEST_F(JourneyTest, DoorAfterDoor) {
    RideTo(office);
    isFeared = true;
    constexpr std::pair<std::string_view, FixedPoint> doors[] = {
        {"door_hall", {9.25, 4.5}},   {"door_copies", {19.25, 4.5}},    {"door_stairs", {25, 8.25}},
        {"door_back", {20.75, 13.5}}, {"door_director", {10.75, 13.5}},
    };
    for (const auto& [name, before] : doors) {
        WalkTo(before);
        const auto& door = Find(name);
        EXPECT_TRUE(door.Has(Field::obstacle)) << name;
        ops.OpenDoor(door);
        Ticks(2);
        EXPECT_FALSE(door.Has(Field::obstacle)) << name;
        for (const uint32_t room : door[Field::door].rooms) EXPECT_FALSE((*world.MyField())[room].Has(Field::locked)) << name;
    }
    WalkTo({8, 13.5});
}

TEST_F(JourneyTest, IntoTheClubAndOut) {
    RideTo(downtown);
    const uint32_t street = world.MyLocation().Id();
    WalkTo({30, 16.75});
    ops.ChangeStage(Find("strip"));
    Ticks();
    EXPECT_EQ(me[User::location].stage, 1u);
    EXPECT_EQ(world.MyLocation()[Location::pin], (Location::Pin{downtown, 1}));
    ComeIn();
    WalkTo({1, 7});
    ops.ChangeStage(Find("exit"));
    Ticks();
    ComeIn();
    EXPECT_EQ(world.MyLocation().Id(), street);
    EXPECT_EQ(Here().ToString(), FixedPoint(30, 16).ToString());
}

struct TwinJourneyTest : TwinCoreTest {
    void BothDo(const std::function<void(ZorvaOps&)>& command) {
        command(core.ops());
        command(twin.ops());
        BothTick();
    }
    TwinJourneyTest() {
        BothDo([](auto& ops) { ops.CreatePlayer({.perkId = 12}); });
    }
};

TEST_F(TwinJourneyTest, SavesMakeTheSameFieldAndRidesGoOn) {
    BothDo([](auto& ops) { ops.Ride(farm, RideMode::Ride); });
    EXPECT_EQ(TextOf(core), TextOf(twin));
    const User::Ride ride = core.world().me()[User::ride];
    EXPECT_GT(ride.duration, 100u);
    core.Stop();
    core.Update();
    core.Run({}, false);
    Ticks();
    EXPECT_EQ(core.world().me()[User::ride], ride);
    Ticks(int(ride.duration));
    EXPECT_FALSE(core.world().me().Has(User::ride));
    EXPECT_EQ(core.world().me()[User::location].pin, farm);
}

TEST_F(TwinJourneyTest, WrongCommandsChangeNothing) {
    BothDo([](auto& ops) { ops.Ride(downtown, RideMode::PassFree); });
    BothDo([&](auto& ops) { ops.Enter(core.world().MyLocation().Id()); });
    BothDo([&](auto& ops) { ops.Ready(core.world().MyLocation().Id()); });
    const ZorvaWorld& world = core.world();
    ASSERT_EQ(world.MyAgent()[Field::presence].status, PlayerStatus::Active);
    ASSERT_EQ(TextOf(core), TextOf(twin));

    uint32_t safe = 0;
    for (ZorvaCore* each : {&core, &twin})
        safe = WorldOf(*each).MyField()->Create().Set(Field::placement, {20, 10, 0}).Set(Field::cypher, {1, 0}).Id();
    constexpr uint32_t nobody = 999, withoutField = 2, withoutPass = 5;
    const auto thing = [&](std::string_view name) -> const Entity<Field>& { return world.MyField()->FindByName(name); };
    const std::pair<const char*, std::function<void(ZorvaOps&)>> commands[] = {
        {"ride to where one is", [](auto& ops) { ops.Ride(downtown, RideMode::Ride); }},
        {"ride to nowhere", [](auto& ops) { ops.Ride(nobody, RideMode::Ride); }},
        {"ride to where no field is", [](auto& ops) { ops.Ride(withoutField, RideMode::Ride); }},
        {"pass to where no field is", [](auto& ops) { ops.Ride(withoutField, RideMode::PassPaid); }},
        {"ride without a pass", [](auto& ops) { ops.Ride(withoutPass, RideMode::Ride); }},
        {"ride in no way", [](auto& ops) { ops.Ride(farm, RideMode(77)); }},
        {"arrive without a ride", [](auto& ops) { ops.Arrive(ArriveMode::Paid); }},
        {"hack without a ride", [](auto& ops) { ops.CarHack(); }},
        {"leave by nothing", [](auto& ops) { ops.Leave(Entity<Field>::Nobody()); }},
        {"leave by a far exit", [&](auto& ops) { ops.Leave(thing("exit_1_new")); }},
        {"leave by a shop", [&](auto& ops) { ops.Leave(thing("weapon_shop")); }},
        {"far stage", [&](auto& ops) { ops.ChangeStage(thing("strip")); }},
        {"no stage", [&](auto& ops) { ops.ChangeStage(thing("exit_1")); }},
        {"talk to nobody", [](auto& ops) { ops.Interact(nobody); }},
        {"reach too far", [&](auto& ops) { ops.Interact(thing("strip").Id()); }},
        {"guess from far away", [&](auto& ops) { ops.Cypher((*world.MyField())[safe], true); }},
        {"pay from far away", [&](auto& ops) { ops.PassCypher((*world.MyField())[safe]); }},
        {"guess at a door", [&](auto& ops) { ops.Cypher(thing("exit_1"), true); }},
        {"bribe a calm district", [&](auto& ops) { ops.Bribe(world.pins[2], false); }},
        {"bribe by a video", [&](auto& ops) { ops.Bribe(world.pins[2], true); }},
        {"look at nothing", [](auto& ops) { ops.PinFocused(nobody); }},
        {"join nothing", [&](auto& ops) { ops.Participate(world.leaderboards[nobody]); }},
    };
    BothTick();
    for (const auto& [name, give] : commands) {
        give(core.ops());
        BothTick();
        EXPECT_EQ(TextOf(core), TextOf(twin)) << name;
    }
    core.ops().Leave(thing("exit_1"));
    BothTick();
    EXPECT_NE(TextOf(core), TextOf(twin)) << "a right one";
}

}  // namespace
}  // namespace Zorva
