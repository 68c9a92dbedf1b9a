#pragma once
#include <cmath>

#include "platform/samples/bag.h"
#include "platform/samples/settings.h"

namespace Platform::Samples {

/// Every element in every state. A wide screen shows all panels at once, others a few of them.
struct Gallery {
    std::string name = "Kay";
    Settings settings;
    Bag bag;
    int first = 0;
    bool isClosed = false;
};

/// What is only looked at here.
inline void Ignore(bool) {}

inline void DrawButtons(Ui& ui) {
    ui.Title("title", TrKey("Buttons"), {.icon = "ui_interact"});
    if (auto looks = ui.Grid()) {
        Ignore(ui.Button("normal", TrKey("Normal")));
        Ignore(ui.Button("main", TrKey("Main"), {.look = ElementLook::Main}));
        Ignore(ui.Button("danger", TrKey("Danger"), {.look = ElementLook::Danger}));
        Ignore(ui.Button("selected", TrKey("Selected"), {.selected = true}));
        Ignore(ui.Button("off", TrKey("Disabled"), {.enabled = false}));
        Ignore(ui.Button("refusing", TrKey("Refusing"), {.look = ElementLook::Refusing}));
        Ignore(ui.Button("plain", TrKey("Plain"), {.look = ElementLook::Plain}));
    }
    Ignore(ui.Button("held", TrKey("Pressed"), {.look = ElementLook::Main}));
    Ignore(ui.Button("buy", TrKey("Buy"), {.look = ElementLook::Main, .price = {.amount = 250}}));
    Ignore(ui.Button("dear", TrKey("Buy"), {.badge = "new", .price = {.amount = 9900, .icon = "ui_gold", .isAffordable = false}}));
    Ignore(ui.Button("long", "Ein sehr langer Knopf, der umbricht und dann kleiner wird", {.icon = "ui_bell"}));
    auto icons = ui.Row("icons");
    Ignore(ui.Button(Icon("ui_journal"), {.badge = 2}));
    Ignore(ui.Button(Icon("ui_map"), {.selected = true}));
    Ignore(ui.Button(Icon("ui_shop"), {.enabled = false}));
    Ignore(ui.Held(Icon("ui_reload"), {.wait = {1.2f, 2}}));
    Ignore(ui.Held(Icon("ui_superhit"), {.tutor = "superhit"}));
}

inline void DrawWords(Ui& ui) {
    ui.Title("title", TrKey("Words"));
    ui.Text("english", TrKey("The charger refills your implants. It needs eight hours."));
    ui.Text("russian", "Зарядное устройство восполняет импланты.");
    ui.Text("korean", "충전기는 임플란트를 다시 채웁니다. 여덟 시간이 걸립니다.");
    ui.Text("japanese", "充電器はインプラントを補充します。八時間かかります。");
    ui.Note("latin", "A note is smaller: ÄÖÜß éèêç ñ¿¡ ãõ àìòù €");
    ui.Text("marks", Marked{"<b>Bold</b>, <color=#FFC67B>warm</color>, <s>1 250</s> 990"});
    ui.Text("nick", "A name: <b>X</b>", {.icon = "ui_tess"});
    ui.Text("bad", TrKey("Not enough room"), {.colour = Colour::Bad, .icon = "ui_info"});
    ui.Bar("health", {0.6f, 0.85f, 0.3f}, "60 / 100", {.colour = Colour::Health, .icon = "ui_hp"});
    ui.Cells("charge", 3, 6, {.colour = Colour::Charge, .icon = "ui_charge"});
    if (auto values = ui.Grid("values")) {
        DrawValue(ui, Tr("ui.equip.damage"), 18, "ui_damage");
        DrawValue(ui, Tr("ui.equip.speed"), 3.5f, "ui_run");
    }
}

inline void DrawValues(Ui& ui, Gallery& gallery) {
    constexpr std::string_view units[] = {"km/h", "mph"};
    Settings& settings = gallery.settings;
    ui.Title("title", TrKey("Values"));
    if (auto isOn = ui.Switch("on", TrKey("Vibration"), settings.isVibrating, {.icon = "ui_vibration"})) settings.isVibrating = *isOn;
    if (auto isOn = ui.Switch("off", TrKey("Simple graphics"), settings.isSimple)) settings.isSimple = *isOn;
    Ignore(ui.Switch("locked", TrKey("Notifications"), true, {.enabled = false, .icon = "ui_bell"}).has_value());
    if (auto volume = ui.Slider("sounds", TrKey("Sounds"), settings.sounds, {.icon = "ui_volume"})) settings.sounds = *volume;
    if (auto part = ui.Slider("count", TrKey("Take"), settings.music, {.badge = int(std::round(settings.music * 10))}))
        settings.music = *part;
    if (auto unit = ui.Choice("speed", TrKey("Speed"), units, settings.speedUnit, {.icon = "ui_speed"})) settings.speedUnit = *unit;
    if (auto name = ui.Entry("name", gallery.name, {.hint = "Your name", .most = 20})) gallery.name = *name;
}

inline void DrawThings(Ui& ui, Gallery& gallery) {
    ui.Title("title", TrKey("Things"));
    if (auto slots = ui.Grid("slots")) {
        for (const size_t i : {0u, 1u, 4u, 5u, 6u}) ui.Show(i, gallery.bag.slots[i]);
        for (const size_t i : {2u, 4u, 7u}) ui.Show(i + 100, gallery.bag.worn[i]);
        if (auto target = ui.Slot("target", {.look = ElementLook::Main})) ui.Picture("hint", "ui_armor");
        if (auto lit = ui.Slot("lit", {.glow = 0.6f})) ui.Picture("icon", "item_pizza");
    }
    if (auto card = ui.Card("task", {.selected = true})) {
        ui.Text("name", TrKey("A job for Kay"), {.icon = "ui_quest"});
        ui.Note("goal", TrKey("Bring the gun barrels"));
    }
    auto offers = ui.Grid("offers");
    for (int i = 0; i < 2; ++i) {
        auto card = ui.Card(i, {.badge = i ? "new" : "", .colour = i ? Colour::Legendary : Colour::Normal});
        ui.Picture("icon", i ? "item_injector" : "item_pizza");
        ui.Text("name", i ? "Injector" : "Pizza");
    }
}

inline void DrawPictures(Ui& ui, Gallery& gallery) {
    ui.Title("title", TrKey("Pictures"));
    if (auto tabs = ui.Row("tabs")) {
        Ignore(ui.Tab("all", TrKey("All"), {.selected = true}));
        Ignore(ui.Tab("new", TrKey("New"), {.badge = 3, .icon = "ui_star"}));
        Ignore(ui.Tab("icon", {}, {.icon = "ui_tops"}));
    }
    ui.Poster("poster", "item_car");
    if (auto buffs = ui.Row("buffs")) {
        ui.Picture(0, "buff_heal", {.colour = Colour::Health});
        ui.Picture(1, "buff_food", {.colour = Colour::Food});
        ui.Picture(2, "buff_shield", {.colour = Colour::Charge, .wait = {3, 8}});
    }
    Ignore(ui.Entry("search", "", {.hint = "Search"}, {.icon = "ui_search"}).has_value());
    if (auto log = ui.Log("log"))
        for (int i = 0; i < 12; ++i) ui.Note(i, FormatLabel("Line {0} of a log", {i + 1}));
    auto buttons = ui.Buttons();
    Ignore(ui.Button("no", Tr("ui.decline_button")));
    Ignore(ui.Button("yes", Tr("ui.accept_button"), {.enabled = !gallery.name.empty(), .look = ElementLook::Main}));
}

inline void DrawHeld(Ui& ui) {
    ui.Title("title", TrKey("Held"));
    if (auto stick = ui.Row("stick")) (void)ui.Stick("dpad", 34);
    ui.Space();
    auto fan = ui.Fan("actions");
    Ignore(ui.Held("attack", 7, {.icon = "item_pistol"}));
    Ignore(ui.Held(Icon("ui_interact"), {.selected = true}));
    Ignore(ui.Held(Icon("ui_reload"), {.wait = {0.7f, 2}}));
    Ignore(ui.Button("medkit", 3, {.icon = "item_medkit"}));
    Ignore(ui.Held(Icon("ui_cast"), {.enabled = false}));
}

inline void DrawGallery(Ui& ui, Gallery& gallery) {
    constexpr std::string_view tabs[] = {"ui_interact", "ui_talk", "ui_settings", "ui_inventory", "ui_camera", "ui_run"};
    auto popup = ui.FullPopup("gallery");
    if (ui.Close()) gallery.isClosed = true;
    auto columns = ui.Row();
    const int count = std::clamp(int(ui.Size().x / 400), 1, 6);
    if (count < 6)
        if (auto tab = ui.Tabs("tabs", tabs, gallery.first)) gallery.first = std::min(*tab, 6 - count);
    for (int i = gallery.first; i < gallery.first + count; ++i) {
        auto panel = ui.Panel(i);
        if (i == 0) DrawButtons(ui);
        if (i == 1) DrawWords(ui);
        if (i == 2) DrawValues(ui, gallery);
        if (i == 3) DrawThings(ui, gallery);
        if (i == 4) DrawPictures(ui, gallery);
        if (i == 5) DrawHeld(ui);
    }
}

}  // namespace Platform::Samples
