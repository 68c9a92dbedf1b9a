#pragma once
#include <cstdint>

namespace Game {

enum class ButtonStatus : uint8_t { None, Hold, Push };
inline bool IsPressed(ButtonStatus status) { return status != ButtonStatus::None; }

/// A button as the ticks see it. Fingers come and go between them: each touch counts as a push in exactly one tick, however short it was,
/// and as held in those that follow.
class HudButton {
public:
    /// Told in every pass whether a finger rests on it.
    void Show(bool isHeld) {
        if (isHeld && !_isHeld) _status = ButtonStatus::Push;
        _isHeld = isHeld;
    }
    ButtonStatus status() const { return _status; }
    /// At the end of a tick.
    void Flush() { _status = _isHeld ? ButtonStatus::Hold : ButtonStatus::None; }

private:
    bool _isHeld = false;
    ButtonStatus _status = ButtonStatus::None;
};

}  // namespace Game
