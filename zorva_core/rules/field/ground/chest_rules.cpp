#include "zorva_core/rules/field/ground/chest_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/inventory/field_item_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/chest_info.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/tracker.h"

namespace Zorva {
namespace ChestExtensions {
namespace {

/// False when not everything fits.
bool LootAll(Arena& field, Entity<Field>& chest, Entity<Field>& myAgent) {
    const Bag inside(chest, Field::inventory);
    const uint32_t moved = FieldExtensions::MoveAllItems(field.world, inside, Bag(myAgent, Field::inventory));
    if (!InventoryExtensions::IsEmpty(inside)) {
        field.world.events.Create().Ensure(Event::fullPlayerInventory);
        return false;
    }
    chest.Remove(Field::locked, Field::interactable);
    field.world.events.Add(Event::credsReceived, {moved});
    return true;
}

}  // namespace

const Entity<ChestInfo>& GetChestInfo(const Arena& field, const Entity<Field>& chest) {
    return field.world.refs.chests[chest[Field::chest].chestId];
}

UnlockResult GetUnlockResult(const Arena& field, const Entity<Field>& chest) {
    const auto& info = GetChestInfo(field, chest);
    if (info.Has(ChestInfo::autoCharge)) return UnlockResult::AutoCharge;
    if (InventoryExtensions::IsEmpty(chest[Field::inventory])) return UnlockResult::Empty;
    return info.Has(ChestInfo::autoLoot) ? UnlockResult::AutoLoot : UnlockResult::Default;
}

void UnlockChestBy(Arena& field, Entity<Field>& chest, Entity<Field>& myAgent) {
    const auto& info = GetChestInfo(field, chest);
    if (!info) return;
    switch (GetUnlockResult(field, chest)) {
        case UnlockResult::AutoCharge:
            if (UserExtensions::IsAugmented(field.world)) AgentExtensions::TryStartActivity(field, myAgent, ActivityType::ChargeEnd, chest);
            return;
        case UnlockResult::AutoLoot:
            if (!LootAll(field, chest, myAgent)) return;
            break;
        case UnlockResult::Empty:
            field.world.events.Create().Ensure(Event::emptyContainer);
            chest.Remove(Field::locked);
            if (info.Has(ChestInfo::autoLoot))
                chest.Remove(Field::interactable);
            else
                chest.Set(Field::interactable, {Interaction::Chest});
            break;
        case UnlockResult::Default: chest.Remove(Field::locked).Set(Field::interactable, {Interaction::Chest}); break;
    }
    ReportOpened(field.world, info);
    if (info[ChestInfo::ident].name == "chest_task4_4") field.world.events.Add(Event::showTutorPopup, {ShowTutorPopupType::Voucher, 0});
}

void ReportOpened(ZorvaWorld& world, const Entity<ChestInfo>& info) {
    world.events.Add(Event::chestOpened, {info.Id()});
    std::optional<std::string_view> label;
    if (const auto* ident = info.Get(ChestInfo::ident)) label = ident->name;
    Report(world, {.group = "chest", .action = "open", .label = label, .target = int32_t(info.Id())});
}

}  // namespace ChestExtensions

void FieldExtensions::TryStartUnlockActivity(Arena& field, Entity<Field>& target, Entity<Field>& myAgent, ActivityType activity) {
    const auto* lock = target.Get(Field::locked);
    if (!lock) return;
    auto& world = field.world;
    if (ChestExtensions::GetChestInfo(field, target).Has(ChestInfo::autoCharge)) {
        const Limited& charge = world.me()[User::charge];
        const auto refuse = [&](NotifyTerm why) { world.events.Add(Event::notifyEvent, {why, 0}); };
        if (!UserExtensions::IsAugmented(world)) return refuse(NotifyTerm::CantChargeByArm);
        if (charge.val >= int64_t{charge.max}) return refuse(NotifyTerm::ChargeInMax);
    }
    if (!AgentExtensions::TryStartActivity(field, myAgent, activity, target)) return;
    AgentExtensions::OrientTowards(myAgent, target);
    target.Set(Field::progress, {0, lock->ticks}).Set(Field::reference, {myAgent.Id()});
}

Entity<Field>& FieldExtensions::SetSimpleInteraction(Entity<Field>& entity) {
    return entity.Set(Field::locked, {0}).Set(Field::interactable, {Interaction::Unlock});
}

}  // namespace Zorva
