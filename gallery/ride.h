#pragma once
#include <array>

#include "platform/paint/painter.h"
#include "platform/samples/ride_hud.h"
#include "platform/scene/road.h"
#include "platform/ui/ui.h"

namespace Gallery {
using namespace Platform;

/// A ride without rules: made-up traffic that is a function of time.
struct Ride {
    Road road;
    float along = 0, across = 6, speed = 20, top = 53.64f, turn = 0;
    float lead = 0;  // how far the car has left the camera behind, on its arrival
    bool isBraking = false;
    Samples::RideHud hud;

    static float Chance(int i, int which) {
        return float((uint32_t(i) * 2654435761u ^ uint32_t(which) * 40503u * 977u) * 2246822519u >> 12 & 4095) / 4096;
    }

    void Place(int count = 50) {
        constexpr std::string_view keys[] = {"RacerCarTraffic_01", "RacerCarTraffic_02", "RacerCarTraffic_03", "RacerCarTraffic_01",
                                             "RacerCar_02",        "RacerCar_03",        "RacerCarTraffic_02"};
        road.cars.clear();
        road.cars.push_back({.key = "RacerCar_01", .place = {across, along + lead}, .turn = turn, .isBraking = isBraking});
        for (int i = 1; i < count; ++i) {
            RoadCar car;
            const int lane = i % 6;  // 0 to 2 come towards us
            car.isOncoming = lane < 3;
            const float gap = 250.f / float(count / 6 + 1), pace = car.isOncoming ? -20.1f : 20.1f;
            const float from = float(i / 6) * gap + Chance(i, 1) * gap * .5f + pace * road.time - along;
            float way = from - std::floor(from / 270) * 270 - 20;
            if (lane == 3 || lane == 4) way = 16 + float(i / 6) * gap + Chance(i, 1) * 10;  // nobody is overtaken where the player drives
            car.place = {float(lane) * 4 - 10, along + way};
            car.key = keys[size_t(Chance(i, 2) * 7)];
            car.colour = PaintOf(car.key, size_t(Chance(i, 3) * 4));
            car.isBraking = !car.isOncoming && Chance(i, 4) < .25f;
            car.isMarked = !car.isOncoming && i % 17 == 4;
            road.cars.push_back(car);
        }
        const float gas = speed / top;
        road.angle = 55 + 18 * std::min(gas, 1.f);
        road.speed = speed;
        hud.speed = Rounded(speed * 2.2369418f);
        hud.gas = gas;
        hud.canHack = std::any_of(road.cars.begin(), road.cars.end(),
                                  [&](const RoadCar& car) { return car.isMarked && (car.place - road.cars[0].place).Magnitude() < 10; });
        road.eye = {across, 1.95f, along - 6.3f};
    }
    void Move(float seconds) {
        road.time += seconds;
        along += speed * seconds;
        Place();
    }
};

inline void Draw(Ui& ui, Ride& ride, bool hasHud) {
    ui.Backdrop("road", [&ride](Painter& painter, const Rect& view) { ride.road.Paint(painter, view); });
    if (hasHud) DrawRideHud(ui, ride.hud);
}
}  // namespace Gallery
