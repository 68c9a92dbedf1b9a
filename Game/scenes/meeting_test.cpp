#include <array>
#include <cstdlib>

#include "Game/app/account/account_test.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/start/zorva_app.h"
#include "platform/data_folder.h"
#include "velmora/wire/transport/channel.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/items/inventory.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/pin_info.h"

namespace Game {
namespace {

/// One of two players, each with a whole game and a clock of his own.
struct Guest {
    explicit Guest(AccountTest& test)
        : clock(test.clock), app(stage, {.data = DATA_FOLDER, .home = home.path, .server = test.service.url}, clock, test.log) {
        app.Start();
    }

    void Frame() {
        clock.ms += 20;
        stage.Frame(0.02);
    }
    ArenaScenePresenter* arena() { return dynamic_cast<ArenaScenePresenter*>(app.flow.scene.get()); }
    ZorvaWorld& world() { return WorldOf(app.core); }
    bool isThere() { return app.screen() == "Arena" && arena()->isReady; }
    /// The only other one whom he sees; nobody if there are none, or several.
    Avatar* Other() {
        Avatar* other = nullptr;
        if (auto* place = arena())
            for (auto& [id, avatar] : place->ghostAvatars) {
                if (other) return nullptr;
                other = &avatar;
            }
        return other && other->body ? other : nullptr;
    }
    /// How often that is to be read in his chat.
    int Reads(std::string_view line) const {
        const std::string chat = stage.Print("chat");
        int count = 0;
        for (size_t at = 0; (at = chat.find(line, at)) != std::string::npos; at += line.size()) ++count;
        return count;
    }

    TestClock clock;
    TestFolder home;
    Stage stage;
    ZorvaApp app;
};

/// A server that expects two players, both downtown.
struct Downtown : AccountTest {
    Downtown() {
        server.rooms = {{1, {.language = "en"}}, {2, {.language = "en"}}};
        Settle(server.world, "Neo");
        server.letIn = [this](ZorvaWorld& world) { Settle(world, "<b>Trinity</b>"); };
    }
    /// Somebody who knows the city, with a jacket in his bag.
    void Settle(ZorvaWorld& world, std::string name) {
        auto& me = world.me();
        me.Set(User::created, true).Set(User::name, {std::move(name)}).Set(User::districtPass, {1}).Edit(User::growth)->level = 12;
        me.Edit(User::money)->creds = 9000;
        me.Edit(User::inventory).Set(0, {.itemId = int16_t(refs.items.FindByName("jacket_1_v1").Id()), .count = 1});
        const auto& place = refs.pins.FindByName("downtown");
        const uint32_t field = place[PinInfo::stages].fieldInfos.at(0);
        MapExtensions::SetLocation(world, world.pins.Ensure(place.Id()), MapExtensions::CreateLocation(world, field, place, 0), 0);
    }
};

struct MeetingTest : Downtown {
    void Frame() {
        clock.ms += 20;
        for (Guest* guest : guests) guest->Frame();
        server.Frame();
        service.Frame();
        usleep(100);
    }
    void Play(double seconds) {
        for (; seconds > 0; seconds -= 0.02) Frame();
    }
    template <class F>
    bool Await(F isSo, double seconds = 60) {
        for (; seconds > 0 && !isSo(); seconds -= 0.02) Frame();
        return isSo();
    }
    void Tap(Guest& guest, std::string_view path) {
        ASSERT_TRUE(Await([&] { return guest.stage.Reachable(path).has_value(); }, 5)) << path << guest.stage.Print();
        guest.stage.Tap(path);
        Play(0.4);
    }
    /// From the first picture to where the player is.
    bool Comes(Guest& guest) {
        return Await([&] {
            if (guest.app.core.world().refs.tasks.Count()) guest.world().refs.tasks.Clear();  // nobody has to do anything here
            for (const char* way : {"accept_and_play_button", "Confirm/yes", "Patchnotes/close", "entries/start"})
                if (guest.stage.Reachable(way)) guest.stage.Tap(way);
            return guest.isThere();
        });
    }
    void Say(Guest& guest, std::string_view text) {
        Tap(guest, "chat/entry");
        guest.stage.Type(std::string(text) + "\n");
        Play(0.5);
    }
    void Save(std::string_view name) {
        const char* folder = std::getenv("PICTURES");
        for (size_t i = 0; folder && i < guests.size(); ++i)
            guests[i]->stage.Save(std::string(folder) + "/" + std::string(name) + "_" + std::to_string(i) + ".png");
    }

    Guest neo{*this}, trinity{*this};
    const std::array<Guest*, 2> guests{&neo, &trinity};
};

TEST_F(MeetingTest, TwoPlayersMeetDowntown) {
    ASSERT_TRUE(Comes(neo)) << neo.app.screen();
    EXPECT_FALSE(neo.Other());
    ASSERT_TRUE(Comes(trinity)) << trinity.app.screen();
    ASSERT_TRUE(Await([&] { return neo.Other() && trinity.Other(); }, 5));
    EXPECT_EQ(neo.Other()->body->caption, "<b>Trinity</b> (12)");
    Save("come");

    // She walks, dresses and waves.
    const auto isSeenWhereSheIs = [&] { return (neo.Other()->body->place - trinity.arena()->GetMyAvatar()->body->place).Length() < 0.3f; };
    const Vec3 before = neo.Other()->body->place;
    trinity.stage.Pull("walk/dpad", {70, 0});
    Play(1);
    Save("walk");
    Play(0.5);
    trinity.stage.Release();
    Play(0.5);
    EXPECT_GT((neo.Other()->body->place - before).Length(), 2);
    EXPECT_TRUE(isSeenWhereSheIs());

    const auto jacketOf = [](const Avatar& who) { return who.body->stance.tints.clothes[size_t(Clothing::Jacket)].cut; };
    const auto asSheCame = jacketOf(*neo.Other());
    for (const char* step : {"inventory", "bag/slots/0", "use", "close"}) Tap(trinity, step);
    Play(0.5);
    EXPECT_NE(jacketOf(*neo.Other()), asSheCame);
    EXPECT_EQ(jacketOf(*neo.Other()), jacketOf(*trinity.arena()->GetMyAvatar()));

    Tap(trinity, "hud/emotions");
    Tap(trinity, "hud/wave");
    Play(0.4);
    Save("wave");
    EXPECT_EQ(neo.Other()->agent.deed.type, ActivityType::EmoteWaveHand);

    // They talk, and she goes to another room and comes back.
    for (Guest* guest : guests) Tap(*guest, "chat/open");
    Say(neo, "Hello there");
    Say(trinity, "I am <b>here</b>");
    Save("talk");
    for (const char* line : {"Hello there", "I am b"})
        for (Guest* guest : guests) EXPECT_EQ(guest->Reads(line), 1) << line;
    const auto goTo = [&](int room) {
        Tap(trinity, "chat/rooms");
        Save("rooms");
        Tap(trinity, "ChatRooms/rooms/" + std::to_string(room));
        Play(0.5);
    };
    goTo(2);
    Say(neo, "Where are you?");
    EXPECT_EQ(trinity.Reads("Hello there") + trinity.Reads("Where are you?"), 0);
    goTo(1);
    EXPECT_EQ(trinity.Reads("Hello there") + trinity.Reads("Where are you?"), 2);

    // She loses the line. He sees nobody twice, and she misses nothing.
    trinity.clock.ms += SkarnNetTimings().aliveIntervalMs + 1000;
    Frame();
    EXPECT_NE(trinity.app.core.sessionStatus(), SessionStatus::Online);
    Say(neo, "Are you gone?");
    ASSERT_TRUE(Await([&] { return trinity.isThere() && trinity.Other(); })) << trinity.app.screen();
    Play(1);
    Save("again");
    for (const char* line : {"Hello there", "I am b", "Where are you?", "Are you gone?"}) EXPECT_EQ(trinity.Reads(line), 1) << line;
    ASSERT_TRUE(neo.Other());
    EXPECT_TRUE(isSeenWhereSheIs());

    // The back key folds the chat, and she goes.
    trinity.app.OnBackPressed();
    Play(0.2);
    EXPECT_EQ(trinity.app.screen(), "Arena");
    EXPECT_FALSE(trinity.stage.Sees("chat/entry"));
    Tap(trinity, "hud/emotions");
    trinity.app.OnBackPressed();
    Play(0.2);
    EXPECT_FALSE(trinity.stage.Sees("hud/wave"));
    EXPECT_FALSE(trinity.app.flow.popup.isAnyOpened());
    trinity.app.core.ops().Ride(ZorvaWorld::homePinId, RideMode::PassPaid);
    EXPECT_TRUE(Await([&] { return neo.arena()->ghostAvatars.empty(); }, 5));
    Save("go");
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace Game
