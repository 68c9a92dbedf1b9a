#pragma once
#include "velmora/ecs/system.h"
#include "zorva_core/world/world.h"

/// How tasks come and go: one is given as soon as those before it are done, goes from step to step as its goals are met, and ends with
/// its reward. Daily tasks begin anew.
namespace Zorva {
namespace TaskLife {

void RenewDailyTasks(ZorvaWorld& world);
void AdvanceSteps(ZorvaWorld& world);
/// In the tick in which a task has reached its last step, and before its successors are given.
void CompleteTasks(ZorvaWorld& world);

}  // namespace TaskLife

/// Gives what can be given: when the ticks start, and whenever a task has been completed.
class TaskGiveSystem : public ISystem {
public:
    explicit TaskGiveSystem(ZorvaWorld& world) : _world(world) {}
    void Startup() override;
    void Execute() override;

private:
    ZorvaWorld& _world;
};

}  // namespace Zorva
