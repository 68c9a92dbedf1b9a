#pragma once
#include <optional>
#include "velmora/inject.h"
#include "zorva_core/core/client_tick.h"
#include "zorva_core/core/tick_system.h"
#include "zorva_core/ops/zorva_ops.h"
#include "zorva_core/save/local_save.h"
#include "zorva_core/session/live_system.h"
#include "zorva_core/session/sync_system.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {

/// The game without its screens, one for the whole process. The app loads the design data, runs a session, updates the core once
/// a frame, reads the worlds and changes them through the operations:
///
///     core.Run(credentials, isTcpAllowed);
///     while (core.sessionStatus() != SessionStatus::Down) core.Update();
class ZorvaCore {
public:
    ZorvaCore(const ITimer& timer, IQXLogger& logger, ISkarnNetClient& net, IZorvaStorage& storage, IZorvaTracker& tracker,
              ZorvaEnviroment enviroment);
    ~ZorvaCore();

    /// Starts the session, or in `Local` the saved game. From within a tick it does so when the frame's ticks are done.
    void Run(const ZorvaCredentials& credentials, bool isTcpAllowed);
    /// One frame. Does nothing unless the core runs, and it ends by itself when the session is `Down`.
    void Update();
    void Stop();
    /// Between frames: saves a game without a server at once, as when the app may not come back.
    void Save();

    /// The design data and its scripts.
    void LoadRefs(const std::filesystem::path& folder) { _refs.LoadFrom(folder); }

    /// Where the app puts its own systems: around the rules of every tick, behind news of other players, and in every frame.
    ProxySystem& beforeSystemContainer() { return _clientTick.before; }
    ProxySystem& clientSystemContainer() { return _clientTick.after; }
    ProxySystem& serverSystemContainer() { return _serverSystems; }
    ProxySystem& updateSystemContainer() { return _updateSystems; }

    const ZorvaWorld& world() const { return _world; }
    const LiveWorld& live() const { return _liveWorld; }
    const Space<ChatRoom>& chat() const { return _chat.rooms; }
    ZorvaOps& ops() { return _ops; }
    /// Null unless the core is `Local`.
    ZorvaCoreDebugOps* debugOps() { return _debugOps ? &*_debugOps : nullptr; }

    const ZorvaTime& time() const { return _space.time; }
    SessionStatus sessionStatus() const { return _space.session.status; }
    Tick serverAckdTick() const { return _space.session.serverAckdTick; }
    float roundTripTime() const { return _space.session.channel ? _space.session.channel->roundTripTimeMs() : 0; }
    const ZorvaCredentials& creds() const { return _space.credentials; }

private:
    void Start();
    void Connect();
    void ConnectLocal();

    const ITimer& _timer;
    ISkarnNetClient& _net;
    IZorvaStorage& _storage;
    const bool _isLocal;
    bool _isRunning = false;
    bool _isInTicks = false;
    bool _isToStart = false;  // as soon as the ticks are done
    bool _isStarted = false;  // the systems of every frame

    SystemSpace _space;
    ZorvaRefsWorld _refs;
    ZorvaWorld _world;
    LiveWorld _liveWorld;
    ChatRealm _chat;
    ZorvaChatOps _chatOps;
    ZorvaOps _ops;
    std::optional<ZorvaCoreDebugOps> _debugOps;

    SafeProxySystem _updateSystems, _serverSystems;
    ClientTick _clientTick;
    LiveSystem _serverTick;
    TickSystem _ticks;
    SyncSystem _sync;
    LocalSaveSystem _save;
};

namespace ZorvaCoreProvider {
/// The core is made when it is first asked for, over the services that are bound then.
void Bind(QXInject::Container& container, ZorvaEnviroment enviroment);
}  // namespace ZorvaCoreProvider

}  // namespace Zorva
