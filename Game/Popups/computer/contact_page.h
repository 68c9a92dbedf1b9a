#pragma once
#include "Game/app/flow.h"
#include "Game/ui/presenter.h"
#include "Game/ui/typed_log.h"
#include "velmora/ecs/handle.h"
#include "zorva_core/spaces/dialog_info.h"
#include "zorva_core/spaces/field.h"

namespace Game {

/// Somebody writes to the player: the dialog that waits at the computer types itself out. It is over for the game when all of it is typed;
/// one that is left before waits on, from its beginning.
class ContactPage : public ZorvaPresenter {
public:
    ContactPage(ZorvaAppFlow& flow, const Entity<Field>& computer) : _flow(flow), _computer(computer) {}

    void Draw(Ui& ui) override;
    bool HasMessage() const;
    /// Back to the menu.
    void Leave();

private:
    enum class State { Idle, Playing, Ended };

    void OnAttached() override;
    void OnDetached() override { Leave(); }
    const Entity<DialogInfo>& Waiting() const;
    void Live();
    void OnTalkClicked();
    void OnSkipAllClicked();

    ZorvaAppFlow& _flow;
    const Handle<const Entity<Field>> _computer;
    TypedLog _log{_flow.sound, 50};
    State _state = State::Idle;
    uint32_t _dialog = 0;  // that is being typed
};

}  // namespace Game
