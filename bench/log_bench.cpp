// What the log's console takes of a frame in which it is open and eight threads tell it five thousand messages.
#include "bench/compare.h"

#include <atomic>
#include <ctime>
#include <thread>
#include <vector>

#include "Game/Popups/admin/log_console.h"
#include "platform/data_folder.h"
#include "platform/ui/stage.h"
#include "velmora/text.h"

namespace {

using namespace Game;

struct Nowhere : Velmora::IQXLogger {
    void Log(std::string_view) override {}
    void LogError(std::string_view) override {}
};

/// Milliseconds that this thread has worked: without those in which a busy machine lets others work.
double Worked() {
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

}  // namespace

int main() {
    constexpr int threads = 8, messages = 5000;
    Platform::dataFolder = builtData;
    Nowhere next;
    LogBook book(next);
    LogConsole console(book, builtData);
    Platform::Stage stage;
    stage.draw = [&](Ui& ui) { console.DrawPanel(ui); };
    console.Open();
    stage.Step(1);
    double longest = 0;
    for (int round = 0; round < 200; ++round) {
        std::atomic<int> told = 0;
        std::vector<std::thread> talkers;
        for (int thread = 0; thread < threads; ++thread)
            talkers.emplace_back([&, thread] {
                for (int i = 0; i < messages / threads; ++i, ++told)
                    i % 5 ? book.Log(Format("{0} says {1} in round {2}", thread, i, round)) : book.LogError("Again");
            });
        for (bool isLast = false; !isLast;) {
            isLast = told == messages;
            const double from = Worked();
            stage.Frame(1 / 60.0);
            longest = std::max(longest, Worked() - from);
        }
        for (auto& talker : talkers) talker.join();
    }
    std::printf("The longest frame of 200 rounds: %.2f ms\n", longest);
}
