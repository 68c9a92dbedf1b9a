/*
 * Carries out the player's commands to drag, move, split, drop, take and put items. Each handler
 * turns the codes and indices of its command into slots or entities, tests whether it is allowed
 * and does nothing if not, so a refused command leaves the inventories as they were. Drag, Split
 * and Drop write the slots themselves, while the others leave the spreading over slots to
 * FieldExtensions. The Can functions change nothing and can be asked at any time.
 */
#include "zorva_core/rules/inventory/item_moves.h"
#include <algorithm>
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/inventory/drag_utils.h"
#include "zorva_core/rules/inventory/field_item_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::ItemMoves {
namespace {

using namespace DragUtils;
using FieldExtensions::DistanceTo;

void Put(ZorvaWorld& world, const InventorySlot& slot, const InventoryStack& stack) {
    Bag(world, slot.Container()).Set(slot.Index(), stack);
}

/// Whether the player can put things into the inventory at all. He dresses slot by slot.
bool TakesItems(const BagView& bag) {
    const auto* owner = bag.OwnerIn<Field>();
    if (!owner) return bag.Is(User::inventory) || bag.Is(User::carTrunk) || bag.Is(User::car2Trunk);
    if (bag.Is(Field::equipment)) return IsBenchEntity(*owner);
    // A recycler gives items out but takes none in.
    return bag.Is(Field::inventory) && (*owner)[Field::bench].type != BenchType::Recycler;
}

// The slot index doubles as the body part: a dress fits only the slot that its part names. Quick
// slots take weapons and also items marked for them.
bool CanWear(const Entity<ItemInfo>& item, EquipSlotIndex slot) {
    switch (slot) {
        case EquipSlotIndex::Weapon: return item.Has(ItemInfo::weapon);
        case EquipSlotIndex::Quick1:
        case EquipSlotIndex::Quick2: return item.Has(ItemInfo::weapon) || item.Has(ItemInfo::canPutInQuickSlot);
        default: return item.Has(ItemInfo::dress) && item[ItemInfo::dress].part == slot;
    }
}

bool CanAccept(const ZorvaWorld& world, const InventorySlot& slot, const InventoryStack& stack) {
    const BagView& bag = slot.Container();
    // Worn slots are judged by the item alone, the others by their inventory and by whether the
    // slot is active.
    if (bag.Is(User::equipment)) return CanWear(world.refs.ItemOf(stack), EquipSlotIndex(slot.Index()));
    return TakesItems(bag) && InventoryExtensions::IsActive(world, slot);
}

/// The first slot in which the player can leave the stack.
InventorySlot FindFreeSlot(const ZorvaWorld& world, const BagView& bag, const InventoryStack& stack) {
    for (uint32_t i = 0; i < bag.Size(); ++i) {
        const InventorySlot slot(bag, i);
        if (slot.Stack().IsEmpty() && IsEditable(world.MyAgent(), slot) && CanAccept(world, slot, stack)) return slot;
    }
    return {};
}

}  // namespace

bool CanDrag(const ZorvaWorld& world, const InventorySlot& from, const InventorySlot& to) {
    if (!from || !to || from == to || from.Stack().IsEmpty()) return false;
    if (!IsEditable(world.MyAgent(), from) || !IsEditable(world.MyAgent(), to)) return false;
    // What lies in the target may go back to the source, so it must fit there too: a weapon cannot
    // be dragged from its slot onto a shirt. This is asked even when both are the same item and
    // would only be merged.
    return CanAccept(world, to, from.Stack()) && (to.Stack().IsEmpty() || CanAccept(world, from, to.Stack()));
}

void Drag(ZorvaWorld& world, const Input::DragItem& command) {
    const auto [source, target] = UnpackDragMode(command.mode);
    const InventorySlot from = DecodeSlot(world, source, command.srcSlot, command.target);
    const InventorySlot to = DecodeSlot(world, target, command.dstSlot, command.target);
    if (!CanDrag(world, from, to)) return;

    // These are copies, because the first write changes a slot whose old content is still needed
    // for the second.
    const InventoryStack dragged = from.Stack(), there = to.Stack();
    const auto* stackable = world.refs.ItemOf(dragged).Get(ItemInfo::stackable);
    if (stackable && !there.IsEmpty() && there.itemId == dragged.itemId) {
        // With a limit of 100, dragging 50 onto 70 adds 30 and leaves 20. A full target takes
        // nothing.
        const uint32_t added = std::min(dragged.count, stackable->limit - std::min(there.count, stackable->limit));
        if (added == 0) return;
        Put(world, to, there.IncCount(added));
        Put(world, from, dragged.DecCountUnchecked(added));
    } else if (stackable && dragged.count > stackable->limit) {
        // The rest stays, so what lay there needs a place of its own.
        if (!there.IsEmpty()) {
            const InventorySlot free = FindFreeSlot(world, from.Container(), there);
            // Gives up before the first write, so a lack of room leaves every stack where it is.
            if (!free) return;
            Put(world, free, there);
        }
        // Of 250 with a limit of 100, 100 go and 150 stay.
        Put(world, to, dragged.WithCount(stackable->limit));
        Put(world, from, dragged.DecCountUnchecked(stackable->limit));
    } else {
        // A swap, which becomes a plain move when the target is empty.
        Put(world, to, dragged);
        Put(world, from, there);
    }
}

bool CanMove(const ZorvaWorld& world, const InventorySlot& from, const BagView& to) {
    return from && !from.Stack().IsEmpty() && IsEditable(world.MyAgent(), from) && TakesItems(to);
}

void Move(ZorvaWorld& world, const Input::MoveItem& command) {
    const auto [source, target] = UnpackDragMode(command.mode);
    const InventorySlot from = DecodeSlot(world, source, command.srcSlot, command.target);
    const Bag to = DecodeInventory(world, target, command.target);
    if (!CanMove(world, from, to) || to.Size() == 0) return;
    const auto last = int32_t(to.Size() - 1);
    // A start past the end is drawn back to the last slot, and an end of 0 stands for the last
    // slot: with 12 slots, 3 and 0 give 3 to 11, while 20 and 0 give slot 11 alone.
    FieldExtensions::MoveItems(world, from, to, {std::min<int32_t>(command.start, last), command.end ? command.end : last});
}

// Splitting stays within one inventory. The target may already hold the same item, and then the
// two stacks are evened out.
bool CanSplit(const ZorvaWorld& world, const InventorySlot& from, const InventorySlot& to) {
    if (!from || !to || from == to || from.Container() != to.Container() || from.Stack().IsEmpty()) return false;
    if (!InventoryExtensions::IsActive(world, from) || !InventoryExtensions::IsActive(world, to)) return false;
    return world.refs.ItemOf(from.Stack()).Has(ItemInfo::stackable) && (to.Stack().IsEmpty() || to.Stack().itemId == from.Stack().itemId);
}

void Split(ZorvaWorld& world, const Input::SplitItem& command) {
    const InventorySlot from = DecodeSlot(world, command.mode, command.srcSlot, command.target);
    const InventorySlot to = DecodeSlot(world, command.mode, command.dstSlot, command.target);
    if (!CanSplit(world, from, to)) return;
    const InventoryStack stack = from.Stack();
    // With 10 and 3 the sum is 13: the target gets 6 and the source 7. The odd one stays at the
    // source, so a single item does not move into an empty slot. Neither half can exceed the
    // larger of the two stacks, and the sum of two 32-bit counts cannot wrap in 64 bits.
    const uint64_t sum = uint64_t{stack.count} + to.Stack().count;
    Put(world, to, stack.WithCount(uint32_t(sum / 2)));
    Put(world, from, stack.WithCount(uint32_t(sum - sum / 2)));
}

void Drop(ZorvaWorld& world, const Input::DropItem& command) {
    const InventorySlot slot = DecodeSlot(world, command.mode, command.slot, command.target);
    // The slot is overwritten with an empty stack, so the whole stack goes and not a part of it.
    if (!slot.Stack().IsEmpty() && UserExtensions::CanDrop(world)) Put(world, slot, {});
}

bool CanTakeAll(const Arena& field, const Entity<Field>& source) {
    return FieldExtensions::IsAvailableForTakeAll(source) && DistanceTo(field.world.MyAgent(), source) <= 1;
}

void TakeAll(Arena& field, const Input::TakeAll& command) {
    auto& source = field[command.target];
    // The range of the command picks slots of the source here, but slots of the target in PutAll,
    // where the agent's whole inventory is offered.
    if (!CanTakeAll(field, source)) return;
    FieldExtensions::MoveAllItems(field.world, {source, Field::inventory}, {field.world.MyAgent(), Field::inventory},
                                  {command.start, command.end});
}

bool CanPutAll(const Arena& field, const Entity<Field>& target) {
    return FieldExtensions::IsAvailableForPutAll(target) && DistanceTo(field.world.MyAgent(), target) <= 1;
}

void PutAll(Arena& field, const Input::PutAll& command) {
    auto& target = field[command.target];
    if (!CanPutAll(field, target)) return;
    FieldExtensions::MoveAllItems(field.world, {field.world.MyAgent(), Field::inventory}, {target, Field::inventory}, {},
                                  {command.start, command.end});
}

bool CanTakeAllFromCar(const ZorvaWorld& world, const Entity<Field>& car) {
    const auto& player = world.MyAgent();
    // An agent with the player component but without presence may empty the car from any distance;
    // otherwise it must be within 3.
    const bool hasLeft = player.Has(Field::player) && !player.Has(Field::presence);
    return car.Has(Field::car) && (hasLeft || DistanceTo(player, car) <= 3);
}

void TakeAllFromCar(ZorvaWorld& world, const Input::CarTakeAll& command) {
    Arena* field = world.MyField();
    // The player may be in no field, so the pointer is tested before the car is looked up through
    // it.
    if (!field || !CanTakeAllFromCar(world, (*field)[command.target])) return;
    FieldExtensions::MoveAllItems(world, {(*field)[command.target], Field::inventory}, {world.me(), User::inventory});
}

}  // namespace Zorva::ItemMoves
