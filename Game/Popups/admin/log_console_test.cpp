#include "Game/Popups/admin/log_console.h"

#include <gmock/gmock.h>

#include <fstream>
#include <sstream>
#include <thread>

#include "platform/ui/stage.h"
#include "velmora/test_ports.h"

namespace Game {
namespace {

struct Nowhere : Velmora::IQXLogger {
    void Log(std::string_view) override {}
    void LogError(std::string_view) override {}
};

struct LogConsoleTest : testing::Test {
    LogConsoleTest() {
        stage.draw = [this](Ui& ui) {
            console.DrawButton(ui);
            console.DrawPanel(ui);
        };
        stage.Step(0.1);
        stage.Tap("log");
        stage.Step(0.5);
    }
    const TestFolder folder;
    Nowhere next;
    LogBook book{next};
    LogConsole console{book, folder.path};
    Stage stage;
};

TEST_F(LogConsoleTest, HearsEveryThread) {
    std::vector<std::thread> threads;
    for (int thread = 0; thread < 8; ++thread)
        threads.emplace_back([this, thread] {
            for (int i = 0; i < 625; ++i) i % 5 ? book.Log(Format("{0} says {1}", thread, i)) : book.LogError("Again");
        });
    for (int i = 0; i < 20; ++i) stage.Frame(0.02);
    for (auto& thread : threads) thread.join();
    uint32_t told = 0;
    for (const auto& line : book.Lines()) told += line.count;
    EXPECT_EQ(told, 5000u);
    EXPECT_EQ(book.Lines().size(), 4001u) << "what is told again is counted";
}

TEST_F(LogConsoleTest, ShowsSavesAndForgets) {
    const std::string longest(55, 'x'), longer(56, 'y');
    for (int i = 0; i < 1000; ++i) book.LogError("Again");
    book.Log(longest);
    book.Log(longer);
    stage.Step(0.1);
    EXPECT_EQ(stage.Text("lines/1"), longest);
    EXPECT_EQ(stage.Text("lines/2"), std::string(55, 'y') + "...");
    EXPECT_NE(stage.Print("lines/0").find("+999"), std::string::npos);
    stage.Tap("lines/2");
    stage.Step(0.1);
    EXPECT_EQ(stage.Text("selected"), longer);

    stage.Tap("save");
    for (int i = 0; i < 500 && book.Lines().size() < 4; ++i) {
        usleep(1000);
        stage.Frame(0.02);
    }
    std::stringstream saved;
    saved << std::ifstream(folder.path / "log.txt").rdbuf();
    EXPECT_THAT(saved.str(), testing::StartsWith("[Showed 1000 times; First time in "));
    EXPECT_THAT(saved.str(), testing::EndsWith(longer + "\n\n"));

    stage.Tap("clear");
    stage.Step(0.1);
    EXPECT_FALSE(stage.Sees("lines/0"));
    EXPECT_EQ(stage.Text("selected"), longer);

    for (size_t i = 0; i < LogBook::mostLines + 5; ++i) book.Log(std::to_string(i));
    book.Log("7");
    EXPECT_EQ(book.Lines().size(), LogBook::mostLines) << "the oldest have gone";
    EXPECT_EQ(book.Lines()[0].text, "5");
    EXPECT_EQ(book.Lines()[2].count, 2u);
}

}  // namespace
}  // namespace Game
