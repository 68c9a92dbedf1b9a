#pragma once
#include <vector>

#include "platform/ui/ui.h"

/// What there is to do, and what the player has learned.
namespace Gallery {
using namespace Platform;

struct Task {
    std::string_view icon, name, place;
    int done = 0, all = 1;
    bool isNew = false;
};

struct Journal {
    std::vector<Task> tasks{{"ui_quest", "A crate for Nova", "Docks", 1, 3, true},
                            {"ui_talk", "Old friends", "Old Town", 2, 4},
                            {"ui_weapon", "Clean up the yard", "Neon Mile", 7, 10},
                            {"ui_delivery", "Hot pizza", "The Heights", 0, 1},
                            {"ui_hack", "Blind the cameras", "Docks", 2, 5}};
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
        ui.Title("title", TrKey("Tasks"));
        for (size_t i = 0; i < journal.tasks.size(); ++i) {
            const Task& task = journal.tasks[i];
            auto card = ui.Card(i, {.badge = task.isNew ? TrKey("NEW") : Label(), .selected = journal.chosen == i});
            if (card.tapped) journal.chosen = i;
            ui.Text("name", TrKey(task.name), {.icon = task.icon});
            ui.Bar("done", float(task.done) / float(task.all), FormatLabel("{0} / {1}", {task.done, task.all}), {.colour = Colour::Warm});
        }
    }
    auto panel = ui.Panel("task");
    const Task& task = journal.tasks[journal.chosen];
    ui.Title("name", TrKey(task.name));
    ui.Note("place", TrKey(task.place), {.icon = "ui_loc"});
    ui.Text("about", TrKey("Nova wants what lies in a container at pier 9. The guards change at midnight: that is your chance."));
    ui.Text(1, TrKey("Find out which container it is"), {.colour = Colour::Quiet, .icon = "ui_use"});
    ui.Text(2, TrKey("Get past the guards"), {.icon = "ui_next"});
    ui.Text(3, TrKey("Bring the crate to Nova"), {.colour = Colour::Quiet, .icon = "ui_next"});
    ui.Space();
    ui.Note("reward", TrKey("Reward"));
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
    (void)ui.Button("drop", TrKey("Give up"));
    (void)ui.Button("show", TrKey("Show the way"), {.look = Look::Main});
}

struct Perks {
    int points = 2, chosen = 12;
    bool isClosed = false;
};

inline void Draw(Ui& ui, Perks& perks) {
    constexpr std::string_view tabs[] = {"ui_inventory", "ui_journal", "ui_perks", "ui_map", "ui_tops"};
    constexpr std::pair<std::string_view, Rgba> branches[] = {
        {"Head", Colour::Charge}, {"Body", Colour::Health}, {"Arms", Colour::Warm}, {"Street", Colour::Epic}};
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
        ui.Title("title", TrKey("Perks"));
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
    ui.Title("name", TrKey("Quick hands"));
    if (auto head = ui.Row("head")) {
        ui.Picture("icon", "ui_reload", {.colour = Colour::Warm, .width = 110});
        ui.Text("about", TrKey("You reload a third faster, also while you run."));
    }
    ui.Note("now", TrKey("Reload: 2.1 s"), {.icon = "ui_timer"});
    ui.Note("then", TrKey("With this perk: 1.4 s"), {.colour = Colour::Good, .icon = "ui_up"});
    ui.Space();
    ui.Note("points", TrKey("You have {0} points", perks.points), {.icon = "ui_star"});
    auto buttons = ui.Buttons();
    (void)ui.Button("learn", TrKey("Learn"), {.look = Look::Main, .price = {1, "ui_star"}});
}
}  // namespace Gallery
