#pragma once
#include <array>

#include "platform/scene/person.h"
#include "platform/ui/ui.h"

/// Who the player is going to be.
namespace Gallery {
using namespace Platform;

struct Editor {
    std::string name = "Kay";
    bool isFemale = true;
    std::array<int, 4> chosen{1, 0, 0, 2};
    int style = 1;
};

inline constexpr std::array<std::string_view, 4> partNames{"ui.edit_player.face", "ui.edit_player.hair", "ui.equip.armor",
                                                           "ui.edit_player.wear"};
inline constexpr std::array<std::array<Rgba, 6>, 4> partColours{{{0xF6D2B4, 0xE8B48C, 0xC98F66, 0xA06C48, 0x7C5238, 0x5A3A28},
                                                                 {0xE84F9A, 0x46D6C4, 0x3A2A2E, 0xF0C34A, 0x8E5A34, 0xEDEDF2},
                                                                 {0x2FB8A0, 0xC93A5E, 0x7A4FC8, 0xE07A2E, 0x3F7FD0, 0xD8DEE8},
                                                                 {0x2B3A4A, 0x4A3A5E, 0x39424F, 0x5A4636, 0x2F5A50, 0x6A7280}}};

inline void Draw(Ui& ui, Editor& editor) {
    auto popup = ui.FullPopup("editor");
    auto row = ui.Row();
    const auto colour = [&](size_t part) { return partColours[part][size_t(editor.chosen[part])]; };
    if (auto figure = ui.Canvas("figure", Person{.key = editor.isFemale ? "Player/Female" : "Player/Male",
                                                 .tints = {colour(0), colour(1), colour(2), colour(3), {}, uint8_t(editor.style)},
                                                 .time = ui.Time()})) {
    }
    auto panel = ui.Panel("looks");
    ui.Title("title", Tr("ui.edit_player.start_title"));
    if (auto name = ui.Entry("name", editor.name, {.hint = Tr("ui.edit_player.name"), .most = 20}, {.icon = "ui_edit"}))
        editor.name = *name;
    if (auto tabs = ui.Buttons("build")) {
        if (ui.Button("woman", FormatLabel("{0} 1", {Tr("ui.edit_player.sex")}), {.selected = editor.isFemale})) editor.isFemale = true;
        if (ui.Button("man", FormatLabel("{0} 2", {Tr("ui.edit_player.sex")}), {.selected = !editor.isFemale})) editor.isFemale = false;
    }
    for (size_t part = 0; part < 4; ++part) {
        auto row = ui.Row(part);
        ui.Note("name", TrKey(partNames[part]), {.width = 110});
        auto colours = ui.Grid("colours", {.columns = 6});
        for (size_t i = 0; i < 6; ++i)
            if (auto slot =
                    ui.Slot(i, {.colour = partColours[part][i], .look = ElementLook::Plain, .selected = editor.chosen[part] == int(i)});
                slot.tapped)
                editor.chosen[part] = int(i);
    }
    if (auto styles = ui.Buttons("styles"))
        for (int i = 1; i <= 6; ++i)
            if (ui.Button(i, std::to_string(i), {.selected = editor.style == i})) editor.style = i;
    auto buttons = ui.Buttons();
    (void)ui.Button("random", Tr("ui.edit_player.random"));
    (void)ui.Button("done", Tr("ui.edit_player.ready"), {.enabled = !editor.name.empty(), .look = ElementLook::Main});
}
}  // namespace Gallery
