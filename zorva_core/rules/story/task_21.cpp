#include "zorva_core/rules/story/goal.h"
#include "zorva_core/rules/story/tome_rules.h"

/// The player reads a page that he was given.
namespace Zorva {
namespace {

uint32_t HasRead(Goal& goal) {
    constexpr uint32_t tome = 8, page = 1;
    return TomeExtensions::GetPageState(goal.world.tomes[tome], page) != TomePageState::NotRead;
}

}  // namespace

extern const GoalRows task21 = {{.kind = GoalKind::Task21_Step1, .measure = HasRead}};

}  // namespace Zorva
