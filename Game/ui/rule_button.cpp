#include "Game/ui/rule_button.h"

#include "Game/sound/sound_manager.h"
#include "Game/ui/notify_manager.h"

namespace Game {

bool RefusingButton(Ui& ui, ZorvaAppFlow& flow, Id id, const Label& text, const Term& why, Style style, PaletteColor colour) {
    style.look = ElementLook::Refusing;
    const bool isPressed = ui.Button(id, text, style);
    if (isPressed && why.text.empty()) flow.sound.PlaySound("ui_denied");
    if (isPressed && !why.text.empty()) flow.notify.Deny(why, colour);
    return false;
}

}  // namespace Game
