#include "Game/start/app_intents.h"

#include "Game/Popups/player/pages.h"
#include "Game/Popups/popup_manager.h"
#include "Game/app/flow.h"
#include "Game/app/zorva_global.h"
#include "Game/ui/notify_manager.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/story/tome_rules.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Game {

using namespace Zorva;

IntentAction ShowReadPage(ZorvaAppFlow& flow, const IntentSpace::ShowReadPage& wish) {
    flow.notify.TakeBack();
    if (TomeExtensions::GetPageState(flow.core.world().tomes[uint32_t(wish.tome)], uint32_t(wish.page)) != TomePageState::NotRead)
        ShowTome(flow, uint32_t(wish.tome), uint32_t(wish.page));
    return IntentAction::Drop;
}

namespace {

Async<> Invite(ZorvaAppFlow& flow) {
    const Dialog invitation{.title = {"ui.popup.miniquest_invite"},
                            .text = {"ui.popup.miniquest_invite.desc"},
                            .image = "premium",
                            .scale = 0.7f,
                            .yes = {"ui.show_button"}};
    const bool isWanted = co_await flow.popup.ShowPopup<ImageMessagePopupPresenter>(invitation);
    if (isWanted) ShowPage(flow, PlayerPage::Journal, 1);
}

}  // namespace

void InviteToQuests(ZorvaAppFlow& flow) {
    constexpr uint32_t id = 3, step = 3;
    const ZorvaWorld& world = flow.core.world();
    const auto& task = world.tasks[id];
    for (const auto& [event, goal] : world.events.With(Event::goalUpdated))
        if (goal.taskId == id && task[Task::step].val == step) flow.intent.showQuestEmergencePopup = true;
    if (!flow.intent.showQuestEmergencePopup || flow.popup.isAnyOpened()) return;
    flow.intent.showQuestEmergencePopup = false;
    if (task.Has(Task::active) && !task.Has(Task::completed)) (void)Invite(flow);
}

IntentAction StartPlaying(ZorvaAppFlow& flow) {
    flow.global.mode = GameMode::Play;
    return IntentAction::Drop;
}

void Day5RewardSystem::Execute() {
    if (!_isWished || _core.sessionStatus() != SessionStatus::Online) return;
    if (_core.world().me().Has(User::day5RewardAvailable)) {
        _core.ops().TakeDay5Reward();
        _asked = _core.time().clientTick;
    } else if (_asked == Tick::Zero || _core.serverAckdTick() > _asked) {  // the next tick carries the command
        _isWished = false;
    }
}

}  // namespace Game
