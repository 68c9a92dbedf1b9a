#pragma once
#include "gallery/arena.h"

/// The game's name over the living street, then the main menu.
namespace Gallery {

struct Start {
    Arena arena{places[0].second};
    bool isMenu = false;
};

inline void DrawMenu(Ui& ui) {
    if (auto purse = ui.At(Zone::TopRight)) {
        auto row = ui.Row();
        ui.Text("coins", 12450, {.colour = Colour::Coin, .icon = "ui_coin"});
        ui.Text("creds", 340, {.colour = Colour::Cred, .icon = "ui_gold"});
    }
    auto menu = ui.Panel("menu", {.at = Zone::Left});
    ui.Title("game", "ZORVA", {.look = ElementLook::Main});
    (void)ui.Button("play", Tr("ui.menu.start"), {.icon = "ui_run", .look = ElementLook::Main});
    (void)ui.Button("character", Tr("ui.edit_player.title"), {.icon = "ui_face"});
    (void)ui.Button("bank", Tr("ui.computer.market"), {.badge = 2, .icon = "ui_shop"});
    (void)ui.Button("tops", Tr("ui.lb.title"), {.icon = "ui_tops"});
    (void)ui.Button("settings", Tr("ui.settings"), {.icon = "ui_settings"});
    ui.Note("version", Tr("ui.progress.data", "Kay", 14, "#85F0D1"));
}

inline void Draw(Ui& ui, Start& start) {
    start.arena.scene.Draw(ui);
    auto layer = ui.Layer(ScreenLayer::Hud, "start");
    if (start.isMenu) return DrawMenu(ui);
    if (auto head = ui.Panel("head", {.at = Zone::Top})) ui.Title("game", "ZORVA", {.look = ElementLook::Main});
    auto foot = ui.At(Zone::Bottom, "foot");
    if (ui.Button("start", Tr("ui.menu.start"), {.look = ElementLook::Main})) start.isMenu = true;
}
}  // namespace Gallery
