#include "zorva_core/rules/story/talks.h"
#include "zorva_core/rules/story/tome_rules.h"

/// The player reads a page that he was given.
namespace Zorva {
namespace {

uint32_t HasRead(Goal& goal) {
    constexpr uint32_t tome = 8, page = 1;
    const bool hasRead = TomeExtensions::GetPageState(goal.world.tomes[tome], page) != TomePageState::NotRead;
    if (!hasRead) GiveAgain(goal, "tome_8_page_1");
    return hasRead;
}

}  // namespace

extern const GoalRows task21 = {{.kind = GoalKind::Task21_Step1, .measure = HasRead}};

}  // namespace Zorva
