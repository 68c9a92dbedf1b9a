#include "zorva_core/rules/player/pass_rules.h"
#include <bit>
#include "velmora/text.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/pools.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::UserExtensions {
namespace {

constexpr std::pair<PassCategory, Kind<User, Pass>> passes[] = {
    {PassCategory::Weapon, User::weaponPass},
    {PassCategory::Armor, User::armorPass},
    {PassCategory::Drugs, User::drugPass},
    {PassCategory::District, User::districtPass},
};

/// The flag of a tier; none for tier 0, and for those that do not exist.
uint32_t FlagOf(uint32_t tier) { return tier >= 1 && tier <= 8 ? 1u << (tier - 1) : 0; }

}  // namespace

bool HasTier(const Pass& pass, uint32_t tier) { return tier == 0 || (pass.flags & FlagOf(tier)) != 0; }

void SetTier(Pass& pass, uint32_t tier) { pass.flags = uint8_t(pass.flags | FlagOf(tier)); }

uint32_t GetMaxTier(const Pass& pass) { return uint32_t(std::bit_width(pass.flags)); }

bool HasPass(const Entity<User>& me, const ItemInfo::Pass& pass) {
    for (const auto& [category, kind] : passes)
        if (category == pass.category) return me.Has(kind) && HasTier(me[kind], pass.tier);
    return false;
}

void TryUsePass(Entity<User>& me, const ItemInfo::Pass& pass) {
    for (const auto& [category, kind] : passes)
        if (category == pass.category) SetTier(*me.Edit(kind), pass.tier);
}

const Pass* GetShopPass(const Entity<User>& me, ShopKind kind) {
    switch (kind) {
        case ShopKind::Weapon:
        case ShopKind::WeaponSpecial: return me.Get(User::weaponPass);
        case ShopKind::Armor:
        case ShopKind::ArmorSpecial: return me.Get(User::armorPass);
        default: return nullptr;
    }
}

void SetVoucher(ZorvaWorld& world, const Entity<ItemInfo>& item, uint32_t orderId) {
    const auto& voucher = item[ItemInfo::voucher];
    world.me().Set(User::voucher, {item.Id(), world.currentTick + voucher.duration, orderId});
    for (size_t i = 0; i < voucher.positions.size(); ++i)
        if (const auto& position = world.refs.bank[voucher.positions[i]])
            world.bank.Ensure(position.Id()).Set(Bank::voucher, {EntryAt(voucher.sales, i)});
}

const Entity<ItemInfo>& RollVoucher(ZorvaWorld& world, std::string_view script, uint32_t orderId) {
    const auto& nobody = Entity<ItemInfo>::Nobody();
    StackPool pool;
    world.script.Invoke(script, pool);
    if (pool.items.empty()) return nobody;
    const auto& item = world.refs.ItemOf(pool.items[0]);
    if (!item.Has(ItemInfo::voucher)) {
        world.LogIssue(Format("Script {0} gave item {1}, which is no voucher", script, pool.items[0].itemId));
        return nobody;
    }
    SetVoucher(world, item, orderId);
    return item;
}

void RemoveVoucher(ZorvaWorld& world) {
    world.me().Remove(User::voucher);
    for (auto [position, sale] : world.bank.With(Bank::voucher)) position.Remove(Bank::voucher);
}

}  // namespace Zorva::UserExtensions
