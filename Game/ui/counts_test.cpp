#include "Game/ui/counts.h"

#include <gtest/gtest.h>

#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/spaces/inbox.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/tome.h"
#include "zorva_core/world/test_world.h"

namespace Game {
namespace {

struct CountsTest : Zorva::TestWorld {};

TEST_F(CountsTest, LeaveOutWhatThePlayerCannotSee) {
    world.tasks.Ensure(1).Ensure(Task::unacked).Ensure(Task::active);
    world.tasks.Ensure(2).Ensure(Task::unacked).Ensure(Task::active).Ensure(Task::completed);
    world.tasks.Ensure(3).Ensure(Task::unacked).Ensure(Task::active).Set(Task::step, {7});  // a step that nobody has written
    world.tasks.Ensure(4).Ensure(Task::unacked).Ensure(Task::mission);                      // one that waits somewhere unseen
    world.tasks.Ensure(5).Ensure(Task::unacked).Ensure(Task::mission).Ensure(Task::active);
    world.tasks.Ensure(6).Ensure(Task::unacked);
    EXPECT_EQ(CountNewTasks(world), 3u);
    EXPECT_EQ(CountNewTasks(world, TaskCounterGroup::Active), 2u);
    EXPECT_EQ(CountNewTasks(world, TaskCounterGroup::Mission), 1u);

    world.tomes.Ensure(3).Set(Tome::content, {{1, 0, 2, 1}});
    world.tomes.Ensure(4).Set(Tome::content, {{2, 1}});
    world.tomes.Ensure(5);
    EXPECT_EQ(CountNewPages(world), 3u);
    EXPECT_EQ(CountNewPages(world, 3), 2u);

    world.currentTick = Tick(InboxExtensions::InboxEntityLifetimeInTicks + 100);
    for (const bool isOld : {false, true})
        for (const bool expires : {false, true}) {
            auto& gift = world.inbox.Create().Ensure(Inbox::unacked).Set(Inbox::created, {isOld ? Tick(100) : world.currentTick});
            if (expires) gift.Ensure(Inbox::disposable);
        }
    world.inbox.Create().Set(Inbox::created, {world.currentTick});  // seen
    EXPECT_EQ(CountNewGifts(world), 3u);
}

}  // namespace
}  // namespace Game
