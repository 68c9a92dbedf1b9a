#include "Game/app/account/server_ops.h"

#include "Game/app/platform_controller.h"

namespace Game {

using namespace Velmora;

Async<ServerBindResult> ServerOps::Bind() {
    if (!_platform.isSignedIn()) return ServerBindResult::Failure;
    return Ask("bind", WriteBind(_creds.account(), _platform.user()));
}

Async<ServerBindResult> ServerOps::Tear() { return Ask("tear", WriteTear(_creds.account(), _platform.user())); }

Async<ServerBindResult> ServerOps::Ask(std::string path, std::vector<uint8_t> request) {
    if (_server.empty() || !_creds.account().isSet()) co_return ServerBindResult::Failure;
    const std::string url = _server + (_server.ends_with('/') ? "" : "/") + path;
    try {
        const std::vector<uint8_t> reply = co_await _net.Post(url, std::move(request));
        if (reply.empty()) throw ConnectionException("No data in respoinse to " + url);
        _isBound = ReadIsBound(reply, _creds.account());
        co_return ServerBindResult::Ok;
    } catch (const ConflictException& error) {
        _conflict = error.conflict;
        co_return ServerBindResult::Conflict;
    } catch (const std::exception&) {  // the screen says that it did not work
        co_return ServerBindResult::Failure;
    }
}

}  // namespace Game
