#pragma once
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

}  // namespace Zorva
