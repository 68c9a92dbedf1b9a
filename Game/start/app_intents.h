#pragma once
#include "Game/app/intent_system.h"
#include "velmora/tick.h"

namespace Zorva {
class ZorvaCore;
}

/// Wishes that can be had on any screen.
namespace Game {

struct ZorvaAppFlow;

/// A page that he has just read, once the game knows of it.
IntentAction ShowReadPage(ZorvaAppFlow& flow, const IntentSpace::ShowReadPage& page);
/// In every tick: the third task leads to the quests, once.
void InviteToQuests(ZorvaAppFlow& flow);
/// Out of the menu.
IntentAction StartPlaying(ZorvaAppFlow& flow);

/// Takes the reward for who came by the reminder that promised it. After a long pause the session may be dead already, and what is asked
/// in it is lost: so it goes on asking, in the next one too, until the server has heard it.
class Day5RewardSystem : public Velmora::ISystem {
public:
    Day5RewardSystem(Zorva::ZorvaCore& core, bool& isWished) : _core(core), _isWished(isWished) {}

    void Execute() override;
    void Cleanup() override { _asked = {}; }

private:
    Zorva::ZorvaCore& _core;
    bool& _isWished;
    Velmora::Tick _asked;
};

}  // namespace Game
