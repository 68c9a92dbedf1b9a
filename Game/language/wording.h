#pragma once
#include <functional>
#include <string>

#include "Game/names.h"

namespace Game {

/// A text that is said later and again, perhaps in another language by then: {"ui.ok_button"}, or whatever a function puts together.
class Wording {
public:
    Wording() = default;
    Wording(Key key) : _say([key] { return Label(Tr(key)); }) {}
    template <std::invocable Say>
    Wording(Say say) : _say(std::move(say)) {}
    /// Words that are no term are shown as they are.
    static Wording Plain(std::string text) {
        return [text = std::move(text)] { return Label(text); };
    }

    explicit operator bool() const { return _say != nullptr; }
    Label Say() const { return _say ? _say() : Label(); }

private:
    std::function<Label()> _say;
};

}  // namespace Game
