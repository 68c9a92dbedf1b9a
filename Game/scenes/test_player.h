/*
 * Plays the game through the printed screen, one step per call of Act, and names what was done. A
 * step reads the screen into _seen, then serves what pulses, known buttons, the top popup or the
 * arena, in that order. Touch taps, lets frames pass and reads the screen again, so pointers into
 * _seen from before a successful Touch are stale. Popups and arena steer one another through
 * fields: a page sets _hasNews or _isLaden, for example, and the walk acts on them later.
 */
#pragma once
#include <algorithm>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <sstream>
#include <string>
#include <vector>

#include "Game/Popups/lock/cypher_popup.h"
#include "Game/Popups/popup_manager.h"
#include "Game/app/zorva_app.h"
#include "Game/assets/sprites.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/huds/minimap.h"
#include "Game/scenes/arena/play/targets.h"
#include "platform/ui/stage.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/field_info.h"

namespace Game {

/// Somebody who plays by taps alone. He knows what the screen shows: what is written there, what pulses, where the arrow points, what the
/// small map marks and where walls are. He touches what pulses, goes where he is sent, hits whoever hits him, and looks after himself.
class TestPlayer {
public:
    /// `frame` plays the next one, so many seconds later.
    TestPlayer(ZorvaApp& app, Stage& stage, std::function<void()> frame, double seconds = 0.02)
        : _app(app), _stage(stage), _frame(std::move(frame)), _seconds(seconds) {}

    /// Does the next thing, and says what.
    std::string Act() {
        Look();
        // With nothing pulsing the path is empty and Touch refuses it, so the step goes on to the
        // buttons.
        if (const std::string pulsing = Pulsing(); Touch(pulsing)) return pulsing;
        // The order is the priority: dialog/skip comes before dialog/continue, and dialog/0 is
        // pressed when neither of them can be. The Touch stands last in the condition, so a button
        // that is missing or costs something is not tapped.
        for (const char* path : {"accept_and_play_button", "ready", "Rename/ok_button", "entries/start", "dialog/skip", "dialog/continue",
                                 "dialog/0", "skip", "talk"})
            if (const Seen* button = Find(path); button && button->IsFree() && Touch(button->path)) return path;
        if (const std::string popup = TopPopup(); !popup.empty()) return Use(popup);
        const auto* arena = dynamic_cast<ArenaScenePresenter*>(_app.flow.scene.get());
        // Outside an arena, or while actions/interact cannot be reached, he lets 0.3 seconds pass
        // and counts the step as idle. Getting as far as Walk sets the count back to 0, so it
        // measures an unbroken stretch, and Travel uses it for its patience.
        if (!arena || !arena->IsHere() || !_stage.Reachable("actions/interact")) return Pass(0.3), ++_idle, "wait";
        _idle = 0;
        return Walk(*arena);
    }
    /// Whoever goes on with an old game knows the city.
    void Recall() { _city = {{"1", {"Home"}}, {"102", {"Downtown"}}}; }
    /// For so many steps he has found nothing to do.
    int idle() const { return _idle; }
    int deaths() const { return _deaths; }
    /// What he touched in popups while nothing on the screen changed, and how often.
    const std::map<std::string, int>& silent() const { return _silent; }
    /// What notices have told him since he was last asked, among it each refusal.
    std::map<std::string, int> TakeTold() { return std::exchange(_told, {}); }

private:
    // One line of the printed screen: its path, joined from the names of its parents, and the text
    // after the name. The tests below search that text, so they depend on how Stage::Print words
    // it.
    struct Seen {
        std::string path, what;
        bool operator==(const Seen&) const = default;
        std::string Words() const {
            // Takes what stands between the first and the last quotation mark, so marks inside the
            // text are kept. With no mark both searches give npos, with one mark both give the
            // same place, and either way the result is empty.
            const size_t begin = what.find('"'), end = what.rfind('"');
            return begin == end ? std::string() : what.substr(begin + 1, end - begin - 1);
        }
        bool IsFree() const { return what.find(" for ") == what.npos; }
        bool HasNews() const { return what.find("(!)") != what.npos; }
        bool IsEnabled() const { return what.find(", disabled") == what.npos; }
    };

    // ---- eyes and fingers

    void Pass(double seconds) {
        // Plays at least one frame for any positive time; 0.3 seconds at a step of 0.02 are about
        // 15 frames. The loop ends only if _seconds is positive.
        for (; seconds > 0; seconds -= _seconds) _frame();
    }
    // True means that the tap was made, not that it had an effect. After true _seen is a new list,
    // after false it is untouched, so a loop over _seen may go on after a failure but has to stop
    // after a success.
    bool Touch(const std::string path) {  // a copy, since he looks anew
        if (path.empty() || !_stage.Reachable(path)) return false;
        // Kept to tell new toasts from those that were already there, and to notice a tap that
        // changed nothing.
        const std::vector<Seen> before = _seen;
        _stage.Tap(path);
        Pass(0.5);
        Look();
        for (const Seen& each : _seen)
            if (each.path.starts_with("toasts/") && !each.Words().empty() && std::ranges::find(before, each) == before.end())
                ++_told[each.Words()];
        // The key drops the part before the first slash, so "14/Player/bag/use" is counted as
        // "Player/bag/use" and the same button adds up over popups with different numbers.
        if (!TopPopup().empty() && _seen == before) ++_silent[path.substr(path.find('/') + 1)];
        return true;
    }
    void Look() {
        _seen.clear();
        // Print gives one element a line, as name, colon, space and description, with two spaces
        // of indent for each level.
        std::istringstream screen(_stage.Print());
        std::vector<std::string> names;
        for (std::string line; std::getline(screen, line);) {
            const size_t indent = line.find_first_not_of(' '), end = line.find(": ", indent);
            if (indent == std::string::npos || end == std::string::npos) continue;
            // Cuts the list of names back to the parents of this line. After "head" without
            // indent, a line "inbox" indented by two keeps one name and gets the path
            // "head/inbox"; the next line without indent keeps none.
            names.resize(indent / 2);
            std::string path;
            for (const std::string& name : names) path += name + "/";
            names.push_back(line.substr(indent, end - indent));
            _seen.push_back({path + names.back(), line.substr(end + 2)});
        }
    }
    /// By the end of its path, anywhere or in a popup.
    const Seen* Find(std::string_view path, std::string_view in = {}) const {
        // Matches whole names at the end of a path: "close" finds "14/Player/close" but not
        // "14/Player/disclose". The first match in printed order wins, so a short path can hit
        // another element than the one meant; `in` narrows the search to one popup. The pointer
        // holds until the next Look.
        for (const Seen& each : _seen)
            if (each.path.starts_with(in) && each.path.ends_with(path) &&
                (each.path.size() == path.size() || each.path[each.path.size() - path.size() - 1] == '/'))
                return &each;
        return nullptr;
    }
    // An element that is missing and one without words both give an empty string, so callers need
    // no check of their own.
    std::string Words(std::string_view path) const {
        const Seen* found = Find(path);
        return found ? found->Words() : "";
    }
    /// How full a bar is, in percent.
    int Bar(std::string_view path, int otherwise = 100) const {
        const Seen* bar = Find(path);
        // For a text that ends in "45 %" this finds the space before the percent sign, and the
        // next line reads from the space before the number, which gives 45. A missing bar gives
        // `otherwise`, so with the default of 100 it counts as full and starts no healing or
        // mending.
        const size_t end = bar ? bar->what.rfind(" %") : std::string::npos;
        return end == std::string::npos ? otherwise : std::atoi(bar->what.c_str() + bar->what.rfind(' ', end - 1));
    }
    std::string Pulsing() const {
        // Something that pulses but cannot be reached, say under a popup, is passed over, or he
        // would try it in vain at each step.
        for (const Seen& each : _seen)
            if (each.what.ends_with(", pulses") && _stage.Reachable(each.path)) return each.path;
        return {};
    }
    /// Such as "14/Player"; empty if none is open.
    std::string TopPopup() const {
        // Searches from the end, so of several open popups the one printed last counts as the top.
        // A popup is a line with exactly one slash in its path, a digit at the start and a
        // description that begins with "popup"; elements inside it have more slashes.
        for (auto each = _seen.rbegin(); each != _seen.rend(); ++each)
            if (std::ranges::count(each->path, '/') == 1 && std::isdigit(each->path[0]) && each->what.starts_with("popup"))
                return each->path;
        return {};
    }

    // ---- popups

    std::string Use(const std::string& popup) {
        // Drops the number, so "14/Player" becomes "Player". Popups named here have their own
        // methods, and all others are handled by the list of common buttons further down.
        const std::string name = popup.substr(popup.find('/') + 1);
        if (name == "Map") return Travel(popup);
        if (name == "Cypher") return Crack();
        if (name == "Computer") return Order(popup);
        if (name == "Player") return Sort(popup);
        if (name == "Bank") return Unpack(popup);
        if (name == "Death") {
            ++_deaths;
            // The revive counts if its button is gone afterwards; if it is still there, he goes on
            // to wake_up.
            if (Touch("revive") && !Find("revive")) return "get up";
            // With no way to wake up yet the same death will be met again in the next step, so it
            // is taken off the count to be counted once.
            if (!Touch("wake_up")) return Pass(0.5), --_deaths, "die";
            // Forgetting what he paid makes the price of lost gear no longer a bar to buying
            // cheaper things, and the old shopping time lets the next errand go to the shops at
            // once.
            _paid.clear(), _shoppedAt = -1000;  // with empty pockets and a lesson learned
            // Half as daring after a death, for example 8 to 4, but at least 1, or FindFarm would
            // find no street at all.
            _daring = std::max(_daring / 2, 1);
            return "wake up";
        }
        // What gives something or leads on stands before "close" and "no", so a popup is emptied
        // before it is shut.
        for (const char* path : {"take_all", "to_map", "yes", "ok", "take", "open", "finish", "close", "no"})
            if (const Seen* button = Find(path, popup); button && button->IsEnabled() && Touch(button->path)) return name + " " + path;
        for (auto each = _seen.rbegin(); each != _seen.rend(); ++each)
            if (each->path.starts_with(popup) && each->what.starts_with("button") && each->IsEnabled() && Touch(each->path))
                return name + each->path.substr(each->path.rfind('/'));
        return Pass(0.3), ++_idle, "wait at " + name;
    }

    // ---- the map

    struct Place {
        // A row of what ReadSheet has learned from the map. It is as old as the last look at that
        // sheet.
        std::string name;
        int level = 0;  // that one should have; only such places are there to fight for no other reason than that
        // Whether the sheet had a ride button when he last read it.
        bool isOpen = false;
    };
    /// What the map tells of the chosen place. Returns its pin.
    std::string ReadSheet(const std::string& popup) {
        for (const Seen& each : _seen) {
            if (!each.path.starts_with(popup) || !each.what.starts_with("title")) continue;
            // The title lies directly in its sheet and the sheet is named after the pin:
            // "3/Map/102/title" gives the sheet "3/Map/102" and the pin "102".
            const std::string sheet = each.path.substr(0, each.path.rfind('/')), pin = sheet.substr(sheet.rfind('/') + 1);
            const std::string level = Words(sheet + "/facts/level");
            // Reads the number from its first digit on, so "Level 12" gives 12. Without a digit
            // the min cuts at the end of the text, atoi gets an empty string, and the level is 0.
            _city[pin] = {each.Words(), std::atoi(level.substr(std::min(level.size(), level.find_first_of("0123456789"))).c_str()),
                          Find(sheet + "/ride") != nullptr};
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
        // Starting at 0 leaves out places without a level. With _level 12 and _daring 8, streets
        // of 5, 8 and 10 give the one of 8, since both limits hold.
        int level = 0;
        for (const auto& [pin, place] : _city)
            if (place.isOpen && place.name != Words("here/name") && !_stories.count(pin) && place.level > level &&
                place.level <= std::min(_level, _daring))
                best = pin, level = place.level;
        return best;
    }
    /// Without a weapon, and the shops had none that he can pay.
    bool IsBroke() const { return !_isArmed && _level > 5; }
    // Three reasons to fight for its own sake: no weapon and no money for one, a story place that
    // asked for a higher level, or a goal that itself asks for a level.
    bool IsToTrain() const { return IsBroke() || _level < _trainedTo || Words("goals/rows/0/goal").starts_with("Reach level"); }
    /// What he needs before he goes on with the story.
    std::string PlanErrand() {
        const double now = _stage.Time();
        // He shops when he has money or lacks a weapon, but waits 300 seconds between trips if
        // medicine is short and 900 if it is not.
        if ((_creds > 500 || !_isArmed) && now > _shoppedAt + (_pills < 4 ? 300 : 900)) {
            // With five shops or more remembered he goes straight to them; with fewer, Walk
            // explores the place to find others.
            if (_isKnown = _shops.size() >= 5; _isKnown)
                for (const auto& [name, place] : _shops) _shopsToSee.push_back(place);
            // The time is set even if the city is not known well enough to find the place. The
            // errand is then empty, and he does not ask again until the wait is over.
            return _shoppedAt = now, FindPlace("Downtown");
        }
        if (_health < 60 && now > _showeredAt + 600) return _showeredAt = now, FindPlace("Home");
        // This has to come before FindFarm, which takes _daring as its upper limit.
        if (IsBroke()) _daring = 1;  // the first street again
        if (!IsToTrain()) return "";
        for (const Seen& each : _seen)  // somebody pays for a job, but not for long
            if (!IsBroke() && each.path.find("/Map/") != each.path.npos && each.path.ends_with("/timer")) {
                // The timer lies in the box of its pin, so the last name of the box is the pin. A
                // pin whose sheet he has not read yet is taken too, since reading it will show
                // whether he can ride there.
                const std::string box = each.path.substr(0, each.path.rfind('/')), pin = box.substr(box.rfind('/') + 1);
                if (!_city.count(pin) || _city.at(pin).isOpen) return pin;
            }
        return FindFarm();
    }
    /// Over the city from pin to pin until the one that he wants comes into sight.
    std::string LookFor(const std::string& popup, const std::string& wanted) {
        // An empty name means that he only wants to look around.
        if (!wanted.empty() && Touch(popup + "/" + wanted + "/pin")) return "find " + _city[wanted].name;
        std::vector<std::string> pins;
        for (const Seen& each : _seen)
            if (each.path.starts_with(popup) && each.path.ends_with("/pin") && _stage.Reachable(each.path)) pins.push_back(each.path);
        // The counter goes on from call to call, so with three pins in reach he taps number 1, 2,
        // 0 and 1 again, and does not stay with the same one. A tap can change which pins are in
        // reach, hence the new list each time.
        if (pins.empty() || !Touch(pins[size_t(++_looks) % pins.size()])) return Pass(0.3), "wait for the map";
        return "look at the city";
    }

    /// The map shows by itself where the task goes on when that is new; later it is marked there.
    std::string Travel(const std::string& popup) {
        const std::string shown = ReadSheet(popup), ride = popup + "/" + shown + "/ride";
        // _looks grows with the pins he taps while looking around, so this ends after 30 of them.
        // FindFarm can choose only among sheets that he has read.
        if (IsToTrain() && _looks < 30) return LookFor(popup, "");  // first he gets to know the city
        // The errand is kept until he sets out or gives it up, since finding its pin can take many
        // steps.
        if (_errand.empty()) _errand = PlanErrand();
        if (!_errand.empty()) {
            const std::string name = _city[_errand].name;
            // If he is already at the place there is no ride to it, so he enters it instead.
            if (Words("here/name") == name && Touch("here/enter")) return _isOnErrand = true, _errand.clear(), "go in for himself: " + name;
            if (shown != _errand) return LookFor(popup, _errand);
            // The sheet is the right one but has no usable ride. Dropping the errand lets the next
            // step plan another.
            if (!Touch(ride)) return Pass(0.3), _errand.clear(), ++_idle, "not there";
            // A trip to a place with a level makes him more daring, for example 8 to 16, and a
            // death halves it again. So the limit settles around what he can survive.
            if (_city[_errand].level) _daring += 8;
            return _isOnErrand = true, _isGoalHere = false, _errand.clear(), "drive for himself: " + name;
        }
        if (!shown.empty() && Find(ride)) {
            const Place& place = _city[shown];
            // The first time a task leads to a place above his level he notes that level and
            // trains. The pin is then in _stories, so the next time he rides there even if he has
            // not reached it, and cannot get stuck on training that is not to be had.
            if (place.level > _level && !_stories.count(shown))
                return _stories.insert(shown), _trainedTo = place.level, "not yet: " + place.name;
            if (Touch(ride)) return _isGoalHere = false, "ride to " + place.name;
        }
        Pass(0.3);
        // The map may need time to show where the task goes on, so he waits until the count of
        // idle steps reaches 20 before he tries anything else.
        if (++_idle < 20) return "wait at Map";
        for (const Seen& each : _seen)
            if (each.path.starts_with(popup) && (each.path.ends_with("/pin") || each.path.ends_with("/follow")) && each.HasNews() &&
                Touch(each.path))
                return "look where the task goes on";
        // If it still does not, he comes back another time.
        if (_isGoalHere && _returns++ % 3 == 2) return _errand = FindPlace("Home"), "give up for now";
        // Empties what he knows of this place, so that the search starts over, now with
        // _isGoalHere set, which makes Leave look around before it heads for an exit.
        _bored = 0, _explored.clear(), _tried.clear();
        return _isGoalHere = true, Touch("here/enter") ? "it goes on here" : "no way";
    }

    /// What was delivered.
    std::string Unpack(const std::string& popup) {
        if (!Find("inbox/deliveries", popup) && NewTouch(popup, "head/inbox")) return "open the inbox";
        // The path is cut after the popup, as NewTouch looks it up inside the popup again and
        // remembers it in that form.
        for (const Seen& each : _seen)
            if (each.path.starts_with(popup) && each.path.find("/deliveries/") != each.path.npos && each.path.ends_with("/take") &&
                NewTouch(popup, each.path.substr(popup.size() + 1)))
                return _hasNews = true, "take what was delivered";
        // Nothing new could be taken, so a take button that is still there means that things were
        // left behind. Walk comes back for them once he is not laden.
        _hasLeftThings = Find("take", popup);
        return Touch(popup + "/close") ? "leave the bank" : (Pass(0.3), ++_idle, "wait at the bank");
    }

    /// Only once while the popup is open.
    bool NewTouch(const std::string& popup, const std::string& path) {
        // _touched belongs to one popup and is emptied when another one is on top. Paths are
        // remembered without the popup's name.
        if (popup != _popup) _popup = popup, _touched.clear();
        const Seen* seen = Find(path, popup);
        // A path is remembered only after a tap that was made, so a button that is disabled or out
        // of reach now can still be tried later.
        if (!seen || !seen->IsEnabled() || !seen->IsFree() || _touched.count(path) || !Touch(seen->path)) return false;
        _touched.insert(path);
        return true;
    }
    float Value(std::string_view name) const { return float(std::atof(Words("values/" + std::string(name) + "/value").c_str())); }
    // Divides by the attack speed, so a smaller value counts as better: damage 20, speed 0.5 and
    // armor 3 make 43. The floor of 0.1 keeps a missing value, read as 0, from being a division by
    // zero.
    float Strength() const { return Value("damage") / std::max(Value("attack_speed"), 0.1f) + Value("armor"); }

    static bool IsWeapon(const std::string& thing) {
        return thing.starts_with("item_kin_") || thing.starts_with("item_en_") || thing.starts_with("item_las_");
    }
    /// The better the medicine, the higher.
    static int RankOf(const std::string& thing) {
        // The place in this list is the rank: a bandaid is 1, a medkit 3, and 0 means that the
        // thing is no medicine. A new kind has to go where it belongs in the order.
        constexpr std::string_view medicine[] = {"item_bandaid",    "item_painkiller",  "item_medkit",
                                                 "item_adrenaline", "item_vitamins",    "item_wound_gel",
                                                 "item_field_kit",  "item_second_shot", "item_company_kit"};
        const auto found = std::ranges::find(medicine, thing);
        return found == std::end(medicine) ? 0 : int(found - medicine) + 1;
    }
    /// Two taps in a row send a thing over to the other page.
    bool SendOver(const std::string& slot) {
        if (!_stage.Reachable(slot)) return false;
        // Taps the stage directly, because Touch would let half a second pass between the two
        // taps. The result says that the slot could be reached, not that the thing went over.
        _stage.Tap(slot);
        Pass(0.06);
        _stage.Tap(slot);
        return Pass(0.6), Look(), true;
    }
    /// The dearest medicine that he can afford ten of, and gear that is much dearer than what he has.
    std::string Buy(const std::string& popup) {
        const std::string shelf = popup + "/panel/";
        std::string best, what;
        int bestPrice = 0;
        for (const Seen& each : _seen) {
            if (!each.path.starts_with(shelf) || !each.path.ends_with("/ware/icon")) continue;
            // Cuts off "/ware/icon", which is 10 characters long, and leaves the path of the shelf
            // place that also holds the price.
            const std::string place = each.path.substr(0, each.path.size() - 10), thing = each.Words();
            const int price = std::atoi(Words(place + "/creds").c_str());
            const bool isMedicine = place.starts_with(shelf + "11/");
            const bool isGear = IsWeapon(thing) || (Words("panel/title").starts_with("Clothes") && std::isdigit(thing.back()));
            // All weapons are one kind. Other things lose their digits and underscores at the end,
            // so "item_vest_3" and "item_vest_1" share the price he paid for "item_vest".
            const std::string kind = IsWeapon(thing) ? "weapon" : thing.substr(0, thing.find_last_not_of("0123456789_") + 1);
            const bool isUrgent = kind == "weapon" && !_isArmed;  // the last one is lost or used up
            const int paid = isUrgent ? 0 : _paid[kind];
            // Medicine must cost less than a sixteenth of his money. Gear must cost more than one
            // and a half times what he paid for its kind, and less than a third of his money, or
            // half if it is his first. With 1000 creds and 200 paid, a price from 301 to 332 will
            // do. An urgent weapon may cost nearly all he has.
            const bool isWanted = isMedicine ? _isArmed && _pills < 8 && price < _creds / 16
                                             : isGear && price > paid * 3 / 2 && price < (isUrgent ? _creds : _creds / (paid ? 3 : 2));
            if (isWanted && price > bestPrice && !_touched.count(place.substr(popup.size() + 1)))
                best = place, bestPrice = price, what = isMedicine ? "medicine" : kind;
        }
        if (best.empty() || !Touch(best + "/ware")) return {};
        const int before = _creds;
        // Fills up to 8, so with 5 pills he taps three times; gear is bought once.
        for (int i = what == "medicine" ? 8 - _pills : 1; i > 0; --i) Touch("panel/buy");
        // The purse is read again because a tap on buy says nothing about whether the purchase
        // went through. If the sum is the same, it did not.
        _creds = std::atoi(Words("bag/purse/creds").c_str());
        // Marked also when the purchase fails, or the same ware would be the best choice again in
        // the next step.
        _touched.insert(best.substr(popup.size() + 1));
        if (_creds == before) return "cannot buy " + what;
        what == "medicine" ? _pills = 8 : _paid[what] = bestPrice;
        return _hasNews = true, "buy " + what;
    }

    static std::string SlotOf(int i) { return "bag/slots/" + std::to_string(i); }
    // Leaves out the first letter, so "Locker" and "locker" both match.
    bool IsAtLocker() const { return Words("panel/title").ends_with("ocker"); }

    /// A page with the bag: he looks at each thing in it, then at what else the page has.
    std::string Sort(const std::string& popup) {
        // The same change of popup as in NewTouch, made here because Buy and MakeRoom read
        // _touched before any NewTouch is called.
        if (popup != _popup) _popup = popup, _touched.clear();
        if (Find("bag/purse/creds")) _creds = std::atoi(Words("bag/purse/creds").c_str());
        int things = 0;
        bool isToImplant = false;  // what the capsule waits for stays with him
        for (int i = 0; i < 20; ++i) {
            things += Find(SlotOf(i) + "/icon") != nullptr;
            isToImplant |= Words(SlotOf(i) + "/icon").starts_with("item_perk");
        }
        // More than 6 filled slots of the 20 are a load, which makes lockers worth a visit in
        // IsOfUse.
        _isLaden = things > 6 && !isToImplant;
        if (_isLaden && IsAtLocker() && NewTouch(popup, "panel/put_all")) return _isLaden = false, "put all in";
        // A page with a keeper or a cash desk counts as a shop, except a kitchen. The place is the
        // one where he last interacted, and emplace keeps the first one for a title.
        if (const std::string shop = Words("panel/title"); (Find("panel/keeper") || Find("panel/cash")) && !shop.ends_with("itchen"))
            _shops.emplace(shop, _triedAt);
        // Each of these does at most one thing and returns empty if it had none, so the first that
        // acts ends the step. Buying comes before sorting the bag, which can then put new gear on,
        // and the remaining buttons come last.
        for (const auto look : {&TestPlayer::Buy, &TestPlayer::SortBag, &TestPlayer::MakeRoom, &TestPlayer::Mend, &TestPlayer::Press})
            if (const std::string did = (this->*look)(popup); !did.empty()) return did;
        // He takes the way to the map only when Walk or Leave has decided to go; Press leaves this
        // button out for that reason.
        if (_isLeaving && Touch(popup + "/panel/to_map")) return _isLeaving = false, "to the map";
        for (const char* tab : {"tabs/1", "tabs/2"})
            if (NewTouch(popup, tab)) return "look at " + std::string(tab);
        return Touch(popup + "/close") ? "close" : (Pass(0.3), ++_idle, "wait at a page");
    }
    /// The button says what a thing is good for. Gear he tries on: what is worse would only fill the bag.
    std::string SortBag(const std::string& popup) {
        const bool isDressing = Find("panel/body/hands");
        for (int i = 0; i < 20; ++i) {
            const std::string slot = SlotOf(i), thing = Words(slot + "/icon");
            if (!thing.starts_with("item_")) continue;
            // Medicine goes over if it is at least as good as what is at hand: a medkit, 3,
            // replaces a painkiller, 2, and the same kind can be added.
            const bool isPill = isDressing && RankOf(thing) > 0 && RankOf(thing) >= RankOf(Words("hands/1/icon"));
            // The weapon bench takes weapons and other benches the rest. A thing without a wear
            // bar reads as 100 and stays.
            const bool isToMend =
                Find("panel/item") && Bar(slot + "/wear") < 70 && IsWeapon(thing) == (Words("panel/title") == "Weapon bench");
            const bool isCash = Find("panel/cash") && thing == "item_creds";
            // The slot is marked before it is sent, so a thing that comes back into it is not sent
            // in a circle. A slot that has none of these reasons stays unmarked for the look
            // below.
            if ((isPill || isToMend || isCash) && _touched.insert(slot).second && SendOver(slot)) return "send over " + thing;
            if (!NewTouch(popup, slot)) continue;
            _hasChip |= thing.starts_with("item_perk");
            const std::string use = Words("bag/use");
            const bool isWanted = use == "Add" || (use == "Insert" && thing.starts_with("item_perk")) || use == "Read" ||
                                  (use == "Eat" && Bar("bag/body/satiety") < 60) || thing.starts_with("item_pass");
            // What he uses up ends the step; gear goes on to the trial below.
            if (isWanted && Touch("bag/use")) return use + " " + thing;
            // Strength can be compared only on the page that shows the body, since it reads the
            // values there. So gear is tried on only when he is dressing.
            const float before = Strength();
            if (use != "Equip" || !isDressing || !Touch("bag/use")) continue;
            if (Strength() >= before) return "wear " + thing;
            // This counts on the old gear lying in the same slot after the exchange: using the
            // slot again puts it back on, and the worse piece is there to be thrown away.
            if (Touch(slot)) Touch("bag/use");
            return Touch(slot) && Touch("bag/delete") ? "throw away " + thing : "try " + thing;
        }
        return {};
    }
    /// What he finds is worth more than old things.
    std::string MakeRoom(const std::string&) {
        const Seen* all = Find("panel/take_all");
        // Acts only after Press has tried take_all and the button is still enabled, which means
        // that something did not fit.
        if (!all || !all->IsEnabled() || !_touched.count("panel/take_all") || IsAtLocker()) return {};
        for (int i = 0; i < 20; ++i) {
            const std::string thing = Words(SlotOf(i) + "/icon");
            const bool isDear = RankOf(thing) || thing.ends_with("_3") || thing.starts_with("item_pass");
            if (isDear || !thing.starts_with("item_") || !Touch(SlotOf(i))) continue;
            // Forgets the earlier tap, so that Press takes all once more now that a slot is to be
            // free.
            _touched.erase("panel/take_all");
            return Touch("bag/delete") ? "make room: " + thing : "cannot make room";
        }
        return {};
    }
    /// A bench takes only what is in the bag.
    std::string Mend(const std::string& popup) {
        const std::string weapon = "panel/body/hands/0";
        // At home a weapon below 30 percent is taken into the bag, and _isToMend makes the mark of
        // the bench worth a walk.
        if (_isHome && Find(weapon) && Bar(weapon + "/wear") < 30 && NewTouch(popup, weapon) && Touch("bag/use"))
            return _isToMend = true, "take the weapon to the bench";
        if (!Find("panel/item/icon")) return {};
        // At most four tries for one thing, counted even if the button cannot be pressed, so that
        // a repair he cannot pay does not hold him up. After that, or from 90 percent on, he takes
        // it back.
        if (Bar("panel/state") < 90 && _mended < 4 && ++_mended && Touch("panel/do_repair")) return "repair";
        if (!SendOver("panel/item")) return {};
        // _hasNews makes Walk open the bag, where SortBag can put the mended thing on again.
        return _mended = 0, _isToMend = false, _hasNews = true, "take it back";
    }
    /// What else can be pressed, once.
    std::string Press(const std::string& popup) {
        // Buttons that Sort, Buy and Mend press on their own conditions, and others that he leaves
        // alone on this page.
        constexpr std::string_view others[] = {"put_all", "buy", "buyX10", "do_repair", "to_map", "remove_button"};
        for (const Seen& each : _seen) {
            // The min is needed because the path is cut before it is known to lie in this popup,
            // and substr throws if it starts beyond the end.
            const std::string name = each.path.substr(each.path.rfind('/') + 1),
                              path = each.path.substr(std::min(popup.size() + 1, each.path.size()));
            if (!each.path.starts_with(popup + "/panel/") || !each.what.starts_with("button") || std::ranges::count(others, name)) continue;
            if (name.ends_with("for_ad") || (name == "take_all" && IsAtLocker()) || !NewTouch(popup, path)) continue;
            return _hasNews |= name == "take_all", "press " + name;
        }
        return {};
    }

    /// A word of the goal that he follows, or of something else.
    bool IsAskedFor(const std::string& name) const {
        // Compares only the first word of the name, in lower case and from the start of a word in
        // the goal: "Lamp" fits "Bring two lamps" but not "clamps". The space put in front lets
        // the first word of the goal match as well.
        std::string goal = " " + Words("goals/rows/0/goal") + " ", word = name.substr(0, name.find(' '));
        std::ranges::transform(goal, goal.begin(), [](char c) { return char(std::tolower(c)); });
        std::ranges::transform(word, word.begin(), [](char c) { return char(std::tolower(c)); });
        return !word.empty() && goal.find(" " + word) != goal.npos;
    }
    /// He orders what his task is about.
    std::string Order(const std::string& popup) {
        // Pages with news come first, as what they show may change what there is to order.
        for (const char* page : {"pages/chat", "pages/market"})
            if (const Seen* card = Find(page, popup); card && card->HasNews() && Touch(card->path)) return "look at " + std::string(page);
        for (const Seen& name : _seen) {
            if (!name.path.starts_with(popup + "/screen/list/") || !name.path.ends_with("/name") || !IsAskedFor(name.Words())) continue;
            const Seen* card = Find(name.path.substr(0, name.path.rfind('/')));
            // Ordering takes two steps: the first selects the card, and the next finds it selected
            // and taps buy.
            if (card->what.ends_with(", selected")) return Touch("about/buy") ? "order it" : (Pass(0.3), ++_idle, "wait for the order");
            if (Touch(card->path)) return "look at what to order";
        }
        return Touch(popup + "/screen/close") ? "leave the computer" : (Pass(0.3), ++_idle, "wait at the computer");
    }

    /// One column has no sign without a digit.
    std::string Crack() {
        if (Touch("start")) return "start the lock";
        if (Touch("end")) return "open the lock";
        const auto popup = _app.flow.popup.Find<CypherPopupPresenter>();
        // The columns come from the popup's model, not from the screen, and count only while the
        // game is on.
        if (!popup || !popup->model().isPlaying()) return Pass(0.3), ++_idle, "wait at the lock";
        for (const CypherColumn& column : popup->model().columns()) {
            std::string digits;
            for (const char32_t sign : column.symbols)
                if (const size_t digit = popup->model().outputAlphabet().find(sign); digit != std::u32string::npos)
                    digits += char('0' + digit);
            if (digits.size() != column.symbols.size()) continue;
            for (const char digit : digits) Touch(std::string("digits/") + digit);
            break;
        }
        return "crack the lock";
    }

    // ---- the place

    std::string Walk(const ArenaScenePresenter& arena) {
        const ArenaWorld& seen = arena.arenaWorld;
        // Reads his state anew from the screen at each step, since fights, pages and purchases
        // change it; the map and the shops use these values later.
        _pills = std::atoi(Words("actions/quick1").c_str());
        _health = Bar("status/health");
        _isArmed = Find("wear/durability");
        // A new goal may lead elsewhere, so he no longer takes it to be here.
        if (const std::string goal = Words("goals/rows/0/goal"); std::exchange(_follows, goal) != goal) _isGoalHere = false;
        // The number starts after the 6 characters of "Level ".
        if (const std::string level = Words("status/experience"); level.starts_with("Level ")) _level = std::atoi(level.c_str() + 6);
        if (Bar("status/health") < 50)
            for (const char* pocket : {"actions/quick1", "actions/quick2"})
                if (const Seen* medicine = Find(pocket);
                    medicine && !medicine->Words().starts_with("Level") && !medicine->Words().empty() && Touch(medicine->path))
                    return "take medicine";
        // After ten blows without effect he turns to other things, though the target is still
        // there. Losing the target sets the count back.
        if (seen.currentAttackTarget && _vain < 10) return Fight();  // some fly too high
        if (_vain && !seen.currentAttackTarget) _vain = 0;
        if (IsBusy()) return Pass(0.3), "wait for it";
        // A digit after the opening bracket is the sign that something was delivered.
        if (const Seen* bank = Find("bank", "scene/hud");
            bank && std::isdigit(bank->what.substr(bank->what.find('(') + 1)[0]) && Touch(bank->path))
            return "look what was delivered";
        // Fetching what was left waits 300 seconds and an emptier bag, or he would go back and
        // forth with a full one.
        if (const Seen* bank = Find("bank", "scene/hud");
            bank && _hasLeftThings && !_isLaden && _stage.Time() > _fetchedAt + 300 && Touch(bank->path)) {
            _hasLeftThings = false, _fetchedAt = _stage.Time();
            if (Touch("head/inbox")) return "fetch the rest";
        }
        // exchange clears the news as soon as the bag is in sight, so that one find leads to one
        // look.
        if (const Seen* bag = Find("inventory", "scene/hud"); bag && std::exchange(_hasNews, false) && Touch(bag->path))
            return "look into the bag";
        // Errands come before the goal, so he heals, mends and empties the bag on his way.
        if (const std::string errand = RunErrand(arena); !errand.empty()) return errand;
        // On a trip of his own he visits the known shops, then what is near, then the rest of the
        // place. When none of that is left, he follows the goal again.
        if (_isOnErrand) {
            if (!_shopsToSee.empty()) return SeeShop(arena);
            if (TryWhatIsNear(arena)) return "try what is near";
            if (!_isKnown && Explore(arena)) return "look around";
            _isOnErrand = false;
        }
        const uint32_t goal = Goal(arena);
        if (!goal) return Leave(arena);
        _bored = 0;
        const FixedPoint place = FieldExtensions::GetPosition((*arena.myField)[goal]);
        const FixedPoint me = FieldExtensions::GetPosition(*arena.myAgent);
        // He has moved less than 0.05 since his last step and is less than 1.5 from the goal, so
        // something blocks the last bit. He then takes whatever can be interacted with there.
        const bool isStopped = (std::exchange(_stood, me) - me).Magnitude() < 0.05 && (place - me).Magnitude() < 1.5;
        if (seen.currentInteractionTarget == goal || (isStopped && seen.currentInteractionTarget))
            return _isLeaving = true, Touch("actions/interact"), "interact";
        return WalkTo(arena, place), "walk";
    }
    /// Some steps may be left, and the last blow takes its time.
    bool Interact() {
        if (!Touch("actions/interact")) return false;
        // Waits up to four times 0.3 seconds for a popup or a progress bar, so callers can tell
        // from the screen whether the interaction had an effect.
        for (int i = 0; i < 4 && !IsBusy() && TopPopup().empty(); ++i) Pass(0.3), Look();
        return true;
    }
    /// A lock takes its time.
    bool IsBusy() const {
        return std::ranges::any_of(
            _seen, [](const Seen& each) { return each.path.starts_with("scene/progress/") && each.what.starts_with("bar"); });
    }
    bool IsToGuard() const { return Words("goals/rows/0/goal").ends_with("alive"); }
    /// Whether what the small map marks is of use to him now.
    bool IsOfUse(std::string_view mark) const {
        const bool isWorn = Find("status/broken");
        if (IsToGuard() && mark == Sprites::Minimap_Corpse) return false;  // it can wait
        // Finds are of use at any time, and the other marks only in need: worn gear, health below
        // 70, a chip to put in, or a full bag.
        return mark == Sprites::Minimap_Collection || mark == Sprites::Minimap_Corpse || mark == Sprites::Minimap_Chest ||
               (mark == "minimap_capsule" && _hasChip) || (mark == Sprites::Minimap_Weaponry && (isWorn || _isToMend)) ||
               (mark == "minimap_armory" && isWorn) || (mark == "minimap_shower" && Bar("status/health") < 70) ||
               (mark == "minimap_locker" && _isLaden);
    }
    /// On his way he sees to what is near, but once in each place.
    std::string RunErrand(const ArenaScenePresenter& arena) {
        // Another agent means another place, and what he visited, tried and explored has ids and
        // points of the old one.
        if (_here != arena.myAgent) _here = arena.myAgent, _bored = 0, _visited.clear(), _tried.clear(), _explored.clear();
        // A shower on the small map is how he knows that he is at home.
        _isHome = std::ranges::count(arena.hud.minimap->marks, "minimap_shower", &MinimapMark::sprite) > 0;
        for (const MinimapMark& mark : arena.hud.minimap->marks) {
            if (_visited.count(mark.id) || !IsOfUse(mark.sprite)) continue;
            if (arena.arenaWorld.currentInteractionTarget == mark.id) {
                // The mark is done even if the interaction brings nothing, so he cannot be held by
                // it. The position is kept because Sort may find a shop behind it.
                if (_visited.insert(mark.id).second) _triedAt = FieldExtensions::GetPosition(*arena.myAgent);
                if (Interact() && !IsBusy() && TopPopup().empty()) Interact();  // he was still fighting
                return "see to " + std::string(mark.sprite);
            }
            if (WalkTo(arena, FieldExtensions::GetPosition((*arena.myField)[mark.id]))) return "go to " + std::string(mark.sprite);
            // No way leads there, or he has tried too long, so the mark is left out until he comes
            // to another place.
            _visited.insert(mark.id);
        }
        return {};
    }
    /// Where the arrow points, or else what the small map marks.
    uint32_t Goal(const ArenaScenePresenter& arena) const {
        // The arrow counts only while it is visible, and 0 stands for no goal.
        for (const auto& mark : arena.scene.root.Parts())
            if (mark->key == "Mark/Way" && mark->isVisible) return arena.arenaWorld.currentPointerTarget;
        for (const MinimapMark& mark : arena.hud.minimap->marks)
            if (mark.sprite == Sprites::Minimap_Target) return mark.id;
        return 0;
    }
    std::string Leave(const ArenaScenePresenter& arena) {
        // The goal may just be changing, so he waits nine steps before he acts. Walk sets the
        // count back as soon as there is a goal.
        if (++_bored < 10) return Pass(0.3), "no arrow";
        if (_isGoalHere && IsToGuard())
            for (const MinimapMark& mark : arena.hud.minimap->marks) {
                if (mark.sprite != Sprites::Minimap_Friend && mark.sprite != Sprites::Minimap_Neutral) continue;
                if (TryWhatIsNear(arena)) return "try what is near";
                const FixedPoint place = FieldExtensions::GetPosition((*arena.myField)[mark.id]);
                // He stays within 1.5 of the people to guard and walks only when they are further
                // off.
                const bool isFar = (place - FieldExtensions::GetPosition(*arena.myAgent)).Magnitude() > 1.5;
                if (isFar && WalkTo(arena, place)) return "keep close";
                // At each twentieth step he may try the same things again, as they may have
                // something new to offer by then.
                if (_bored % 20 == 0) _tried.clear();
                return Pass(0.3), "stay with them";
            }
        if (_isGoalHere && TryWhatIsNear(arena)) return "try what is near";
        if (_isGoalHere && Explore(arena)) return "look around";
        _isLeaving = true;
        if (const Seen* leave = Find("actions/interact"); IsLeaving(arena) && Touch(leave->path)) return "leave";
        const bool isInClub = Words("goals/rows/0/goal").ends_with("club");
        // The order is the preference: the strip if the goal ends with "club", then a car, then an
        // exit.
        for (const std::string_view way : {Sprites::Minimap_Strip, Sprites::Minimap_Car, Sprites::Minimap_Exit})
            for (const MinimapMark& mark : arena.hud.minimap->marks) {
                if (mark.sprite != way || (way == Sprites::Minimap_Strip && !isInClub)) continue;
                if (arena.arenaWorld.currentInteractionTarget == mark.id)
                    return Touch("actions/interact"), "interact with " + std::string(way);
                return WalkTo(arena, FieldExtensions::GetPosition((*arena.myField)[mark.id])), "walk to " + std::string(way);
            }
        return Explore(arena) ? "look around" : (Pass(0.3), "no way out");
    }
    /// Where the shops are he finds out once.
    std::string SeeShop(const ArenaScenePresenter& arena) {
        const FixedPoint shop = _shopsToSee.back(), me = FieldExtensions::GetPosition(*arena.myAgent);
        // If no way leads there he gives up this shop and drops it from the list too, so the round
        // comes to an end.
        if ((shop - me).Magnitude() > 0.7 && WalkTo(arena, shop)) return "go to a shop";
        _shopsToSee.pop_back();
        return Interact() ? "see a shop" : "pass a shop";
    }
    bool TryWhatIsNear(const ArenaScenePresenter& arena) {
        const uint32_t thing = arena.arenaWorld.currentInteractionTarget;
        // Interacting with a way out would take him from the place that he is still searching.
        for (const MinimapMark& mark : arena.hud.minimap->marks)  // ways out
            if (mark.id == thing &&
                (mark.sprite == Sprites::Minimap_Car || mark.sprite == Sprites::Minimap_Exit || mark.sprite == Sprites::Minimap_Strip))
                return false;
        // Set before the interaction, because Sort stores this position if a shop opens.
        _triedAt = FieldExtensions::GetPosition(*arena.myAgent);
        // Each thing is tried once, until a fight, a new place or a new search empties _tried. An
        // id of 0 means that nothing is near.
        return thing && _tried.insert(thing).second && Interact();
    }
    /// Wherever he has not been in this place.
    bool Explore(const ArenaScenePresenter& arena) {
        // The place is covered by points two apart: a width of 7 gives x = 1, 3 and 5. A point
        // counts as seen once he is less than 2 away from it.
        constexpr int step = 2;
        const auto& size = arena.myField->info[FieldInfo::size];
        const FixedPoint me = FieldExtensions::GetPosition(*arena.myAgent);
        std::pair<int, int> next;
        Fixed nearest = 1000;
        for (int x = 1; x < int(size.w); x += step)
            for (int y = 1; y < int(size.h); y += step) {
                const FixedPoint place{Fixed(x), Fixed(y)};
                if ((place - me).Magnitude() < step) _explored.insert({x, y});
                // Takes the nearest point not yet seen. If nearest is still 1000 afterwards, none
                // was left.
                if (!_explored.count({x, y}) && (place - me).Magnitude() < nearest) next = {x, y}, nearest = (place - me).Magnitude();
            }
        if (nearest == 1000) return false;
        _looksThere = std::exchange(_next, next) == next ? _looksThere + 1 : 0;
        // A point is also given up if no way leads there or if he has headed for it more than 40
        // steps on end, for example when something stands in the way.
        if (!WalkTo(arena, {Fixed(next.first), Fixed(next.second)}) || _looksThere > 40) _explored.insert(next);
        return true;
    }
    /// Afterwards people may have something else to say.
    std::string Fight() {
        _tried.clear(), _explored.clear();
        const int health = Bar("enemy/health");
        // Health that is the same as after the last blow counts as a blow in vain, and a change
        // starts the count again.
        _vain = std::exchange(_enemyHealth, health) == health ? _vain + 1 : 0;
        // One blow in five is the strong one, counted only while its button is there.
        if (const Seen* blow = Find("actions/superhit"); blow && ++_blows % 5 == 0) Touch(blow->path);
        if (!_stage.Reachable("actions/attack")) return "fall";
        // The button is held for 0.9 seconds and not tapped, which is why Touch is not used here.
        _stage.Press("actions/attack", 2);
        Pass(0.9);
        _stage.Release(2);
        return "fight";
    }
    bool WalkTo(const ArenaScenePresenter& arena, FixedPoint goal) {
        std::vector<FixedPoint> way;
        // Counts steps towards exactly the same point. A goal that moves starts the count again,
        // so the limit of 80 concerns fixed ones.
        _steps = std::exchange(_goal, goal) == goal ? _steps + 1 : 0;
        if (_steps > 80) return _steps = 0, false;  // he does not get there
        arena.myField->grid.Navigate(FieldExtensions::GetPosition(*arena.myAgent), goal, NavGridLayer::Walk, way, 4000);
        // Fewer than two points mean that there is no way, or none left to go.
        if (way.size() < 2) return Pass(0.3), false;
        if (!_stage.Reachable("walk/dpad")) return Pass(0.3), true;
        // Only the first leg of the way matters, as the path is planned anew at each step.
        const FixedPoint ahead = (way[1] - way[0]).Normalized() * 60;
        // Turns the direction by 45 degrees from the field to the screen. The sum and difference
        // are longer by about 1.41, and 0.7 takes that back: (60, 0) becomes (42, -42), about 59
        // long.
        _stage.Pull("walk/dpad", Vec2{float(ahead.x - ahead.y), -float(ahead.x + ahead.y)} * 0.7f);
        // On the last leg he walks for a quarter of the distance in seconds, so 0.6 takes 0.15, to
        // keep from overshooting. The limits are 0.05 and 0.25.
        Pass(way.size() > 2 ? 0.25 : std::clamp(double((goal - way[0]).Magnitude()) / 4, 0.05, 0.25));
        _stage.Release();
        return true;
    }

    ZorvaApp& _app;
    Stage& _stage;
    const std::function<void()> _frame;
    // Has to be the time that _frame really plays, or the waits in Pass are longer or shorter than
    // they say.
    const double _seconds;
    // The screen as of the last Look, in printed order, which TopPopup relies on.
    std::vector<Seen> _seen;
    std::map<std::string, int> _told, _silent;
    int _idle = 0, _deaths = 0;

    // What he knows of himself.
    int _health = 100, _level = 1, _creds = 1000, _pills = 0;
    // Notes between pages and walk: _isLaden leads to a locker, _isToMend to a bench, _hasNews to
    // the bag and _hasLeftThings back to the bank.
    bool _isArmed = true, _hasNews = false, _hasChip = false, _isLaden = false, _hasLeftThings = false, _isToMend = false, _isHome = false;
    std::map<std::string, int> _paid;  // for what he wears
    int _mended = 0;

    // What he has in mind.
    std::string _errand;   // where he wants to go for himself
    std::string _follows;  // the goal
    bool _isOnErrand = false, _isGoalHere = false, _isLeaving = false;
    // So far in the past that the first trip of each kind need not wait, as the longest wait is
    // 900.
    double _shoppedAt = -1000, _showeredAt = -1000, _fetchedAt = -1000;
    int _trainedTo = 0, _daring = 8;  // levels: his own, and of the streets that he dares to go to
    int _bored = 0, _returns = 0;
    unsigned _looks = 0;

    // What he remembers of the city, of this place, of the popup and of the enemy.
    std::map<std::string, Place> _city;        // by pins
    std::set<std::string> _stories;            // pins to which only a task has led him
    std::map<std::string, FixedPoint> _shops;  // where he stood when he opened them
    std::vector<FixedPoint> _shopsToSee;
    bool _isKnown = false;  // and need not be searched for shops
    Handle<const Entity<Field>> _here;
    // Ids of marks that RunErrand is done with, and of things that TryWhatIsNear has used. They
    // are apart because _tried is emptied far more often.
    std::set<uint32_t> _visited, _tried;
    std::set<std::pair<int, int>> _explored;
    std::pair<int, int> _next;
    // Where he last interacted, where he was at the last step towards a goal, and where WalkTo
    // last headed.
    FixedPoint _triedAt, _stood, _goal;
    int _looksThere = 0, _steps = 0;
    std::string _popup;
    std::set<std::string> _touched;
    int _enemyHealth = 0, _vain = 0, _blows = 0;
};

}  // namespace Game
