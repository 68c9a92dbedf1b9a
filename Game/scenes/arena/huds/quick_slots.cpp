#include "Game/scenes/arena/huds/quick_slots.h"

#include "Game/assets/sprites.h"
#include "Game/figures/paints.h"
#include "Game/language/deny_terms.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/huds/arena_notify.h"
#include "Game/sound/sound_manager.h"
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/rules/player/consume_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

InventorySlot EquipmentSlot(const ArenaScenePresenter& arena, EquipSlotIndex index) {
    return {arena.world.me(), User::equipment, uint32_t(index)};
}

/// The next thing can be eaten a moment after the last one.
Wait WaitOf(const ArenaScenePresenter& arena, const Entity<ItemInfo>& item) {
    constexpr float blockTicks = 5;
    const auto* block = arena.world.me().Get(User::consumeBlock);
    if (!block || !item.Has(ItemInfo::cooledDown)) return {};
    const float ticks = float(block->removeTick - arena.world.currentTick) + arena.flow.core.time().clientRestFrac;
    return {ticks / 10, blockTicks / 10};
}

void TakeInHand(ArenaScenePresenter& arena, const InventorySlot& slot, WeaponStyle style) {
    arena.flow.sound.PlaySound(AttackExtensions::IsMeleeWeapon(style) ? SoundName("equip_armor") : SoundName("equip_weapon"));
    arena.flow.core.ops().DragItem(slot, EquipmentSlot(arena, EquipSlotIndex::Weapon));
}

void Use(ArenaScenePresenter& arena, const InventorySlot& slot, const Entity<ItemInfo>& item) {
    if (const auto* weapon = item.Get(ItemInfo::weapon)) return TakeInHand(arena, slot, weapon->style);
    const CanConsumeResult result = UserExtensions::CanConsume(arena.world, slot);
    if (result == CanConsumeResult::Ok) {
        PlayConsumeSound(arena.flow.sound, item[ItemInfo::consumable].action);
        return arena.flow.core.ops().ConsumeItem(slot);
    }
    const auto term = GetDenyTerm(result);
    if (term.empty() || result == CanConsumeResult::CooledDown) return;  // the button tells that itself
    arena.hud.notify->Show(TrKey(term));
    arena.flow.sound.PlaySound("ui_denied");
}

}  // namespace

void DrawQuickSlot(Ui& ui, ArenaScenePresenter& arena, EquipSlotIndex index) {
    const std::string_view name = index == EquipSlotIndex::Quick1 ? "quick1" : "quick2";
    const InventorySlot slot = EquipmentSlot(arena, index);
    const InventoryStack stack = slot.Stack();
    if (stack.IsEmpty()) {
        const bool isLocked = index == EquipSlotIndex::Quick2 && !UserExtensions::IsQuickSlot2Available(arena.world.me());
        const Label level = isLocked ? Label(Tr("ui.level", 15)) : Label();
        (void)ui.Button(name, level, {.alpha = 0.3f, .icon = isLocked ? "ui_lock" : "ui_notify_pocket", .sound = ""});
        return;
    }
    const auto& item = arena.world.refs.ItemOf(stack);
    const std::string& icon = GetIconName(item);
    const Paints paints = GetEquipPaint(arena.world.refs.colors, stack.color);
    const Label count = item.Has(ItemInfo::stackable) ? Label(stack.count) : Label();
    const Style style{.colour = paints.major,
                      .icon = icon,
                      .second = item.Has(ItemInfo::weapon) ? paints.minor : Colour::Normal,
                      .sound = "",
                      .tutor = index == EquipSlotIndex::Quick1 ? "QuickSlotTutor" : "",
                      .wait = WaitOf(arena, item)};
    if (ui.Button(name, count, style)) Use(arena, slot, item);
}

}  // namespace Game
