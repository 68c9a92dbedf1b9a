#include "zorva_core/rules/upkeep/player_upkeep.h"
#include <algorithm>
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/player/equipment_rules.h"
#include "zorva_core/rules/player/limited_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {

using PerkExtensions::GetFoodBonus;
using PerkExtensions::GetPassiveBonus;

void PlayerUpkeep::Heal(ZorvaWorld& world) {
    auto& me = world.me();
    if (!me.Has(User::heal)) return;
    me.Remove(User::heal);
    const uint32_t max = UserExtensions::CalculateMaxHp(world);
    if (!world.MyAgent().Has(Field::corpse)) me.Set(User::health, {int32_t(max), max});
}

void PlayerUpkeep::SetSpeed(ZorvaWorld& world) {
    const uint32_t fromFood = GetFoodBonus(world.me(), BonusType::Speed), fromBoots = UserExtensions::GetBootsSpeed(world);
    world.me().Edit(User::stats)->speed = int32_t(fromFood + fromBoots + uint32_t(GetPassiveBonus(world, PerkBonusType::Speed)));
}

void PlayerUpkeep::SetMaxHealth(ZorvaWorld& world) {
    FieldExtensions::SetMax(*world.me().Edit(User::health), UserExtensions::CalculateMaxHp(world));
}

void PlayerUpkeep::SetMaxCharge(ZorvaWorld& world) {
    FieldExtensions::SetMax(*world.me().Edit(User::charge), 2 + uint32_t(GetPassiveBonus(world, PerkBonusType::MaxCharge)));
}

void PlayerUpkeep::SetMaxToxicity(ZorvaWorld& world) {
    const uint32_t fromPerks = uint32_t(GetPassiveBonus(world, PerkBonusType::MaxToxicity));
    FieldExtensions::SetMax(*world.me().Edit(User::toxicity), 100 + fromPerks + GetFoodBonus(world.me(), BonusType::MaxToxicity));
}

void PlayerUpkeep::SetInventorySize(ZorvaWorld& world) {
    InventoryExtensions::Resize(world.me().Edit(User::inventory), UserExtensions::GetActiveInventorySlotsCount(world));
}

void PlayerUpkeep::ExpireBonuses(ZorvaWorld& world) {
    auto& me = world.me();
    if (me.Has(User::foodBonus) && world.currentTick >= me[User::foodBonus].expireTick) me.Remove(User::foodBonus);
    if (me.Has(User::liftBonus) && world.currentTick >= me[User::liftBonus].expireTick) me.Remove(User::liftBonus);
}

void PlayerUpkeep::ExpireVoucher(ZorvaWorld& world) {
    const auto* voucher = world.me().Get(User::voucher);
    if (voucher && world.currentTick >= voucher->tick) UserExtensions::RemoveVoucher(world);
}

void PlayerUpkeep::RemoveConsumeBlock(ZorvaWorld& world) {
    const auto* block = world.me().Get(User::consumeBlock);
    if (block && world.currentTick > block->removeTick) world.me().Remove(User::consumeBlock);
}

void PlayerUpkeep::RemoveSuperHitBlock(ZorvaWorld& world) {
    const auto* block = world.me().Get(User::superHitBlock);
    if (block && world.currentTick > block->startTick + uint32_t{block->duration}) world.me().Remove(User::superHitBlock);
}

void PlayerUpkeep::RenewAds(ZorvaWorld& world) {
    const Tick now = world.currentTick;
    for (const auto& [info, ads] : world.refs.bank.With(BankInfo::advertisment)) {
        auto& position = world.bank.Ensure(info.Id());
        const bool isFirstStart = !position.Has(Bank::advertisment);
        const Tick since = position.Ensure(Bank::advertisment)[Bank::advertisment].since;
        if (ads.period == 0 || since.value / ads.period == now.value / ads.period) continue;
        const uint32_t level = world.me()[User::growth].level;
        const uint8_t byLevel = isFirstStart ? 3 : level < 13 ? 2 : level < 21 ? 3 : 4;
        position.Set(Bank::advertisment, {now, info[BankInfo::ident].name == "advertisment" ? byLevel : uint8_t{10}});
    }
}

// ---- Hunger and poison

namespace {

using Value = Kind<User, Limited, true>;
using Countdown = Kind<User, Expiring>;

void Fade(ZorvaWorld& world, Value value, Countdown countdown, uint32_t timeout) {
    auto& me = world.me();
    const Tick now = world.currentTick;
    const auto [since, left] = me[countdown];
    const bool isActive = AgentExtensions::IsPlayerActive(world.MyAgent());
    if (me[value].val == 0) {
        me.Set(countdown, {});
    } else if (since == Tick::Zero) {
        if (isActive) me.Set(countdown, {now, left ? left : timeout});
    } else if (const int64_t rest = left - (now - since); rest <= 0) {
        FieldExtensions::Increment(*me.Edit(value), -1);
        me.Set(countdown, {isActive ? now : Tick::Zero, timeout});
    } else if (!isActive) {
        me.Set(countdown, {Tick::Zero, uint32_t(rest)});
    }
}

}  // namespace

uint32_t DecreaseStatsSystem::GetSatietyTimeout() const { return _world.refs.glob[GlobInfo::stats].satietyDecreaseTimeout; }

uint32_t DecreaseStatsSystem::GetToxicityTimeout() const {
    const int64_t detox = int64_t{GetFoodBonus(_world.me(), BonusType::Detox)} + GetPassiveBonus(_world, PerkBonusType::Detox);
    const Fixed share = Fixed::FromPercent(std::max<int64_t>(100 - detox, 0));
    return uint32_t(Fixed::Floor(Fixed(_world.refs.glob[GlobInfo::stats].toxicityDecreaseTimeout) * share));
}

void DecreaseStatsSystem::Startup() {
    auto satiety = _world.me().Edit(User::satietyFade), toxicity = _world.me().Edit(User::toxicityFade);
    satiety->left = std::min(satiety->left, GetSatietyTimeout());
    toxicity->left = std::min(toxicity->left, GetToxicityTimeout());
}

void DecreaseStatsSystem::Execute() {
    Fade(_world, User::satiety, User::satietyFade, GetSatietyTimeout());
    Fade(_world, User::toxicity, User::toxicityFade, GetToxicityTimeout());
}

bool HackAttemptsIncreaseSystem::IsRunning() {
    const auto* attempts = world.me().Get(User::hackCarAttempts);
    return attempts && attempts->count < std::min(world.refs.glob[GlobInfo::hackCar].hackCount, 255u);
}

uint32_t HackAttemptsIncreaseSystem::GetTimeout() { return world.refs.glob[GlobInfo::hackCar].hackCooldown; }

}  // namespace Zorva
