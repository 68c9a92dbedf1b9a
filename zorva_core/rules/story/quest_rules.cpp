#include "zorva_core/rules/story/quest_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/rules/story/goal_processor.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/quest.h"
#include "zorva_core/spaces/quest_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/tracker.h"

namespace Zorva::QuestExtensions {
namespace {

/// With the chapter goes whether the player gets its paid rewards.
void ReportQuest(ZorvaWorld& world, std::string_view group, std::string_view action, uint32_t id, const Entity<QuestInfo>& chapter) {
    const auto* premium = world.me().Get(User::questPremium);
    const bool isPaid = premium && UserExtensions::HasTier(*premium, chapter[QuestInfo::tier].value);
    Report(world, {.group = group, .action = action, .target = int32_t(id), .value = int(isPaid)});
}

bool IsChapterCompleted(const ZorvaWorld& world, const Entity<Quest>& chapter) {
    for (const auto& quest : world.quests)
        if (world.refs.quests[quest.Id()][QuestInfo::parent].id == chapter.Id() && !quest.Has(Quest::completed)) return false;
    return true;
}

}  // namespace

bool IsChapter(const ZorvaWorld& world, const Entity<Quest>& quest) { return world.refs.quests[quest.Id()].Has(QuestInfo::chapter); }

const Entity<Quest>& GetTracked(const ZorvaWorld& world) {
    for (const auto& [quest, tracked] : world.quests.With(Quest::tracked)) return quest;
    return Entity<Quest>::Nobody();
}

void CountGoals(ZorvaWorld& world) {
    for (auto [quest, active, progress] : world.quests.With(Quest::active, Quest::progress))
        if (const auto* goal = world.refs.quests[quest.Id()].Get(QuestInfo::goal))
            if (const uint32_t more = GoalProcessor::Count(world, *goal)) quest.Set(Quest::progress, {progress.count + more});
}

void CompleteQuests(ZorvaWorld& world) {
    for (auto [quest, active, progress] : world.quests.With(Quest::active, Quest::progress)) {
        const auto& info = world.refs.quests[quest.Id()];
        if (quest.Has(Quest::completed) || !info.Has(QuestInfo::goal) || progress.count < info[QuestInfo::goal].count) continue;
        quest.Remove(Quest::active, Quest::progress).Ensure(Quest::completed);
        if (!info.Has(QuestInfo::parent)) continue;
        ReportQuest(world, "quest", "finish", quest.Id(), world.refs.quests[info[QuestInfo::parent].id]);
        world.events.Add(Event::questCompleted, {quest.Id()});
    }
}

void FinishChapters(ZorvaWorld& world) {
    for (auto [chapter, active] : world.quests.With(Quest::active)) {
        if (!IsChapter(world, chapter) || chapter.Has(Quest::completed) || !IsChapterCompleted(world, chapter)) continue;
        chapter.Remove(Quest::active).Ensure(Quest::completed);
        ReportQuest(world, "chapter", "done", chapter.Id(), world.refs.quests[chapter.Id()]);
        world.events.Add(Event::questCompleted, {chapter.Id()});
    }
}

void StartChapter(ZorvaWorld& world) {
    for (const auto& [info, chapter] : world.refs.quests.With(QuestInfo::chapter)) {
        if (world.quests[info.Id()] || (chapter.prev && !world.quests[chapter.prev].Has(Quest::completed))) continue;
        auto& opened = world.quests.Ensure(info.Id());
        if (info.Has(QuestInfo::fakeChapter)) return;  // it only says that there will be more
        opened.Ensure(Quest::active);
        ReportQuest(world, "chapter", "start", info.Id(), info);
        for (const auto& [quest, parent] : world.refs.quests.With(QuestInfo::parent))
            if (parent.id == info.Id()) world.quests.Ensure(quest.Id()).Ensure(Quest::active).Set(Quest::progress, {0});
        return;
    }
}

void TrackQuest(ZorvaWorld& world) {
    const Entity<Quest>* next = nullptr;
    for (const auto& quest : world.quests) {
        const auto& info = world.refs.quests[quest.Id()];
        if (!info || info.Has(QuestInfo::chapter) || quest.Has(Quest::completed)) continue;
        const bool hasMoved = quest.IsChanged(Quest::progress);
        if (!next || hasMoved) next = &quest;
        if (hasMoved) break;
    }
    for (auto& quest : world.quests) quest.Set(Quest::tracked, &quest == next);
}

}  // namespace Zorva::QuestExtensions
