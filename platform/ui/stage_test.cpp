#include "platform/ui/stage.h"

#include <gtest/gtest.h>

#include "velmora/errors.h"
#include "velmora/inject.h"
#include "velmora/logger.h"

namespace Platform {
namespace {

struct ErrorLog : Velmora::IQXLogger {
    std::string text;
    void Log(std::string_view) override {}
    void LogError(std::string_view message) override { text += message; }
};

Velmora::Async<> Count(Stage& stage, std::string& order) {
    co_await stage.NextFrame();
    order += 'r';
    co_await stage.Wait(0.05);
    order += 'w';
}

TEST(Stage, RunsAFrameInItsOrderAndGoesOnAfterAFailure) {
    Stage stage;
    std::string order;
    stage.draw = [&](Ui&) { order += 'd'; };
    const auto core = stage.Each(Phase::Core, "core", [&] { order += 'c'; });
    const auto input = stage.Each(Phase::Input, "input", [&] {
        order += 'i';
        if (stage.Time() > 1) throw Velmora::InvalidOperationError("No pad");
    });
    auto keys = stage.Each(Phase::Input, "keys", [&] { order += 'k'; });
    Count(stage, order);
    stage.Frame(0.02);
    EXPECT_EQ(order, "ikrcd");
    stage.Frame(0.02);
    stage.Frame(0.02);
    order.clear();
    stage.Frame(0.02);
    EXPECT_EQ(order, "ikwcd");

    EXPECT_THROW(stage.Frame(2), Velmora::InvalidOperationError);  // nobody logs
    ErrorLog log;
    Velmora::QXInject::StaticContainer().Bind<Velmora::IQXLogger>(log);
    order.clear();
    stage.Frame(0.02);
    Velmora::QXInject::StaticContainer().Clear();
    EXPECT_EQ(order, "ikcd");
    EXPECT_NE(log.text.find("input failed"), std::string::npos);
    EXPECT_NE(log.text.find("No pad"), std::string::npos);

    keys.reset();
    order.clear();
    EXPECT_THROW(stage.Frame(0.02), Velmora::InvalidOperationError);
    EXPECT_EQ(order, "i");
}

TEST(Stage, TellsOfASpriteThatNobodyKnowsOnce) {
    ErrorLog log;
    Velmora::QXInject::StaticContainer().Bind<Velmora::IQXLogger>(log);
    Stage stage;
    float width = 0;
    stage.draw = [&](Ui& ui) {
        ui.Bar("bar", width += 0.3f);  // so that there is something new to paint
        for (const char* sprite : {"ui_coin", "item_medkit", "logo_mess", "ui_xyzzy"}) ui.Picture(sprite, sprite);
    };
    for (int frame = 0; frame < 3; ++frame) stage.Frame(0.02);
    Velmora::QXInject::StaticContainer().Clear();
    EXPECT_EQ(log.text, "Sprite ui_xyzzy not found");
}

}  // namespace
}  // namespace Platform
