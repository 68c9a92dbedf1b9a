#include "Game/Popups/chat/chat_window.h"
#include "Game/Popups/chat/rooms_popup.h"
#include "Game/Popups/map/map_popup.h"
#include "Game/app/chat_manager.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/no_loading.h"
#include "Game/scenes/race/race_scene.h"
#include "gallery/exhibit.h"
#include "gallery/host.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/map/pin_rules.h"
#include "zorva_core/rules/upkeep/upkeep_rules.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/chat_message.h"
#include "zorva_core/spaces/chat_room.h"
#include "zorva_core/spaces/pin_info.h"

namespace Gallery {
namespace {
using namespace Game;

/// A chat needs a server, which need not answer: a player downtown, and what was said there before.
struct ChattingHost : Host {
    ChattingHost() : Host(ZorvaEnviroment::Production) {
        core.LoadRefs(DATA_FOLDER);
        ZorvaWorldExtensions::Create(world, {}, {clock.realtimeMs()});
        UpkeepRules::CreatePins(world, ZorvaEnviroment::Production);
        PinExtensions::OpenPinsForFreePlay(world);
        const auto& place = world.refs.pins.FindByName("downtown");
        const uint32_t field = place[PinInfo::stages].fieldInfos.at(0);
        MapExtensions::SetLocation(world, world.pins.Ensure(place.Id()), MapExtensions::CreateLocation(world, field, place, 0), 0);
        world.MyAgent().Set(Field::placement, {18, 7, 225});

        auto& rooms = const_cast<Space<ChatRoom>&>(core.chat());
        auto& messages = rooms.Create().Set(ChatRoom::roomId, {7}).Edit(ChatRoom::messages);
        int64_t time = 0;
        const auto say = [&](std::string name, std::string text) {
            const Guid sender{{uint8_t(name != "Neo")}};  // he himself
            messages.Add(ChatMessage::data, {std::move(name), sender, std::move(text), {++time}});
        };
        say("WWWWWWWWWWWWWWWW", "\xD7\xA9\xD7\x9C\xD7\x95\xD7\x9D");
        say("<b>Kay</b>", "Anybody downtown?");
        say("Neo", "The eight cars again, and no petrol. Who has some? I have batteries.");
        app.flow.chat.Execute();
    }

    ZorvaWorld& world = WorldOf(core);
};

/// The street, as it is before anything moves.
std::shared_ptr<ArenaScenePresenter> MakeStreet(ChattingHost& host) {
    const auto arena = std::make_shared<ArenaScenePresenter>(host.app.flow);
    NoLoading progress;
    const Async<> loading = arena->Load(progress);
    while (!loading.isCompleted()) host.stage.Frame(0.02);
    for (const auto& system : {arena->clientSystem, arena->updateSystem}) system->Startup();
    for (int i = 0; i < 20; ++i) {
        arena->clientSystem->Execute();
        arena->updateSystem->Execute();
        host.stage.Frame(0.02);
    }
    return arena;
}

}  // namespace

/// The chat over each scene, folded and open, and its rooms.
std::vector<Exhibit> Chats() {
    const auto host = std::make_shared<ChattingHost>(), talking = std::make_shared<ChattingHost>();
    talking->app.flow.chatWindow->Open();
    std::vector<Exhibit> all;
    const auto hang = [&](std::string name, const std::shared_ptr<ChattingHost>& of, const auto& scene) {
        all.push_back({.name = "chat_" + std::move(name), .draw = [of, scene](Ui& ui) { ui.Show("scene", *scene); }});
    };
    const auto map = [&all](std::string name, const std::shared_ptr<ChattingHost>& of) {
        const auto popup = std::make_shared<MapPopupPresenter>(of->app.flow);
        all.push_back({.name = "chat_" + std::move(name), .draw = [of, popup](Ui& ui) {
                           auto area = ui.FullPopup("map");
                           ui.ShowHere(*popup);
                       }});
    };
    const auto rooms = std::make_shared<ChatRoomsPopupPresenter>(host->app.flow);
    const auto street = MakeStreet(*host);
    hang("arena", host, street);
    hang("open", talking, MakeStreet(*talking));
    hang("ride", host, std::make_shared<RaceScenePresenter>(host->app.flow, Velmora::QXRandom(5)));
    map("map", host);
    map("map_open", talking);
    all.push_back({.name = "chat_rooms", .draw = [host, rooms, street](Ui& ui) {
                       ui.Show("scene", *street);
                       auto popup = ui.Popup("popup");
                       ui.ShowHere(*rooms);
                   }});
    return all;
}

}  // namespace Gallery
