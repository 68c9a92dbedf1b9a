#pragma once
#include "platform/scene/ride/districts.h"
#include "platform/scene/road.h"

namespace Platform::Driving {

/// Where the road goes: sideways and up. It is only seen to bend; cars drive straight on.
inline float SideOf(float z) { return 90 * std::sin(z / 240) + 18 * std::sin(z / 90); }
inline float RiseOf(float z) { return 4 * std::sin(z / 140); }

/// One picture of the road, painted from the sky to what is nearest.
class Drive {
public:
    Drive(Painter& painter, const Road& road, const Rect& view);
    void Paint();

private:
    // ---- places and light

    /// Where a point of the straight road lies as one sees it.
    Vec3 Bent(Vec3 p) const {
        const float way = p.z - eye.z;
        return {p.x + SideOf(p.z) - side - sideSlope * way, p.y + RiseOf(p.z) - rise - riseSlope * way, p.z};
    }
    Vec2 Seen(Vec3 p) const { return to.At(Bent(p)); }               // while nothing else stands
    float Near(float z) const { return std::max(z, eye.z + 1.4f); }  // nothing is painted behind the viewer
    Rgba Mist(float z) const {
        const float far = std::clamp((z - eye.z) / sight, 0.f, 1.f);
        return sky.mist.Faded(far * (2 - far) * (0.86f + 0.14f * far));
    }
    /// Daylight, and the lamps at the kerbs, which come and go along the road.
    Light LightAt(float x, float z) const {
        const float wave = 0.5f + 0.5f * std::cos((z / piece - 0.5f) * 6.2831853f), aside = std::min(std::fabs(x) / kerb, 1.f),
                    power = night * (0.12f + 0.75f * wave * wave) * (0.3f + 0.7f * aside * aside) / 255;
        const Rgba lamp = DistrictOf(z).lamp;
        return {sky.day.r + float(lamp.r) * power, sky.day.g + float(lamp.g) * power, sky.day.b + float(lamp.b) * power, Mist(z)};
    }
    /// From 0 to 1: a car that the eye runs through fades before it fills the picture.
    float Apart(const RoadCar& car) const {
        const float aside = std::fabs(car.place.x - eye.x) - 1.2f, ahead = car.place.y - eye.z - 3.5f;
        return std::clamp(std::max(aside / 1.2f, ahead / 2.5f), 0.f, 1.f);
    }
    void Stand(Vec3 place, float turn = 0) {
        light = LightAt(place.x, place.z);
        to.Stand(Bent(place), ((SideOf(place.z + 1) - SideOf(place.z - 1)) / 2 - sideSlope) * 57.3f + turn, light);
    }
    Rgba Lit(Rgba colour, float part = 1) const { return light.On(colour, part); }
    /// Of what shines by itself where something stands.
    Rgba Shining(Rgba colour) const { return colour.Mixed(sky.mist, float(light.mist.a) / 300); }

    // ---- shapes

    void Quad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Rgba from, Rgba top) { to.Face(std::array{a, b, c, d}, from, top); }
    /// Upright, looking at the viewer.
    void Panel(float x0, float y0, float x1, float y1, Rgba from, Rgba top, float z = 0) {
        Quad({x0, y0, z}, {x1, y0, z}, {x1, y1, z}, {x0, y1, z}, from, top);
    }
    /// Flat on the road.
    void Strip(float x0, float x1, float z0, float z1, Rgba from, Rgba far);
    void Strip(float x0, float x1, float z0, float z1, Rgba colour) { Strip(x0, x1, z0, z1, colour, colour); }
    /// What wet ground shows of a light: a smear towards the viewer.
    void Mirror(Vec3 lamp, float wide, Rgba colour);

    // ---- what is far: sky.cpp

    void PaintSky();
    void PaintSun();
    /// Rows of blocks against the sky, the farthest first. They turn with the road.
    void PaintSkyline();
    /// What flies between the towers, in two lines, and the glow of the city.
    void PaintFlying();

    // ---- the road: surface.cpp

    /// From far to near, in pieces that are short where one looks closely.
    void PaintGround();
    void PaintMarks();
    void PaintWear(int piece, float smear);
    void PaintKerb(int piece, float side);
    void PaintShades(int piece);
    /// Grains of the asphalt draw lines when it flies past.
    void PaintGrains(float smear);
    /// What a car does to the ground: its shade, and its light before, behind and beneath it.
    void PaintBeneath(const RoadCar& car);

    // ---- what stands on it and beside it: roadside.cpp

    void PaintStanding();
    void PaintOne(const RoadCar& car);
    void PaintLamps(int piece);
    void PaintLanterns(const District& district);
    void PaintSide(int piece, float side);
    void PaintThings(int piece, float side);
    /// Bridges, and signs that tell where the road goes.
    void PaintOverhead(int piece);

    // ---- houses: houses.cpp

    struct House {
        int seed;
        float height;
        Rgba wall, neon;
        bool isNarrow;
    };
    struct Front;
    void PaintHouse(int piece, float side);
    /// A flat wall. Up to a height the next house hides all but its edge.
    void PaintWall(const House& house, const District& district, Vec3 from, Vec3 along, float part, float hidden);
    void PaintShops(const Front& front);
    void PaintFloors(const Front& front, const District& district);
    void PaintPosts(const Front& front);
    /// A screen on a tower's side that plays in slow colours.
    void PaintScreen(float side, float z, const District& district, int seed);
    /// A board that stands out from the house, its letters one above the other.
    void PaintSign(float side, float height, std::string_view word, Rgba neon);

    /// Drops and dust hang in the air, and smear as the car moves.
    void PaintAir();

    Painter& painter;
    const Road& road;
    const Rect view;
    Solids to;
    const Vec3 eye;
    const District& here;
    const float lens, rush;
    const int first;  // piece of road
    const Hour sky;
    const float night, wetness, side, rise, sideSlope, riseSlope, horizon;
    Light light;  // where something stands
};

}  // namespace Platform::Driving
