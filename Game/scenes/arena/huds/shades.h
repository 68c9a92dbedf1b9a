#pragma once
#include "Game/names.h"

namespace Game {

class ArenaScenePresenter;

/// A flash that blinds the player, as when a car blows up. Another one begins anew.
class ArenaBlockOut {
public:
    void Play(double now) { _since = now; }
    /// How much of it is left, from 1 to 0.
    float Part(double now) const {
        const double left = 1 - (now - _since) / seconds;
        return left > 0 ? float(left) : 0;
    }

private:
    static constexpr double seconds = 0.8;
    double _since = -seconds;
};

/// The player's own perk makes the edges shine as long as it works.
void DrawPerkUse(Ui& ui, const ArenaScenePresenter& arena);
void DrawBlockOut(Ui& ui, const ArenaBlockOut& flash);

}  // namespace Game
