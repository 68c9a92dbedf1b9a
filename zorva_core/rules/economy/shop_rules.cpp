#include "zorva_core/rules/economy/shop_rules.h"
#include "zorva_core/rules/economy/bank_ads.h"
#include "zorva_core/rules/economy/offer_pool.h"
#include "zorva_core/rules/economy/prices.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/inventory_stack_extensions.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::ShopExtensions {
namespace {

/// How easily an offer comes to lie in such a place. The free gun is for who has no pass yet.
Fixed GetWeight(const Entity<ShopInfo>& offer, uint32_t passTier, bool isAdditional) {
    if (offer.Has(ShopInfo::additional) != isAdditional) return 0;
    if (offer[ShopInfo::ident].name == "task3_free_item" && passTier != 0) return 0;
    return offer[ShopInfo::weight].val;
}

const Entity<ShopInfo>& OfferAt(const ZorvaWorld& world, const Entity<Field>& shop, size_t slot) {
    return world.refs.shops[EntryAt(shop[Field::shop].products, slot)];
}

QXStaticRandom ColorRandom(const Entity<Field>& shop, size_t slot) {
    QXStaticRandom random;
    random.value = QXXorShiftRandom::NextSample(shop[Field::seed].val + uint32_t(slot));
    return random;
}

void RollShopSeed(ZorvaWorld& world, Entity<Field>& shop) { shop.Set(Field::seed, {uint32_t(world.random[RandomId::Shop].Sample())}); }

}  // namespace

SlotsCount GetSlotsCount(const Entity<Field>& shop) {
    if (!shop.Has(Field::shop)) return {};
    switch (shop[Field::shop].kind) {
        case ShopKind::Weapon:
        case ShopKind::Armor: return {3, 2};
        case ShopKind::WeaponSpecial:
        case ShopKind::ArmorSpecial: return {1, 0};
        case ShopKind::Trader1:
        case ShopKind::Trader2:
        case ShopKind::Trader3:
        case ShopKind::Trader4: return {3, 0};
    }
    return {};
}

bool IsShopSpecial(ShopKind kind) { return kind == ShopKind::WeaponSpecial || kind == ShopKind::ArmorSpecial; }

uint32_t GetPassTier(const ZorvaWorld& world, ShopKind kind) {
    const Pass* pass = UserExtensions::GetShopPass(world.me(), kind);
    return pass ? UserExtensions::GetMaxTier(*pass) : 0;
}

uint32_t GetRestockPeriod(const ZorvaWorld& world, ShopKind kind) {
    const auto& periods = world.refs.glob[GlobInfo::shop];
    return IsShopSpecial(kind) ? periods.specialRollTimeout : periods.rollTimeout;
}

std::optional<int64_t> GetTimeToRestock(const ZorvaWorld& world, ShopKind kind) {
    if (!UserExtensions::GetShopPass(world.me(), kind)) return {};
    const uint32_t period = GetRestockPeriod(world, kind);
    return period ? period - world.currentTick.value % period : 0;
}

void ClearProducts(Entity<Field>& shop) { shop.Edit(Field::shop)->products.assign(GetSlotsCount(shop).All(), 0); }

void RollShop(ZorvaWorld& world, Entity<Field>& shop) {
    ClearProducts(shop);
    const ShopKind kind = shop[Field::shop].kind;
    const uint32_t passTier = GetPassTier(world, kind);
    OfferPool pool;
    for (const auto& [offer, place] : world.refs.shops.With(ShopInfo::shop))
        if (place.kind == kind && place.tier <= passTier) pool.Add(offer);

    const SlotsCount slots = GetSlotsCount(shop);
    for (uint32_t slot = 0; slot < slots.All(); ++slot) {
        const auto weight = [&](const auto& offer) { return GetWeight(offer, passTier, slot >= slots.regular); };
        const uint32_t picked = pool.Pick(world.random[RandomId::Item], weight).Id();
        shop.Edit(Field::shop)->products[slot] = picked;
    }
    RollShopSeed(world, shop);
}

uint16_t GetColor(const ZorvaWorld& world, const Entity<Field>& shop, size_t slot) {
    if (!shop.Has(Field::seed)) return 0;
    const auto& offer = OfferAt(world, shop, slot);
    QXStaticRandom random = ColorRandom(shop, slot);
    return world.refs.paintRoller.RollColor(random, world.refs.items[offer[ShopInfo::item].id], offer[ShopInfo::colorGroup].val);
}

InventoryStack RollProduct(ZorvaWorld& world, const Entity<Field>& shop, size_t slot) {
    const auto& offer = OfferAt(world, shop, slot);
    IQXRandom& random = world.random[RandomId::Item];
    QXStaticRandom shown = ColorRandom(shop, slot);
    IQXRandom& colorRandom = shop.Has(Field::seed) ? shown : random;
    return InventoryStackExtensions::RollStack(world.refs.items[offer[ShopInfo::item].id], offer, world.refs.paintRoller, random,
                                               colorRandom);
}

void SeedShops(Arena& field) {
    for (auto [shop, goods] : field.With(Field::shop))
        if (!shop.Has(Field::seed)) RollShopSeed(field.world, shop);
}

bool CanRoll(const ZorvaWorld& world, const Entity<Field>& shop, bool byAds) {
    const ShopKind kind = shop[Field::shop].kind;
    if (!shop.Has(Field::shop) || IsShopSpecial(kind) || GetPassTier(world, kind) == 0) return false;
    return byAds ? BankExtensions::CanWatchAds(world) : UserExtensions::CanPay(world.me(), {.creds = Prices::RollPriceCreds});
}

void Roll(Arena& field, const Input::Roll& command) {
    auto& world = field.world;
    auto& shop = field[command.shopId];
    if (!CanRoll(world, shop, command.byAds)) return;
    const ShopKind kind = shop[Field::shop].kind;
    const TrackEvent record{.group = kind == ShopKind::Weapon ? "weapon" : "armor",
                            .action = "roll",
                            .tier = int32_t(GetPassTier(world, kind)),
                            .creds = int32_t{Prices::RollPriceCreds}};
    if (!command.byAds) {
        UserExtensions::Settle(world, record);
    } else if (BankExtensions::TryWatchAd(world)) {
        // It counts at the full price, too. The player has not paid that, and so the records say.
        Report(world, record);
        Report(world, {.group = "pay", .action = "unknown", .earned = {.creds = Prices::RollPriceCreds}});
    }
    RollShop(world, shop);
}

}  // namespace Zorva::ShopExtensions
