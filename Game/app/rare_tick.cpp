#include "Game/app/rare_tick.h"

#include "platform/ui/stage.h"

namespace Game {

void RareTickSystem::Execute() {
    if (_stage.Time() <= _last + 1) return;
    _last = _stage.Time();
    _signal.Emit();
}

}  // namespace Game
