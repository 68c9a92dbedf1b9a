#include "zorva_core/rules/inventory/drag_utils.h"
#include "velmora/errors.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/arena.h"

namespace Zorva {
namespace {

constexpr std::pair<InventoryCode, Kind<User, Inventory, true>> playersOwn[] = {
    {InventoryCode::UserInventory, User::inventory},
    {InventoryCode::UserEquipment, User::equipment},
    {InventoryCode::UserCarTrunk, User::carTrunk},
    {InventoryCode::UserCar2Trunk, User::car2Trunk},
};
constexpr std::pair<InventoryCode, Kind<Field, Inventory, true>> inField[] = {
    {InventoryCode::TargetInventory, Field::inventory},
    {InventoryCode::TargetEquipment, Field::equipment},
};

}  // namespace

InventoryCode DragUtils::GetInventoryCode(const BagView& inventory) {
    for (const auto& [code, kind] : playersOwn)
        if (inventory.Is(kind)) return code;
    for (const auto& [code, kind] : inField)
        if (inventory.Is(kind)) return code;
    throw ArgumentError("Bad type of inventory");
}

uint32_t DragUtils::GetTarget(const BagView& inventory) {
    if (const auto* owner = inventory.OwnerIn<Field>()) return owner->Id();
    if (inventory.OwnerIn<User>()) return 0;
    throw ArgumentError("Bad slot provided");
}

uint32_t DragUtils::GetMoveTarget(const BagView& from, const BagView& to) {
    const uint32_t target = GetTarget(to);
    return target ? target : GetTarget(from);
}

uint8_t DragUtils::PackDragMode(const BagView& from, const BagView& to) {
    return uint8_t(int(GetInventoryCode(to)) << 3 | int(GetInventoryCode(from)));
}

std::pair<InventoryCode, InventoryCode> DragUtils::UnpackDragMode(uint8_t mode) {
    return {InventoryCode(mode & 7), InventoryCode(mode >> 3 & 7)};
}

Bag DragUtils::DecodeInventory(ZorvaWorld& world, InventoryCode code, uint32_t targetId) {
    for (const auto& [own, kind] : playersOwn)
        if (own == code) return {world.me(), kind};
    Arena* field = world.MyField();
    for (const auto& [there, kind] : inField)
        if (there == code && field) return {(*field)[targetId], kind};
    return {};
}

InventorySlot DragUtils::DecodeSlot(ZorvaWorld& world, InventoryCode code, uint32_t slotIndex, uint32_t targetId) {
    return InventorySlot(DecodeInventory(world, code, targetId), slotIndex);
}

bool DragUtils::IsWeaponBusy(const Entity<Field>& agent) { return AgentExtensions::IsBattleable(agent[Field::activity].type); }

bool DragUtils::IsBenchEntity(const Entity<Field>& entity) {
    switch (entity[Field::bench].type) {
        case BenchType::Locker:
        case BenchType::Weaponer:
        case BenchType::Armorer:
        case BenchType::Recycler:
        case BenchType::Painter:
        case BenchType::Capsule:
        case BenchType::Vault:
        case BenchType::Fridge: return true;
        default: return false;
    }
}

bool DragUtils::IsEditable(const Entity<Field>& player, const InventorySlot& slot) {
    const BagView& bag = slot.Container();
    if (const auto* user = bag.OwnerIn<User>()) {
        if (!bag.Is(User::equipment)) return true;
        if (slot.Index() == 0) return !IsWeaponBusy(player);  // the weapon
        return slot.Index() != 2 || UserExtensions::IsQuickSlot2Available(*user);
    }
    const auto* owner = bag.OwnerIn<Field>();
    if (!owner) return false;
    if (owner == &player) return true;
    if (bag.Is(Field::equipment)) return IsBenchEntity(*owner) || owner->Has(Field::vending);
    if (!bag.Is(Field::inventory) || FieldExtensions::DistanceTo(player, *owner) > 1) return false;
    if (owner->Has(Field::chest)) return !owner->Has(Field::locked);
    const Interaction interaction = (*owner)[Field::interactable].interaction;
    return IsBenchEntity(*owner) || interaction == Interaction::Chest || interaction == Interaction::Atm;
}

}  // namespace Zorva
