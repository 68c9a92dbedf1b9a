#pragma once
#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <functional>
#include <map>
#include <set>
#include <sstream>
#include <string>
#include <vector>

#include "platform/ui/stage.h"

namespace Game {

/// The eyes and fingers of somebody who plays: he reads what is written on the screen, sees what pulses, and touches it.
class ScreenReader {
public:
    /// `frame` plays the next one, so many seconds later.
    ScreenReader(Stage& stage, std::function<void()> frame, double seconds) : _stage(stage), _frame(std::move(frame)), _seconds(seconds) {}

    struct Seen {
        std::string path, what;
        bool operator==(const Seen&) const = default;
        std::string Words() const {
            const size_t begin = what.find('"'), end = what.rfind('"');
            return begin == end ? std::string() : what.substr(begin + 1, end - begin - 1);
        }
        /// Its words go on in the next line.
        bool IsCut() const { return what.find('"') != what.npos && what.find('"') == what.rfind('"'); }
        bool IsFree() const { return what.find(" for ") == what.npos; }
        bool HasNews() const { return what.find("(!)") != what.npos; }
        bool IsEnabled() const { return what.find(", disabled") == what.npos; }
    };

    // ---- time

    double Time() const { return _stage.Time(); }
    void Pass(double seconds) {
        for (; seconds > 0; seconds -= _seconds) _frame();
    }
    /// Finds nothing to do for a moment.
    std::string Wait(const std::string& at) { return Pass(0.3), ++idle, at; }
    int idle = 0;  // for so many steps

    // ---- eyes

    /// What a printed screen shows.
    static std::vector<Seen> Read(const std::string& print) {
        std::vector<Seen> seen;
        std::istringstream screen(print);
        std::vector<std::string> names;
        for (std::string line; std::getline(screen, line);) {
            if (!seen.empty() && seen.back().IsCut()) {
                seen.back().what += "\n" + line;
                continue;
            }
            const size_t indent = line.find_first_not_of(' '), end = line.find(": ", indent);
            if (indent == std::string::npos || end == std::string::npos) continue;
            names.resize(indent / 2);
            std::string path;
            for (const std::string& name : names) path += name + "/";
            names.push_back(line.substr(indent, end - indent));
            seen.push_back({path + names.back(), line.substr(end + 2)});
        }
        return seen;
    }
    void Look() { _seen = Read(_stage.Print()); }
    const std::vector<Seen>& seen() const { return _seen; }
    /// By the end of its path, anywhere or in a popup.
    const Seen* Find(std::string_view path, std::string_view in = {}) const {
        for (const Seen& each : _seen)
            if (each.path.starts_with(in) && each.path.ends_with(path) &&
                (each.path.size() == path.size() || each.path[each.path.size() - path.size() - 1] == '/'))
                return &each;
        return nullptr;
    }
    std::string Words(std::string_view path) const {
        const Seen* found = Find(path);
        return found ? found->Words() : "";
    }
    /// 0 without one. Its digits stand in groups: 1 750.
    int Number(std::string_view path) const {
        std::string words = Words(path);
        std::erase_if(words, [](char sign) { return uint8_t(sign) >= 0x80; });
        return std::atoi(words.c_str());
    }
    /// How full a bar is, in percent.
    int Bar(std::string_view path, int otherwise = 100) const {
        const Seen* bar = Find(path);
        const size_t end = bar ? bar->what.rfind(" %") : std::string::npos;
        return end == std::string::npos ? otherwise : std::atoi(bar->what.c_str() + bar->what.rfind(' ', end - 1));
    }
    std::string Pulsing() const {
        for (const Seen& each : _seen)
            if (each.what.ends_with(", pulses") && _stage.Reachable(each.path)) return each.path;
        return {};
    }
    /// Such as "14/Player"; empty if none is open.
    std::string TopPopup() const {
        for (auto each = _seen.rbegin(); each != _seen.rend(); ++each)
            if (std::ranges::count(each->path, '/') == 1 && std::isdigit(each->path[0]) && each->what.starts_with("popup"))
                return each->path;
        return {};
    }
    /// What the first row of the goals tells him to do.
    std::string Goal() const { return Words("goals/rows/0/goal"); }

    // ---- fingers

    bool CanTouch(const std::string& path) const { return _stage.Reachable(path).has_value(); }
    bool Touch(const std::string path) {  // a copy, since he looks anew
        if (path.empty() || !_stage.Reachable(path)) return false;
        const std::vector<Seen> before = _seen;
        _stage.Tap(path);
        Pass(0.5);
        Look();
        for (const Seen& each : _seen)
            if (each.path.starts_with("toasts/") && !each.Words().empty() && std::ranges::find(before, each) == before.end())
                ++_told[each.Words()];
        if (!TopPopup().empty() && _seen == before) ++_silent[path.substr(path.find('/') + 1)];
        return true;
    }
    /// What he has touched since the popup is open.
    std::set<std::string>& Touched(const std::string& popup) {
        if (popup != _popup) _popup = popup, _touched.clear();
        return _touched;
    }
    /// Only once while the popup is open.
    bool NewTouch(const std::string& popup, const std::string& path) {
        const Seen* seen = Find(path, popup);
        if (!seen || !seen->IsEnabled() || !seen->IsFree() || Touched(popup).count(path) || !Touch(seen->path)) return false;
        _touched.insert(path);
        return true;
    }
    bool TouchTwice(const std::string& path) {
        if (!_stage.Reachable(path)) return false;
        _stage.Tap(path);
        Pass(0.06);
        if (_stage.Reachable(path)) _stage.Tap(path);  // a session may be lost just then
        return Pass(0.6), Look(), true;
    }
    /// With the second finger, since the first one walks.
    void Hold(const std::string& path, double seconds) {
        _stage.Press(path, 2);
        Pass(seconds);
        _stage.Release(2);
    }
    void Pull(const std::string& path, Vec2 way, double seconds) {
        _stage.Pull(path, way);
        Pass(seconds);
        _stage.Release();
    }
    /// Over whatever lies in the middle of the screen.
    void Swipe(Vec2 way) {
        const Vec2 from{700, 350};
        _stage.Down(1, from);
        Pass(0.1);
        for (const float part : {0.1f, 1.f}) _stage.Move(1, from + way * part), Pass(0.15);
        _stage.Up(1, from + way);
        Pass(0.1);
    }

    /// What he touched in popups while nothing on the screen changed, and how often.
    const std::map<std::string, int>& silent() const { return _silent; }
    /// What notices have told him since he was last asked, among it each refusal.
    std::map<std::string, int> TakeTold() { return std::exchange(_told, {}); }

private:
    Stage& _stage;
    const std::function<void()> _frame;
    const double _seconds;
    std::vector<Seen> _seen;
    std::string _popup;
    std::set<std::string> _touched;
    std::map<std::string, int> _told, _silent;
};

}  // namespace Game
