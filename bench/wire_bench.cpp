// The value streams beside a plain copy of the same bytes.
#include <string>
#include <vector>
#include "bench/compare.h"
#include "velmora/wire/stream.h"

using namespace Velmora;

namespace {

struct Player {
    uint32_t id, level;
    Fixed x, y;
    Tick seen;
    Guid account;
    std::string name;

    void WriteTo(SkarnWriteStream& out) const {
        out.WriteLEB(id);
        out.WriteLEB(level);
        out.WriteFixed(x);
        out.WriteFixed(y);
        out.WriteTick(seen);
        out.WriteGuid(account);
        out.WriteString(name);
    }
    void ReadFrom(SkarnReadStream& in) {
        id = in.ReadLEB();
        level = in.ReadLEB();
        x = in.ReadFixed();
        y = in.ReadFixed();
        seen = in.ReadTick();
        account = in.ReadGuid();
        name = in.ReadString();
    }
};

}  // namespace

int main() {
    std::vector<Player> players(10000);
    std::vector<size_t> ends;
    SkarnWriteStream out;
    for (uint32_t i = 0; i < players.size(); ++i) {
        players[i] = {i, i % 80, Fixed(i % 64), Fixed::FromRaw(-int64_t{i}), {i}, {}, "A player's name"};
        players[i].WriteTo(out);
        ends.push_back(out.length());
    }
    const std::vector<uint8_t> bytes = out.ToArray();
    std::vector<uint8_t> copy(bytes.size());
    const auto copyAll = [&] {
        std::memcpy(copy.data(), bytes.data(), bytes.size());
        benchmark::ClobberMemory();
    };
    const auto copyEach = [&] {
        size_t at = 0;
        for (const size_t end : ends) {
            std::memcpy(copy.data() + at, bytes.data() + at, end - at);
            at = end;
        }
        benchmark::ClobberMemory();
    };
    const auto write = [&] {
        out.Reset();
        for (const Player& player : players) player.WriteTo(out);
    };
    const auto read = [&] {
        SkarnReadStream in(bytes);
        for (Player& player : players) player.ReadFrom(in);
    };
    const auto block = [&] {
        out.Reset();
        out.WriteBytes(bytes);
    };
    Compare("write players of 7 values, beside a copy of each", write, copyEach);
    Compare("read them, beside a copy of each", read, copyEach);
    Compare("write them, beside one copy of all", write, copyAll);
    Compare("read them, beside one copy of all", read, copyAll);
    Compare("write all as one block of bytes, beside one copy of all", block, copyAll);
}
