#pragma once
#include "Game/Popups/lock/cypher_model.h"
#include "Game/Popups/popup_presenter.h"
#include "velmora/ecs/handle.h"
#include "zorva_core/spaces/field.h"

namespace Game {

class SoundChannel;

/// A locked door or chest: one plays for the password, or pays. Whoever leaves in the middle of a game has lost it.
class CypherPopupPresenter : public ZorvaPopupPresenter<> {
public:
    static constexpr int MaxAttempts = 3;

    CypherPopupPresenter(ZorvaAppFlow& appFlow, const Entity<Field>& target);

    void Draw(Ui& ui) override;
    /// The game that is played, for tests and tutorials.
    const CypherModel& model() const { return _model; }
    void OnPlayClicked();
    void OnDigitClicked(int digit);

protected:
    void OnAttached() override;
    void OnDetached() override;

private:
    bool IsThere() const;
    bool CanCypher() const;
    bool IsPassVisible() const;
    void Live();
    void EndMessage();
    void OnModelChanged();
    Async<> OnPassClicked();
    void ShowLoot();
    void OpenRules();

    void DrawState(Ui& ui);
    void DrawGame(Ui& ui);
    void DrawButtons(Ui& ui);
    void PaintColumns(Painter& painter, const Rect& box) const;

    const Handle<const Entity<Field>> _target;
    const Handle<const Entity<Field>> _me;
    const uint32_t _level;
    int _attemptsLeft;
    QXRandom _random;
    const CypherDescription _description;
    CypherModel _model;
    double _startedAt = 0, _endedAt = 0, _lastFrame = 0;
    std::shared_ptr<SoundChannel> _columnSound;
    bool _isOpened = false;  // and the popup has nothing more to say
};

}  // namespace Game
