#pragma once
#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "Game/scenes/test_player/mind.h"
#include "Game/scenes/test_player/screen_reader.h"

namespace Game {

/// How somebody who plays finds his way about the city: where his task goes on, to shops, home, or to a street in which he learns to fight.
class Traveller {
public:
    Traveller(ScreenReader& screen, Mind& mind) : _screen(screen), _mind(mind) {}

    /// Whoever goes on with an old game knows the city.
    void Recall() { _city = {{"1", {"Home"}}, {"102", {"Downtown"}}}, _mind.daring = 100; }

    /// The map shows by itself where the task goes on when that is new; later it is marked there.
    std::string Travel(const std::string& popup) {
        const std::string shown = ReadSheet(popup), ride = popup + "/" + shown + "/ride";
        if (_screen.Time() > _mind.lostAt + 600) _mind.hasLostAll = false;  // he goes on with what he has found by now
        if (IsToTrain() && _mind.looks < 32) {                              // first he gets to know the city
            if (_mind.looks == 0) ++_mind.looks, std::erase_if(_city, [](const auto& each) { return each.second.level > 0; });
            return LookFor(popup, "");
        }
        if (_mind.errand.empty()) _mind.errand = PlanErrand();
        if (!_mind.errand.empty()) {
            const std::string name = _city[_mind.errand].name;
            if (_screen.Words("here/name") == name && _screen.Touch("here/enter"))
                return _mind.isOnErrand = true, _mind.errand.clear(), "go in for himself: " + name;
            if (shown != _mind.errand) return LookFor(popup, _mind.errand);
            if (!_screen.Touch(ride)) return _mind.errand.clear(), _screen.Wait("not there");
            if (const int level = _city[_mind.errand].level) _mind.street = level, _mind.daring += _mind.IsPoor() ? 2 : 8;
            return _mind.isOnErrand = true, _mind.isGoalHere = false, _mind.errand.clear(), "drive for himself: " + name;
        }
        if (!shown.empty() && _screen.Find(ride)) {
            const Place& place = _city[shown];
            if (place.level > _mind.level && !_stories.count(shown))
                return _stories.insert(shown), _trainedTo = place.level, "not yet: " + place.name;
            if (_screen.Touch(ride)) return _mind.isGoalHere = false, "ride to " + place.name;
        }
        if (const std::string wait = _screen.Wait("wait at Map"); _screen.idle < 20) return wait;
        for (const char* mark : {"/follow", "/pin"})
            for (const Seen& each : _screen.seen())
                if (each.path.starts_with(popup) && each.path.ends_with(mark) && each.HasNews() && _screen.Touch(each.path))
                    return "look where the task goes on";
        // If it still does not, he comes back another time.
        if (_mind.isGoalHere && _returns++ % 3 == 2) return _mind.errand = FindPlace("Home"), "give up for now";
        if (!_screen.Touch("here/enter")) return "no way";
        return _mind.isGoalHere = true, "it goes on here";
    }

private:
    using Seen = ScreenReader::Seen;
    struct Place {
        std::string name;
        int level = 0;  // that one should have; only such places are there to fight for no other reason than that
        bool isOpen = false;
    };
    /// What the map tells of the chosen place. Returns its pin.
    std::string ReadSheet(const std::string& popup) {
        for (const Seen& each : _screen.seen()) {
            if (!each.path.starts_with(popup) || !each.what.starts_with("title")) continue;
            const std::string sheet = each.path.substr(0, each.path.rfind('/')), pin = sheet.substr(sheet.rfind('/') + 1);
            const std::string level = _screen.Words(sheet + "/facts/level");
            _city[pin] = {each.Words(), std::atoi(level.substr(std::min(level.size(), level.find_first_of("0123456789"))).c_str()),
                          _screen.Find(sheet + "/ride") != nullptr};
            return pin;
        }
        return {};
    }
    std::string FindPlace(std::string_view name) const {
        for (const auto& [pin, place] : _city)
            if (place.name == name) return pin;
        return {};
    }
    /// The hardest street for which he is good enough.
    std::string FindFarm() const {
        std::string best;
        int level = 0;
        for (const auto& [pin, place] : _city)
            if (place.isOpen && place.name != _screen.Words("here/name") && !_stories.count(pin) && place.level > level &&
                place.level <= std::min({_mind.level, _mind.daring,
                                         _mind.IsBroke()  ? 1
                                         : _mind.IsPoor() ? 8 * std::min(_mind.Worn("hands/0"), _mind.Worn("clothes/4") + 1) + 1
                                                          : 1000}))
                best = pin, level = place.level;
        return best.empty() && _mind.IsPoor() ? FindPlace("Home") : best;
    }
    bool IsToTrain() const { return _mind.IsPoor() || _mind.level < _trainedTo || _screen.Goal().starts_with("Reach level"); }
    /// What he needs before he goes on with the story.
    std::string PlanErrand() {
        const double now = _screen.Time();
        if ((_mind.creds + _mind.cash > 500 || !_mind.isArmed || (_mind.IsPoor() && _mind.cash > 0)) &&
            now > _mind.shoppedAt + (_mind.remedies < 2 ? 300 : 900)) {
            if (_mind.isKnown = _mind.shops.size() >= 5; _mind.isKnown)
                for (const auto& [name, place] : _mind.shops) _mind.shopsToSee.push_back(place);
            return _mind.shoppedAt = now, FindPlace("Downtown");
        }
        if ((_mind.health < 60 || _mind.hasSpare) && now > _showeredAt + 600) return _showeredAt = now, FindPlace("Home");
        if (!IsToTrain()) return "";
        for (const Seen& each : _screen.seen())  // somebody pays for a job, but not for long
            if (!_mind.IsBroke() && each.path.find("/Map/") != each.path.npos && each.path.ends_with("/timer") &&
                !each.path.ends_with("/facts/timer")) {
                const std::string box = each.path.substr(0, each.path.rfind('/')), pin = box.substr(box.rfind('/') + 1);
                if ((!_city.count(pin) || _city.at(pin).isOpen) && _jobs.insert(pin).second) return pin;
            }
        return FindFarm();
    }
    /// Over the city from side to side until the place that he wants comes into sight. If he wants none, he looks at each that is new.
    std::string LookFor(const std::string& popup, const std::string& wanted) {
        if (!wanted.empty() && _screen.Touch(popup + "/" + wanted + "/pin")) return "find " + _city[wanted].name;
        for (const Seen& each : _screen.seen()) {
            if (!wanted.empty() || !each.path.starts_with(popup) || !each.path.ends_with("/pin")) continue;
            const std::string pin = each.path.substr(popup.size() + 1, each.path.size() - popup.size() - 5);
            if (_screen.CanTouch(each.path) && _city.try_emplace(pin).second && _screen.Touch(each.path))
                return _screen.Pass(1), "look at the city";
        }
        const unsigned look = _mind.looks++, side = look / 8;
        if (look % 32 == 31) _city.erase(std::exchange(_mind.errand, {}));  // it is not there any more
        if (look % 8 == 7 && _screen.Touch(popup + "/here/loc")) return _screen.Pass(1), "look where he is";
        _screen.Swipe({side % 2 ? -300.f : 300.f, side / 2 % 2 ? -150.f : 150.f});
        return "pull the map";
    }

    ScreenReader& _screen;
    Mind& _mind;
    std::map<std::string, Place> _city;  // by pins
    std::set<std::string> _stories;      // pins to which only a task has led him
    std::set<std::string> _jobs;         // and where he has earned something
    double _showeredAt = -1000;
    int _trainedTo = 0, _returns = 0;
};

}  // namespace Game
