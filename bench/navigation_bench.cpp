// How the path search compares with a plain A* over the same cells, and how its cost grows with the field.
#include <chrono>
#include <cstdio>
#include <queue>
#include <random>
#include "velmora/navigation/nav_grid.h"

using namespace Velmora;

namespace {

/// The textbook search: eight neighbours, one node a cell. Its arrays are as good as ours, kept and stamped per search.
class PlainSearch {
public:
    explicit PlainSearch(uint32_t side) : _stride(int32_t(side * 4 + 2)), _marks(size_t(_stride) * size_t(_stride)) {}

    bool Find(const NavGrid& grid, QXIntPoint src, QXIntPoint dst) {
        struct Open {
            float weight;
            QXIntPoint cell;
            bool operator<(const Open& other) const { return weight > other.weight; }
        };
        std::priority_queue<Open> open;
        ++_search;
        At(src) = {_search, 0};
        open.push({(dst - src).OctileMagnitude(), src});
        while (!open.empty()) {
            const auto [weight, cell] = open.top();
            open.pop();
            if (cell == dst) return true;
            const float passed = At(cell).passed;
            if (weight > passed + (dst - cell).OctileMagnitude() + 1e-3f) continue;
            for (int32_t x = -1; x <= 1; ++x)
                for (int32_t y = -1; y <= 1; ++y) {
                    const QXIntPoint step{x, y}, next = cell + step;
                    if (grid.IsGridBlocked(next, NavGridLayer::Walk)) continue;
                    const float cost = passed + step.OctileMagnitude();
                    Mark& mark = At(next);
                    if (mark.search == _search && mark.passed <= cost) continue;
                    mark = {_search, cost};
                    open.push({cost + (dst - next).OctileMagnitude(), next});
                }
        }
        return false;
    }

private:
    struct Mark {
        uint32_t search = 0;
        float passed = 0;
    };
    Mark& At(QXIntPoint cell) { return _marks[size_t(cell.y * _stride + cell.x)]; }

    int32_t _stride;
    uint32_t _search = 0;
    std::vector<Mark> _marks;
};

/// The quickest of several runs: others may be using the machine.
template <class F>
double Seconds(F run) {
    double best = 1e9;
    for (int i = 0; i < 20; ++i) {
        const auto start = std::chrono::steady_clock::now();
        run();
        best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    return best;
}

}  // namespace

int main() {
    std::mt19937 random(1);
    const auto roll = [&](double from, double to) { return std::uniform_real_distribution(from, to)(random); };
    double room = 0;
    std::printf("units a side   search, room = 1   plain A* / search   goals reached\n");
    for (const uint32_t side : {10u, 40u, 160u, 640u, 1024u}) {
        NavGrid grid(side, side, 4);
        for (uint32_t i = 0; i < side * side / 12; ++i)
            grid.FillSquare(roll(0, side), roll(0, side), roll(0.2, 1.5), roll(0.2, 1.5), NavGridMask::Base);

        // Ways as long as a mob has to go.
        std::vector<std::pair<FixedPoint, FixedPoint>> ways;
        while (ways.size() < 2000) {
            const FixedPoint src(roll(0, side), roll(0, side)), dst = src + FixedPoint(roll(-8, 8), roll(-8, 8));
            if (!grid.IsBlocked(src, NavGridLayer::Walk) && !grid.IsBlocked(dst, NavGridLayer::Walk)) ways.emplace_back(src, dst);
        }
        std::vector<FixedPoint> path;
        std::vector<std::pair<FixedPoint, FixedPoint>> reached;
        for (const auto& [src, dst] : ways) {
            grid.Navigate(src, dst, NavGridLayer::Walk, path, 200);
            if (!path.empty() && path.back() == dst) reached.emplace_back(src, dst);
        }
        const double ours = Seconds([&] {
            for (const auto& [src, dst] : reached) grid.Navigate(src, dst, NavGridLayer::Walk, path, 200);
        });
        PlainSearch plain(side);
        const double theirs = Seconds([&] {
            for (const auto& [src, dst] : reached) plain.Find(grid, grid.ToGridPoint(src), grid.ToGridPoint(dst));
        });
        const double each = ours / double(reached.size());
        if (room == 0) room = each;
        std::printf("%12u %18.2f %19.1f %14.0f%%\n", side, each / room, theirs / ours,
                    100.0 * double(reached.size()) / double(ways.size()));
    }
}
