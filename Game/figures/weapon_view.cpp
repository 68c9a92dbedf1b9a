#include "Game/figures/weapon_view.h"

#include <algorithm>

#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/item_info.h"

namespace Game {
namespace {

constexpr SoundName toRobot = "weapon_impact_robot_rnd", toFlesh = "weapon_impact_flesh_rnd";
constexpr WeaponSound Blade(SoundName swing, SoundName hit) { return {swing, hit, "", toRobot, toFlesh}; }
constexpr WeaponSound Gun(SoundName fire, SoundName reload) { return {"", fire, reload, toRobot, toFlesh}; }

// clang-format off
/// Of two rows of a style the first is for weapons that shoot light.
constexpr WeaponView weapons[] = {
    {WeaponStyle::Fists, false, Arm::None, Blade("fist_whoosh", "fist_hit"), "Fx/Hit_Fists", "", 0.7f},
    {WeaponStyle::Bat, true, Arm::Bat, Blade("bat_whoosh", "stungun_fire_en"), "Fx/Hit_BatLit", "", 2.2f},
    {WeaponStyle::Bat, false, Arm::Bat, Blade("bat_whoosh", "bat_hit"), "Fx/Hit_Bat", "", 2.2f},
    {WeaponStyle::Knife, true, Arm::Knife, Blade("las_katana_whoosh", "las_katana_hit"), "Fx/Hit_KnifeLit", "", 0.6f},
    {WeaponStyle::Knife, false, Arm::Knife, Blade("knife_whoosh", "knife_hit"), "Fx/Hit_Knife", "", 0.6f},
    {WeaponStyle::Sword, true, Arm::Katana, Blade("las_katana_whoosh", "las_katana_hit"), "Fx/Hit_SwordLit", "", 1.4f},
    {WeaponStyle::Sword, false, Arm::Katana, Blade("katana_whoosh", "katana_hit"), "Fx/Hit_Sword", "", 1.4f},
    {WeaponStyle::Knuckles, true, Arm::Knuckles, Blade("fist_whoosh", "stungun_fire_en"), "Fx/Hit_KnucklesLit", "", 1.2f},
    {WeaponStyle::Knuckles, false, Arm::Knuckles, Blade("fist_whoosh", "knuckle_hit"), "Fx/Hit_Knuckles", "", 1},
    {WeaponStyle::Pistol, true, Arm::Pistol, Gun("pistol_fire_en", "pistol_reload"), "Fx/Hit_Bolt", "Fx/Shot_PistolLit", 0.8f},
    {WeaponStyle::Pistol, false, Arm::Pistol, Gun("pistol_fire", "pistol_reload"), "Fx/Hit_Bullet", "Fx/Shot_Pistol", 0.9f, "shell_pistol_rnd", 1},
    {WeaponStyle::Rifle, true, Arm::Rifle, Gun("autorifle_fire_en", "autorifle_reload"), "Fx/Hit_Bolt", "Fx/Shot_RifleLit", 1.1f},
    {WeaponStyle::Rifle, false, Arm::Rifle, Gun("autorifle_fire", "autorifle_reload"), "Fx/Hit_Bullet", "Fx/Shot_Rifle", 1.3f, "shell_pistol_rnd", 3},
    {WeaponStyle::Shotgun, true, Arm::Shotgun, Gun("shotgun_fire_en", "shotgun_reload"), "Fx/Hit_Pellets", "Fx/Shot_ShotgunLit", 2.4f},
    {WeaponStyle::Shotgun, false, Arm::Shotgun, Gun("shotgun_fire", "shotgun_reload"), "Fx/Hit_Pellets", "Fx/Shot_Shotgun", 2.6f, "shell_shotgun_rnd", 1},
    {WeaponStyle::SMG, true, Arm::Smg, Gun("smg_fire_en", "smg_reload"), "Fx/Hit_Bolt", "Fx/Shot_SMGLit", 0.6f},
    {WeaponStyle::SMG, false, Arm::Smg, Gun("smg_fire", "smg_reload"), "Fx/Hit_Bullet", "Fx/Shot_SMG", 0.6f, "shell_pistol_rnd", 3},
    {WeaponStyle::Sniper, false, Arm::Sniper, Gun("sniper_fire", "autorifle_reload"), "Fx/Hit_Sniper", "Fx/Shot_Sniper", 3, "shell_pistol_rnd", 1},
    {WeaponStyle::BFG, true, Arm::Cannon, {"annihilator_fire", "annihilator_projectile", "annihilator_reload", toRobot, toFlesh}, "Fx/Hit_Cannon", "Fx/Shot_Cannon", 4},
    {WeaponStyle::ColaGun, false, Arm::Cola, {"colagun_fire", "colagun_projectile", "", toRobot, toFlesh}, "Fx/Hit_Cola", "Fx/Shot_Cola", 0.8f},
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
