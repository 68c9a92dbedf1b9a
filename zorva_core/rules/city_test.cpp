#include <gmock/gmock.h>
#include "zorva_core/rules/economy/sellers.h"
#include "zorva_core/rules/map/journey_test.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/color_info.h"
#include "zorva_core/spaces/inbox.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/shop_info.h"

namespace Zorva {
namespace {

/// A day of somebody who has money, lived by operations.
struct CityTest : JourneyTest {
    const ZorvaRefsWorld& refs = world.refs;

    CityTest() {
        for (int level = 2; level <= 30; ++level) Do([&] { ops.admin.AddLevel(); });
        Do([&] { ops.admin.AddMoney(100000, 1000, 500); });
        log.errors.clear();  // nobody has reported that money
    }
    template <class Operation>
    void Do(Operation give) {
        give();
        Ticks();
    }
    void GoTo(std::string_view place) {
        Do([&] { ops.Ride(refs.pins.FindByName(place).Id(), RideMode::Ride); });
        Do([&] { ops.admin.ArriveFree(); });
        ASSERT_EQ(refs.pins[me[User::location].pin][PinInfo::ident].name, place);
        ComeIn();
    }

    /// Puts something new into a slot of what stands there.
    void Put(std::string_view item, const Entity<Field>& thing, Kind<Field, Inventory, true> kind, uint32_t slot) {
        const InventorySlot from = Get(item, 1, 10);
        Do([&] { ops.DragItem(from, {thing, kind, slot}); });
        EXPECT_TRUE(from.Stack().IsEmpty()) << item;
    }
    /// Something new in the bag.
    InventorySlot Get(std::string_view name, uint32_t count = 1, uint32_t durability = 0) {
        const int32_t id = int32_t(refs.items.FindByName(name).Id());
        Do([&] { ops.admin.GiveItem({.item = id, .count = count, .durability = durability}); });
        for (uint32_t i = 0; i < me[User::inventory].Size(); ++i)
            if (me[User::inventory][i].itemId == id) return {me, User::inventory, i};
        ADD_FAILURE() << "no room for " << name;
        return {};
    }
    /// Buys the first thing that the player can have there.
    void BuyAt(Seller seller, const Entity<Field>& counter) {
        const auto buy = [&](uint32_t goods) {
            if (Trade::CanBuy(*world.MyField(), {seller, counter.Id(), goods}) != CanBuyResult::Ok) return false;
            switch (seller) {
                case Seller::Shop: ops.Shop(counter, refs.shops[goods]); break;
                case Seller::VisorShop: ops.VisorShop(counter, goods); break;
                case Seller::Dealer: ops.Dealer(counter.Id(), int32_t(goods)); break;
                case Seller::FoodBus: ops.BuyBusFood(counter, goods); break;
                case Seller::Kitchen: ops.Kitchen(counter, int16_t(goods)); break;
                case Seller::Pharmacy: ops.Pharm(counter, goods, true); break;
                case Seller::Vending: ops.Vend(counter); break;
                case Seller::Market: ops.Market(world.market[goods], counter); break;
            }
            const User::Money before = me[User::money];
            Ticks();
            EXPECT_NE(me[User::money], before);
            return true;
        };
        const auto buyOneOf = [&](const auto& table) {
            for (const auto& record : table)
                if (buy(record.Id())) return;
            ADD_FAILURE() << "nothing at seller " << int(seller);
        };
        if (seller == Seller::Shop) return buyOneOf(refs.shops);
        if (seller == Seller::Market) return buyOneOf(refs.benches);
        buyOneOf(refs.items);
    }
    /// Brings all parts of a bench's next level, and puts them together.
    void Build(std::string_view name) {
        const auto& bench = Find(name);
        const uint32_t next = bench[Field::bench].nextBenchId;
        for (const InventoryStack& part : refs.benches[next][BenchInfo::recipe])
            for (const auto slot = Get(refs.ItemOf(part)[ItemInfo::ident].name, part.count); !slot.Stack().IsEmpty() && !HasFailure();) {
                const uint32_t before = slot.Stack().count;
                Do([&] { ops.Collect(slot, bench); });
                if (slot.Stack().count == before) break;
            }
        Do([&] { ops.Upgrade(bench); });
        EXPECT_EQ(bench[Field::bench].benchId, next) << name;
    }
    /// Buys a bench, and builds it where it is delivered.
    void Furnish(std::string_view level, std::string_view name) {
        Do([&] { ops.Market(world.market[refs.benches.FindByName(level).Id()], Find("computer")); });
        Ticks();
        Build(name);
    }
};

TEST_F(CityTest, ADayInTheCity) {
    // At home: benches, and what is done at them
    Build("computer");
    BuyAt(Seller::Market, Find("computer"));
    Furnish("home_weapon_1", "weaponer");
    Furnish("home_recycler", "recycler");
    Furnish("home_painter_1", "painter");
    Do([&] { ops.admin.CleanInventory(); });

    Put("kin_bat_1_v1", Find("weaponer"), Field::equipment, 0);
    Get("gungear_1", 5);
    for (const RepairType way : {RepairType::ByResources, RepairType::ByCoins, RepairType::ByAd}) {
        const uint16_t before = Find("weaponer")[Field::equipment][0].durability;
        Do([&] { ops.Repair(Find("weaponer").Id(), way); });
        EXPECT_GT(Find("weaponer")[Field::equipment][0].durability, before) << int(way);
    }
    Put("kin_pistol_1_v1", Find("recycler"), Field::equipment, 0);
    Do([&] { ops.Recycle(Find("recycler").Id()); });
    EXPECT_TRUE(Find("recycler")[Field::equipment][0].IsEmpty());

    WalkTo({18, 8.5});
    Put("jacket_1_v1", Find("painter"), Field::inventory, 0);
    Put("paint_armor_olive_black", Find("painter"), Field::inventory, 1);
    Do([&] { ops.Paint(Find("painter").Id()); });
    EXPECT_EQ(Find("painter")[Field::inventory][0].color, refs.colors.FindByName("olive_black").Id());
    BuyAt(Seller::Kitchen, Find("kitchen"));

    // The bank, and what comes by mail
    Do([&] { ops.Buy(refs.bank.FindByName("slurp_pack")); });
    Do([&] { ops.GiftReceive(refs.bank.FindByName("daily_gift")); });
    const size_t mail = world.inbox.Count();
    ASSERT_GE(mail, 2u);
    Do([&] { ops.admin.CleanInventory(); });
    Do([&] { ops.InboxTake(*world.inbox.begin()); });
    EXPECT_EQ(me[User::inventory][0].itemId, int16_t(ItemId::Cola));
    EXPECT_EQ(world.inbox.Count(), mail - 1);

    // Downtown: the sellers, and a machine that takes cash
    const InventorySlot pass = Get("pass_weapon_1");
    Do([&] { ops.ConsumeItem(pass); });
    EXPECT_TRUE(pass.Stack().IsEmpty());
    GoTo("downtown");
    for (const char* shop : {"weapon_shop", "armor_shop"}) {
        Do([&] { ops.Roll(Find(shop), false); });
        BuyAt(Seller::Shop, Find(shop));
    }
    BuyAt(Seller::VisorShop, Find("visor_shop"));
    BuyAt(Seller::Pharmacy, Find("pharmacy"));
    BuyAt(Seller::FoodBus, Find("bus_food"));
    auto& dealer = world.MyField()->Create();  // he comes with the story
    BuyAt(Seller::Dealer, dealer.Set(Field::interactable, {Interaction::Dealer}));

    WalkTo({40, 3});
    const int32_t creds = me[User::money].creds;
    Do([&] { ops.admin.CleanInventory(); });
    Put("creds", Find("atm1"), Field::inventory, 0);
    Do([&] { ops.Deposit(Find("atm1")); });
    EXPECT_EQ(me[User::money].creds, creds + 1);

    // A farm in an angry district: a machine that sells what chance picks, and people who hunt the player until they need help
    world.pins[2].Set(Pin::tension, {4});
    core.debugOps()->SetBackupChance(100);
    GoTo("zorvaslum.farm1");
    BuyAt(Seller::Vending, std::get<0>(*world.MyField()->With(Field::vending).begin()));
    const auto isHunted = [&] { return world.MyPin()[Pin::tensionSpawnCounter].value > 0; };
    const auto isHelpThere = [&] { return world.MyLocation().Has(Location::backupCooldown); };
    for (int round = 0; round < 40 && !(isHunted() && isHelpThere()); ++round)
        for (const FixedPoint& corner : {FixedPoint(6, 9), FixedPoint(12, 8), FixedPoint(19, 8), FixedPoint(19, 12), FixedPoint(12, 12)}) {
            WalkTo(corner);
            Do([&] { ops.admin.RecoverHealth(); });
        }
    EXPECT_TRUE(isHunted());
    EXPECT_TRUE(isHelpThere());
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace Zorva
