#pragma once
#include <deque>
#include <string>

#include "Game/ui/notify_manager.h"

namespace Game {

struct ArenaWorld;

/// The toasts of the arena: one after another, and only while its HUD is there.
class ArenaNotifyManager {
public:
    enum class Mode : uint8_t { Important, NotImportant };

    explicit ArenaNotifyManager(NotifyManager& notify) : _notify(notify) {}
    ArenaNotifyManager(const ArenaNotifyManager&) = delete;
    ~ArenaNotifyManager() {
        if (_current) _current->Hide();
    }

    /// What is not important is dropped while another toast is seen, and what waits already is not said twice. A duration of 0 is the
    /// usual.
    void Show(const Label& text, float duration = 0, Mode mode = Mode::Important, ScreenPinName pin = ScreenPinName::ArenaNotifyPin);
    void ShowNext(const ArenaWorld& arenaWorld);
    bool isShowing() const { return _current && _current->isShowing(); }

private:
    struct Waiting {
        std::string text;
        bool hasMarks = false;
        float duration = 0;
        ScreenPinName pin = {};
    };
    NotifyManager& _notify;
    NotifyChannel _current;
    std::deque<Waiting> _waiting;
};

}  // namespace Game
