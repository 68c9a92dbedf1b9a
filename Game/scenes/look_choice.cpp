#include "Game/scenes/look_choice.h"

#include <algorithm>
#include <iterator>

#include "Game/figures/paints.h"
#include "platform/scene/figure.h"
#include "velmora/random/random_extensions.h"

namespace Game {
namespace {

// The style that each button stands for.
constexpr uint8_t maleHairs[] = {0, 3, 5, 6, 8, 7, 2, 4, 1}, femaleHairs[] = {0, 5, 3, 7, 8, 9, 6, 2, 4, 1}, beards[] = {0, 1, 4, 2, 3, 5};

/// The first button for a style that has none.
size_t ButtonOf(std::span<const uint8_t> styles, uint8_t style) {
    const auto found = std::ranges::find(styles, style);
    return found == styles.end() ? 0 : size_t(found - styles.begin());
}

}  // namespace

LookChoice::LookChoice(const Zorva::Look& look) : _buttons{look.gender, look.face, look.skinColor, 0, look.hairColor, 0} {
    _buttons[Hair] = ButtonOf(hairs(), look.hair);
    _buttons[Beard] = ButtonOf(beards, look.beard);
}

std::span<const uint8_t> LookChoice::hairs() const {
    return isMale() ? std::span<const uint8_t>(maleHairs) : std::span<const uint8_t>(femaleHairs);
}

size_t LookChoice::CountOf(Part part) const {
    switch (part) {
        case Sex: return 2;
        case Face: return Platform::faceCount;
        case Skin: return std::size(skinColors);
        case Hair: return hairs().size();
        case HairColor: return std::size(hairColors);
        case Beard: return std::size(beards);
        case partCount: break;
    }
    return 0;
}

/// Another sex has other hair under the same button, and men have one style less.
void LookChoice::Choose(Part part, size_t button) {
    _buttons[part] = button;
    _buttons[Hair] = std::min(_buttons[Hair], hairs().size() - 1);
}

void LookChoice::Randomize(Velmora::IQXRandom& random) {
    for (uint8_t part = 0; part < partCount; ++part) Choose(Part(part), Velmora::QXRandomExtensions::Index(random, CountOf(Part(part))));
}

Zorva::Look LookChoice::look() const {
    return {.gender = uint8_t(_buttons[Sex]),
            .face = uint8_t(_buttons[Face]),
            .skinColor = uint8_t(_buttons[Skin]),
            .hair = hairs()[_buttons[Hair]],
            .hairColor = uint8_t(_buttons[HairColor]),
            .beard = beards[_buttons[Beard]]};
}

}  // namespace Game
