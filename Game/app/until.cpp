#include "Game/app/until.h"

#include "Game/app/flow.h"

namespace Game {

Velmora::Async<bool> Until(Velmora::AsyncOwner&, ZorvaAppFlow& flow, std::function<bool()> isTrue, int seconds) {
    constexpr int ticksPerSecond = 10;
    for (int left = seconds * ticksPerSecond; !isTrue(); --left) {
        if (left <= 0) co_return false;
        const bool isTick = co_await flow.tickEnds.Next();
        if (!isTick) co_return false;
    }
    co_return true;
}

}  // namespace Game
