#pragma once
#include <filesystem>

#include "Game/start/bare_app.h"
#include "bench/nobody.h"
#include "platform/data_folder.h"
#include "platform/services/clock.h"
#include "velmora/wire/transport/client.h"

namespace Gallery {

struct Silence : Velmora::IQXLogger {
    void Log(std::string_view) override {}
    void LogError(std::string_view) override {}
};

/// The game behind popups and scenes, which rests.
struct Host {
    explicit Host(Zorva::ZorvaEnviroment where = Zorva::ZorvaEnviroment::Local) : enviroment(where) {}

    const Zorva::ZorvaEnviroment enviroment;
    Silence log;
    Platform::Clock clock;
    Velmora::SkarnNetSocketFactory sockets;
    Velmora::SkarnNetClient net{clock, log, sockets};
    Nobody storage, tracker;
    Zorva::ZorvaCore core{clock, log, net, storage, tracker, enviroment};
    Platform::Stage stage;
    Game::BareApp app{stage, core, DATA_FOLDER, std::filesystem::temp_directory_path() / "zorva_gallery"};
};

/// The same with the shipped world, as it begins.
struct PlayedHost : Host {
    PlayedHost() {
        core.LoadRefs(DATA_FOLDER);
        core.Run({}, false);
        core.Update();
    }
};

}  // namespace Gallery
