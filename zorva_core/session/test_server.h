#pragma once
#include <array>
#include <functional>
#include <string>
#include "velmora/wire/transport/server.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/session/live_world.h"
#include "zorva_core/spaces/chat_command.h"
#include "zorva_core/spaces/chat_response.h"
#include "zorva_core/spaces/ghost.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/time_extensions.h"
#include "zorva_core/world/world_visitors.h"

namespace Zorva {

/// A game server for one player, for tests. It believes what the client tells of its world and gives that back when the client
/// comes again. It answers every chat command, and sends whatever else a test wants to be said.
class TestServer {
public:
    using Bytes = std::vector<uint8_t>;

    TestServer(const ITimer& timer, IQXLogger& logger, ISkarnNetSocketFactory& sockets, ZorvaRefsWorld& refs, Bytes auth)
        : TestServer(timer, logger, sockets, refs, [auth = std::move(auth)](const Guid&) { return auth; }) {}
    /// With a secret for each account.
    TestServer(const ITimer& timer, IQXLogger& logger, ISkarnNetSocketFactory& sockets, ZorvaRefsWorld& refs,
               std::function<Bytes(const Guid&)> authOf)
        : world(refs, logger), transport(timer, logger, sockets, std::move(authOf), true) {
        world.currentTick = TimeExtensions::TimeMsToTick(timer.realtimeMs());
        ZorvaWorldExtensions::Create(world, {}, {timer.realtimeMs()});
    }

    ZorvaWorld world;                   // the player's, as the server knows it
    LiveWorld live;                     // the others
    std::vector<Tick> packets;          // which ticks had something to tell
    std::vector<std::string> commands;  // what the player did, by name
    std::shared_ptr<ISkarnNetChannel> channel;
    SkarnNetServer transport;
    bool isReady = true;  // whoever comes gets a snapshot
    /// What it says to a chat command besides that it got it.
    std::function<void(const Entity<ChatCommand>&, Entity<ChatResponse>&)> onChat = [](auto&, auto&) {};

    void Frame() {
        transport.ExecuteRecv();
        if (auto next = transport.TryAccept()) {
            channel = std::move(next);
            _isNew = true;
        }
        if (isReady && std::exchange(_isNew, false)) SendSnapshot();
        while (channel && channel->IsOnline())
            if (const auto message = channel->TryRecv(_buffer))
                Read(*message);
            else
                break;
        transport.ExecuteSend();
    }

    void Send(ServerPacketType type, SkarnSpan body) {
        SkarnWriteStream out;
        out.WriteU8(uint8_t(type));
        out.WriteBytes(body);
        channel->TrySend(out.span());
    }
    void SendSnapshot() {
        SkarnWriteStream out;
        out.WriteTick(world.currentTick);
        for (SpaceCore* space : world.Persisted()) WriteSpace(out, *space, Extent::Full);
        out.WriteU8(0);
        Send(ServerPacketType::RealWorld, out.span());
    }
    /// What has changed with the others since the last time, or all of it.
    void SendLive(Extent extent = Extent::Changes) {
        SkarnWriteStream out;
        out.WriteTick(live.currentTick);
        WriteSpace(out, live.ghosts, extent);
        out.WriteU8(0);
        Send(ServerPacketType::LiveWorld, out.span());
        ++live.currentTick.value;
    }

private:
    struct ChatSpaces : ISpaceProvider {
        Tick now{1};
        Space<ChatCommand> commands{now};
        Space<ChatResponse> responses{now};
        SpaceCore* GetSpace(uint32_t id) override { return id == commands.Table().id ? &commands : nullptr; }
    };

    void Read(SkarnSpan message) {
        SkarnReadStream in(message);
        if (in.ReadU8() == 3) return ReadChat(in);
        world.currentTick = in.ReadTick();
        packets.push_back(world.currentTick);
        ReadSpaces(in, world);
        world.input().Present().Each([&](unsigned slot) { commands.emplace_back(world.inputs.Table().kinds[slot].name); });
        world.input().RemoveAllComponents();
        SkarnWriteStream ack;
        ack.WriteTick(world.currentTick);
        Send(ServerPacketType::ServerAck, ack.span());
    }
    void ReadChat(SkarnReadStream& in) {
        ++_chat.now.value;
        ReadSpaces(in, _chat);
        for (const uint32_t id : _chat.commands.ChangedIds())
            if (_chat.commands[id])
                onChat(_chat.commands[id], _chat.responses.Ensure(id).Set(ChatResponse::command, {id}));
            else
                _chat.responses[id].Destroy();  // the client has seen it
        SkarnWriteStream out;
        WriteSpace(out, _chat.responses, Extent::Changes);
        out.WriteU8(0);
        Send(ServerPacketType::ChatWorld, out.span());
    }

    bool _isNew = false;
    ChatSpaces _chat;
    std::array<uint8_t, 131072> _buffer;
};

}  // namespace Zorva
