#include "zorva_core/items/inventory.h"
#include <algorithm>
#include "velmora/errors.h"

namespace Zorva {

const InventoryStack& Inventory::operator[](size_t index) const {
    return index < slots.size() ? slots[index].stack : nothing<InventoryStack>;
}

bool Inventory::operator==(const Inventory& other) const { return std::ranges::equal(slots, other.slots, {}, &Slot::stack, &Slot::stack); }

Inventory* Bag::Write() const {
    if (_isReadOnly) throw InvalidOperationError("This inventory is only to be looked at");
    return Owner() ? static_cast<Inventory*>(_data->record) : nullptr;
}

void Bag::Set(size_t index, const InventoryStack& stack) const {
    Inventory* inventory = Write();
    if (!inventory || index >= inventory->Size()) return;
    inventory->slots[index] = {stack, Owner()->Home().Now()};
    _data->MarkChanged();
}

void Bag::SetSize(size_t size) const {
    Inventory* inventory = Write();
    if (!inventory) return;
    inventory->slots.resize(size, {{}, Owner()->Home().Now()});
    _data->MarkChanged();
}

bool InventorySlot::IsChanged() const {
    const Inventory& inventory = _bag;
    return _index < inventory.Size() && _bag.Owner() && inventory.slots[_index].changed >= _bag.Owner()->Home().Now();
}

}  // namespace Zorva
