#include "Game/ui/tutor_flags.h"

#include <algorithm>
#include <utility>

#include "platform/ui/stage.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/player/popup_rules.h"
#include "zorva_core/rules/rule.h"
#include "zorva_core/spaces/user.h"

namespace Game {

/// What still waits is dropped when another player comes.
TutorFlags::TutorFlags(ZorvaAppFlow& flow) : _flow(flow) {
    const auto sessions = std::make_shared<RuleFunction>();
    sessions->startup = [this, player = Guid()]() mutable {
        const Guid& now = _flow.core.world().me()[User::auth].id;
        if (const Guid last = std::exchange(player, now); last != Guid() && last != now) _waiting.clear();
    };
    using Parts = std::pair<std::shared_ptr<void>, std::shared_ptr<void>>;
    _everyFrame =
        std::make_shared<Parts>(flow.stage.Each(Phase::Routines, "Tutor flags", [this] { Tell(); }), flow.clientSockets.Plug(sessions));
}

bool TutorFlags::IsShowed(TutorType type) const {
    return std::ranges::count(_waiting, type) || UserExtensions::IsShowed(_flow.core.world().me(), type);
}

void TutorFlags::SetTutorFlag(TutorType type) {
    if (!IsShowed(type)) _waiting.push_back(type);
}

/// Each until the model has it: a command may get lost with its session.
void TutorFlags::Tell() {
    const ZorvaWorld& world = _flow.core.world();
    while (!_waiting.empty() && UserExtensions::IsShowed(world.me(), _waiting.front())) _waiting.pop_front();
    if (_waiting.empty() || std::exchange(_toldAt, world.currentTick) == world.currentTick) return;
    _flow.core.ops().SetTutorFlag(_waiting.front());
}

}  // namespace Game
