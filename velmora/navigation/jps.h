#pragma once
#include <vector>
#include "velmora/collections/heap.h"
#include "velmora/navigation/cell_map.h"
#include "velmora/navigation/nav_cells.h"

namespace Velmora {

/// The path search of a grid: from cell to cell in eight directions, by jumps that skip what needs no decision. A straight
/// jump ends after four cells, a diagonal one where it finds something. The search works within a budget and then settles for
/// the cell that came nearest to the goal. Its order and its roundings decide which of many equal paths is taken, and both
/// sides of the wire must take the same one.
class JPS {
public:
    struct Context {
        NavGridLayer layer;
        QXIntPoint src;
        QXIntPoint dst;
        uint32_t steps;  // how many nodes may be expanded
    };

    /// The cells where the path turns, from its far end back to the start; good until the next search.
    const std::vector<QXIntPoint>& Find(const NavCells& cells, const Context& ctx);

private:
    struct Node {
        QXIntPoint pos;
        QXIntPoint parentPos;
        int32_t passed = 0;   // the cost from the start
        int32_t rest = 0;     // an estimate of the cost that is left
        bool hasLFN = false;  // to the left lies a free cell that is best reached through this one
        bool hasRFN = false;  // to the right
        bool isClosed = false;

        int32_t weight() const { return passed + rest; }
        QXIntPoint dir() const { return (pos - parentPos).ManhattanNormalized(); }
    };

    /// Returns the index of the node to go to.
    uint32_t Run();
    void Expand(const Node& node);
    bool JumpAxis(const Node& parent, QXIntPoint d);
    void JumpDiag(const Node& parent, QXIntPoint d);
    Node Reach(QXIntPoint pos, const Node& parent, bool hasLFN = false, bool hasRFN = false) const;
    void Append(const Node& node);
    void BuildPath(uint32_t last);
    bool IsBlocked(QXIntPoint cell) const { return _cells->IsBlocked(cell, _ctx.layer); }

    const NavCells* _cells = nullptr;
    Context _ctx{};
    QXHeap<int32_t, uint32_t> _queue;
    std::vector<Node> _nodes;
    CellMap _nodeIndices;
    std::vector<QXIntPoint> _path;
};

}  // namespace Velmora
