#include "velmora/navigation/jps.h"

namespace Velmora {

const std::vector<QXIntPoint>& JPS::Find(const NavCells& cells, const Context& ctx) {
    _cells = &cells;
    _ctx = ctx;
    _nodeIndices.Clear();
    _nodes.clear();
    _queue.Clear();
    _path.clear();
    if (cells.Has(ctx.src)) {
        Append(Reach(ctx.src, {.pos = ctx.src}));
        BuildPath(Run());
    }
    return _path;
}

uint32_t JPS::Run() {
    uint32_t best = 0;
    for (uint32_t expanded = 0; expanded < _ctx.steps && !_queue.empty();) {
        const uint32_t index = _queue.Dequeue();
        if (_nodes[index].isClosed) continue;
        _nodes[index].isClosed = true;
        const Node node = _nodes[index];
        if (node.rest == 0) return index;
        if (node.rest < _nodes[best].rest) best = index;
        Expand(node);
        ++expanded;
    }
    return best;
}

void JPS::Expand(const Node& node) {
    const QXIntPoint d = node.dir();
    const QXIntPoint left = d.CcwRotated(), right = d.CwRotated();
    if (d == QXIntPoint::zero) {
        for (QXIntPoint axis : {QXIntPoint{-1, 0}, {0, -1}, {1, 0}, {0, 1}}) JumpAxis(node, axis);
        for (QXIntPoint diagonal : {QXIntPoint{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}) JumpDiag(node, diagonal);
    } else if (d.x && d.y) {
        JumpDiag(node, d);
        if (node.hasLFN) JumpDiag(node, left);
        if (node.hasRFN) JumpDiag(node, right);
    } else {
        JumpAxis(node, d);
        if (node.hasLFN) JumpDiag(node, d + left);
        if (node.hasRFN) JumpDiag(node, d + right);
    }
}

/// Returns whether the jump ended at a node.
bool JPS::JumpAxis(const Node& parent, QXIntPoint d) {
    constexpr int longest = 4;
    const QXIntPoint left = d.CcwRotated(), right = d.CwRotated();
    QXIntPoint p = parent.pos;
    for (int step = 1;; ++step) {
        p = p + d;
        if (IsBlocked(p)) return false;
        const bool isGoal = p == _ctx.dst;
        const bool hasLFN = !isGoal && IsBlocked(p + left) && !IsBlocked(p + left + d);
        const bool hasRFN = !isGoal && IsBlocked(p + right) && !IsBlocked(p + right + d);
        if (isGoal || hasLFN || hasRFN || step == longest) {
            Append(Reach(p, parent, hasLFN, hasRFN));
            return true;
        }
    }
}

void JPS::JumpDiag(const Node& parent, QXIntPoint d) {
    const QXIntPoint left = d.CcwRotated(), right = d.CwRotated();
    for (QXIntPoint p = parent.pos + d; !IsBlocked(p); p = p + d) {
        const bool isGoal = p == _ctx.dst;
        const bool hasLFN = !isGoal && IsBlocked(p + (left - d) / 2) && !IsBlocked(p + left);
        const bool hasRFN = !isGoal && IsBlocked(p + (right - d) / 2) && !IsBlocked(p + right);
        const Node node = Reach(p, parent, hasLFN, hasRFN);
        const bool findsAlongX = !isGoal && JumpAxis(node, {d.x, 0});
        const bool findsAlongY = !isGoal && JumpAxis(node, {0, d.y});
        if (isGoal || hasLFN || hasRFN || findsAlongX || findsAlongY) return Append(node);
    }
}

/// A node at a cell that a jump from the parent found. The fraction of each jump's cost is cut off.
JPS::Node JPS::Reach(QXIntPoint pos, const Node& parent, bool hasLFN, bool hasRFN) const {
    return {.pos = pos,
            .parentPos = parent.pos,
            .passed = int32_t((parent.pos - pos).OctileMagnitude() + float(parent.passed)),
            .rest = int32_t((_ctx.dst - pos).OctileMagnitude()),
            .hasLFN = hasLFN,
            .hasRFN = hasRFN};
}

/// Adds a node, or queues the one that already sits at its cell once more: its parent and costs stay as they were.
void JPS::Append(const Node& node) {
    uint32_t& index = _nodeIndices[node.pos];
    if (index == CellMap::None) {
        index = uint32_t(_nodes.size());
        _nodes.push_back(node);
    } else if (_nodes[index].isClosed || _nodes[index].weight() < node.weight()) {
        return;
    }
    _queue.Add(index, node.weight());
}

void JPS::BuildPath(uint32_t last) {
    QXIntPoint dir;
    for (const Node* node = &_nodes[last];; node = &_nodes[_nodeIndices[node->parentPos]]) {
        if (node->dir() != dir) _path.push_back(node->pos);
        dir = node->dir();
        if (node->pos == _ctx.src) return;
    }
}

}  // namespace Velmora
