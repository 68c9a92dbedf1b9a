#pragma once
#include "gallery/arena.h"

/// What comes between: a question, a reward, a wait.
namespace Gallery {

struct Moment {
    explicit Moment(std::string_view place) : arena(place) {}
    Arena arena;
    int answer = 0;
    float part = 0.62f;
};

inline void DrawQuestion(Ui& ui, Moment& moment) {
    moment.arena.scene.Draw(ui);
    auto ask = ui.Popup("ask");
    ui.Title("title", Tr("ui.popup_confirm_quit"));
    ui.Text("text", Tr("ui.popup_confirm_quit.text"));
    auto answers = ui.Buttons();
    if (ui.Button("no", Tr("ui.cancel_button")) || ask.tapped) moment.answer = 1;
    if (ui.Button("yes", Tr("ui.ok_button"), {.look = ElementLook::Danger})) moment.answer = 2;
}

inline void DrawReward(Ui& ui, Moment& moment) {
    moment.arena.scene.Draw(ui);
    ui.Cover("night", {0x060812, 0.88f}, true);
    auto layer = ui.Layer(ScreenLayer::Popups, "reward");
    auto box = ui.At(Zone::Centre);
    ui.Text("kind", Tr("tooltip.rarity_4"), {.colour = Colour::Legendary});
    ui.Picture("icon", "item_katana", {.colour = Colour::Legendary, .glow = 1, .width = 280});
    ui.Title("name", Tr("bank.pos.set_samurai.name"));
    ui.Note("about", Tr("bank.pos.set_samurai.desc"), {.colour = Colour::Quiet});
    if (ui.Button("take", Tr("ui.get_button"), {.look = ElementLook::Main})) moment.answer = 1;
}

inline void DrawLoading(Ui& ui, Moment& moment) {
    moment.arena.scene.Draw(ui);
    auto layer = ui.Layer(ScreenLayer::Loading, "loading");
    auto foot = ui.Panel("foot", {.at = Zone::Bottom});
    ui.Title("place", Tr("map.trouble.farm1"));
    ui.Text("tip", Tr("tip_15.desc"), {.icon = "ui_info"});
    ui.Bar("part", moment.part, {}, {.colour = Colour::White});
}
}  // namespace Gallery
