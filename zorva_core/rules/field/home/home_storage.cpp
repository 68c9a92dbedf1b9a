#include "zorva_core/rules/field/home/home_storage.h"
#include <algorithm>
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/world/arena.h"

namespace Zorva::HomeLocationExtensions {
namespace {

/// In the order in which things are taken out.
constexpr std::string_view HomeLootIdents[] = {"locker_5", "locker_4",    "locker_3", "locker_2",
                                               "locker_1", "locker_comp", "vault",    "fridge"};

const Arena* GetHome(const ZorvaWorld& world) {
    const Arena* field = world.MyField();
    return field && field->info.Has(FieldInfo::home) ? field : nullptr;
}

/// In the order in which things are taken out, bag and car included.
std::vector<BagView> GetAllInvs(const ZorvaWorld& world) {
    if (!GetHome(world)) return {};
    std::vector<BagView> inventories{{world.MyAgent(), Field::inventory}, {world.MyCar(), Field::inventory}};
    for (const BagView& inventory : GetHomeInvs(world)) inventories.push_back(inventory);
    return inventories;
}

}  // namespace

std::vector<BagView> GetHomeInvs(const ZorvaWorld& world) {
    std::vector<BagView> inventories;
    if (const Arena* home = GetHome(world))
        for (const std::string_view name : HomeLootIdents)
            if (const auto& place = home->FindByName(name); place.Has(Field::inventory)) inventories.emplace_back(place, Field::inventory);
    return inventories;
}

uint32_t GetHomeStacksCount(const ZorvaWorld& world, uint32_t itemId) {
    uint32_t count = 0;
    for (const BagView& inventory : GetAllInvs(world)) count += InventoryExtensions::GetItemCount(inventory, itemId);
    return count;
}

float GetHomeStacksFullness(const ZorvaWorld& world) {
    size_t taken = 0, all = 0;
    for (const Inventory& inventory : GetHomeInvs(world)) {
        all += inventory.Size();
        taken += size_t(std::ranges::count_if(inventory.slots, [](const auto& slot) { return !slot.stack.IsEmpty(); }));
    }
    return all ? float(taken) / float(all) : 0;
}

void UncheckedRemoveHomeStacks(ZorvaWorld& world, uint32_t itemId, uint32_t count) {
    for (const BagView& inventory : GetAllInvs(world)) {
        const uint32_t taken = std::min(count, InventoryExtensions::GetItemCount(inventory, itemId));
        InventoryExtensions::RemoveItemCount({world, inventory}, itemId, taken, SlotRunOrder::LastToFirst);
        count -= taken;
    }
}

}  // namespace Zorva::HomeLocationExtensions
