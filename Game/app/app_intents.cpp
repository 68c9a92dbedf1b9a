#include "Game/app/app_intents.h"

#include "Game/app/flow.h"
#include "Game/app/reminders/push_notification_manager.h"
#include "Game/app/zorva_global.h"
#include "zorva_core/core/core.h"
#include "zorva_core/spaces/user.h"

namespace Game {

using namespace Zorva;

IntentAction GetDay5Reward(ZorvaAppFlow& flow) {
    constexpr int day5Reward = 9;
    if (flow.pushNotifications.lastClickedNotificationId() != day5Reward) return IntentAction::Drop;
    if (flow.core.sessionStatus() != SessionStatus::Online) return IntentAction::Keep;
    if (flow.core.world().me().Has(User::day5RewardAvailable)) flow.core.ops().TakeDay5Reward();
    return IntentAction::Drop;
}

IntentAction StartPlaying(ZorvaAppFlow& flow) {
    flow.global.mode = GameMode::Play;
    return IntentAction::Drop;
}

}  // namespace Game
