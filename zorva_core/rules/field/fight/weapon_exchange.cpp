/*
 * Handles two moments when the weapon in hand changes between blows. Replace acts on the user's
 * weaponExchange mark and swaps in a sound weapon from a quick slot; InterruptReload looks at a
 * drag command and stops a reload that it would disturb.
 */
#include "zorva_core/rules/field/fight/weapon_exchange.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/rules/inventory/drag_utils.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
namespace {

constexpr auto weaponSlot = size_t(EquipSlotIndex::Weapon);

bool TryExchange(const ZorvaRefsWorld& refs, Bag equipment, size_t quickSlot) {
    // Both are copies, since the first Set overwrites the slot that the second still needs. The
    // broken weapon ends up in the quick slot and is not lost.
    const InventoryStack spare = equipment[quickSlot], broken = equipment[weaponSlot];
    const auto& item = refs.ItemOf(spare);
    if (spare.IsEmpty() || !item.Has(ItemInfo::weapon) || (item.Has(ItemInfo::durable) && spare.durability == 0)) return false;
    equipment.Set(quickSlot, broken);
    equipment.Set(weaponSlot, spare);
    return true;
}

}  // namespace

void WeaponExchange::Replace(Arena& field) {
    auto& me = field.world.me();
    auto& agent = field.world.MyAgent();
    if (!me.Has(User::weaponExchange) || !agent.Has(Field::activity, Field::equipment)) return;
    const ActivityType activity = agent[Field::activity].type;
    // Leaves the mark in place, so that the exchange is tried again once the attack is over.
    if (activity == ActivityType::Attack) return;
    if (activity == ActivityType::Move)
        for (const auto quick : {EquipSlotIndex::Quick1, EquipSlotIndex::Quick2})
            if (TryExchange(field.world.refs, Bag(agent, Field::equipment), size_t(quick))) break;
    // Goes even if no spare was found or the activity was neither Move nor Attack: one mark gives
    // one try.
    me.Remove(User::weaponExchange);
}

void WeaponExchange::InterruptReload(ZorvaWorld& world, const Input::DragItem& command) {
    auto& agent = world.MyAgent();
    if (agent[Field::activity].type != ActivityType::Reload) return;
    const auto [source, destination] = DragUtils::UnpackDragMode(command.mode);
    const auto from = DragUtils::DecodeSlot(world, source, command.srcSlot, command.target);
    const auto to = DragUtils::DecodeSlot(world, destination, command.dstSlot, command.target);
    // The index alone would not do, as other containers have a slot of that number too.
    const auto isWeapon = [](const InventorySlot& slot) { return slot.Container().Is(User::equipment) && slot.Index() == weaponSlot; };
    if (from && to && (isWeapon(from) || isWeapon(to))) AgentExtensions::StopActivity(agent);
}

}  // namespace Zorva
