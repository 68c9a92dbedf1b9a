#pragma once
#include "Game/Popups/popup_presenter.h"
#include "velmora/ecs/handle.h"
#include "zorva_core/spaces/leaderboard.h"

namespace Game {

/// A week is over, and this is what the player has won. Only its button closes it.
class LeaderboardRewardPopupPresenter : public ZorvaPopupPresenter<> {
public:
    LeaderboardRewardPopupPresenter(ZorvaAppFlow& appFlow, const Entity<Leaderboard>& board) : ZorvaPopupPresenter(appFlow), _board(board) {
        isImportant = true;
    }

    void Draw(Ui& ui) override;

private:
    void OnGetClicked();

    const Handle<const Entity<Leaderboard>> _board;
};

}  // namespace Game
