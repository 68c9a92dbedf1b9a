#include "platform/world.h"

#include <algorithm>
#include <array>

#include "platform/icons.h"
#include "platform/painter.h"

namespace Platform {
namespace {

constexpr Rgba black{0x000000}, slate{0x4E6A78};

/// What a model's group looks like until it has a picture.
struct ModelLook {
    std::string_view group;
    Shape shape;
    Vec3 size;
};
constexpr ModelLook looks[] = {
    {"Player", Shape::Figure, {0.7f, 1.8f, 0.7f}}, {"Mobs", Shape::Figure, {0.7f, 1.8f, 0.7f}}, {"Cars", Shape::Car, {1.7f, 1.3f, 3.6f}},
    {"Home", Shape::Box, {1.4f, 1.6f, 0.9f}},      {"Weapons", Shape::Box, {0.1f, 0.2f, 0.8f}}, {"Locations", Shape::Floor, {60, 0, 60}},
    {"Rooms", Shape::Floor, {10, 0, 10}},          {"Fx", Shape::Ring, {1.5f, 0, 1.5f}},        {"Root", Shape::None, {}},
};
constexpr ModelLook anyOther{"", Shape::Box, {1, 0.8f, 1}};

const ModelLook& LookOf(std::string_view key) {
    const std::string_view group = key.substr(0, key.find('/'));
    const auto found = std::find_if(std::begin(looks), std::end(looks), [group](const ModelLook& look) { return look.group == group; });
    return found == std::end(looks) ? anyOther : *found;
}

/// What a thing takes on the screen; empty behind the camera.
Rect BoundsOf(const Body& body, Vec3 place, const Camera& camera, const Rect& view) {
    const auto foot = camera.ToScreen(place, view), head = camera.ToScreen(place + Vec3{0, body.size.y, 0}, view);
    if (!foot || !head) return {};
    const float width = std::max(body.size.x, body.size.z) * camera.Scale(camera.Depth(place), view);
    return {foot->x - width / 2, head->y - width / 4, width, foot->y - head->y + width / 2};
}

/// Paints one thing where a camera sees it.
class BodyBrush {
public:
    BodyBrush(Painter& painter, const Camera& camera, const Rect& view, const Body& body, Vec3 place, float turn)
        : _painter(painter),
          _camera(camera),
          _view(view),
          _body(body),
          _place(place),
          _turn(turn),
          _scale(camera.Scale(camera.Depth(place), view)),
          _colour(body.colour.a ? body.colour : PaintsOf(body.key).minor) {}

    void Run() {
        const Rect box = BoundsOf(_body, _place, _camera, _view);
        if (box.IsEmpty() && _body.shape != Shape::Floor) return;
        if (_body.shape == Shape::Floor)
            Floor();
        else if (_body.shape == Shape::Ring)
            Disc(_body.size.x / 2, _colour.Faded(0.4f));
        else if (_body.shape != Shape::None && !_painter.Sprite(_body.key, Stepped(box)))
            _body.shape == Shape::Figure ? Figure(box) : Box();
        if (!_body.caption.empty()) Caption({box.Centre().x, box.y});
    }

private:
    std::optional<Vec2> At(Vec3 point) const { return _camera.ToScreen(_place + point.Turned(_turn), _view); }

    /// A picture keeps its size for small moves of the camera, so that it need not be scaled anew each time.
    static Rect Stepped(const Rect& box) {
        const float step = std::max(4.f, std::floor(box.h / 16));
        return box.Grown((std::round(box.h / step) * step - box.h) / 2);
    }

    void Quad(const std::array<Vec3, 4>& corners, Rgba colour) {
        std::array<Vec2, 4> points;
        for (size_t i = 0; i < 4; ++i) {
            const auto point = At(corners[i]);
            if (!point) return;
            points[i] = *point;
        }
        _painter.Shape(points, colour);
    }

    /// The part of a box between two heights, drawn in by so much at its sides.
    void Block(float from, float to, float inset, Rgba colour) {
        const float x = _body.size.x / 2 - inset, z = _body.size.z / 2 - inset;
        const Vec3 up{0, to - from, 0};
        const std::array<Vec3, 4> foot{Vec3{-x, from, -z}, Vec3{x, from, -z}, Vec3{x, from, z}, Vec3{-x, from, z}};
        for (size_t i = 0; i < 4; ++i) {  // the sides that look at the camera
            const Vec3 a = foot[i], b = foot[(i + 1) % 4], middle = ((a + b) * 0.5f).Turned(_turn);
            if (Vec3{middle.x, 0, middle.z}.Dot(_camera.pose.place - _place - middle) > 0)
                Quad({a, b, b + up, a + up}, colour.Darker(i % 2 ? 0.55f : 0.35f));
        }
        Quad({foot[0] + up, foot[1] + up, foot[2] + up, foot[3] + up}, colour);
    }

    void Box() {
        const Rgba colour = _colour.Mixed(slate, 0.5f);
        Quad({Vec3{-0.55f * _body.size.x, 0, -0.55f * _body.size.z}, Vec3{0.55f * _body.size.x, 0, -0.55f * _body.size.z},
              Vec3{0.55f * _body.size.x, 0, 0.55f * _body.size.z}, Vec3{-0.55f * _body.size.x, 0, 0.55f * _body.size.z}},
             black.Faded(0.35f));
        if (_body.shape == Shape::Car) {
            Block(0, _body.size.y * 0.55f, 0, colour);
            return Block(_body.size.y * 0.55f, _body.size.y, _body.size.x * 0.15f, slate.Darker(0.3f));
        }
        Block(0, _body.size.y, 0, colour);
        const float size = std::min(_body.size.x, _body.size.z) * _scale * 0.6f;
        if (const auto top = At({0, _body.size.y, 0}); top && size > 8)
            PaintIcon(_painter, Sign(), Rect{top->x, top->y, 0, 0}.Grown(size / 2), _colour.Lighter(0.6f).Faded(0.9f));
    }

    /// The word of the key that a picture stands for.
    std::string Sign() const {
        std::string word = _body.key.substr(_body.key.find('/') + 1);
        std::transform(word.begin(), word.end(), word.begin(), [](char c) { return char(std::tolower(uint8_t(c))); });
        return "model_" + word;
    }

    /// In tiles, so that one that reaches behind the camera is still seen before it.
    void Floor() {
        constexpr int tiles = 16, half = tiles / 2;
        const Vec3 tile{_body.size.x / tiles, 0, _body.size.z / tiles};
        for (int row = 0; row < tiles; ++row)
            for (int column = 0; column < tiles; ++column) {
                const Vec3 from{tile.x * float(column - half), 0, tile.z * float(row - half)};
                const Vec3 to = from + tile * 0.98f;
                Quad({from, Vec3{to.x, 0, from.z}, to, Vec3{from.x, 0, to.z}},
                     _colour.Mixed(slate, 0.6f).Darker((row * 7 + column * 3) % 5 ? 0.62f : 0.56f));
            }
    }

    void Disc(float radius, Rgba colour) {
        std::array<Vec2, 20> points;
        for (size_t i = 0; i < points.size(); ++i) {
            const auto point = At(Vec3{0, 0, radius}.Turned(float(i) * 360 / float(points.size())));
            if (!point) return;
            points[i] = *point;
        }
        _painter.Shape(points, colour);
    }

    /// Seen from any side it is the same, but for a wedge before its feet.
    void Figure(const Rect& box) {
        const float width = _body.size.x * _scale * 0.62f, height = box.h - _body.size.x * _scale / 2, head = width * 0.78f;
        const Vec2 foot{box.Centre().x, box.Bottom() - _body.size.x * _scale / 4};
        Disc(_body.size.x * 0.7f, _colour.Faded(0.35f));
        const std::array<Vec3, 3> wedge{Vec3{0, 0, 1.25f}, Vec3{0.3f, 0, 0.75f}, Vec3{-0.3f, 0, 0.75f}};
        std::array<Vec2, 3> points;
        for (size_t i = 0; i < 3; ++i) points[i] = At(wedge[i] * _body.size.x).value_or(foot);
        _painter.Shape(points, _colour.Lighter(0.3f));
        const Rect trunk{foot.x - width / 2, foot.y - height + head * 0.9f, width, height - head * 0.9f};
        _painter.Box(trunk, {.top = _colour.Lighter(0.15f), .bottom = _colour.Darker(0.45f), .radius = width / 2});
        _painter.Box({foot.x - head / 2, foot.y - height, head, head}, {.top = {0xF1D3B8}, .bottom = {0xC39A7C}, .radius = head / 2});
    }

    void Caption(Vec2 over) {
        const float scale = _painter.Scale();
        const TextBlock& words = _painter.GetFonts().Layout({.text = _body.caption, .pixels = 18 * scale, .face = Face::Bold});
        const Vec2 at{over.x - words.width / scale / 2, over.y - words.height / scale - 4};
        for (const Vec2 way : {Vec2{-1.5f, 0}, Vec2{1.5f, 0}, Vec2{0, -1.5f}, Vec2{0, 2}})
            _painter.Text(words, at + way, black.Faded(0.7f));
        _painter.Text(words, at, {0xFFF0E1});
    }

    Painter& _painter;
    const Camera& _camera;
    const Rect& _view;
    const Body& _body;
    Vec3 _place;
    float _turn, _scale;
    Rgba _colour;
};

}  // namespace

Body::Body(std::string k) : key(std::move(k)), size(LookOf(key).size), shape(LookOf(key).shape) {}

Body& Body::Add(std::string part) { return *_parts.emplace_back(std::make_shared<Body>(std::move(part))); }

void Body::Remove(const Body& part) {
    std::erase_if(_parts, [&part](const auto& each) { return each.get() == &part; });
}

Body* Body::Find(std::string_view wanted) {
    for (const auto& part : _parts) {
        if (part->name == wanted) return part.get();
        if (Body* inside = part->Find(wanted)) return inside;
    }
    return nullptr;
}

void World::Collect(const Body& body, Vec3 place, float turn, float alpha, const Camera& from, std::vector<Standing>& standing) {
    if (!body.isVisible || body.alpha <= 0) return;
    place = place + body.place.Turned(turn);
    turn += body.turn;
    alpha *= body.alpha;
    standing.push_back({&body, place, turn, alpha, from.Depth(place)});
    for (const auto& part : body.Parts()) Collect(*part, place, turn, alpha, from, standing);
}

/// Floors lie beneath everything, whatever their distance.
std::vector<World::Standing> World::LookFrom(const Camera& from) const {
    std::vector<Standing> standing;
    if (from.isOn) Collect(root, {}, 0, 1, from, standing);
    const auto rank = [](const Standing& s) { return std::pair(s.body->shape != Shape::Floor, -s.depth); };
    std::stable_sort(standing.begin(), standing.end(), [&](const Standing& a, const Standing& b) { return rank(a) < rank(b); });
    return standing;
}

Touch World::Draw(Ui& ui) {
    const Touch ground = ui.Backdrop("world", [this](Painter& painter, const Rect& box) { Paint(painter, box, camera); });
    const Rect view{0, 0, ui.Size().x, ui.Size().y};
    std::function<void()> tapped;  // it may change the scene, so it waits until all things have been asked
    for (const Standing& each : LookFrom(camera)) {
        const Body& body = *each.body;
        if (!body.name.empty() && ui.Target(body.name, BoundsOf(body, each.place, camera, view)).tapped) tapped = body.onTapped;
    }
    if (tapped) tapped();
    return ground;
}

void World::Paint(Painter& painter, const Rect& box, const Camera& from) const {
    painter.Box(box, {.top = sky, .bottom = haze});
    for (const Standing& each : LookFrom(from)) {
        painter.Fade(each.alpha);
        BodyBrush(painter, from, box, *each.body, each.place, each.turn).Run();
    }
    painter.Fade(1);
}

}  // namespace Platform
