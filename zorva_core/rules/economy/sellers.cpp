#include "zorva_core/rules/economy/sellers.h"
#include <algorithm>
#include <optional>
#include "zorva_core/rules/economy/shop_rules.h"
#include "zorva_core/rules/economy/vending_rules.h"
#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/rules/inventory/field_item_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/shop_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/inventory_stack_extensions.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::Trade {
namespace {

/// What a seller asks for the goods.
struct Offer {
    TrackEvent record;  // how the purchase is reported, but for its price
    Price price;
    uint32_t itemId = 0, count = 0;  // what the player needs room for
    bool isTooGood = false;
};

Offer OfferItem(std::string_view group, const Entity<ItemInfo>& item, const Price& price) {
    return {{.group = group, .action = "buy", .item = int32_t(item.Id())}, price, item.Id(), 1};
}

bool Is(const Entity<Field>& counter, Interaction interaction) { return counter[Field::interactable].interaction == interaction; }

// ---- What the sellers have: nothing, unless this is their counter and these are their goods

struct ShopRecord {
    ShopKind kind;
    std::string_view group, action;
};
constexpr ShopRecord shopRecords[] = {
    {ShopKind::Weapon, "weapon", "buy"},  {ShopKind::WeaponSpecial, "weapon", "buy_special"},
    {ShopKind::Armor, "armor", "buy"},    {ShopKind::ArmorSpecial, "armor", "buy_special"},
    {ShopKind::Trader1, "trader", "buy"}, {ShopKind::Trader2, "trader", "buy"},
    {ShopKind::Trader3, "trader", "buy"}, {ShopKind::Trader4, "trader", "buy"},
};

std::optional<Offer> FindInShop(const Arena& field, const Entity<Field>& shop, const Order& order) {
    const auto& refs = field.world.refs;
    const auto& [products, kind] = shop[Field::shop];
    const auto& offer = refs.shops[order.goods];
    const auto& [itemId, count] = offer[ShopInfo::item];
    const auto record = std::ranges::find(shopRecords, kind, &ShopRecord::kind);
    const bool isThere = std::ranges::count(products, order.goods) > 0 && offer.Has(ShopInfo::price, ShopInfo::shop) && refs.items[itemId];
    if (!isThere || record == std::end(shopRecords)) return {};
    const int32_t tier = int32_t(ShopExtensions::GetPassTier(field.world, kind));
    return Offer{
        {.group = record->group, .action = record->action, .item = int32_t(itemId), .tier = tier}, offer[ShopInfo::price], itemId, count};
}

std::optional<Offer> FindVisor(const Arena& field, const Entity<Field>& shop, const Order& order) {
    const auto& item = field.world.refs.items[order.goods];
    if (!Is(shop, Interaction::VisorShop) || !item.Has(ItemInfo::visorShop, ItemInfo::ware, ItemInfo::price)) return {};
    return OfferItem("visor_shop", item, item[ItemInfo::price]);
}

std::optional<Offer> FindAtDealer(const Arena& field, const Entity<Field>& dealer, const Order& order) {
    const auto& item = field.world.refs.items[order.goods];
    if (!Is(dealer, Interaction::Dealer) || !item.Has(ItemInfo::dealerShop)) return {};
    return OfferItem("dealer", item, {.tokens = item[ItemInfo::dealerShop].price});
}

std::optional<Offer> FindInBus(const Arena& field, const Entity<Field>& bus, const Order& order) {
    const auto& item = field.world.refs.items[order.goods];
    if (!Is(bus, Interaction::BusFood) || !item.Has(ItemInfo::bus, ItemInfo::ware, ItemInfo::price)) return {};
    return OfferItem("bus_food", item, item[ItemInfo::price]);
}

std::optional<Offer> FindDish(const Arena& field, const Entity<Field>& kitchen, const Order& order) {
    const auto& dish = field.world.refs.items[order.goods];
    const auto* vars = BenchExtensions::GetBenchInfo(field, kitchen).Get(BenchInfo::vars);
    if (!BenchExtensions::IsBuilt(kitchen, BenchType::Kitchen) || !vars) return {};
    if (!dish.Has(ItemInfo::kitchen, ItemInfo::ware, ItemInfo::price)) return {};
    Offer offer = OfferItem("kitchen", dish, dish[ItemInfo::price]);
    offer.isTooGood = dish[ItemInfo::ware].tier > vars->param;
    offer.record.tier = int32_t(vars->param);
    return offer;
}

std::optional<Offer> FindDrug(const Arena& field, const Entity<Field>& pharmacy, const Order& order) {
    const auto& drug = field.world.refs.items[order.goods];
    const Pass* pass = field.world.me().Get(User::drugPass);
    if (!Is(pharmacy, Interaction::Pharmacy) || !drug.Has(ItemInfo::drug, ItemInfo::ware, ItemInfo::price)) return {};
    if (order.count != 1 && order.count != 10) return {};
    const auto& [creds, coins, tokens] = drug[ItemInfo::price];
    Offer offer = OfferItem("pharm", drug, {creds * order.count, coins * order.count, tokens * order.count});
    if (order.count > 1) offer.record.action = "buy_x10";
    offer.isTooGood = !pass || !UserExtensions::HasTier(*pass, drug[ItemInfo::ware].tier);
    offer.record.tier = pass ? int32_t(UserExtensions::GetMaxTier(*pass)) : 0;
    offer.count = order.count;
    return offer;
}

std::optional<Offer> FindInMachine(const Arena&, const Entity<Field>& machine, const Order&) {
    if (!VendingExtensions::CanVend(machine)) return {};
    const int32_t tier = machine[Field::vending].tier;
    return Offer{{.group = "vending", .action = "buy", .tier = tier}, {.creds = VendingExtensions::GetVendPrice(machine)}};
}

/// A bench for the home in which the computer stands. Higher levels are for who has bought the one before.
std::optional<Offer> FindBench(const Arena& field, const Entity<Field>& computer, const Order& order) {
    const auto& world = field.world;
    const auto& level = world.refs.benches[order.goods];
    const auto bought = [&](uint32_t id) { return world.market[id][Market::count].val; };
    const auto* home = field.info.Get(FieldInfo::home);
    const auto* growth = world.me().Get(User::growth);
    const uint32_t previous = level[BenchInfo::links].prev;
    if (!BenchExtensions::IsBuilt(computer, BenchType::Computer) || !level.Has(BenchInfo::bench, BenchInfo::price)) return {};
    if (!home || level[BenchInfo::bench].home != home->tier || bought(order.goods) >= level[BenchInfo::count].max) return {};
    if ((previous && !bought(previous)) || (growth && growth->level < level[BenchInfo::condition].level)) return {};
    return Offer{{.group = "computer", .action = "buy", .item = int32_t(level[BenchInfo::bench].bench)}, level[BenchInfo::price]};
}

// ---- How they hand it over

void Give(Arena& field, const InventoryStack& stack) {
    FieldExtensions::UncheckedAddStack(field.world, field.world.me().Edit(User::inventory), stack);
    field.world.events.Add(Event::shoppedItem, {uint32_t(stack.itemId), stack.count});
}

InventoryStack RollNew(Arena& field, const Offer& offer) {
    const auto& refs = field.world.refs;
    return InventoryStackExtensions::RollStack(refs.items[offer.itemId], refs.paintRoller, field.world.random[RandomId::Item]);
}

void GiveProduct(Arena& field, Entity<Field>& shop, const Order& order, Offer&) {
    const auto& products = shop[Field::shop].products;
    const auto slot = size_t(std::ranges::find(products, order.goods) - products.begin());
    Give(field, ShopExtensions::RollProduct(field.world, shop, slot));
    shop.Edit(Field::shop)->products[slot] = 0;
}

void GiveNew(Arena& field, Entity<Field>&, const Order&, Offer& offer) { Give(field, RollNew(field, offer)); }

void GiveServed(Arena& field, Entity<Field>&, const Order&, Offer& offer) {
    Give(field, {.itemId = int16_t(offer.itemId), .count = offer.count});
}

/// In the dealer's own colour, and nobody hears of it.
void GiveDealt(Arena& field, Entity<Field>&, const Order& order, Offer& offer) {
    const uint8_t color = field.world.refs.items[order.goods][ItemInfo::dealerShop].color;
    FieldExtensions::UncheckedAddStack(field.world, field.world.me().Edit(User::inventory), RollNew(field, offer).WithColor(color));
}

void DropIntoTray(Arena& field, Entity<Field>& machine, const Order&, Offer& offer) {
    offer.record.item = VendingExtensions::Vend(field.world, machine).itemId;
    field.world.events.Create().Ensure(Event::vended);
}

/// It comes by itself, or can be built now where the level before it stands.
void Deliver(Arena& field, Entity<Field>&, const Order& order, Offer&) {
    ++field.world.market.Ensure(order.goods).Edit(Market::count)->val;
    if (field.world.refs.benches[order.goods][BenchInfo::links].prev == 0) return;
    for (auto* bench : BenchExtensions::FindBuilt(field, order.goods)) bench->Ensure(Field::unacked);
}

struct Row {
    std::optional<Offer> (*find)(const Arena&, const Entity<Field>& counter, const Order&);
    void (*give)(Arena&, Entity<Field>& counter, const Order&, Offer&);
};
/// In the order of the enumeration.
constexpr Row sellers[] = {
    {FindInShop, GiveProduct}, {FindVisor, GiveNew},   {FindAtDealer, GiveDealt},     {FindInBus, GiveServed},
    {FindDish, GiveServed},    {FindDrug, GiveServed}, {FindInMachine, DropIntoTray}, {FindBench, Deliver},
};

CanBuyResult Judge(const ZorvaWorld& world, Seller seller, const std::optional<Offer>& offer) {
    using enum CanBuyResult;
    const auto& me = world.me();
    if (!offer) return NotOk;
    if (offer->isTooGood) return LowTier;
    const bool canPay = UserExtensions::CanPay(me, offer->price);
    if (!canPay && seller != Seller::Shop) return NoMoney;
    if (offer->itemId && !InventoryExtensions::CanAcceptStackCount(world, {me, User::inventory}, offer->itemId, offer->count))
        return NoRoom;
    return canPay ? Ok : NoMoney;
}

}  // namespace

CanBuyResult CanBuy(const Arena& field, const Order& order) {
    return Judge(field.world, order.seller, sellers[size_t(order.seller)].find(field, field[order.counter], order));
}

void Buy(Arena& field, const Order& order) {
    const auto& [find, give] = sellers[size_t(order.seller)];
    auto& counter = field[order.counter];
    auto offer = find(field, counter, order);
    if (Judge(field.world, order.seller, offer) != CanBuyResult::Ok) return;
    give(field, counter, order, *offer);
    UserExtensions::Settle(field.world, offer->record, offer->price);
}

}  // namespace Zorva::Trade
