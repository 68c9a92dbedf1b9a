#pragma once
#include <deque>
#include <string>
#include <vector>

#include "Game/app/chat_manager.h"
#include "Game/names.h"

namespace Game {

struct ZorvaAppFlow;

/// What people say in the player's chat room. There is one window for the whole app, over the arena, the ride and the map: folded it shows
/// the last two lines, open it shows fifty and lets him answer. It listens from the start, whether it is seen or not.
class ChatWindow : public AsyncOwner {
public:
    explicit ChatWindow(ZorvaAppFlow& flow);
    ChatWindow(const ChatWindow&) = delete;
    ~ChatWindow() { EndAsync(); }

    void Open() { _isOpen = true; }
    /// What the back key does to an open one. False if there is none on the screen.
    bool Fold();

private:
    friend void Draw(Ui& ui, ChatWindow& chat, Zone folded);
    struct Line {
        MessageSender sender;
        std::string name, text, start;  // the start is for where there is little room
    };
    void DrawLine(Ui& ui, Id id, const Line& line, bool isWhole) const;
    void DrawFolded(Ui& ui, Zone at);
    void DrawOpen(Ui& ui);
    bool IsMuted() const;
    Async<> OnMuteClicked();

    ZorvaAppFlow& _flow;
    std::deque<Line> _lines;
    std::string _typed;
    bool _isOpen = false, _isMuting = false;
    double _seenAt = -100;
    std::vector<QXConnection> _bindings;
};
/// Nothing in a game without a server. `folded`: where its last lines are in nobody's way.
void Draw(Ui& ui, ChatWindow& chat, Zone folded = Zone::Bottom);

}  // namespace Game
