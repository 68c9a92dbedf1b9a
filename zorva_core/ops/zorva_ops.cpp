#include "zorva_core/ops/zorva_ops.h"
#include "zorva_core/rules/inventory/drag_utils.h"
#include "zorva_core/spaces/user.h"

namespace Zorva {

using namespace DragUtils;

void ZorvaOps::DragItem(const InventorySlot& from, const InventorySlot& to) {
    if (!from || !to) return;
    const BagView &source = from.Container(), &place = to.Container();
    Write(Input::dragItem, PackDragMode(source, place), GetMoveTarget(source, place), from.Index(), to.Index());
}

void ZorvaOps::MoveItem(const InventorySlot& from, const BagView& to, uint8_t start, uint8_t end) {
    if (!from || !to.Owner()) return;
    const BagView& source = from.Container();
    Write(Input::moveItem, PackDragMode(source, to), GetMoveTarget(source, to), from.Index(), start, end);
}

void ZorvaOps::SplitItem(const InventorySlot& from, const InventorySlot& to) {
    if (!from || !to) return;
    const BagView &source = from.Container(), &place = to.Container();
    const InventoryCode code = GetInventoryCode(source);
    const uint32_t target = GetTarget(source);
    if (code == GetInventoryCode(place) && target == GetTarget(place)) Write(Input::splitItem, target, code, from.Index(), to.Index());
}

void ZorvaOps::DropItem(const InventorySlot& slot) {
    if (slot) Write(Input::dropItem, GetTarget(slot.Container()), GetInventoryCode(slot.Container()), slot.Index());
}

void ZorvaOps::ConsumeItem(const InventorySlot& slot) {
    if (slot) Write(Input::consumeItem, GetTarget(slot.Container()), GetInventoryCode(slot.Container()), slot.Index());
}

void ZorvaOps::Collect(const InventorySlot& slot, const Entity<Field>& bench) {
    if (slot.Container().Is(User::inventory)) Write(Input::collect, bench, slot.Index());
}

uint32_t ZorvaOps::Buy(const Entity<BankInfo>& offer) {
    if (!offer) return 0;
    const uint32_t order = NewOrder();
    Write(Input::buy, offer, order);
    return order;
}

uint32_t ZorvaOps::GiftReceive(const Entity<BankInfo>& gift) {
    if (!gift) return 0;
    const uint32_t order = NewOrder();
    Write(Input::giftReceive, gift, order);
    return order;
}

uint32_t ZorvaOps::AdWatch() {
    const uint32_t order = NewOrder();
    Write(Input::adWatch, order);
    return order;
}

}  // namespace Zorva
