#include "Game/app/app_intents.h"

#include "Game/app/flow.h"
#include "Game/app/zorva_global.h"
#include "zorva_core/core/core.h"
#include "zorva_core/spaces/user.h"

namespace Game {

using namespace Zorva;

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
