#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/services/test_http_server.h"
#include "velmora/wire/checksum.h"
#include "velmora/wire/crypto.h"

namespace Game {
using namespace Velmora;

/// A small account service for tests. It remembers whom it has let in and who is bound to whom, and names one game server. A test may
/// have it answer in any other way.
class TestAccount {
public:
    using Http = Platform::TestHttpServer;
    struct Player {
        Guid id;
        std::vector<uint8_t> auth;
        std::string platformId;  // empty unless bound
        uint32_t level = 1;
        std::string nick = "Neo";
    };

    explicit TestAccount(uint16_t gamePort) : port(gamePort) {}

    void Frame() { _http.Frame(); }
    /// Nothing for a stranger.
    std::vector<uint8_t> AuthOf(const Guid& id) {
        const Player* player = Find([&](const Player& each) { return each.id == id; });
        return player ? player->auth : std::vector<uint8_t>();
    }

    std::vector<Player> players;
    std::string host = "127.0.0.1";
    uint16_t port;
    std::optional<bool> isTcpAllowed;         // older services do not say
    std::optional<Http::Answer> instead;      // of all that it would say
    std::function<void(std::string&)> spoil;  // changes what it says
    std::vector<std::string> asked;           // "hello old 200100864 desktop"

private:
    template <class F>
    Player* Find(F isWanted) {
        const auto found = std::ranges::find_if(players, isWanted);
        return found == players.end() ? nullptr : &*found;
    }
    Player* FindBound(const std::string& platformId) {
        return platformId.empty() ? nullptr : Find([&](const Player& each) { return each.platformId == platformId; });
    }

    Http::Answer Reply(const Http::Question& question) {
        const SkarnSpan request(reinterpret_cast<const uint8_t*>(question.body.data()), question.body.size());
        SkarnReadStream in(request);
        const uint8_t version = in.ReadU8();
        if (!question.isPost || version != 1) return {400};
        SkarnWriteStream out;
        Http::Answer answer;
        if (question.path == "/")
            answer.status = Hello(in, request, out);
        else
            answer.status = Bind(in, request, out, question.path == "/bind");
        answer.body.assign(out.span().begin(), out.span().end());
        if (spoil) spoil(answer.body);
        return instead.value_or(answer);
    }

    int Hello(SkarnReadStream& in, SkarnSpan request, SkarnWriteStream& out) {
        Player* player = nullptr;
        const bool hasCreds = in.ReadU8();
        if (hasCreds) {
            const Guid id = in.ReadGuid();
            player = Find([&](const Player& each) { return each.id == id; });
            if (!player) return 404;
        }
        const uint32_t build = in.ReadU32();
        std::string platformId;
        if (in.ReadU8() & 0x10) {
            platformId = in.ReadString();
            in.ReadVarBytes();
        }
        asked.push_back(std::string(hasCreds ? "hello old " : "hello new ") + std::to_string(build) + (platformId.empty() ? "" : " ") +
                        platformId);
        if (in.Left() != 4 || !SkarnChecksum::Verify(request, hasCreds ? SkarnSpan(player->auth) : SkarnSpan())) return 403;

        Player* const bound = FindBound(platformId);
        if (player && bound && bound != player) return Conflict(*player, *bound, out);
        out.WriteU8(hasCreds ? 1 : 2);
        if (!hasCreds) {
            player = bound ? bound : &Create();
            out.WriteGuid(player->id);
            out.WriteBytes(player->auth);
        }
        out.WriteString(host);
        out.WriteU16(port);
        out.WriteU8(!player->platformId.empty());
        if (isTcpAllowed) out.WriteU8(*isTcpAllowed);
        SkarnChecksum::WriteChecksum(out, player->auth);
        return 200;
    }

    int Bind(SkarnReadStream& in, SkarnSpan request, SkarnWriteStream& out, bool isToBind) {
        const Guid id = in.ReadGuid();
        Player* const player = Find([&](const Player& each) { return each.id == id; });
        if (!player || !SkarnChecksum::Verify(request, player->auth)) return 403;
        in.ReadU8();  // the platform
        const std::string platformId = isToBind ? in.ReadString() : "";
        asked.push_back(isToBind ? "bind " + platformId : "tear");
        Player* const bound = FindBound(platformId);
        const bool isTaken = bound && bound != player;
        if (isTaken) {
            Conflict(*player, *bound, out);
        } else {
            player->platformId = platformId;
            out.WriteU8(1);
            out.WriteU8(isToBind);
        }
        SkarnChecksum::WriteChecksum(out, player->auth);
        return isTaken ? 409 : 200;
    }

    static int Conflict(const Player& a, const Player& b, SkarnWriteStream& out) {
        out.WriteU8(3);
        for (const Player& each : {a, b}) {
            out.WriteGuid(each.id);
            out.WriteLEB(each.level);
            out.WriteString(each.nick);
        }
        return 409;
    }

    Player& Create() {
        const Guid secret = SkarnCrypto::NewGuid();
        return players.emplace_back(Player{SkarnCrypto::NewGuid(), {secret.bytes.begin(), secret.bytes.end()}, ""});
    }

    Http _http{[this](const Http::Question& question) { return Reply(question); }};

public:
    const std::string url = _http.url;
};

}  // namespace Game
