#pragma once
#include <array>
#include <cstdint>
#include <span>

#include "velmora/random/random.h"
#include "zorva_core/spaces/common.h"

namespace Game {

/// Which buttons are chosen in the editor of a player's look. Styles of hair and beard have an order of their own there, and each sex has
/// its own hair.
class LookChoice {
public:
    enum Part : uint8_t { Sex, Face, Skin, Hair, HairColor, Beard, partCount };

    LookChoice() = default;
    explicit LookChoice(const Zorva::Look& look);

    size_t operator[](Part part) const { return _buttons[part]; }
    size_t CountOf(Part part) const;
    void Choose(Part part, size_t button);
    void Randomize(Velmora::IQXRandom& random);

    bool isMale() const { return _buttons[Sex] == 0; }
    Zorva::Look look() const;

private:
    std::span<const uint8_t> hairs() const;

    std::array<size_t, partCount> _buttons{};
};

}  // namespace Game
