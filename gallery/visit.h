#pragma once
#include <algorithm>

#include "Game/app/dev_tools.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/no_loading.h"
#include "gallery/host.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/rules/field/ground/room_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/world/refs_world.h"

namespace Gallery {
using namespace Game;

/// Plays the game as far as it takes to stand in a place.
class Visit {
public:
    Visit() {
        _core.LoadRefs(DATA_FOLDER);
        _core.Run({}, false);
        Step(0.3);
        _core.ops().CreatePlayer({.perkId = 12});
        Step(0.3);
        _core.ops().admin.BuyAllBenches();
        Step(0.3);
    }
    ~Visit() { Leave(); }

    /// Into a field, to a place in it; `isOpened` opens all its doors.
    ArenaScenePresenter& Go(uint32_t field, float x, float y, bool isOpened = false) {
        Leave();
        Travel(field);
        if (isOpened)
            for (auto [door, rooms] : World().MyField()->With(Field::door)) RoomExtensions::OpenDoor(*World().MyField(), door);
        World().MyAgent().Set(Field::placement, {Fixed(double(x)), Fixed(double(y)), 225});
        _arena = std::make_shared<ArenaScenePresenter>(_app.flow);
        const Async<> loading = _arena->Load(_progress);
        while (!loading.isCompleted()) Step(0.02);
        _core.updateSystemContainer().SetSystem(_arena->updateSystem);
        _core.beforeSystemContainer().SetSystem(_arena->beforeSystem);
        _core.clientSystemContainer().SetSystem(_arena->clientSystem);
        Step(0.8);
        _app.flow.dev.isTimeOverriden = true;
        return *_arena;
    }
    void SetSky(float hour, float rain) {
        _arena->weather.hour = hour;
        _arena->weather.SetRain(rain, rain);
        _arena->weather.Apply(_arena->location, false);
    }
    ArenaScenePresenter& Scene() { return *_arena; }
    ZorvaWorld& World() { return WorldOf(_core); }
    ZorvaOps& Ops() { return _core.ops(); }
    void Step(double seconds) {
        for (; seconds > 0; seconds -= 0.02) {
            _clock.ms += 20;
            _core.Update();
            _stage.Frame(0.02);
        }
    }

private:
    struct Hand : Velmora::ITimer {
        int64_t ms = 1'798'000'000'000;
        int64_t realtimeMs() const override { return ms; }
    };

    void Leave() {
        for (ProxySystem* place : {&_core.beforeSystemContainer(), &_core.updateSystemContainer(), &_core.clientSystemContainer()})
            place->SetSystem(nullptr);
        _arena.reset();
    }

    void Travel(uint32_t field) {
        constexpr uint32_t home = 1;
        ZorvaWorld& world = World();
        const Entity<PinInfo>* pin = &world.refs.pins[1];
        for (const auto& each : world.refs.pins)
            for (const auto& fields : {each[PinInfo::stages].fieldInfos, each[PinInfo::pool].fieldInfos})
                if (std::ranges::find(fields, field) != fields.end()) pin = &each;
        if (field == home)  // with all that the player has put there
            MapExtensions::SwitchLocationHome(world);
        else
            MapExtensions::SetLocation(world, world.pins.Ensure(pin->Id()), MapExtensions::CreateLocation(world, field, *pin, 0), 0);
        Step(0.2);
        _core.ops().Enter(world.MyLocation().Id());
        Step(0.2);
    }

    Silence _log;
    Hand _clock;
    Velmora::SkarnNetSocketFactory _sockets;
    Velmora::SkarnNetClient _net{_clock, _log, _sockets};
    Nobody _storage, _tracker;
    ZorvaCore _core{_clock, _log, _net, _storage, _tracker, ZorvaEnviroment::Local};
    Stage _stage;
    BareApp _app{_stage, _core, Platform::dataFolder, std::filesystem::temp_directory_path() / "zorva_gallery"};
    NoLoading _progress;
    std::shared_ptr<ArenaScenePresenter> _arena;
};

}  // namespace Gallery
