#include <utility>

#include "platform/ui/layout.h"
#include "platform/ui/stage_impl.h"
#include "velmora/errors.h"

/// How a person plays: taps and pulls on what can be reached, and reads what can be seen.
namespace Platform {
namespace {

constexpr double frame = 1 / 60.0;
constexpr uint32_t none = Drawing::none;

[[noreturn]] void Refuse(std::string_view path, const std::string& why) { throw Velmora::InvalidOperationError(std::string(path) + why); }

/// The elements with a path, which may be cut short from the front.
std::vector<uint32_t> FindAll(const Drawing& seen, std::string_view path) {
    std::vector<uint32_t> found;
    for (uint32_t i = 0; i < seen.elements.size(); ++i) {
        const Element& e = seen.elements[i];
        if (!e.IsNamed() || e.kind == ElementKind::Shade) continue;
        const std::string full = seen.Path(i);
        const bool isPart = full.size() > path.size() && full.ends_with(path) && full[full.size() - path.size() - 1] == '/';
        if (full != path && !isPart) continue;
        const bool isItsList = !found.empty() && seen.Path(found.back()) == full && seen.elements[found.back()].path != e.path;
        if (!isItsList) found.push_back(i);  // a choice and its list have one name
    }
    return found;
}

/// Without the signs around arguments.
std::string Readable(std::string_view text) {
    std::string readable(text);
    std::erase_if(readable, [](char c) { return c == 1 || c == 2; });
    return readable;
}

std::string_view NameOf(ElementKind kind) {
    constexpr std::string_view names[] = {"row",     "column", "grid",   "buttons", "scroll", "panel", "popup",  "card",
                                          "slot",    "layer",  "fan",    "box",     "canvas", "title", "text",   "note",
                                          "picture", "poster", "bar",    "cells",   "space",  "shade", "button", "button",
                                          "stick",   "switch", "slider", "choice",  "tab",    "entry", "target"};
    return names[size_t(kind)];
}

std::string Describe(const Drawing& seen, const Element& e) {
    std::string line = e.name.IsEmpty() ? std::to_string(e.number) : std::string(seen.Get(e.name));
    line += ": " + std::string(NameOf(e.kind));
    if (!e.text.IsEmpty() && e.kind != ElementKind::Canvas) line += " \"" + Readable(seen.Get(e.text)) + "\"";
    if (e.kind == ElementKind::Choice)
        line += " \"" + std::string(seen.Get(e.badge)) + "\"";
    else if (!e.badge.IsEmpty())
        line += " (" + std::string(seen.Get(e.badge)) + ")";
    if (e.kind == ElementKind::Bar || e.kind == ElementKind::Slider) line += " " + std::to_string(Rounded(e.part * 100)) + " %";
    if (e.kind == ElementKind::Cells) line += " " + std::to_string(e.lit) + " of " + std::to_string(e.all);
    if (e.kind == ElementKind::Switch) line += e.isOn ? " on" : " off";
    if (e.price) line += " for " + std::to_string(e.price);
    if (e.takesTouch && !e.enabled) line += ", disabled";
    if (e.selected) line += ", selected";
    if (e.isPointedAt) line += ", pulses";
    return line;
}

}  // namespace

uint32_t Stage::Find(std::string_view path) const {
    const Drawing& seen = _impl->Seen();
    const std::vector<uint32_t> found = FindAll(seen, path);
    if (found.size() == 1) return found[0];
    if (found.empty()) Refuse(path, " is not on the screen:\n" + Print());
    std::string matches;
    for (const uint32_t each : found) matches += "\n  " + seen.Path(each);
    Refuse(path, " has several meanings:" + matches);
}

/// Where a finger would go, if it could get there. A list can be pulled by what takes no touches itself.
Vec2 Stage::Reach(std::string_view path, bool isPull) const {
    const Drawing& seen = _impl->Seen();
    const uint32_t element = Find(path);
    const Rect box = seen.elements[element].Seen();
    if (box.w < 1 || box.h < 1) Refuse(path, " is scrolled out of sight");
    const uint32_t hit = seen.Hit(box.Centre());
    if (hit == none) Refuse(path, " takes no touches");
    if (!seen.IsInside(hit, element) && !seen.IsInside(element, hit)) Refuse(path, " is covered by " + seen.Path(hit));
    if (isPull && !seen.elements[hit].takesTouch) return box.Centre();
    if (!seen.elements[hit].takesTouch) Refuse(path, " takes no touches");
    if (!seen.elements[hit].enabled) Refuse(path, " is disabled");
    if (seen.elements[hit].isLocked) Refuse(path, " is still moving");
    return box.Centre();
}

std::optional<Vec2> Stage::Reachable(std::string_view path) const {
    try {
        return Reach(path);
    } catch (const Velmora::InvalidOperationError&) {
        return {};
    }
}

std::optional<Vec2> Stage::OnlyButton() const {
    const Drawing& seen = _impl->Seen();
    const Element *popup = nullptr, *only = nullptr;
    for (const uint32_t i : seen.order)
        if (seen.elements[i].kind == ElementKind::Popup) popup = &seen.elements[i];
    if (!popup) return {};
    for (const Element& e : seen.elements)
        if (e.takesTouch && seen.IsInside(e.index, popup->index) && std::exchange(only, &e)) return {};
    return only && only->kind == ElementKind::Button && only->enabled && !only->isLocked ? std::optional(only->Seen().Centre())
                                                                                         : std::nullopt;
}

void Stage::Press(std::string_view path, int finger) {
    Down(finger, _impl->fingers.at(size_t(finger)) = Reach(path));
    Frame(frame);
}

void Stage::Release(int finger) {
    Up(finger, _impl->fingers.at(size_t(finger)));
    Frame(frame);
}

void Stage::Tap(std::string_view path) {
    Press(path);
    Release();
}

void Stage::TapLink(std::string_view path, std::string_view word) {
    const Element& text = _impl->Seen().elements[Find(path)];
    const auto place = _impl->theme.PlaceOfLink(text, word);
    if (!place) Refuse(path, " has no link " + std::string(word));
    (void)Reach(path);
    Down(1, *place);
    Frame(frame);
    Up(1, *place);
    Frame(frame);
}

void Stage::Hold(std::string_view path, double seconds) {
    Press(path);
    Step(seconds);
    Release();
}

void Stage::Pull(std::string_view path, Vec2 by, int finger) {
    Vec2& at = _impl->fingers.at(size_t(finger));
    const Vec2 from = at = Reach(path, true);
    Down(finger, from);
    Frame(frame);
    for (int i = 1; i <= 8; ++i) {
        at = from + by * (float(i) / 8);
        Move(finger, at);
        Frame(frame);
    }
}

/// Sideways first: up or down would scroll a list.
void Stage::Drag(std::string_view from, std::string_view to) {
    const Vec2 start = Reach(from), end = Reach(to), aside = start + Vec2{end.x > start.x ? 30.f : -30.f, 0};
    Down(1, start);
    Frame(frame);
    for (int i = 0; i <= 6; ++i) {
        Move(1, aside + (end - aside) * (float(i) / 6));
        Frame(frame);
    }
    Up(1, end);
    Frame(frame);
}

void Stage::Type(std::string_view text) {
    if (!Typing()) Refuse(text, " cannot be typed: no entry was tapped");
    for (size_t at = 0; at < text.size();) {
        const size_t start = at;
        if (NextLetter(text, at) == '\n')
            Key({Stroke::Enter});
        else
            Key({Stroke::Text, std::string(text.substr(start, at - start))});
        Frame(frame);
    }
}

bool Stage::Sees(std::string_view path) const {
    const std::vector<uint32_t> found = FindAll(_impl->Seen(), path);
    return found.size() == 1 && !_impl->Seen().elements[found[0]].Seen().IsEmpty();
}

std::string Stage::Text(std::string_view path) const { return Readable(_impl->Seen().Get(_impl->Seen().elements[Find(path)].text)); }
Rect Stage::Box(std::string_view path) const { return _impl->Seen().elements[Find(path)].box; }

std::string Stage::Print(std::string_view path) const {
    const Drawing& seen = _impl->Seen();
    if (seen.elements.empty()) return {};
    const uint32_t first = path.empty() ? 0 : Find(path);
    std::string text;
    std::vector<size_t> depths(seen.elements.size());
    for (uint32_t i = first; i < seen.elements[first].end; ++i) {
        const Element& e = seen.elements[i];
        if (i > first) depths[i] = depths[e.parent] + seen.elements[e.parent].IsNamed();
        if (e.IsNamed() && e.kind != ElementKind::Shade) text += std::string(depths[i] * 2, ' ') + Describe(seen, e) + "\n";
    }
    return text;
}

std::string Stage::FindOverlap() const {
    const Drawing& seen = _impl->Seen();
    std::string found;
    const auto report = [&](uint32_t element, const std::string& what) { found += seen.Path(element) + " " + what + "\n"; };
    const auto isFlowing = [&](uint32_t i) { return seen.elements[i].spot == Spot::Flow && !seen.elements[i].Seen().IsEmpty(); };
    for (uint32_t area = 0; area < seen.elements.size(); ++area) {
        const Element& a = seen.elements[area];
        const bool isPile =
            a.kind == ElementKind::Slot || a.kind == ElementKind::Pile || a.kind == ElementKind::Canvas || a.kind == ElementKind::Fan;
        for (uint32_t i = area + 1; i < a.end; i = seen.elements[i].end) {
            if (!isFlowing(i)) continue;
            const Element& e = seen.elements[i];
            const Rect box = e.Seen(), inside = box.Cut(a.box.Grown(0.5f));
            if (a.kind != ElementKind::Fan && (inside.w < box.w || inside.h < box.h))
                report(i, "sticks out of " + std::string(NameOf(a.kind)));
            for (uint32_t k = e.end; k < a.end && !isPile; k = seen.elements[k].end)
                if (isFlowing(k) && !box.Grown(-0.5f).Cut(seen.elements[k].Seen()).IsEmpty()) report(i, "lies upon " + seen.Path(k));
        }
    }
    for (uint32_t i = 0; i < seen.elements.size(); ++i)  // in corners and at edges
        for (uint32_t k = seen.elements[i].end; k < seen.elements.size() && seen.elements[i].spot == Spot::Zone; ++k) {
            const Element &a = seen.elements[i], &b = seen.elements[k];
            if (b.spot != Spot::Zone || a.parent != b.parent || a.kind == ElementKind::Panel || b.kind == ElementKind::Panel) continue;
            if (!TakenBy(a).Grown(-0.5f).Cut(TakenBy(b)).IsEmpty()) report(i, "lies upon " + seen.Path(k));
        }
    for (const Painter::Command& command : _impl->painter.Commands())
        if (command.op == Painter::Op::Text && (command.text->isCut || command.text->isBroken)) {
            const PixelRect& area = command.area;
            const Vec2 middle = Vec2{float(area.x0 + area.x1) / 2, float(area.y0 + area.y1) / 2} * (1 / _impl->painter.Scale());
            const auto has = [&](uint32_t i) { return seen.elements[i].Seen().Has(middle) && !IsArea(seen.elements[i].kind); };
            const auto owner = std::find_if(seen.order.rbegin(), seen.order.rend(), has);
            if (owner != seen.order.rend()) report(*owner, command.text->isCut ? "is cut" : "breaks a word");
        }
    return found;
}

void Stage::Save(const std::string& file) const {
    const Raster& picture = Picture();
    SavePng(file, picture.Pixels().data(), picture.Width(), picture.Height());
}

}  // namespace Platform
