#pragma once
#include <deque>
#include <memory>

#include "Game/app/flow.h"
#include "Game/names.h"
#include "velmora/tick.h"
#include "zorva_core/spaces/enums.h"

namespace Game {

/// Notes which hints the player has seen. The model takes one a tick, so whoever sets such a flag sets it here, and the others wait.
class TutorFlags {
public:
    explicit TutorFlags(ZorvaAppFlow& flow);
    TutorFlags(const TutorFlags&) = delete;

    void SetTutorFlag(TutorType type);
    /// Also if the model has yet to hear of it.
    bool IsShowed(TutorType type) const;

private:
    void Tell();

    ZorvaAppFlow& _flow;
    std::deque<TutorType> _waiting;
    Tick _toldAt = Tick::Zero;
    std::shared_ptr<void> _everyFrame;
};

}  // namespace Game
