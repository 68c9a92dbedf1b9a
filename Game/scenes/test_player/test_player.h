#pragma once
#include <algorithm>
#include <functional>
#include <map>
#include <string>

#include "Game/Popups/lock/cypher_popup.h"
#include "Game/Popups/popup_manager.h"
#include "Game/scenes/test_player/packer.h"
#include "Game/scenes/test_player/traveller.h"
#include "Game/scenes/test_player/visitor.h"
#include "Game/start/zorva_app.h"

namespace Game {

/// Somebody who plays by taps alone. He knows what the screen shows: what is written there, what pulses, where the arrow points, what the
/// small map marks and where walls are. He touches what pulses, goes where he is sent, hits whoever hits him, and looks after himself.
class TestPlayer {
public:
    /// `frame` plays the next one, so many seconds later.
    TestPlayer(ZorvaApp& app, Stage& stage, std::function<void()> frame, double seconds = 0.02)
        : _app(app), _screen(stage, std::move(frame), seconds) {}

    /// Does the next thing, and says what.
    std::string Act() {
        _screen.Look();
        if (const std::string pulsing = _screen.Pulsing(); _screen.Touch(pulsing)) return pulsing;
        for (const char* path : {"accept_and_play_button", "ready", "Rename/ok_button", "entries/start", "dialog/skip", "dialog/continue",
                                 "dialog/0", "skip", "talk"})
            if (const Seen* button = _screen.Find(path); button && button->IsFree() && _screen.Touch(button->path)) return path;
        if (const std::string popup = _screen.TopPopup(); !popup.empty()) return Use(popup);
        const auto* arena = dynamic_cast<ArenaScenePresenter*>(_app.flow.scene.get());
        if (!arena || !arena->IsHere() || !_screen.CanTouch("actions/interact")) return _screen.Wait("wait");
        _screen.idle = 0;
        return _visitor.Walk(*arena);
    }
    /// Whoever goes on with an old game knows the city.
    void Recall() { _traveller.Recall(); }
    /// For so many steps he has found nothing to do.
    int idle() const { return _screen.idle; }
    int deaths() const { return _deaths; }
    /// What he touched in popups while nothing on the screen changed, and how often.
    const std::map<std::string, int>& silent() const { return _screen.silent(); }
    /// What notices have told him since he was last asked, among it each refusal.
    std::map<std::string, int> TakeTold() { return _screen.TakeTold(); }

private:
    using Seen = ScreenReader::Seen;

    std::string Use(const std::string& popup) {
        const std::string name = popup.substr(popup.find('/') + 1);
        if (name == "Map") return _traveller.Travel(popup);
        if (name == "Cypher") return Crack(popup);
        if (name == "Computer") return Order(popup);
        if (name == "Player") return _packer.Sort(popup);
        if (name == "Bank") return Unpack(popup);
        if (name == "BankItem" && _screen.Words("price/free") == "Take" && _screen.NewTouch(popup, "buy")) return "take what is free";
        if (name == "Death") {
            ++_deaths;
            if (_screen.Touch("revive") && !_screen.Find("revive")) return "get up";
            if (!_screen.Touch("wake_up")) return _screen.Pass(0.5), --_deaths, "die";
            _mind.worn.clear(), _mind.shoppedAt = -1000, _mind.remedies = _mind.cash = 0;  // with a lesson learned
            _mind.hasLostAll = _mind.lacksParts = true, _mind.looks = 0, _mind.lostAt = _screen.Time();
            _mind.daring = std::max(std::min(_mind.daring, _mind.street) / 2, 1);
            return "wake up";
        }
        for (const char* path : {"take_all", "to_map", "yes", "ok", "take", "open", "finish", "close", "no"})
            if (const Seen* button = _screen.Find(path, popup); button && button->IsEnabled() && _screen.Touch(button->path))
                return name + " " + path;
        for (auto each = _screen.seen().rbegin(); each != _screen.seen().rend(); ++each) {
            const std::string path = each->path;  // he looks anew
            if (path.starts_with(popup) && each->what.starts_with("button") && each->IsEnabled() && _screen.Touch(path))
                return name + path.substr(path.rfind('/'));
        }
        return _screen.Wait("wait at " + name);
    }

    /// What was delivered.
    std::string Unpack(const std::string& popup) {
        if (_mind.hasLostAll)
            for (const Seen& each : _screen.seen())
                if (each.path.starts_with(popup) && each.what.ends_with("(Free)") && _screen.CanTouch(each.path) &&
                    _screen.NewTouch(popup, each.path.substr(popup.size() + 1)))
                    return "look at what is free";
        if (!_screen.Find("inbox/deliveries", popup) && _screen.NewTouch(popup, "head/inbox")) return "open the inbox";
        for (const Seen& each : _screen.seen())
            if (each.path.starts_with(popup) && each.path.find("/deliveries/") != each.path.npos && each.path.ends_with("/take") &&
                _screen.NewTouch(popup, each.path.substr(popup.size() + 1)))
                return _mind.hasNews = true, "take what was delivered";
        _mind.hasLeftThings = _screen.Find("take", popup);
        return _screen.Touch(popup + "/close") ? "leave the bank" : _screen.Wait("wait at the bank");
    }

    /// A word of the goal that he follows, or of something else.
    bool IsAskedFor(const std::string& name) const {
        std::string goal = " " + _screen.Goal() + " ", word = name.substr(0, name.find(' '));
        std::ranges::transform(goal, goal.begin(), [](char c) { return char(std::tolower(c)); });
        std::ranges::transform(word, word.begin(), [](char c) { return char(std::tolower(c)); });
        return !word.empty() && goal.find(" " + word) != goal.npos;
    }
    /// He orders what his task is about.
    std::string Order(const std::string& popup) {
        for (const char* page : {"pages/chat", "pages/market"})
            if (const Seen* card = _screen.Find(page, popup); card && card->HasNews() && _screen.Touch(card->path))
                return "look at " + std::string(page);
        for (const Seen& name : _screen.seen()) {
            if (!name.path.starts_with(popup + "/screen/list/") || !name.path.ends_with("/name") || !IsAskedFor(name.Words())) continue;
            const Seen* card = _screen.Find(name.path.substr(0, name.path.rfind('/')));
            if (card->what.ends_with(", selected")) return _screen.Touch("about/buy") ? "order it" : _screen.Wait("wait for the order");
            if (_screen.Touch(card->path)) return "look at what to order";
        }
        return _screen.Touch(popup + "/screen/close") ? "leave the computer" : _screen.Wait("wait at the computer");
    }

    /// One column has no sign without a digit.
    std::string Crack(const std::string& lock) {
        if (_screen.NewTouch(lock, "start")) return "start the lock";
        if (_screen.Find("start", lock) && _screen.Touch(lock + "/close")) return "leave the lock";  // it is too hard for him
        if (_screen.Touch("end")) return "open the lock";
        const auto popup = _app.flow.popup.Find<CypherPopupPresenter>();
        if (!popup || !popup->model().isPlaying()) return _screen.Wait("wait at the lock");
        for (const CypherColumn& column : popup->model().columns()) {
            std::string digits;
            for (const char32_t sign : column.symbols)
                if (const size_t digit = popup->model().outputAlphabet().find(sign); digit != std::u32string::npos)
                    digits += char('0' + digit);
            if (digits.size() != column.symbols.size()) continue;
            for (const char digit : digits) _screen.Touch(std::string("digits/") + digit);
            break;
        }
        return "crack the lock";
    }

    ZorvaApp& _app;
    ScreenReader _screen;
    Mind _mind;
    Packer _packer{_screen, _mind};
    Traveller _traveller{_screen, _mind};
    Visitor _visitor{_screen, _mind};
    int _deaths = 0;
};

}  // namespace Game
