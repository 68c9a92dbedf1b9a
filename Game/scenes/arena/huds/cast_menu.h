#pragma once
#include <cstdint>
#include <optional>
#include <utility>

namespace Game {

/// One button for all active perks. A natural body has one of them, which it casts at once. An augmented one chooses: while the thumb stays
/// down, it goes over the perk that it wants. If it is lifted right where it was it means the first one, and anywhere else none.
class CastMenu {
public:
    static constexpr int places = 4;

    /// Told in every pass whether a finger rests on the button.
    void Show(bool isHeld, bool canChoose) {
        if (isHeld && !_isHeld) {
            _isOpen = canChoose;
            _marked = 0;
            if (!canChoose) _chosen = 0;
        } else if (!isHeld && std::exchange(_isOpen, false)) {
            _chosen = _marked;
        }
        _isHeld = isHeld;
    }
    /// Where the thumb is by now.
    void Mark(std::optional<uint8_t> place) { _marked = place; }
    /// The HUD goes: nothing was chosen.
    void Close() { _isHeld = _isOpen = false; }

    bool isOpen() const { return _isOpen; }
    std::optional<uint8_t> marked() const { return _marked; }
    std::optional<uint8_t> TakeChosen() { return std::exchange(_chosen, {}); }

private:
    bool _isHeld = false, _isOpen = false;
    std::optional<uint8_t> _marked, _chosen;
};

}  // namespace Game
