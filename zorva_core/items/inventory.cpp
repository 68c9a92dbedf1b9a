#include "zorva_core/items/inventory.h"
#include <algorithm>

namespace Zorva {

const InventoryStack& Inventory::operator[](size_t index) const {
    return index < slots.size() ? slots[index].stack : nothing<InventoryStack>;
}

bool Inventory::operator==(const Inventory& other) const { return std::ranges::equal(slots, other.slots, {}, &Slot::stack, &Slot::stack); }

void Bag::Set(size_t index, const InventoryStack& stack) const {
    if (index >= Size() || !Owner()) return;
    static_cast<Inventory*>(_data->record)->slots[index] = {stack, Owner()->Home().Now()};
    _data->MarkChanged();
}

void Bag::SetSize(size_t size) const {
    if (!Owner()) return;
    static_cast<Inventory*>(_data->record)->slots.resize(size, {{}, Owner()->Home().Now()});
    _data->MarkChanged();
}

bool InventorySlot::IsChanged() const {
    const Inventory& inventory = _bag;
    return _index < inventory.Size() && _bag.Owner() && inventory.slots[_index].changed >= _bag.Owner()->Home().Now();
}

}  // namespace Zorva
