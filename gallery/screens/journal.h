#pragma once
#include <string>
#include <vector>

#include "platform/ui/ui.h"

/// What there is to do, and what the player has learned.
namespace Gallery {
using namespace Platform;

struct Task {
    std::string_view icon, term, place;
    int done = 0, all = 1;
    bool isNew = false;

    std::string Term(std::string_view part) const { return std::string(term).append(part); }
};

struct Journal {
    std::vector<Task> tasks{{"ui_quest", "task.9.", "map.task9", 1, 3, true},
                            {"ui_talk", "task.11.", "map.task11", 2, 3},
                            {"ui_weapon", "task.3.", "map.task3", 2, 3},
                            {"ui_delivery", "task.8.", "map.task8", 0, 3},
                            {"ui_hack", "task.5.", "map.task4", 1, 3}};
    size_t chosen = 0;
    bool isClosed = false;
};

inline void Draw(Ui& ui, Journal& journal) {
    constexpr std::string_view tabs[] = {"ui_inventory", "ui_journal", "ui_perks", "ui_map", "ui_tops"};
    auto popup = ui.FullPopup("journal");
    if (ui.Close()) journal.isClosed = true;
    auto row = ui.Row();
    (void)ui.Tabs("tabs", tabs, 1);
    if (auto list = ui.Panel("tasks")) {
        ui.Title("title", Tr("ui.tasks"));
        for (size_t i = 0; i < journal.tasks.size(); ++i) {
            const Task& task = journal.tasks[i];
            auto card = ui.Card(i, {.badge = task.isNew ? Tr("bank.badge.new.name") : Label(), .selected = journal.chosen == i});
            if (card.tapped) journal.chosen = i;
            ui.Text("name", TrKey(task.Term("name")), {.icon = task.icon});
            ui.Bar("done", float(task.done) / float(task.all), FormatLabel("{0} / {1}", {task.done, task.all}), {.colour = Colour::Warm});
        }
    }
    auto panel = ui.Panel("task");
    const Task& task = journal.tasks[journal.chosen];
    ui.Title("name", TrKey(task.Term("name")));
    ui.Note("place", TrKey(task.place), {.icon = "ui_loc"});
    ui.Text("about", TrKey(task.Term("desc")));
    ui.Text(1, TrKey(task.Term("goal") + ".1"), {.colour = Colour::Quiet, .icon = "ui_use"});
    ui.Text(2, TrKey(task.Term("goal") + ".2"), {.icon = "ui_next"});
    ui.Text(3, TrKey(task.Term("goal") + ".3"), {.colour = Colour::Quiet, .icon = "ui_next"});
    ui.Space();
    ui.Note("reward", Tr("ui.tasks.reward"));
    if (auto rewards = ui.Grid("rewards")) {
        if (auto slot = ui.Slot(0, {.colour = Colour::Rare})) ui.Picture("icon", "item_gun");
        if (auto slot = ui.Slot(1)) {
            ui.Picture("icon", "item_medkit");
            ui.Note("count", 3, {.at = Zone::BottomRight});
        }
        if (auto slot = ui.Slot(2)) {
            ui.Picture("icon", "ui_coin", {.colour = Colour::Coin});
            ui.Note("count", 450, {.at = Zone::BottomRight});
        }
    }
    auto buttons = ui.Buttons();
    (void)ui.Button("drop", Tr("ui.decline_button"));
    (void)ui.Button("show", Tr("ui.tasks.track"), {.look = ElementLook::Main});
}

struct Perks {
    int points = 2, chosen = 12;
    bool isClosed = false;
};

inline void Draw(Ui& ui, Perks& perks) {
    constexpr std::string_view tabs[] = {"ui_inventory", "ui_journal", "ui_perks", "ui_map", "ui_tops"};
    constexpr std::pair<std::string_view, Rgba> branches[] = {{"ui.equip.speed", Colour::Charge},
                                                              {"ui.inventory.health", Colour::Health},
                                                              {"ui.equip.damage", Colour::Warm},
                                                              {"ui.equip.armor", Colour::Epic}};
    constexpr std::string_view icons[4][5] = {{"ui_eye", "ui_hack", "ui_camera", "ui_cypher", "ui_robot"},
                                              {"ui_hp", "ui_food", "ui_shield", "ui_heal", "ui_fire"},
                                              {"ui_fist", "ui_weapon", "ui_reload", "ui_range", "ui_bomb"},
                                              {"ui_run", "ui_stealth", "ui_talk", "ui_car", "ui_premium"}};
    constexpr int learned[] = {3, 2, 2, 1};
    auto popup = ui.FullPopup("perks");
    if (ui.Close()) perks.isClosed = true;
    auto row = ui.Row();
    (void)ui.Tabs("tabs", tabs, 2);
    if (auto tree = ui.Panel("tree", {.width = 640})) {
        ui.Title("title", Tr("ui.perks.passive"));
        for (int branch = 0; branch < 4; ++branch) {
            ui.Note(branch, TrKey(branches[branch].first), {.colour = branches[branch].second});
            auto chain = ui.Chain(branch + 10);
            for (int i = 0; i < 5; ++i) {
                const int id = branch * 5 + i;
                const Rgba colour = i < learned[branch] ? branches[branch].second : Colour::Normal;
                auto slot = ui.Slot(i, {.colour = colour, .enabled = i <= learned[branch], .selected = perks.chosen == id});
                if (slot.tapped) perks.chosen = id;
                ui.Picture("icon", icons[branch][i], {.colour = i <= learned[branch] ? Colour::White : Colour::Normal});
            }
        }
    }
    auto panel = ui.Panel("perk");
    ui.Title("name", Tr("perk.medkits.name"));
    if (auto head = ui.Row("head")) {
        ui.Picture("icon", "ui_reload", {.colour = Colour::Warm, .width = 110});
        ui.Text("about", Tr("perk.medkits.zero"));
    }
    ui.Note("now", Tr("perk.medkits.desc", 10), {.icon = "ui_timer"});
    ui.Note("then", Tr("perk.medkits.desc", 20), {.colour = Colour::Good, .icon = "ui_up"});
    ui.Space();
    ui.Note("points", Tr("ui.computer.market.level", 14), {.icon = "ui_star"});
    auto buttons = ui.Buttons();
    (void)ui.Button("learn", Tr("ui.capsule.add_button"), {.look = ElementLook::Main, .price = {1, "ui_star"}});
}
}  // namespace Gallery
