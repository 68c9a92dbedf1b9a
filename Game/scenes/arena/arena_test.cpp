#include "Game/app/app_test.h"
#include "Game/scenes/arena/arena_scene.h"

namespace Game {
namespace {

struct NoLoading : ILoadingProgress {
    void SetProgress(float) override {}
    void SetStage(float, float) override {}
};

/// The shipped world as the arena shows it.
struct ArenaTest : AppTest {
    ArenaTest() {
        core.ops().CreatePlayer({.perkId = 12});
        Ticks();
    }
    ~ArenaTest() override { Close(); }

    void Open() {
        Close();
        core.ops().Enter(core.world().MyLocation().Id());
        Step(0.2);
        arena = std::make_shared<ArenaScenePresenter>(flow);
        loading = std::make_unique<Async<>>(arena->Load(progress));
        while (!loading->isCompleted()) Step(0.02);
        core.updateSystemContainer().SetSystem(arena->updateSystem);
        core.beforeSystemContainer().SetSystem(arena->beforeSystem);
        core.clientSystemContainer().SetSystem(arena->clientSystem);
        core.serverSystemContainer().SetSystem(arena->serverSystem);
        stage.draw = [this](Ui& ui) { arena->Draw(ui); };
        Step(0.3);
    }
    void Close() {
        for (ProxySystem* place :
             {&core.updateSystemContainer(), &core.beforeSystemContainer(), &core.clientSystemContainer(), &core.serverSystemContainer()})
            place->SetSystem(nullptr);
        stage.draw = [](Ui&) {};
        arena.reset();
    }

    NoLoading progress;
    std::unique_ptr<Async<>> loading;
    std::shared_ptr<ArenaScenePresenter> arena;
};

TEST_F(ArenaTest, ShowsWhatStandsInTheField) {
    Open();
    EXPECT_EQ(core.world().MyAgent()[Field::presence].status, PlayerStatus::Active);
    ASSERT_TRUE(arena->GetMyAvatar() && arena->GetMyAvatar()->body);
}

}  // namespace
}  // namespace Game
