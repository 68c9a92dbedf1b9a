#pragma once
#include "zorva_core/world/world.h"

/// Small aims beside the story, in chapters: one opens with all its quests as soon as the one before it is finished.
namespace Zorva::QuestExtensions {

bool IsChapter(const ZorvaWorld& world, const Entity<Quest>& quest);
/// The quest of which the player is reminded: the one that moved last. There may be none.
const Entity<Quest>& GetTracked(const ZorvaWorld& world);

/// These follow each other, so that one last deed ends a quest and its chapter and opens the next one at once.
void CountGoals(ZorvaWorld& world);
void CompleteQuests(ZorvaWorld& world);
void FinishChapters(ZorvaWorld& world);
/// One at a time.
void StartChapter(ZorvaWorld& world);
void TrackQuest(ZorvaWorld& world);

}  // namespace Zorva::QuestExtensions
