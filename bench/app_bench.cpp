// How long the app takes to its menu, and what it does there while nobody does anything.
#include "bench/allocations.h"
#include "bench/compare.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "Game/start/zorva_app.h"
#include "platform/data_folder.h"
#include "velmora/test_ports.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/spaces/user.h"

namespace {

using namespace Game;

ErrorPrinter quiet;

/// One start, with a player who has been here before.
struct Started {
    explicit Started(const std::filesystem::path& home) : app(stage, {.data = dataFolder, .home = home}, clock, quiet) { app.Start(); }
    // The same step goes to the clock in milliseconds and to the stage in seconds, so 16 becomes
    // 0.016. With 0 the frame is still drawn, but no time passes in it.
    void Frame(int ms = 16) {
        clock.ms += ms;
        stage.Frame(ms / 1000.0);
        stage.Picture();
    }
    // Plays frames until the mode is the menu and the loading screen has gone, since either alone
    // can come first. There is no limit: a start that never gets there stays in this loop.
    void AwaitMenu() {
        while (app.device.global.mode != GameMode::Menu || app.flow.startLoadingScreen->isVisible()) Frame();
    }

    // The app is built from the clock and the stage, so both stand before it: they exist when its
    // constructor runs and outlive it when it is destroyed.
    TestClock clock;
    Stage stage;
    ZorvaApp app;
};

/// A home folder in which the terms are accepted and the player exists.
void MoveIn(const std::filesystem::path& home) {
    // The stream is a temporary, closed at the end of this statement, so the file is complete
    // before the app starts and reads its home.
    std::ofstream(home / "prefs.json") << R"({"is_license_shown_new":1})";
    Started first(home);
    while (first.app.core.sessionStatus() != SessionStatus::Online) first.Frame();
    WorldOf(first.app.core).me().Ensure(User::created);
}

size_t ReadAll() {
    size_t size = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(dataFolder)) {
        if (!file.is_regular_file()) continue;
        std::ostringstream text;
        text << std::ifstream(file.path(), std::ios::binary).rdbuf();
        size += text.str().size();
    }
    return size;
}

}  // namespace

int main() {
    dataFolder = builtData;
    const TestFolder home;
    MoveIn(home.path);
    // The app is a temporary, so its destruction belongs to the measured time as well.
    const auto start = [&] { Started(home.path).AwaitMenu(); };
    const auto time = [](const auto& work) {
        const auto from = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - from).count();
    };
    std::printf("%-60s %.0f ms\n", "the first start in a process, to the menu", time(start));
    Compare("to the menu, beside reading all files once", start, [&] { benchmark::DoNotOptimize(ReadAll()); });

    Started app(home.path);
    app.AwaitMenu();
    // These 100 frames cover 1.6 s of the clock and let the menu come to rest before anything is
    // counted.
    for (int frame = 0; frame < 100; ++frame) app.Frame();
    double best = 1e9;
    const size_t before = allocations;
    // Frame(0) leaves the clock where it is, so no new tick falls due. The best time in ms times 6
    // is the share of a 60 Hz frame: 0.5 ms of 16.67 ms is 3 %.
    for (int frame = 0; frame < 1000; ++frame) best = std::min(best, time([&] { app.Frame(0); }));
    std::printf("%-60s %.3f %% of a frame, %zu allocations in 1000\n", "the menu at rest, between two ticks", best * 6,
                allocations - before);
}
