#include "zorva_core/rules/player/consume_rules.h"
#include <algorithm>
#include "zorva_core/rules/field/treatment_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/rules/story/tome_rules.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::UserExtensions {
namespace {

bool IsDetoxRunning(const ZorvaWorld& world) {
    const Arena* field = world.MyField();
    return field && FieldExtensions::HasTreatment(*field, world.MyAgent(), PropId::Toxicity, TreatmentSign::Minus);
}

}  // namespace

CanConsumeResult CanConsume(const ZorvaWorld& world, const InventorySlot& slot) {
    using enum CanConsumeResult;
    if (slot.Stack().IsEmpty() || !InventoryExtensions::IsActive(world, slot)) return NotOk;
    const auto& me = world.me;
    const auto& item = world.refs.items[uint32_t(slot.Stack().itemId)];
    const auto& [atOnce, overTime] = std::tie(item[ItemInfo::immediate], item[ItemInfo::treatment]);
    if (!item.Has(ItemInfo::consumable)) return NotOk;
    if (item.Has(ItemInfo::singleUse) && std::ranges::count(me[User::usedItems].ids, item.Id())) return AlreadyUsed;
    if (item.Has(ItemInfo::cooledDown) && me.Has(User::consumeBlock)) return CooledDown;
    if (item.Has(ItemInfo::voucher) && me.Has(User::voucher)) return AlreadyHasVoucher;
    if (item.Has(ItemInfo::liftBonus) && me.Has(User::liftBonus) && me[User::liftBonus].value >= item[ItemInfo::liftBonus].value)
        return AlreadyHasLiftBonus;
    if (item.Has(ItemInfo::pass) && HasPass(me, item[ItemInfo::pass])) return AlreadyHasPass;
    if (const auto* page = item.Get(ItemInfo::page))
        if (TomeExtensions::GetPageState(world.tomes[page->tome], page->page) != TomePageState::NotRead) return AlreadyHasPage;
    if (overTime.toxicity < 0 && overTime.steps > 0 && IsDetoxRunning(world)) return AlreadyHasDetox;
    if (const auto* toxicity = me.Get(User::toxicity))
        if (int64_t{toxicity->val} + atOnce.toxicity + overTime.toxicity > toxicity->max) return ToxicityAtMax;
    if ((atOnce.satiety > 0 || overTime.satiety > 0) && me[User::satiety].val > 99) return SatietyAtMax;
    return Ok;
}

}  // namespace Zorva::UserExtensions
