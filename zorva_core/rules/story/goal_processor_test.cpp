#include "zorva_core/rules/story/goal_processor.h"
#include "zorva_core/rules/field/fight/fight_test.h"
#include "zorva_core/spaces/chest_info.h"
#include "zorva_core/spaces/market.h"

namespace Zorva {
namespace {

/// A tick in which everything happens that a goal can count.
struct GoalProcessorTest : FightTest {
    static constexpr uint32_t punk = 2, wired = 3, robot = 4;                            // mobs
    static constexpr uint32_t chest = 1, dumpster = 2;                                   // chests
    static constexpr uint32_t gun = weaponId, oldGun = 6, coat = 7, soup = 8, pill = 9;  // items
    Entity<Field>&victim = AddEnemy(), &drone = AddMob(robot);

    GoalProcessorTest() {
        refs.mobs.Ensure(punk).Set(MobInfo::member, {Gang::Punk}).Set(MobInfo::mobType, {MobType::Organic}).Set(MobInfo::leaderboard, {3});
        refs.mobs.Ensure(wired).Set(MobInfo::member, {Gang::Swat}).Ensure(MobInfo::perk).Set(MobInfo::leaderboard, {0});
        refs.mobs.Ensure(robot).Set(MobInfo::mobType, {MobType::Robotic});
        refs.chests.Ensure(chest).Set(ChestInfo::leaderboard, {5});
        refs.chests.Ensure(dumpster).Set(ChestInfo::kind, {ChestType::SmallDumpster}).Set(ChestInfo::leaderboard, {2});
        Take({.cause = WeaponCause::Laser, .style = WeaponStyle::Bat});
        weapon.Set(ItemInfo::ware, {.tier = 2});
        refs.items.Ensure(oldGun).Ensure(ItemInfo::weapon).Ensure(ItemInfo::ware);
        refs.items.Ensure(coat).Ensure(ItemInfo::armor).Set(ItemInfo::ware, {.tier = 3});
        refs.items.Ensure(soup).Ensure(ItemInfo::kitchen).Set(ItemInfo::consumable, {ConsumeAction::Eat});
        refs.items.Ensure(pill).Ensure(ItemInfo::drug).Set(ItemInfo::consumable, {ConsumeAction::TakePill});
        world.market.Ensure(11).Ensure(Market::completed);
        world.market.Ensure(12);

        const uint32_t mine = agent.Id();
        Happen(Event::mobKilled, {{victim.Id(), punk, mine}, {77, punk, mine}, {78, wired, mine}, {drone.Id(), robot, mine}});
        Happen(Event::damaged, {{20, 5, DamageReason::FromWeapon, mine, drone.Id()},
                                {100, 0, DamageReason::FromPerk, mine, drone.Id()},
                                {7, 4, DamageReason::FromWeapon, drone.Id(), mine}});
        Happen(Event::finishOffEnd, {{0, 0, victim.Id()}, {0, 0, 999}});
        Happen(Event::chestOpened, {{chest}, {dumpster}, {dumpster}});
        Happen(Event::cyphered, {{chest, 1}, {chest, 0}});
        Happen(Event::shoppedItem, {{gun, 5}, {oldGun, 1}, {coat, 1}, {soup, 4}});
        Happen(Event::repaired, {{gun}, {oldGun}, {coat}, {coat}});
        Happen(Event::painted, {{gun}, {coat}, {soup}});
        Happen(Event::consumeItem, {{soup}, {soup}, {pill}});
        Happen(Event::utilized, {{gun, 1}, {soup, 6}});
        Happen(Event::healed, {{30, {}, pill, mine}, {30, {}, pill, drone.Id()}, {50, {}, soup, mine}});
        Happen(Event::deposited, {{200}, {40}});
        Happen(Event::casted, {{101}, {102}});
        Happen(Event::identified, {{PerkBonusType::Melee}});
        Happen(Event::visitPin, {{1}});
        Happen(Event::vended, {{}, {}});
        Happen(Event::showered, {{}});
    }
    template <class R>
    void Happen(Kind<Event, R> kind, const std::vector<std::type_identity_t<R>>& all) {
        for (const R& one : all) *world.events.Create().Edit(kind) = one;
    }
};

TEST_F(GoalProcessorTest, CountsForQuests) {
    using enum QuestGoalType;
    const uint32_t laser = uint32_t(WeaponCause::Laser), bat = uint32_t(WeaponStyle::Bat), knife = uint32_t(WeaponStyle::Knife);
    const struct {
        QuestGoalType type;
        std::vector<uint32_t> wanted;
        uint32_t count;
    } cases[] = {
        {None, {}, 0},
        {Test_Wait, {}, 0},
        {Chest, {}, 3},
        {Chest, {dumpster}, 2},
        {StationCharge, {chest}, 1},
        {Visit, {}, 1},
        {Upgrade, {}, 1},
        {Upgrade, {11}, 1},
        {Upgrade, {11, 12}, 0},
        {DamageStyle, {}, 25},
        {DamageStyle, {knife, bat}, 25},
        {DamageStyle, {knife}, 0},
        {DamageCause, {laser}, 25},
        {DamageCause, {laser + 1}, 0},
        {Utilize, {soup}, 6},
        {Shop, {gun, soup}, 9},
        {Consume, {pill}, 1},
        {Deposit, {}, 240},
        {Vend, {}, 2},
        {Cast, {102, 103}, 1},
        {HealDrug, {}, 30},
        {Kill, {}, 4},
        {Kill, {punk}, 2},
        {Food, {}, 2},
        {Repair, {coat}, 2},
        {RepairWeaponTier, {}, 1},
        {RepairArmorTier, {3}, 2},
        {RepairArmorTier, {2}, 0},
        {KillGang, {uint32_t(Gang::Punk)}, 2},
        {KillGang, {}, 3},
        {FinishOff, {}, 1},
        {FinishOff, {robot}, 0},
        {BlockDamage, {}, 4},
        {Cypher, {}, 1},
        {Shower, {}, 1},
        {Identify, {uint32_t(PerkBonusType::Melee)}, 1},
        {PaintEquipTier, {}, 2},
        {KillRoboticCause, {laser}, 1},
        {KillRoboticCause, {laser + 1}, 0},
        {ShopWeaponTier, {}, 1},
        {ShopArmorTier, {3}, 1},
        {ShopKitchen, {}, 4},
    };
    for (const auto& [type, wanted, count] : cases)
        EXPECT_EQ(GoalProcessor::Count(world, QuestInfo::Goal{.type = type, .entityIds = wanted}), count) << int(type);

    EXPECT_EQ(GoalProcessor::Count(world, QuestInfo::Goal{.type = Vend, .pinIds = {ZorvaWorld::homePinId + 1}}), 0u);
    EXPECT_EQ(GoalProcessor::Count(world, QuestInfo::Goal{.type = Vend, .pinIds = {9, ZorvaWorld::homePinId}}), 2u);
}

TEST_F(GoalProcessorTest, CountsPointsForContests) {
    using enum LeaderboardGoal;
    const struct {
        LeaderboardGoal type;
        std::vector<uint32_t> wanted;
        uint32_t points;
    } cases[] = {
        {None, {}, 0},
        {Kill, {}, 3 + 3 + 0 + 1},
        {Kill, {robot}, 1},
        {KillGang, {uint32_t(Gang::Punk)}, 6},
        {KillAug, {}, 0},
        {KillType, {uint32_t(MobType::Robotic)}, 1},
        {Cypher, {}, 5},
        {ChestKind, {}, 4},
        {ChestKind, {uint32_t(ChestType::BigDumpster)}, 0},
    };
    for (const auto& [type, wanted, points] : cases)
        EXPECT_EQ(GoalProcessor::Count(world, LeaderboardInfo::Goal{.type = type, .entityIds = wanted, .pinIds = {99}}), points)
            << int(type);
}

}  // namespace
}  // namespace Zorva
