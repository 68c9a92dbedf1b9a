#include "Game/ui/presenter.h"

#include <gmock/gmock.h>

#include "platform/ui/stage.h"
#include "velmora/inject.h"
#include "velmora/tasks/async_source.h"
#include "velmora/test_ports.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Probe : ISystem {
    explicit Probe(std::vector<std::string>& l) : log(l) {}
    void Startup() override { log.push_back("system starts"); }
    void Cleanup() override { log.push_back("system ends"); }
    std::vector<std::string>& log;
};

/// A cash machine that prints what happens to the player's money.
struct Machine : ZorvaPresenter {
    Machine(Entity<User>& user, ReactiveSystem& changes, ProxySystem& systems) : me(user), observer(changes), place(systems) {}

    void OnAttached() override {
        Keep(observer.Bind(me, User::money, [this] {
            log.push_back("balance " + std::to_string(me[User::money].creds));
            SetDirty();
        }));
        Keep(Plug(place, std::make_shared<Probe>(log)));
    }
    void OnDetached() override { log.push_back("detached"); }
    void Draw(Ui& ui) override {
        ui.Text("creds", me[User::money].creds);
        if (ui.Button("deposit", "Deposit", {.enabled = mayDeposit})) OnDepositClicked();
    }
    void Validate() override {
        ++validated;
        mayDeposit = me[User::money].coins > 0;
    }
    Async<> OnDepositClicked() {
        co_await counted.task();
        me.Edit(User::money)->creds += 5;
    }

    Entity<User>& me;
    ReactiveSystem& observer;
    ProxySystem& place;
    AsyncSource<> counted;
    std::vector<std::string> log;
    int validated = 0;
    bool mayDeposit = false;
};

struct PresenterTest : testing::Test {
    PresenterTest() {
        place.Startup();
        stage.draw = [this](Ui& ui) {
            if (isShown) ui.Show("machine", *machine);
        };
    }
    void Tick() {
        observer.Execute();
        ++tick.value;
        stage.Frame(0.1);
    }

    Velmora::Tick tick{1};
    Space<User> users{tick};
    Entity<User>& me = users.Ensure(1);
    ReactiveSystem observer;
    ProxySystem place;
    std::unique_ptr<Machine> machine = std::make_unique<Machine>(me, observer, place);
    bool isShown = true;
    Stage stage;
};

TEST_F(PresenterTest, ListensWhileItIsShown) {
    stage.Frame(0.1);
    EXPECT_THAT(machine->log, ElementsAre("balance 0", "system starts"));
    machine->log.clear();
    me.Set(User::money, {.creds = 10, .coins = 1});
    Tick();
    me.Edit(User::money)->creds = 20;
    me.Edit(User::money)->creds = 30;
    Tick();
    Tick();
    EXPECT_THAT(machine->log, ElementsAre("balance 10", "balance 30"));
    EXPECT_EQ(machine->validated, 3);

    machine->log.clear();
    isShown = false;
    stage.Frame(0.1);
    me.Remove(User::money);
    Tick();
    EXPECT_THAT(machine->log, ElementsAre("system ends", "detached"));
    isShown = true;
    Tick();
    EXPECT_EQ(machine->log.back(), "system starts");
    EXPECT_FALSE(machine->mayDeposit);
}

TEST_F(PresenterTest, ItsOperationsEndWithIt) {
    me.Set(User::money, {.coins = 1});
    stage.Frame(0.1);
    stage.Tap("deposit");
    machine->counted.Complete();
    stage.Frame(0.1);
    EXPECT_EQ(stage.Text("machine/creds"), "5");

    machine->counted = AsyncSource<>();
    stage.Tap("deposit");
    const AsyncSource<> counted = machine->counted;
    isShown = false;
    stage.Frame(0.1);
    machine.reset();
    counted.Complete();
    stage.Frame(0.1);
    EXPECT_EQ(me[User::money].creds, 5);
}

/// What is drawn later may change what was drawn before.
TEST_F(PresenterTest, ChangesWhileDrawingShowInTheSameFrame) {
    stage.draw = [this](Ui& ui) {
        ui.Show("machine", *machine);
        if (me[User::money].coins) return;
        me.Set(User::money, {.coins = 1});
        machine->SetDirty();
    };
    stage.Frame(0.1);
    EXPECT_TRUE(machine->mayDeposit);
    stage.Tap("deposit");
}

struct Broken {};
void Draw(Ui& ui, Broken&) {
    auto row = ui.Row();
    throw InvalidOperationError("No such item");
}

TEST_F(PresenterTest, OneThatFailsLeavesTheOthers) {
    TestLog log;
    Broken broken;
    stage.draw = [&](Ui& ui) {
        ui.Show("broken", broken);
        ui.Show("machine", *machine);
    };
    EXPECT_THROW(stage.Frame(0.1), InvalidOperationError);  // nobody logs
    QXInject::StaticContainer().Bind<IQXLogger>(log);
    stage.Step(1);
    QXInject::StaticContainer().Clear();
    EXPECT_TRUE(stage.Sees("machine/creds"));
    EXPECT_THAT(log.errors, ElementsAre(HasSubstr("Drawing Broken failed")));
}

}  // namespace
}  // namespace Game
