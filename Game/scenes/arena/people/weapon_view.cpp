#include "Game/scenes/arena/people/weapon_view.h"

#include <algorithm>

#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/item_info.h"

namespace Game {
namespace {

constexpr SoundName toRobot = "weapon_impact_robot_rnd", toFlesh = "weapon_impact_flesh_rnd";
constexpr WeaponSound Blade(SoundName hit) { return {"fist_whoosh", hit, "", toRobot, toFlesh}; }
constexpr WeaponSound Gun(SoundName fire, SoundName reload) { return {"", fire, reload, toRobot, toFlesh}; }

// clang-format off
/// Of two rows of a style the first is for weapons that shoot light.
constexpr WeaponView weapons[] = {
    {WeaponStyle::Fists, false, Arm::None, Blade("fist_hit")},
    {WeaponStyle::Bat, false, Arm::Bat, Blade("bat_hit")},
    {WeaponStyle::Knife, false, Arm::Knife, Blade("knife_hit")},
    {WeaponStyle::Sword, false, Arm::Katana, Blade("las_katana_hit")},
    {WeaponStyle::Knuckles, true, Arm::Knuckles, Blade("stungun_fire_en")},
    {WeaponStyle::Knuckles, false, Arm::Knuckles, Blade("knuckle_hit")},
    {WeaponStyle::Pistol, true, Arm::Pistol, Gun("pistol_fire_en", "pistol_reload")},
    {WeaponStyle::Pistol, false, Arm::Pistol, Gun("pistol_fire", "pistol_reload"), "shell_pistol_rnd", 1},
    {WeaponStyle::Rifle, true, Arm::Rifle, Gun("autorifle_fire_en", "autorifle_reload")},
    {WeaponStyle::Rifle, false, Arm::Rifle, Gun("autorifle_fire", "autorifle_reload"), "shell_pistol_rnd", 3},
    {WeaponStyle::Shotgun, true, Arm::Shotgun, Gun("shotgun_fire_en", "shotgun_reload")},
    {WeaponStyle::Shotgun, false, Arm::Shotgun, Gun("shotgun_fire", "shotgun_reload"), "shell_shotgun_rnd", 1},
    {WeaponStyle::SMG, false, Arm::Smg, Gun("smg_fire", "smg_reload"), "shell_pistol_rnd", 3},
    {WeaponStyle::Sniper, false, Arm::Sniper, Gun("autorifle_fire", "autorifle_reload"), "shell_pistol_rnd", 1},
    {WeaponStyle::BFG, true, Arm::Cannon, {"annihilator_fire", "annihilator_projectile", "annihilator_reload", toRobot, toFlesh}},
    {WeaponStyle::ColaGun, false, Arm::Cola, {"colagun_fire", "colagun_projectile", "", toRobot, toFlesh}},
};
// clang-format on

}  // namespace

const WeaponView& WeaponViewOf(const Entity<ItemInfo>& weapon) {
    const auto& design = weapon[ItemInfo::weapon];
    const bool isLit = design.cause == WeaponCause::Energy || design.cause == WeaponCause::Laser;
    const auto* found =
        std::ranges::find_if(weapons, [&](const WeaponView& view) { return view.style == design.style && (isLit || !view.isLit); });
    if (found == std::end(weapons)) found = std::ranges::find(weapons, design.style, &WeaponView::style);  // of the other kind
    return found == std::end(weapons) ? weapons[0] : *found;
}

}  // namespace Game
