#include "zorva_core/core/drag_utils.h"
#include "velmora/errors.h"
#include "zorva_core/core/arena.h"
#include "zorva_core/spaces/user.h"

namespace Zorva {
namespace {

constexpr std::pair<InventoryCode, Kind<User, Inventory, true>> kPlayersOwn[] = {
    {InventoryCode::UserInventory, User::inventory},
    {InventoryCode::UserEquipment, User::equipment},
    {InventoryCode::UserCarTrunk, User::carTrunk},
    {InventoryCode::UserCar2Trunk, User::car2Trunk},
};
constexpr std::pair<InventoryCode, Kind<Field, Inventory, true>> kInField[] = {
    {InventoryCode::TargetInventory, Field::inventory},
    {InventoryCode::TargetEquipment, Field::equipment},
};

}  // namespace

InventoryCode DragUtils::GetInventoryCode(const Bag& inventory) {
    for (const auto& [code, kind] : kPlayersOwn)
        if (inventory.Is(kind)) return code;
    for (const auto& [code, kind] : kInField)
        if (inventory.Is(kind)) return code;
    throw ArgumentError("Bad type of inventory");
}

uint32_t DragUtils::GetTarget(const Bag& inventory) {
    const EntityCore* owner = inventory.Owner();
    const SpaceTable* table = owner ? &owner->Home().Table() : nullptr;
    if (table == &TableOf<Field>()) return owner->Id();
    if (table == &TableOf<User>()) return 0;
    throw ArgumentError("Bad slot provided");
}

uint32_t DragUtils::GetMoveTarget(const Bag& from, const Bag& to) {
    const uint32_t target = GetTarget(to);
    return target ? target : GetTarget(from);
}

uint8_t DragUtils::PackDragMode(const Bag& from, const Bag& to) {
    return static_cast<uint8_t>(static_cast<int>(GetInventoryCode(to)) << 3 | static_cast<int>(GetInventoryCode(from)));
}

std::pair<InventoryCode, InventoryCode> DragUtils::UnpackDragMode(uint8_t mode) {
    return {static_cast<InventoryCode>(mode & 7), static_cast<InventoryCode>(mode >> 3 & 7)};
}

Bag DragUtils::DecodeInventory(ZorvaWorld& world, InventoryCode code, uint32_t targetId) {
    for (const auto& [own, kind] : kPlayersOwn)
        if (own == code) return Bag(world.me.GetShared(kind.slot));
    const Arena* field = world.MyField();
    for (const auto& [there, kind] : kInField)
        if (there == code && field) return Bag((*field)[targetId].GetShared(kind.slot));
    return {};
}

InventorySlot DragUtils::DecodeSlot(ZorvaWorld& world, InventoryCode code, uint32_t slotIndex, uint32_t targetId) {
    return InventorySlot(DecodeInventory(world, code, targetId), slotIndex);
}

}  // namespace Zorva
