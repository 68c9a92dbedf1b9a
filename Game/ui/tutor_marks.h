#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Game/app/flow.h"
#include "Game/names.h"
#include "velmora/signals/signal.h"
#include "zorva_core/spaces/enums.h"

namespace Game {

/// Which elements of the screen pulse, by the name that they have for tutorials: `{.tutor = "AttackTutor"}`.
class TutorMarks {
public:
    /// The element pulses as long as the result is kept.
    [[nodiscard]] std::shared_ptr<void> PointAt(std::string_view tutor);
    bool IsPointedAt(std::string_view tutor) const;

    /// Tells the name of each element that is tapped, whether it pulses or not.
    const IQXSignal<std::string_view>& tapped() const { return _tapped; }
    void OnTapped(std::string_view tutor) { _tapped.Emit(tutor); }

private:
    std::vector<std::weak_ptr<const std::string>> _pointed;
    QXSignalEmitter<std::string_view> _tapped;
};

enum class TutorStatus { Playing, Paused, Showed };

/// Lets the element with its tutorial's name pulse until the player has used it once, and never again. Others tell when it is worth a look.
class TutorElementPresenter {
public:
    TutorElementPresenter(ZorvaAppFlow& flow, TutorType type, TutorStatus defaultState = TutorStatus::Playing);

    TutorStatus status() const { return _status; }
    bool isAnimating() const { return _status == TutorStatus::Playing; }
    void TryPlay();
    void TryPause();
    void TryStop();

private:
    void Set(TutorStatus status);

    ZorvaAppFlow& _flow;
    const TutorType _type;
    TutorStatus _status = TutorStatus::Paused;
    std::shared_ptr<void> _mark;
};

}  // namespace Game
