#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Game/app/flow.h"
#include "Game/assets/palette_color.h"
#include "Game/names.h"
#include "Game/ui/screen_pins.h"

namespace Game {

/// A toast that somebody asked for.
class INotificationChannel {
public:
    virtual ~INotificationChannel() = default;
    virtual bool isShowing() const = 0;
    virtual void Hide() = 0;
};
using NotifyChannel = std::shared_ptr<INotificationChannel>;

/// What a toast says, and where.
struct NotifyData {
    Label text;
    ScreenPinName pin = ScreenPinName::None;
    Vec2 pos = {};            // on the screen, if there is no pin
    bool widthByPin = false;  // as wide as the element with the pin
    int width = 0;
    int color = 0, colorBg = 0;  // of the palette: words and frame; the frame is like the words unless it says otherwise
    float duration = 0;          // seconds
};

/// Toasts: words beside what they are about, for a moment. Several can be seen at once; who wants them one by one keeps the channel. There
/// is none for a toast whose pin is out of sight.
class NotifyManager {
public:
    explicit NotifyManager(ZorvaAppFlow& flow) : _flow(flow) {}
    NotifyManager(const NotifyManager&) = delete;

    NotifyChannel Show(const NotifyData& data);
    NotifyChannel Show(const Label& text, ScreenPinName pin) { return Show({.text = text, .pin = pin, .widthByPin = true}); }
    NotifyChannel Show(const Label& text, Vec2 pos) { return Show({.text = text, .pos = pos}); }
    /// Beneath all popups.
    NotifyChannel ArenaShow(const Label& text, ScreenPinName pin, float duration = 0);
    NotifyChannel LbPointsShow(const Label& text);

    /// On the button that was just pressed, or on the slot in which something was just put. It takes the place of what was said there
    /// before.
    void Tell(const Label& text, PaletteColor colour = {});
    /// The same for why not, which is heard as well.
    void Deny(const Label& text, PaletteColor colour);
    void Deny(const Label& text);
    /// For a page that closes: what was said on its buttons and slots goes with it.
    void TakeBack();

private:
    class Toast;
    friend void Draw(Ui& ui, NotifyManager& notify);
    NotifyChannel Start(const NotifyData& data, ScreenLayer order);
    NotifyChannel Start(const NotifyData& data, ScreenLayer order, const Rect& beside, float width);
    void DrawToasts(Ui& ui);

    ZorvaAppFlow& _flow;
    std::vector<std::shared_ptr<Toast>> _toasts;
    int _lastNumber = 0;
};
void Draw(Ui& ui, NotifyManager& notify);

}  // namespace Game
