#pragma once
#include <functional>
#include <string>

#include "Game/app/account/local_credentials_storage.h"
#include "Game/app/account/zorva_network.h"
#include "Game/app/runner.h"
#include "velmora/tasks/async_owner.h"

namespace Game {

class PlatformController;

class ServerOps : public IServerOps, public Velmora::AsyncOwner {
public:
    ServerOps(std::string server, ZorvaNetwork& net, const LocalCredentialsStorage& creds, const PlatformController& platform)
        : _server(std::move(server)), _net(net), _creds(creds), _platform(platform) {}

    bool isBound() const override { return _isBound; }
    const ServerConflict& conflict() const override { return _conflict; }
    Velmora::Async<ServerBindResult> Bind() override;
    Velmora::Async<ServerBindResult> Tear() override;
    /// The service has said so.
    void SetBound(bool isBound) { _isBound = isBound; }

private:
    Velmora::Async<ServerBindResult> Ask(std::string path, std::vector<uint8_t> request);

    const std::string _server;
    ZorvaNetwork& _net;
    const LocalCredentialsStorage& _creds;
    const PlatformController& _platform;
    bool _isBound = false;
    ServerConflict _conflict;
};

}  // namespace Game
