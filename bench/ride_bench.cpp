#include <cstdio>

#include "Game/scenes/race/racer_world.h"
#include "bench/compare.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

/// What a frame of the drive costs beside the 60th of a second that it may take, with fifty cars on the road.
int main() {
    using namespace Game;
    ErrorPrinter log;
    ZorvaRefsWorld refs(log);
    ZorvaWorld world(refs, log);
    world.me().Set(User::ride, {.duration = 1'000'000'000});
    QXRandom random(1);
    RacerWorld racer(world, 1, random);
    RacerSystems systems(racer, log);
    for (int i = 0; i < 600; ++i) systems.Execute(1 / 60.f);
    while (racer.cars.size() < 50) racer.CreateCar(racer.me().position.y + 4 * float(racer.cars.size()), 4 + int(racer.cars.size() % 3));
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    constexpr int frames = 20000;
    for (int i = 0; i < frames; ++i) systems.Execute(1e-6f);
    const double frame = std::chrono::duration<double>(Clock::now() - start).count() / frames;
    std::printf("%zu cars: %.4f %% of a frame\n", racer.cars.size(), frame * 60 * 100);
}
