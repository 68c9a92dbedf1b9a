#include "Game/ui/tutor_flags.h"

#include <algorithm>
#include <utility>

#include "platform/ui/stage.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/player/popup_rules.h"

namespace Game {

TutorFlags::TutorFlags(ZorvaAppFlow& flow)
    : _flow(flow), _everyFrame(flow.stage.Each(Phase::Routines, "Tutor flags", [this] { Tell(); })) {}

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
