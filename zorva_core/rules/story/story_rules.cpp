#include "zorva_core/rules/story/story_rules.h"
#include "velmora/text.h"
#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/rules/economy/rewards.h"
#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/story/mission_rules.h"
#include "zorva_core/rules/story/task_routine_system.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/task_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/arena.h"
#include "zorva_core/world/inventory_stack_extensions.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::StoryRules {

void TellWhatIsMissing(ZorvaWorld& world) {
    const auto tell = [&](bool isThere, std::string_view message, std::string_view name) {
        if (!isThere) world.LogIssue("Story init failed. Reason: " + Format(message, name));
    };
    for (const std::string_view mob : {"kay", "keruck", "tess", "swampy", "boris", "vera", "viktor", "archangel"})
        tell(bool(world.refs.mobs.FindByName(mob)), "MobInfoEntity with ident {0} not found in MobInfoSpace", mob);
    for (const std::string_view place : {"downtown", "swampy", "tess", "home"}) {
        const auto& [pin, info] = ZorvaWorldExtensions::FindPin(world, place);
        tell(bool(info), "Pin info {0} not found", place);
        tell(pin || !info, "Pin {0} not found", place);
    }
}

void EndTimeline(ZorvaWorld& world) { world.me().Remove(User::timeline); }

void EndDialog(ZorvaWorld& world, const Input::DialogEnd& command) {
    auto& me = world.me();
    if (me.Has(User::dialog) && me[User::dialog].dialogId == command.dialog) me.Remove(User::dialog);
    if (Arena* const field = world.MyField()) (*field)[command.target].Remove(Field::dialog);
}

void Acknowledge(ZorvaWorld& world, const Input::Acknowledge& command) {
    Arena* const field = world.MyField();
    if (!field) return;
    const auto& target = (*field)[command.target].Remove(Field::unacked);
    if (!target.Has(Field::bench)) return;
    for (auto* bench : BenchExtensions::FindBuilt(*field, target[Field::bench].benchId)) bench->Remove(Field::unacked);
}

void AcknowledgePartner(ZorvaWorld& world) { world.me().Set(User::fennicLinkTimer, {world.currentTick}); }

bool CanTakePartnerGift(const ZorvaWorld& world) {
    const auto& link = world.me()[User::fennicLink];
    return link.level >= levelOfPartnerGift && !link.giftReceived;
}

void TakePartnerGift(ZorvaWorld& world) {
    if (!CanTakePartnerGift(world)) return;
    for (const InventoryStack& present : Rewards::FennicReward) {
        const auto stack = InventoryStackExtensions::ToInventoryStack(present, world.refs.items);
        if (!stack.IsEmpty()) InboxExtensions::Add(world.inbox, stack);
    }
    world.me().Edit(User::fennicLink)->giftReceived = 1;
}

void JumpToTask(ZorvaWorld& world, const Input::AdminStoryMode& command) {
    const auto goals = world.systems.Find<TaskRoutineSystem>();
    if (!goals) return;
    goals->Cleanup();
    for (const auto& [info, goalInfos] : world.refs.tasks.With(TaskInfo::goalInfoSubspace)) {
        if (int64_t{info.Id()} >= command.task) break;
        auto& task = world.tasks.Ensure(info.Id()).Set(Task::progress, {});
        goals->FastTrack(task);
        task.Ensure(Task::completed).Remove(Task::active);
    }
    world.events.Add(Event::taskCompleted, {uint32_t(command.task)});
    world.me().Remove(User::ride);
    MapExtensions::SwitchLocationHome(world);
}

void StartMission(ZorvaWorld& world) {
    for (auto [task, mission] : world.tasks.With(Task::mission)) task.Edit(Task::mission)->todaySpawned = 0;
    MissionExtensions::TryStartMission(world);
}

}  // namespace Zorva::StoryRules
