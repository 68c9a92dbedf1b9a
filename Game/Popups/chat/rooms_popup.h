#pragma once
#include "Game/Popups/popup_presenter.h"

namespace Game {

struct RoomInfo;

/// The public chat rooms of each language, and how full they are.
class ChatRoomsPopupPresenter : public ZorvaPopupPresenter<> {
public:
    using ZorvaPopupPresenter::ZorvaPopupPresenter;

    void Draw(Ui& ui) override;

private:
    void OnAttached() override;
    void SelectCurrent();
    Async<> LoadRooms();
    /// 0: out of the one where he is.
    Async<> GoTo(uint32_t room);
    void DrawRoom(Ui& ui, size_t number, const RoomInfo& room);

    bool _hasFailed = false, _isChanging = false;
};

}  // namespace Game
