#include <cmath>

#include "Game/Popups/map/map_looks.h"
#include "Game/Popups/map/map_popup.h"
#include "Game/language/formats.h"
#include "Game/ui/directions.h"
#include "zorva_core/rules/map/pin_rules.h"
#include "zorva_core/rules/map/ride_rules.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/world/refs_world.h"

/// The places and names on the map.
namespace Game {
namespace {

/// A pointer with some air.
constexpr Vec2 pointerSize{80, 76};

Rect BoxOf(const PinOnMap& place) { return {place.at.x - place.half.x, place.at.y - 2 * place.half.y, 2 * place.half.x, 2 * place.half.y}; }

/// How much is seen of a place beside what covers it; less than nothing beneath that.
float SightBeside(const PinOnMap& place, const Rect& cover) {
    constexpr float soft = 40;
    const Rect box = BoxOf(place);
    const float across = std::max(cover.x - box.Right(), box.x - cover.Right()),
                down = std::max(cover.y - box.Bottom(), box.y - cover.Bottom());
    return std::max(across, down) / soft;
}

}  // namespace

void MapPopupPresenter::DrawDistrict(Ui& ui, const PinOnMap& place) {
    const uint32_t pin = place.id;
    auto name = ui.Over(place.at, pin, {.alpha = place.sight});
    const bool isOpen = PinExtensions::HasPass(_world.me(), _world.refs.pins[pin]);
    ui.Note("name", GetPlaceName(_world, pin), {.colour = isOpen ? Colour::White : Colour::Quiet, .icon = isOpen ? "" : "ui_lock"});
}

void MapPopupPresenter::DrawPin(Ui& ui, const PinOnMap& place) {
    const uint32_t pin = place.id;
    const PinLook& look = LookOf(_world.refs.pins[pin]);
    const bool isMine = pin == myPin(), isNew = pin == _news, isLit = isNew || (_sheet && pin == _sheet->pin);
    const bool isOpen = isMine || MapExtensions::IsPinOpen(_world, pin);
    const float flash = 0.65f + 0.35f * std::cos(_flashed * 12), faint = isOpen || isLit ? 1 : 0.6f;
    const Style style{.alpha = isNew ? flash : faint,
                      .badge = pin == _goal && !isMine ? "!" : "",
                      .colour = isMine ? Colour::White : look.top,
                      .icon = isOpen ? look.icon : "ui_lock",
                      .second = isLit || isMine ? Rgba() : look.bottom,
                      .selected = isLit};
    auto area = ui.Over(place.at, pin, {.alpha = place.sight});
    if (const auto* mission = _world.tasks[_world.pins[pin][Pin::mission].id].Get(Task::mission))
        ui.Note("timer", FormatTimeLeft(_world, mission->finishTick), {.colour = look.top});
    if (ui.Button("pin", {}, style)) Choose(pin);
}

/// About as much as it takes on the screen, with some air.
Vec2 MapPopupPresenter::SizeOf(uint32_t pin) const {
    if (!_world.refs.pins[pin].Has(PinInfo::district)) return {72, _world.pins[pin].Has(Pin::mission) ? 110.f : 80.f};
    float wide = 60;
    const Label name = GetPlaceName(_world, pin);
    for (const char c : name.Text()) wide += uint8_t(c) < 0x80 ? 13 : 8;  // other letters take two or three of them
    return {wide, 40};
}

void MapPopupPresenter::FindPins(Ui& ui) {
    const Rect view{0, 0, ui.Size().x, ui.Size().y};
    _pins.clear();
    for (const auto& pin : _world.pins) {
        if (!IsSeen(pin.Id())) continue;
        const Vec2 place = PlaceOf(pin.Id());
        const auto at = _city.camera.ToScreen({place.x, 2, place.y}, view);
        if (at) _pins.push_back({pin.Id(), *at, SizeOf(pin.Id()) / 2});
    }
    KeepApart(_pins);
}

/// How much is seen of what stands there: nothing beneath the sheet and the corners that hold buttons.
float MapPopupPresenter::SightOf(Ui& ui, const PinOnMap& place) const {
    float sight = 1;
    for (const char* cover : {"sheet", "pages", "here", "guide", "chat"})
        if (const auto box = ui.Pinned(cover)) sight = std::min(sight, SightBeside(place, *box));
    return sight;
}

/// What the player may lose sight of.
bool MapPopupPresenter::IsPointedAt(uint32_t pin) const {
    const bool isKept = pin == myPin() || pin == _goal || _world.refs.pins[pin][PinInfo::category].type == MapPinType::Home ||
                        _world.pins[pin].Has(Pin::mission);
    return isKept && !_world.refs.pins[pin].Has(PinInfo::district) && MapExtensions::IsPinOpen(_world, pin);
}

/// At the edge, but clear of what lies over the map.
Vec2 MapPopupPresenter::PlaceOfPointer(Ui& ui, Vec2 to) const {
    constexpr float wide = pointerSize.x / 2, high = 70, gap = 10;
    const Vec2 size = ui.Size();
    const Rect room{wide + gap, high + gap, size.x - 2 * (wide + gap), size.y - high - 2 * gap};
    Vec2 at = LineRectIntersection(room.Centre(), to, room).value_or(to);
    const auto hidden = [&](const char* by) {
        const auto box = ui.Pinned(by);
        return box && !box->Cut({at.x - wide, at.y - high, 2 * wide, high}).IsEmpty() ? box : std::nullopt;
    };
    if (const auto sheet = hidden("sheet")) at.x = sheet->Right() + wide + gap;
    for (const char* corner : {"pages", "chat"})
        if (const auto box = hidden(corner)) at.y = box->Bottom() + high + gap;
    for (const char* corner : {"here", "guide"})
        if (const auto box = hidden(corner)) at.y = box->y - gap;
    return at;
}

/// They lead back to what the player has lost sight of.
void MapPopupPresenter::FindPointers(Ui& ui) {
    const Rect screen{0, 0, ui.Size().x, ui.Size().y + 40};
    _pointers.clear();
    if (_news) return;
    for (const PinOnMap& place : _pins)
        if (IsPointedAt(place.id) && (place.sight <= 0.5f || !screen.Has(place.at)))
            _pointers.push_back({place.id, PlaceOfPointer(ui, place.at), pointerSize / 2});
    for (int round = 0; round < 8; ++round) {  // what makes way for another must not end beneath a corner
        KeepApart(_pointers);
        for (PinOnMap& pointer : _pointers) pointer.at = PlaceOfPointer(ui, pointer.at);
    }
}

void MapPopupPresenter::DrawPointers(Ui& ui) {
    for (const PinOnMap& place : _pointers) {
        const PinLook& look = LookOf(_world.refs.pins[place.id]);
        auto pointer = ui.Over(place.at, "to" + std::to_string(place.id));
        auto row = ui.Row();
        const std::string_view news = place.id == _goal && place.id != myPin() ? "!" : "";
        if (ui.Button("follow", {}, {.badge = news, .colour = look.top, .icon = look.icon})) FlyTo(place.id);
    }
}

void MapPopupPresenter::DrawPins(Ui& ui) {
    FindPins(ui);
    for (PinOnMap& place : _pins) place.sight = SightOf(ui, place);
    FindPointers(ui);
    for (PinOnMap& place : _pins) {
        for (const PinOnMap& each : _pointers) place.sight = std::min(place.sight, SightBeside(place, BoxOf(each)));
        if (place.sight > 0) _world.refs.pins[place.id].Has(PinInfo::district) ? DrawDistrict(ui, place) : DrawPin(ui, place);
    }
    DrawPointers(ui);
}

}  // namespace Game
