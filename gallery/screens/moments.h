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
    ui.Title("title", TrKey("Leave the fight?"));
    ui.Text("text", TrKey("You lose what you have found here, and the district remembers that you ran."));
    auto answers = ui.Buttons();
    if (ui.Button("no", TrKey("Stay")) || ask.tapped) moment.answer = 1;
    if (ui.Button("yes", TrKey("Leave"), {.look = Look::Danger})) moment.answer = 2;
}

inline void DrawReward(Ui& ui, Moment& moment) {
    moment.arena.scene.Draw(ui);
    ui.Cover("night", {0x060812, 0.88f}, true);
    auto layer = ui.Layer(Order::Popups, "reward");
    auto box = ui.At(Zone::Centre);
    ui.Text("kind", TrKey("Legendary find"), {.colour = Colour::Legendary});
    ui.Picture("icon", "item_katana", {.colour = Colour::Legendary, .glow = 1, .width = 280});
    ui.Title("name", TrKey("Blade of the night"));
    ui.Note("about", TrKey("Damage 64. Cuts through armour"), {.colour = Colour::Quiet});
    if (ui.Button("take", TrKey("Take it"), {.look = Look::Main})) moment.answer = 1;
}

inline void DrawLoading(Ui& ui, Moment& moment) {
    moment.arena.scene.Draw(ui);
    auto layer = ui.Layer(Order::Loading, "loading");
    auto foot = ui.Panel("foot", {.at = Zone::Bottom});
    ui.Title("place", "Neon Mile");
    ui.Text("tip", TrKey("Enemies hear you run. Walk, and the first strike is yours."), {.icon = "ui_info"});
    ui.Bar("part", moment.part, {}, {.colour = Colour::White});
}
}  // namespace Gallery
