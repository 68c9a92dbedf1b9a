#include "zorva_core/rules/story/talks.h"
#include "zorva_core/rules/story/tome_rules.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/refs_world.h"

/// The player reads a page that he was given.
namespace Zorva {
namespace {

/// How many he has read. Until then, the page comes again whenever he has lost it.
uint32_t AwaitReading(Goal& goal) {
    constexpr uint32_t tome = 8, page = 1;
    if (TomeExtensions::GetPageState(goal.world.tomes[tome], page) != TomePageState::NotRead) return 1;
    GiveAgain(goal, goal.world.refs.items.FindByName("tome_8_page_1").Id());
    return 0;
}

}  // namespace

extern const GoalRows task21 = {{.kind = GoalKind::Task21_Step1, .measure = AwaitReading}};

}  // namespace Zorva
