#pragma once
#include "platform/ui/ui.h"

namespace Platform::Samples {

/// What lies over the arena: bars in the corners, a stick and a fan of buttons that are held.
struct Hud {
    int health = 74, level = 14, newTasks = 2;
    bool hasEnemy = true, isAttacking = false, isReloading = false;
    int attacks = 0, itemsUsed = 0;
    Vec2 intent;
    std::string_view opened;
};

inline void DrawHud(Ui& ui, Hud& hud) {
    auto layer = ui.Layer(ScreenLayer::Hud, "hud");
    if (auto corner = ui.At(Zone::BottomLeft)) hud.intent = ui.Stick("dpad", 34);
    if (auto self = ui.At(Zone::TopLeft)) {
        ui.Bar("health", {float(hud.health) / 100, 0.9f, 0.3f}, FormatLabel("{0} / {1}", {hud.health, 100}),
               {.colour = Colour::Health, .icon = "ui_hp"});
        ui.Bar("toxicity", 0.22f, {}, {.colour = Colour::Toxin, .icon = "ui_toxin"});
        ui.Cells("charge", 3, 5, {.colour = Colour::Charge, .icon = "ui_charge"});
        auto buffs = ui.Row("buffs");
        ui.Picture(0, "buff_heal", {.colour = Colour::Health});
        ui.Picture(1, "buff_food", {.colour = Colour::Food, .tip = "You work better after a meal."});
        ui.Picture(2, "buff_shield", {.colour = Colour::Charge, .wait = {3, 8}});
    }
    if (hud.hasEnemy)
        if (auto enemy = ui.At(Zone::Top, "enemy")) {
            ui.Text("name", "Punk", {.colour = Colour::Rare});
            ui.Bar("health", 0.32f, {}, {.colour = Colour::Health});
        }
    if (auto corner = ui.At(Zone::TopRight)) {
        auto menu = ui.Row("menu");
        if (ui.Button(Icon("ui_journal"), {.badge = hud.newTasks})) hud.opened = "journal";
        if (ui.Button(Icon("ui_inventory"))) hud.opened = "inventory";
        if (ui.Button(Icon("ui_map"))) hud.opened = "map";
        if (ui.Button(Icon("ui_settings"))) hud.opened = "settings";
    }
    if (auto actions = ui.Fan("actions")) {
        const bool isAttacking = ui.Held("attack", 7, {.icon = "item_kin_pistol_2"});
        hud.attacks += isAttacking && !hud.isAttacking;
        hud.isAttacking = isAttacking;
        (void)ui.Held(Icon("ui_interact"), {.selected = true});
        hud.isReloading = ui.Held(Icon("ui_reload"), {.wait = {1.2f, 2}});
        (void)ui.Held(Icon("ui_superhit"));
        (void)ui.Held(Icon("ui_cast"), {.enabled = false});
        if (ui.Button("medkit", 3, {.icon = "item_medkit"})) ++hud.itemsUsed;
    }
    if (auto foot = ui.At(Zone::Bottom)) ui.Bar("experience", 0.36f, Tr("ui.level", hud.level), {.colour = Colour::Warm});
}

}  // namespace Platform::Samples
