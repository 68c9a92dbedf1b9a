#include <algorithm>

#include "platform/paint/painter.h"
#include "platform/scene/props.h"
#include "platform/scene/ride/drive.h"

namespace Platform::Driving {
namespace {

constexpr float storey = 3.4f;

}  // namespace

/// What a wall is painted with: parts along it, metres up.
struct Drive::Front {
    Drive& drive;
    const House& house;
    Vec3 from, along;
    float part, hidden, size;  // its light, how much of it the next house hides, and how large a floor is seen

    void Panel(float u0, float v0, float u1, float v1, Rgba low, Rgba high) const {
        drive.Quad(from + along * u0 + Vec3{0, v0, 0}, from + along * u1 + Vec3{0, v0, 0}, from + along * u1 + Vec3{0, v1, 0},
                   from + along * u0 + Vec3{0, v1, 0}, low, high);
    }
    Rgba Lit(Rgba colour, float by = 1) const { return drive.Lit(colour, part * by); }
};

void Drive::PaintWall(const House& house, const District& d, Vec3 from, Vec3 along, float part, float hidden) {
    const Front front{*this, house, from, along, part, hidden, to.Scale() * storey};
    const float height = house.height;
    const Rgba foot = front.Lit(house.wall.Mixed(house.neon, 0.4f * night), 1.1f), top = front.Lit(house.wall, height > 15 ? 0.62f : 0.95f),
               middle = foot.Mixed(top, std::min(hidden / height, 1.f));
    if (hidden > 0) front.Panel(0, 0, house.isNarrow ? 0.6f : 0.2f, std::min(hidden, height), foot, middle);
    if (hidden >= height) return;
    front.Panel(0, hidden, 1, height, middle, top);
    if (front.size < 9) return;
    if (hidden <= 0) PaintShops(front);
    PaintFloors(front, d);
    PaintPosts(front);
}

/// Light behind glass, and someone in it; some are shut.
void Drive::PaintShops(const Front& front) {
    const int seed = front.house.seed;
    const float length = front.along.Length();
    const int shops = front.size < 16 ? 1 : std::max(1, int(length / 4.5f));
    const Rgba shop = Shining(Chance(seed, 14) < 0.5f ? front.house.neon.Lighter(0.45f) : Rgba(0xFFD9A0));
    for (int i = 0; i < shops; ++i) {
        const float u = float(i) / float(shops), wide = 1 / float(shops);
        const bool isOpen = Chance(seed * 17 + i, 15) < 0.7f;
        const Rgba glass = isOpen ? front.Lit(0x8FA6B4, 0.7f).Mixed(shop, night) : front.Lit(0x5C6676);
        front.Panel(u + wide * 0.08f, 0.5f, u + wide * 0.92f, 2.7f, glass.Darker(0.55f), glass);
        for (int k = 1; k < 3 && isOpen && front.size > 30; ++k) {
            const float at = u + wide * (0.3f * float(k) + 0.2f * Chance(seed + i, k));
            front.Panel(at, 0.5f, at + 0.5f / length, 1.4f + 0.8f * Chance(seed + i, k + 3), glass.Darker(0.75f), glass.Darker(0.45f));
        }
    }
}

/// Windows are strips of light, floor by floor.
void Drive::PaintFloors(const Front& front, const District& d) {
    const House& house = front.house;
    const int stride = front.size < 13 ? 3 : front.size < 24 ? 2 : 1;
    const Rgba day = front.Lit(Rgba(0x6E8CA6).Mixed(sky.low, 0.5f), 0.8f), dark = day.Mixed(front.Lit(house.wall, 0.62f), night * 0.9f);
    for (int floor = 1 + int(front.hidden / storey); float(floor + 1) * storey < house.height; floor += stride) {
        const float y = float(floor) * storey;
        if (std::max(to.At(front.from + Vec3{0, y, 0}).y, to.At(front.from + front.along + Vec3{0, y, 0}).y) < view.y) break;
        const auto chance = [&](int which) { return Chance(house.seed * 31 + floor, which); };
        const bool isLit = chance(5) < d.lit;
        const float u0 = isLit ? 0.04f + 0.15f * std::floor(3 * chance(6)) : 0.04f,
                    u1 = isLit ? u0 + (0.96f - u0) * (0.45f + 0.55f * chance(7)) : 0.96f;
        const Rgba lamp = chance(8) < 0.62f              ? Rgba(0xFFCE8C)
                          : Chance(house.seed, 9) < 0.5f ? Rgba(0x9FDCFF)
                                                         : house.neon.Lighter(0.3f),
                   glass = isLit ? day.Mixed(Shining(lamp), night * 0.9f) : dark;
        front.Panel(u0, y + 0.9f, u1, y + 0.9f + 1.7f * float(stride), isLit ? glass.Darker(0.5f) : glass, glass);
    }
}

/// Dark posts cut the windows to pieces. Those that fly past are not seen.
void Drive::PaintPosts(const Front& front) {
    const float length = front.along.Length(), ahead = to.ToWorld(front.from + front.along).z - eye.z,
                blur = front.along.z > 0 ? std::clamp(rush * 14 / std::max(ahead, 4.f), 0.f, 0.85f) : 0;
    const int posts = front.size > 14 ? std::min(int(length / 3), front.size > 40 ? 6 : 4) : 0;
    const Rgba colour = front.Lit(front.house.wall, 0.8f).Faded(1 - blur);
    for (int i = 1; i < posts; ++i) {
        const float u = float(i) / float(posts), half = 0.22f / length;
        front.Panel(u - half, front.hidden, u + half, front.house.height, colour, colour);
    }
}

void Drive::PaintHouse(int i, float s) {
    const int seed = i * 2 + (s > 0);
    const float z = float(i) * piece, near = Near(z) - z;
    const District& d = DistrictOf(z);
    if (near >= piece - 3) return;
    const auto tall = [&](int which) { return d.low + (d.high - d.low) * Chance(which, 2) * Chance(which, 2); };
    const House house{seed, tall(seed), d.paints[size_t(Chance(seed, 3) * 4)], d.neon[size_t(Chance(seed, 1) * 3)], !d.Has("towers")};
    const float length = house.isNarrow ? 13 + 5 * Chance(seed, 4) : 18.4f;
    if (house.isNarrow && near <= 0) {
        Stand({s * (front + 4), house.height, z + 5});
        PaintProp(to, "Road/Roof", house.wall, d.paints[size_t(seed & 3)], road.time);
    }
    Stand({s * front, 0, z});
    if (near <= 0) PaintWall(house, d, {0, 0, 0}, {s * 11, 0, 0}, 0.62f, z - 8 > eye.z ? tall(seed - 2) : 0);
    if (near < length - 1) {
        PaintWall(house, d, {0, 0, near}, {0, 0, length - near}, s < 0 ? 0.9f : 0.74f, 0);
        Quad({-s * 1.6f, 3.3f, near}, {-s * 1.6f, 3.3f, length}, {0, 3.6f, length}, {0, 3.6f, near}, Lit(house.wall, 0.5f),
             Lit(house.wall, 0.5f));
    }
    if (near <= 0) {
        if (!house.isNarrow && night > 0) to.Line({0, 3, 0}, {0, house.height, 0}, 0.16f, house.neon.Lighter(0.3f).Faded(night));
        if (Chance(seed, 11) > 0.45f && to.Scale() > 5)
            PaintSign(s, std::min(house.height, 15.f), WordOf(d.words, Chance(seed, 12)), house.neon);
        if (!house.isNarrow && Chance(seed, 18) < 0.4f) PaintScreen(s, z + 9.5f, d, seed);
    }
}

void Drive::PaintScreen(float s, float z, const District& d, int seed) {
    Stand({s * (front - 0.15f), 8 + 5 * Chance(seed, 19), z});
    const float turn = road.time * 0.7f + float(seed);
    const Rgba one = Shining(d.neon[size_t(seed + 1) % 3].Mixed(d.neon[size_t(seed + 2) % 3], 0.5f + 0.5f * std::sin(turn))),
               other = Shining(Rgba(0xFFC08A).Mixed(d.neon[0], 0.5f + 0.5f * std::cos(turn * 1.3f)));
    const auto at = [&](float u, float v) { return Vec3{0, v, s < 0 ? u : -u}; };  // one reads it from the left
    painter.Shape({to.At(at(-6.5f, 0)), to.At(at(6.5f, 0)), to.At(at(6.5f, 6.5f)), to.At(at(-6.5f, 6.5f))},
                  {one.Darker(0.4f), other, one, other.Lighter(0.3f)});
    if (to.Scale() > 8) to.Word(WordOf(d.words, Chance(seed, 21)), at(-5.2f, 1.8f), at(0.7f, 0), {0, 0.75f, 0}, 0xFFFFFF, 0.24f);
}

/// A board that stands out from the house, its letters one above the other.
void Drive::PaintSign(float s, float height, std::string_view word, Rgba neon) {
    const float step = 1.5f, tall = step * float(word.size()), top = std::max(height - 1, tall + 3.6f), x = -s * 1.3f;
    Panel(x - 0.8f, top - tall - 0.3f, x + 0.8f, top + 0.2f, 0x0A0C18, 0x161A2C);
    if (night > 0) to.Glow({x, top - tall / 2, 0}, 4, neon.Faded(0.4f * night), 1);
    to.Word(word, {x - 0.42f, top - step + 0.1f, 0}, {0.42f, 0, 0}, {0, 0.28f, 0}, neon, 0.2f, {0, -step, 0});
}

}  // namespace Platform::Driving
