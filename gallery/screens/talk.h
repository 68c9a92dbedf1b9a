#pragma once
#include "gallery/arena.h"
#include "platform/scene/person.h"

/// Someone talks, and the player answers.
namespace Gallery {

struct Talk {
    Arena arena{places[2].second};
    int answer = -1;
};

inline void Draw(Ui& ui, Talk& talk) {
    constexpr std::string_view answers[] = {"task1.6.2", "task1.6.4", "task1.5.4"};
    talk.arena.scene.Draw(ui);
    auto layer = ui.Layer(ScreenLayer::Hud, "talk");
    auto panel = ui.Panel("panel", {.at = Zone::Bottom});
    auto row = ui.Row();
    if (auto face = ui.Canvas("face",
                              Person{.key = "Mobs/Punk_Fem",
                                     .tints = {.style = 6},
                                     .isClose = true,
                                     .seed = 5,
                                     .turn = -18,
                                     .time = ui.Time(),
                                     .feeling = talk.answer == 1 ? Feeling::Angry : Feeling::Smiling},
                              {.width = 300})) {
    }
    auto words = ui.Column("words");
    ui.Title("name", Tr("mob.kay"));
    ui.Text("line", TrKey("task1.5.3"));
    for (int i = 0; i < 3; ++i)
        if (ui.Button(i, TrKey(answers[i]), {.icon = i == 1 ? "ui_coin" : i == 2 ? "ui_exit" : "ui_talk"})) talk.answer = i;
}
}  // namespace Gallery
