#pragma once
#include "velmora/ecs/space.h"
#include "zorva_core/items/inventory_stack.h"

namespace Zorva {

class Bag;
class ZorvaWorld;

/// The slots of a bag, a chest or a bench. Change them through Bag.
struct Inventory {
    using Editor = Bag;
    static constexpr uint32_t mostSlots = 4096;

    struct Slot {
        InventoryStack stack;
        Tick changed;
    };
    std::vector<Slot> slots;

    size_t Size() const { return slots.size(); }
    /// Empty where there is no slot.
    const InventoryStack& operator[](size_t index) const;
    /// Compares what lies in the slots.
    bool operator==(const Inventory& other) const;
};

/// An inventory to look at, and to ask whose it is; pass it by value. It can be kept.
class BagView {
public:
    BagView() = default;
    /// What the entity has; without the component it is an inventory without slots.
    template <class S>
    BagView(const Entity<S>& entity, Kind<S, Inventory, true> kind) : _data(entity.GetShared(kind.slot)) {}

    operator const Inventory&() const { return Read(); }
    size_t Size() const { return Read().Size(); }
    const InventoryStack& operator[](size_t index) const { return Read()[index]; }

    /// The entity that had the inventory first, or null.
    EntityCore* Owner() const { return _data && !_data->owners.empty() ? _data->owners[0].entity : nullptr; }
    /// The owner, if it is an entity of this space, else null.
    template <class S>
    const Entity<S>* OwnerIn() const {
        const EntityCore* owner = Owner();
        return owner && &owner->Home().Table() == &TableOf<S>() ? static_cast<const Entity<S>*>(owner) : nullptr;
    }
    /// Whether the owner has it as this kind.
    template <class S>
    bool Is(Kind<S, Inventory, true> kind) const {
        return OwnerIn<S>() && _data->owners[0].slot == kind.slot;
    }
    /// Whether it is the same inventory.
    bool operator==(const BagView&) const = default;

protected:
    explicit BagView(std::shared_ptr<SharedData> data) : _data(std::move(data)) {}
    const Inventory& Read() const { return _data ? *static_cast<const Inventory*>(_data->record) : nothing<Inventory>; }

    std::shared_ptr<SharedData> _data;
};

/// An inventory open for writing, for whoever may write its entity. Every change marks its slot and all who share the inventory.
/// When nobody has the inventory any more, writing to it does nothing.
class Bag : public BagView {
public:
    Bag() = default;
    explicit Bag(std::shared_ptr<SharedData> data) : BagView(std::move(data)) {}
    template <class S>
    Bag(Entity<S>& entity, Kind<S, Inventory, true> kind) : BagView(entity, kind) {}
    /// Who may write the world may write what is seen in it.
    Bag(ZorvaWorld&, const BagView& seen) : BagView(seen) {}

    void Set(size_t index, const InventoryStack& stack) const;
    void Clear(size_t index) const { Set(index, {}); }
    /// Adds empty slots at the end, or drops the last ones with what is in them.
    void SetSize(size_t size) const;
};

/// One slot, remembered for longer than a tick: for screens that show it and commands that name it.
class InventorySlot {
public:
    InventorySlot() = default;
    InventorySlot(BagView bag, uint32_t index) : _bag(std::move(bag)), _index(index) {}
    template <class S>
    InventorySlot(const Entity<S>& entity, Kind<S, Inventory, true> kind, uint32_t index) : _bag(entity, kind), _index(index) {}

    /// False when the inventory is gone, or has become too small.
    explicit operator bool() const { return _bag.Owner() && _index < _bag.Size(); }
    const BagView& Container() const { return _bag; }
    uint32_t Index() const { return _index; }
    const InventoryStack& Stack() const { return _bag[_index]; }
    bool IsChanged() const;
    bool operator==(const InventorySlot&) const = default;

private:
    BagView _bag;
    uint32_t _index = 0;
};

}  // namespace Zorva
