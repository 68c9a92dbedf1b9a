#include "platform/paint/things/table.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>

#include "platform/paint/hash.h"
#include "platform/paint/things/rows.h"
#include "velmora/errors.h"
#include "velmora/parse_number.h"

namespace Platform {
namespace {

struct Named {
    std::string_view name;
    ThingPaint paint;
};
constexpr Named paints[] = {
    {"major", {ThingPaint::Major, ThingPaint::Satin, {}}},      {"minor", {ThingPaint::Minor, ThingPaint::Satin, {}}},
    {"mark", {ThingPaint::Rarity, ThingPaint::Glow, {}}},       {"dark", {ThingPaint::Own, ThingPaint::Satin, 0x343B4A}},
    {"rubber", {ThingPaint::Own, ThingPaint::Matt, 0x2B303C}},  {"steel", {ThingPaint::Own, ThingPaint::Metal, 0xC4D0DE}},
    {"iron", {ThingPaint::Own, ThingPaint::Metal, 0x76849A}},   {"gold", {ThingPaint::Own, ThingPaint::Metal, 0xFFC445}},
    {"copper", {ThingPaint::Own, ThingPaint::Metal, 0xF08A4B}}, {"wood", {ThingPaint::Own, ThingPaint::Satin, 0xB4733F}},
    {"white", {ThingPaint::Own, ThingPaint::Satin, 0xF0F4FA}},  {"paper", {ThingPaint::Own, ThingPaint::Matt, 0xF2E4C4}},
    {"red", {ThingPaint::Own, ThingPaint::Satin, 0xF0384E}},    {"green", {ThingPaint::Own, ThingPaint::Satin, 0x49C462}},
    {"blue", {ThingPaint::Own, ThingPaint::Satin, 0x3C8BF2}},   {"yellow", {ThingPaint::Own, ThingPaint::Satin, 0xFFC93A}},
    {"glass", {ThingPaint::Own, ThingPaint::Glass, 0xBFEBFF}},  {"lit", {ThingPaint::Own, ThingPaint::Glow, 0x59E6FF}},
};

struct Row {
    std::string_view text;
    std::unique_ptr<Thing> thing;  // once it has been asked for
};

using Table = std::map<std::string_view, Row>;
void AddRows(Table& rows, std::string_view text) {
    Row* last = nullptr;
    while (!text.empty()) {
        const std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        const size_t word = line.find(' ');
        if (line.starts_with(' ') && last)  // the text goes on, with the line's end within
            last->text = {last->text.data(), size_t(line.data() + line.size() - last->text.data())};
        else if (word != line.npos && !line.starts_with('/')) {
            const auto [row, isNew] = rows.try_emplace(line.substr(0, word), Row{line.substr(word), nullptr});
            if (!isNew) throw Velmora::ArgumentError("Things: two rows are named \"" + std::string(row->first) + '"');
            last = &row->second;
        }
    }
}
Table& Rows() {
    static Table all = [] {
        Table rows;
        for (const std::string_view text : {weaponRows, clothesRows, supplyRows, goodsRows}) AddRows(rows, text);
        return rows;
    }();
    return all;
}

/// Corners are cut again and again, so that an outline runs in curves. An open one, whose solid has no flat side, more often; it keeps its
/// ends.
std::vector<Vec2> Curved(std::vector<Vec2> points, bool isOpen) {
    for (int time = 0; time < (isOpen ? 4 : 2); ++time) {
        std::vector<Vec2> finer;
        if (isOpen) finer.push_back(points.front());
        for (size_t i = 0; i + isOpen < points.size(); ++i) {
            const Vec2 a = points[i], b = points[(i + 1) % points.size()];
            finer.push_back(a * 0.75f + b * 0.25f);
            finer.push_back(a * 0.25f + b * 0.75f);
        }
        if (isOpen) finer.push_back(points.back());
        points = std::move(finer);
    }
    return points;
}

class Reader {
public:
    Reader(std::string_view row, std::string_view text) : _row(row) {
        while (!text.empty()) {
            const size_t end = std::min(text.find(';'), text.size());
            _rest = text.substr(0, end);
            text.remove_prefix(std::min(end + 1, text.size()));
            if (const std::string_view form = Word(); !form.empty()) Statement(form);
        }
    }

    Thing thing;

private:
    std::string_view Word() {
        constexpr std::string_view spaces = " \n";
        _rest.remove_prefix(std::min(_rest.find_first_not_of(spaces), _rest.size()));
        const std::string_view word = _rest.substr(0, _rest.find_first_of(spaces));
        _rest.remove_prefix(word.size());
        return word;
    }
    [[noreturn]] void Fail(std::string_view word, std::string_view problem) const {
        throw Velmora::ArgumentError("Things: " + std::string(_row) + ": \"" + std::string(word) + "\" " + std::string(problem));
    }
    /// Finds a name in a table of names.
    template <class Rows, class Name>
    const auto& Known(std::string_view word, std::string_view what, const Rows& rows, Name nameOf) const {
        const auto found = std::ranges::find(rows, word, nameOf);
        if (found != std::end(rows)) return *found;
        std::string names(what);
        for (const auto& row : rows) names.append(&row == std::begin(rows) ? " " : ", ").append(std::invoke(nameOf, row));
        Fail(word, names);
    }
    Rgba Colour(std::string_view word) const {
        const auto value = Velmora::ParseNumber<uint32_t>(word, 16);
        if (word.size() != 6 || !value) Fail(word, "is no colour as F0384E");
        return *value;
    }
    /// All that are left; those missing up to `most` are 0.
    std::vector<float> Numbers(size_t least, size_t most = 0) {
        std::vector<float> all;
        for (std::string_view word = Word(); !word.empty(); word = Word()) {
            char* end = nullptr;
            all.push_back(std::strtof(word.data(), &end));  // each text ends in a zero
            if (end != word.data() + word.size()) Fail(word, "must be a number");
        }
        if (all.size() < least) Fail(_form, "needs at least " + std::to_string(least) + " numbers");
        all.resize(std::max(all.size(), most));
        return all;
    }
    static std::vector<Vec2> Outline(const std::vector<float>& n, size_t first) {
        std::vector<Vec2> points;
        for (size_t i = first; i + 1 < n.size(); i += 2) points.push_back({n[i], n[i + 1]});
        return points;
    }

    ThingPaint Paint(std::string_view word) const {
        constexpr std::string_view signs = "%*~.";
        constexpr std::array matters{ThingPaint::Metal, ThingPaint::Glow, ThingPaint::Glass, ThingPaint::Matt};
        const size_t sign = word.empty() ? signs.npos : signs.find(word.back());
        if (sign != signs.npos) word.remove_suffix(1);
        ThingPaint paint;
        if (word.starts_with('#')) {
            paint.colour = Colour(word.substr(1));
        } else {
            paint = Known(word, "is no paint; it must be #RRGGBB or one of", paints, &Named::name).paint;
        }
        if (sign != signs.npos) paint.matter = matters[sign];
        return paint;
    }

    void Statement(std::string_view form) {
        _form = form;
        if (form == "paint") {
            thing.major = Colour(Word());
            thing.minor = Colour(Word());
            _hasPaint = true;
        } else if (form == "view") {
            const auto n = Numbers(3);
            thing.view = {n[0], n[1], n[2]};
            _hasView = true;
        } else if (form == "at") {
            const auto n = Numbers(3, 6);
            _place = {n[0], n[1], n[2]};
            _turn = Platform::Turned(n[4], n[5], n[3]);
        } else if (form == "like") {
            Like(Word());
        } else if (form == "hole" || form == "mask") {
            if (thing.parts.empty()) Fail(form, "needs a part before it");
            const auto n = Numbers(3);
            if (form == "hole")
                thing.parts.back().holes.push_back({n[1], n[2], n[0]});
            else
                thing.parts.back().mask = Outline(n, 0);
        } else {
            Part(form);
        }
    }

    void Like(std::string_view word) {
        const auto row = Rows().find(word);
        if (row == Rows().end()) Fail(word, "is no row");
        const Thing other = Reader(row->first, row->second.text).thing;
        if (!_hasPaint) thing.major = other.major, thing.minor = other.minor;
        if (!_hasView) thing.view = other.view;
        for (ThingPart part : other.parts) {
            part.place = _turn.On(part.place) + _place;
            part.turn = _turn.On(part.turn);
            thing.parts.push_back(std::move(part));
        }
    }

    void Part(std::string_view form) {
        constexpr std::pair<std::string_view, void (Reader::*)(ThingPart&)> forms[] = {
            {"plate", &Reader::Plate}, {"curve", &Reader::Curve}, {"card", &Reader::Card}, {"cog", &Reader::Cog},
            {"lathe", &Reader::Lathe}, {"vase", &Reader::Vase},   {"box", &Reader::Box},   {"ball", &Reader::Ball},
            {"ring", &Reader::Ring},   {"tube", &Reader::Tube},   {"cone", &Reader::Cone}};
        ThingPart part;
        if (form == "two") part.isTwin = true, form = Word();
        const auto& known =
            Known(form, "is no form; it must be one of", forms, &std::pair<std::string_view, void (Reader::*)(ThingPart&)>::first);
        part.paint = Paint(Word());
        part.turn = _turn;
        part.place = _place;
        (this->*known.second)(part);
        thing.parts.push_back(std::move(part));
    }

    void Plate(ThingPart& p) {
        const auto n = Numbers(9);
        p.a = n[0], p.round = n[1], p.at.z = n[2];
        p.points = Outline(n, 3);
    }
    void Curve(ThingPart& p) {
        Plate(p);
        p.points = Curved(p.points, false);
    }
    void Card(ThingPart& p) {
        const auto n = Numbers(7, 8);
        p.a = n[2], p.round = n[7], p.at.z = n[5];
        for (int i = 0; i < 16; ++i) {
            const float angle = (float(i / 4) + float(i % 4) / 3) * 1.5707963f, r = n[6];
            const float x = n[0] / 2 - r, y = n[1] / 2 - r;
            p.points.push_back({n[3] + (i / 4 % 3 ? -x : x) + r * std::cos(angle), n[4] + (i < 8 ? y : -y) + r * std::sin(angle)});
        }
    }
    void Cog(ThingPart& p) {
        const auto n = Numbers(8, 9);
        p.a = n[0], p.round = n[1], p.at.z = n[4];
        constexpr std::array narrower{0.f, -0.25f, 0.25f, 0.f};  // a tooth has four corners, and is narrower at its end
        for (int i = 0; i < int(n[5]) * 4; ++i) {
            const bool isOut = i % 4 == 1 || i % 4 == 2;
            const float angle = (float(i) + narrower[size_t(i % 4)]) * 1.5707963f / n[5], r = isOut ? n[7] : n[6];
            p.points.push_back({n[2] + r * std::cos(angle), n[3] + r * std::sin(angle)});
        }
        if (n[8] > 0) p.holes.push_back({n[2], n[3], n[8]});
    }
    void Turned(ThingPart& p, bool isSmooth) {
        const auto n = Numbers(7);
        p.form = ThingPart::Lathe;
        p.round = n[0];
        p.points = Outline(n, 1);
        if (isSmooth) p.points = Curved(p.points, true);
        p.points.push_back({beyondAxis, p.points.back().y});
        p.points.push_back({beyondAxis, p.points.front().y});
    }
    void Lathe(ThingPart& p) { Turned(p, false); }
    void Vase(ThingPart& p) { Turned(p, true); }
    void Box(ThingPart& p) {
        const auto n = Numbers(6, 7);
        p.form = ThingPart::Box;
        p.size = {n[0], n[1], n[2]}, p.at = {n[3], n[4], n[5]}, p.round = n[6];
    }
    void Ball(ThingPart& p) {
        const auto n = Numbers(4);
        p.form = ThingPart::Ball;
        p.at = {n[0], n[1], n[2]};
        p.size = n.size() > 5 ? Vec3{n[3], n[4], n[5]} : Vec3{n[3], n[3], n[3]};
    }
    void Ring(ThingPart& p) {
        const auto n = Numbers(5);
        p.form = ThingPart::Ring;
        p.a = n[0], p.b = n[1], p.at = {n[2], n[3], n[4]};
    }
    void Tube(ThingPart& p) { Rod(p, ThingPart::Tube, 1); }
    void Cone(ThingPart& p) { Rod(p, ThingPart::Cone, 2); }
    void Rod(ThingPart& p, ThingPart::Form form, size_t radii) {
        const auto n = Numbers(radii + 6);
        p.form = form;
        p.a = n[0], p.b = n[radii - 1];
        for (size_t i = radii; i + 2 < n.size(); i += 3) p.way.push_back({n[i], n[i + 1], n[i + 2]});
    }

    std::string_view _row, _rest, _form;
    Axes3 _turn;
    Vec3 _place;
    bool _hasPaint = false, _hasView = false;
};

}  // namespace

Axes3 Turned(float yaw, float pitch, float roll) {
    constexpr float degree = 0.0174532925f;
    const float cy = std::cos(yaw * degree), sy = std::sin(yaw * degree), cp = std::cos(pitch * degree), sp = std::sin(pitch * degree),
                cr = std::cos(roll * degree), sr = std::sin(roll * degree);
    const Axes3 byYaw{{cy, 0, -sy}, {0, 1, 0}, {sy, 0, cy}}, byPitch{{1, 0, 0}, {0, cp, -sp}, {0, sp, cp}},
        byRoll{{cr, -sr, 0}, {sr, cr, 0}, {0, 0, 1}};
    return byRoll.On(byPitch.On(byYaw));
}

const Thing* FindThing(std::string_view sprite) {
    static std::unordered_map<uint64_t, const Thing*> known;
    const auto [place, isNew] = known.try_emplace(HashText(sprite), nullptr);
    if (!isNew) return place->second;
    auto& rows = Rows();
    auto found = sprite.starts_with("item_") ? rows.end() : rows.find(sprite);
    if (sprite.starts_with("item_"))
        for (auto row = rows.begin(); row != rows.end(); ++row) {
            const std::string_view word = row->first;
            if (found != rows.end() && word.size() <= found->first.size()) continue;
            for (size_t at = sprite.find(word, 5); at != sprite.npos; at = sprite.find(word, at + 1)) {
                const size_t end = at + word.size();
                if (sprite[at - 1] == '_' && (end == sprite.size() || sprite[end] == '_')) found = row;
            }
        }
    if (found == rows.end()) return nullptr;
    if (!found->second.thing) found->second.thing = std::make_unique<Thing>(Reader(found->first, found->second.text).thing);
    return place->second = found->second.thing.get();
}

std::vector<std::string_view> WordsOfThings() {
    std::vector<std::string_view> words;
    for (const auto& [word, row] : Rows()) words.push_back(word);
    return words;
}

}  // namespace Platform
