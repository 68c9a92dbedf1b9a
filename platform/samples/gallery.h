#pragma once
#include "platform/samples/bag.h"
#include "platform/samples/settings.h"

namespace Platform::Samples {

/// Every element in every state, on one screen.
struct Gallery {
    std::string name = "Kay";
    Settings settings;
    Bag bag;
    bool isClosed = false;
};

inline void DrawGallery(Ui& ui, Gallery& gallery) {
    const auto press = [](bool) {};
    auto popup = ui.FullPopup("gallery");
    if (ui.Close()) gallery.isClosed = true;
    auto columns = ui.Row();
    if (auto panel = ui.Panel("buttons")) {
        ui.Title("title", "Buttons", {.icon = "ui_interact"});
        if (auto looks = ui.Grid()) {
            press(ui.Button("normal", "Normal"));
            press(ui.Button("main", "Main", {.look = Look::Main}));
            press(ui.Button("danger", "Danger", {.look = Look::Danger}));
            press(ui.Button("selected", "Selected", {.selected = true}));
            press(ui.Button("off", "Disabled", {.enabled = false}));
            press(ui.Button("plain", "Plain", {.look = Look::Plain}));
        }
        press(ui.Button("held", "Pressed", {.look = Look::Main}));
        press(ui.Button("buy", "Buy", {.look = Look::Main, .price = {.amount = 250}}));
        press(ui.Button("dear", "Buy", {.badge = "new", .price = {.amount = 9900, .icon = "ui_gold", .isAffordable = false}}));
        press(ui.Button("long", "Ein sehr langer Knopf, der umbricht und dann kleiner wird", {.icon = "ui_bell"}));
        auto icons = ui.Row("icons");
        press(ui.Button(Icon("ui_journal"), {.badge = 2}));
        press(ui.Button(Icon("ui_map"), {.selected = true}));
        press(ui.Button(Icon("ui_shop"), {.enabled = false}));
        press(ui.Held(Icon("ui_reload"), {.wait = {1.2f, 2}}));
        press(ui.Held(Icon("ui_superhit"), {.tutor = "superhit"}));
    }
    if (auto panel = ui.Panel("words")) {
        ui.Title("title", "Words");
        ui.Text("english", "The charger refills your implants. It needs eight hours.");
        ui.Text("russian", "Зарядное устройство восполняет импланты.");
        ui.Text("korean", "충전기는 임플란트를 다시 채웁니다. 여덟 시간이 걸립니다.");
        ui.Text("japanese", "充電器はインプラントを補充します。八時間かかります。");
        ui.Note("latin", "A note is smaller: ÄÖÜß éèêç ñ¿¡ ãõ àìòù €");
        ui.Text("marks", Marked{"<b>Bold</b>, <color=#FFC67B>warm</color>, <s>1 250</s> 990"});
        ui.Text("nick", "A name: <b>X</b>", {.icon = "ui_tess"});
        ui.Text("bad", "Not enough room", {.colour = Colour::Bad, .icon = "ui_info"});
        ui.Bar("health", {0.6f, 0.85f, 0.3f}, "60 / 100", {.colour = Colour::Health, .icon = "ui_hp"});
        ui.Cells("charge", 3, 6, {.colour = Colour::Charge, .icon = "ui_charge"});
        if (auto name = ui.Entry("name", gallery.name, {.hint = "Your name", .most = 20})) gallery.name = *name;
    }
    auto panel = ui.Panel("values");
    ui.Title("title", "Values");
    Settings& settings = gallery.settings;
    if (auto isOn = ui.Switch("on", "Vibration", settings.isVibrating, {.icon = "ui_vibration"})) settings.isVibrating = *isOn;
    if (auto isOn = ui.Switch("off", "Simple graphics", settings.isSimple)) settings.isSimple = *isOn;
    if (auto volume = ui.Slider("sounds", "Sounds", settings.sounds, {.icon = "ui_volume"})) settings.sounds = *volume;
    constexpr std::string_view units[] = {"km/h", "mph"};
    if (auto unit = ui.Choice("speed", "Speed", units, settings.speedUnit, {.icon = "ui_speed"})) settings.speedUnit = *unit;
    if (auto slots = ui.Grid("slots"))
        for (size_t i = 0; i < 8; ++i) ui.Show(i, i < 6 ? gallery.bag.slots[i] : gallery.bag.worn[i - 4]);
    auto card = ui.Card("card", {.selected = true});
    ui.Text("name", "A job for Kay", {.icon = "ui_quest"});
    ui.Note("goal", "Bring the gun barrels");
}

}  // namespace Platform::Samples
