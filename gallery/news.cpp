#include "Game/Popups/journal/goal_panel.h"
#include "Game/scenes/banners.h"
#include "gallery/arena.h"
#include "gallery/exhibit.h"
#include "gallery/host.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/rules/story/quest_rules.h"
#include "zorva_core/rules/story/task_rules.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Gallery {

/// What the player has just reached, and what he is to do next.
std::vector<Exhibit> News() {
    using namespace Game;
    const auto host = std::make_shared<PlayedHost>();
    static const auto street = std::make_shared<Arena>(places[0].second);
    auto& world = WorldOf(host->core);
    constexpr uint32_t story = 5, mission = 104;
    for (const uint32_t task : {story, mission}) TaskExtensions::EnsureStartedComps(world, task);
    world.tasks[mission]
        .Set(Zorva::Task::mission, {.finishTick = world.currentTick + 9000})
        .Set(Zorva::Task::contract, {.targetMobId = world.refs.mobs.FindByName("punk").Id(), .nameIndex = 1});
    for (const uint32_t task : {story, mission}) TaskExtensions::SetTracked(world, world.tasks[task]);
    world.tasks.Ensure(3).Ensure(Zorva::Task::completed);
    QuestExtensions::StartChapter(world);
    QuestExtensions::TrackQuest(world);

    std::vector<Exhibit> all{{.name = "goals", .draw = [host](Ui& ui) {
                                  street->scene.Draw(ui);
                                  auto corner = ui.At(Zone::TopLeft);
                                  Draw(ui, *host->app.flow.goals);
                              }}};
    const auto hang = [&](std::string name, const auto& tell) {
        all.push_back({.name = "banner_" + std::move(name), .draw = [host, tell](Ui& ui) {
                           street->scene.Draw(ui);
                           Draw(ui, tell(host->core.world()), 1.5f);
                       }});
    };
    world.me().Edit(User::growth)->level = 15;
    const uint32_t me = world.MyAgent().Id(), quest = QuestExtensions::GetTracked(world).Id();
    hang("level", [me](const ZorvaWorld& seen) { return TellLevelUp(seen, {me}); });
    hang("task_begun", [](const ZorvaWorld& seen) { return TellTaskStarted(seen, {story}); });
    hang("task_done", [](const ZorvaWorld& seen) { return TellTaskCompleted(seen, {story}); });
    hang("round", [](const ZorvaWorld& seen) { return TellArenaRound(seen, {3}); });
    hang("quest_done", [quest](const ZorvaWorld& seen) { return TellQuestCompleted(seen, {quest}); });
    return all;
}

}  // namespace Gallery
