#pragma once
#include <array>
#include <string_view>
#include <vector>

#include "platform/paint/camera.h"

/// What the things of the game are built of.
namespace Platform {

/// Three ways at right angles.
struct Axes3 {
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1};

    Vec3 On(Vec3 p) const { return {x.Dot(p), y.Dot(p), z.Dot(p)}; }
    Vec3 Back(Vec3 p) const { return x * p.x + y * p.y + z * p.z; }
    Axes3 On(const Axes3& inner) const {  // the inner ones turn first
        const auto row = [&](Vec3 r) { return inner.Back(r); };
        return {row(x), row(y), row(z)};
    }
};

struct ThingPaint {
    enum Role : uint8_t { Own, Major, Minor, Rarity } role = Own;
    enum Matter : uint8_t { Satin, Matt, Metal, Glow, Glass } matter = Satin;
    Rgba colour;
};

struct ThingPart {
    enum Form : uint8_t { Plate, Box, Ball, Tube, Cone, Lathe, Ring } form = Plate;
    ThingPaint paint;
    bool isTwin = false;  // there is another one at the other side
    float round = 0, a = 0, b = 0;
    Vec3 at, size;             // in its own place
    std::vector<Vec2> points;  // an outline
    std::vector<Vec3> holes;   // through it: where, and how wide
    std::vector<Vec2> mask;    // only what lies within and looks ahead is there, as a label on a can
    std::vector<Vec3> way;     // of a tube
    Axes3 turn;
    Vec3 place;
};

struct Thing {
    Rgba major{0x6F7F99}, minor{0x3A4358};
    std::array<float, 3> view{24, 20, 0};
    std::vector<ThingPart> parts;
};

/// Where a turned outline is closed, far beyond its axis.
inline constexpr float beyondAxis = -100;

/// `yaw` brings the right end nearer, `pitch` the top, `roll` turns against the clock; in degrees.
Axes3 Turned(float yaw, float pitch, float roll);

/// What the table says for a sprite, or null. Items are known by the longest row whose words they have, other sprites by a row of their
/// own. Throws if the row cannot be read.
const Thing* FindThing(std::string_view sprite);
std::vector<std::string_view> WordsOfThings();

}  // namespace Platform
