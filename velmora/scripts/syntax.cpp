/*
 * Builds script trees, writes them in the form that the registry reads, shows them as plain values
 * and simplifies them. The functions at the end are the way in: each wraps its arguments in a node
 * that does not change afterwards, so trees can share parts. Write puts a node's code first and
 * its parts after it, recursively, with no end marks, so the order of parts is the file format.
 * Optimize works from the parts upward and returns either an existing node or a new one. One
 * shared Void node stands for whatever is left out, and it is recognized by its address.
 */
#include "velmora/scripts/syntax.h"
#include <cmath>
#include <optional>
#include "velmora/text.h"

namespace Velmora::Script::Syntax {
namespace {

// The code comes before any payload because ReadNode uses it to pick the factory. The codes in use
// here are below 128 and take one byte each.
void WriteCode(SkarnWriteStream& stream, Code code) { stream.WriteLEB(uint32_t(code)); }

/// Puts a part into a dictionary unless it is void.
void SetOptional(Dict& dict, std::string_view key, const Node& part) {
    // Only the shared Void counts as left out. An Int(0) yields the same number but still gets its
    // entry.
    if (!IsVoid(part)) dict.Set(key, part->Serialize());
}

// Void() makes the only instance. The inherited Optimize returns that same instance, so IsVoid
// still holds for the result.
class VoidNode : public ISyntaxNode {
public:
    void Write(SkarnWriteStream& stream) const override { WriteCode(stream, Code::Void); }
    Value Serialize() const override { return 0; }
};

class IntNode : public ISyntaxNode {
public:
    const int32_t value;
    explicit IntNode(int32_t value) : value(value) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Int);
        // Signed, unlike the code before it, since values such as -7 are allowed.
        stream.WriteILEB(value);
    }
    Value Serialize() const override { return value; }
    // Zero turns into Void here, which lets the parent nodes find it with IsVoid and drop it.
    Node Optimize() const override { return value ? shared_from_this() : Void(); }
};

/// The number that a node always yields, if it is a plain one.
std::optional<int32_t> ConstantOf(const Node& node) {
    // Only an IntNode counts. A Float(1, 0) or a Void gives an empty optional, which equals no
    // number, so comparing the result with 1 fails for them.
    const auto* number = dynamic_cast<const IntNode*>(node.get());
    return number ? std::optional(number->value) : std::nullopt;
}

class FloatNode : public ISyntaxNode {
public:
    // The value is kept as a whole number of steps: 1.239 with power -3 becomes 1239. By default
    // nearbyint takes halves to the even neighbour, so 2.5 with power 0 becomes 2. The number of
    // steps has to fit into int32_t.
    FloatNode(double value, int32_t power) : _mantissa(int32_t(std::nearbyint(value / std::pow(10, power)))), _power(power) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Float);
        stream.WriteILEB(_mantissa);
        stream.WriteILEB(_power);
    }
    Value Serialize() const override { return _mantissa * std::pow(10, _power); }
    // Tests the rounded steps, not the value that was given: 0.0004 with power -3 is 0.4 steps,
    // rounds to 0 and becomes Void.
    Node Optimize() const override { return _mantissa ? shared_from_this() : Void(); }

private:
    const int32_t _mantissa, _power;
};

class SerialNode : public ISyntaxNode {
public:
    explicit SerialNode(std::vector<Node> children) : _children(std::move(children)) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Serial);
        // The count goes first because nothing marks the end of the list. An empty list is the
        // code and a 0.
        stream.WriteLEB(_children.size());
        for (const Node& child : _children) child->Write(stream);
    }
    Value Serialize() const override {
        List list;
        for (const Node& child : _children) list.push_back(child->Serialize());
        return list;
    }
    Node Optimize() const override {
        std::vector<Node> kept;
        // Children are simplified before the test, so an Int(0) or a nested list of nothing but
        // zeros is dropped as well. A single child that remains replaces the list and needs no
        // second pass.
        for (const Node& child : _children)
            if (Node optimized = child->Optimize(); !IsVoid(optimized)) kept.push_back(std::move(optimized));
        if (kept.empty()) return Void();
        return kept.size() == 1 ? kept[0] : Serial(std::move(kept));
    }

private:
    const std::vector<Node> _children;
};

// Holds only the name and does not check that such a script exists. The inherited Optimize leaves
// the call as it is, so the called script is never pulled into this tree.
class InvokeNode : public ISyntaxNode {
public:
    explicit InvokeNode(std::string name) : _name(std::move(name)) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Invoke);
        stream.WriteString(_name);
    }
    Value Serialize() const override { return _name; }

private:
    const std::string _name;
};

class ConditionNode : public ISyntaxNode {
public:
    ConditionNode(Node condition, Node then, Node otherwise)
        : _condition(std::move(condition)), _then(std::move(then)), _else(std::move(otherwise)) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Condition);
        // All three parts are written, even void ones, because the reader tells them apart by
        // position alone. A missing "else" takes one byte, the code 0.
        for (const Node& part : {_condition, _then, _else}) part->Write(stream);
    }
    Value Serialize() const override {
        Dict dict{{"type", "condition"}, {"cond", _condition->Serialize()}};
        SetOptional(dict, "then", _then);
        SetOptional(dict, "else", _else);
        return dict;
    }
    Node Optimize() const override {
        Node condition = _condition->Optimize();
        // Only a condition that simplifies to Void settles the branch in advance. A constant such
        // as Int(5) is true every time, yet the node stays with both branches.
        return IsVoid(condition) ? _else->Optimize() : Condition(std::move(condition), _then->Optimize(), _else->Optimize());
    }

private:
    const Node _condition, _then, _else;
};

class WhileNode : public ISyntaxNode {
public:
    WhileNode(Node condition, Node body) : _condition(std::move(condition)), _body(std::move(body)) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::While);
        _condition->Write(stream);
        _body->Write(stream);
    }
    Value Serialize() const override { return Dict{{"type", "while"}, {"cond", _condition->Serialize()}, {"script", _body->Serialize()}}; }
    Node Optimize() const override {
        Node condition = _condition->Optimize();
        // A condition that is zero from the start means no rounds. Otherwise the loop stays even
        // when its body becomes Void, since evaluating the condition may itself call scripts or
        // draw samples.
        return IsVoid(condition) ? Void() : While(std::move(condition), _body->Optimize());
    }

private:
    const Node _condition, _body;
};

class RepeatNode : public ISyntaxNode {
public:
    RepeatNode(Node count, Node body) : _count(std::move(count)), _body(std::move(body)) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Repeat);
        _count->Write(stream);
        _body->Write(stream);
    }
    Value Serialize() const override { return Dict{{"type", "repeat"}, {"count", _count->Serialize()}, {"script", _body->Serialize()}}; }
    Node Optimize() const override {
        Node count = _count->Optimize();
        // The count is simplified first, so Int(0) and a Float that rounds to zero steps end here
        // too. A negative count is not Void and stays.
        if (IsVoid(count)) return Void();
        return ConstantOf(count) == 1 ? _body->Optimize() : Repeat(std::move(count), _body->Optimize());
    }

private:
    const Node _count, _body;
};

class RangeNode : public ISyntaxNode {
public:
    RangeNode(Node min, Node max) : _min(std::move(min)), _max(std::move(max)) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Range);
        _min->Write(stream);
        _max->Write(stream);
    }
    Value Serialize() const override { return Dict{{"type", "range"}, {"min", _min->Serialize()}, {"max", _max->Serialize()}}; }
    Node Optimize() const override {
        Node min = _min->Optimize(), max = _max->Optimize();
        if (IsVoid(min) && IsVoid(max)) return Void();
        // Two empty optionals compare equal, so the first test makes sure that there is a number
        // at all. Without it two calls of different scripts would pass for equal bounds.
        return ConstantOf(min) && ConstantOf(min) == ConstantOf(max) ? min : Range(std::move(min), std::move(max));
    }

private:
    const Node _min, _max;
};

// Optimize tests the percent as it was given and simplifies it only afterwards. Int(0) therefore
// gives Chance(Void()), while a Void given from the start gives Void(). Testing the simplified
// part instead would lose the draw.
class ChanceNode : public ISyntaxNode {
public:
    explicit ChanceNode(Node percent) : _percent(std::move(percent)) {}
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Chance);
        _percent->Write(stream);
    }
    Value Serialize() const override { return Dict{{"type", "chance"}, {"chance", _percent->Serialize()}}; }
    /// A chance of Int 0 stays: it draws a sample all the same.
    Node Optimize() const override { return IsVoid(_percent) ? Void() : Chance(_percent->Optimize()); }

private:
    const Node _percent;
};

class ChooseNode : public ISyntaxNode {
public:
    ChooseNode(std::vector<Node> weights, std::vector<Node> scripts) : _weights(std::move(weights)), _scripts(std::move(scripts)) {
        // Reads the members because the parameters have already been moved from. The other methods
        // walk both lists with one index and rely on equal lengths.
        if (_weights.size() != _scripts.size())
            throw ArgumentError(Format("Weights count {0} does not equal scripts count {1}", _weights.size(), _scripts.size()));
    }
    void Write(SkarnWriteStream& stream) const override {
        WriteCode(stream, Code::Choose);
        // Counts pairs, not nodes: a 2 is followed by four nodes, each weight directly before its
        // script.
        stream.WriteLEB(_weights.size());
        for (size_t i = 0; i < _weights.size(); ++i) {
            _weights[i]->Write(stream);
            _scripts[i]->Write(stream);
        }
    }
    Value Serialize() const override {
        List pairs;
        for (size_t i = 0; i < _weights.size(); ++i)
            pairs.push_back(Dict{{"weight", _weights[i]->Serialize()}, {"script", _scripts[i]->Serialize()}});
        return Dict{{"type", "choose"}, {"weights", std::move(pairs)}};
    }
    Node Optimize() const override {
        std::vector<Node> weights, scripts;
        for (size_t i = 0; i < _weights.size(); ++i) {
            Node weight = _weights[i]->Optimize();
            // Skips the pair before either list grows, so both stay equally long, as the
            // constructor demands. Weights 0 and 2 with scripts a and b leave 2 and b.
            if (IsVoid(weight)) continue;
            weights.push_back(std::move(weight));
            scripts.push_back(_scripts[i]->Optimize());
        }
        if (weights.empty()) return Void();
        return weights.size() == 1 ? scripts[0]->Optimize() : Choose(std::move(weights), std::move(scripts));
    }

private:
    const std::vector<Node> _weights, _scripts;
};

}  // namespace

Node Void() {
    // Created on the first call and shared from then on. A second VoidNode made elsewhere would
    // not be recognized by IsVoid.
    static const Node node = std::make_shared<VoidNode>();
    return node;
}
// Compares addresses, so Int(0) is not void until it is optimized. An empty pointer is not void
// either, and the nodes call their parts without a test, so a part to leave out has to be passed
// as Void().
bool IsVoid(const Node& node) { return node == Void(); }
// Nodes have to be owned by a shared pointer, as here and in the functions below: shared_from_this
// in Optimize throws for one that is not.
Node Int(int32_t value) { return std::make_shared<IntNode>(value); }
Node Float(double value, int32_t power) { return std::make_shared<FloatNode>(value, power); }
Node Serial(std::vector<Node> children) { return std::make_shared<SerialNode>(std::move(children)); }
Node Invoke(std::string name) { return std::make_shared<InvokeNode>(std::move(name)); }
Node Condition(Node condition, Node then, Node otherwise) {
    return std::make_shared<ConditionNode>(std::move(condition), std::move(then), std::move(otherwise));
}
Node While(Node condition, Node body) { return std::make_shared<WhileNode>(std::move(condition), std::move(body)); }
Node Repeat(Node count, Node body) { return std::make_shared<RepeatNode>(std::move(count), std::move(body)); }
Node Range(Node min, Node max) { return std::make_shared<RangeNode>(std::move(min), std::move(max)); }
Node Chance(Node percent) { return std::make_shared<ChanceNode>(std::move(percent)); }
Node Choose(std::vector<Node> weights, std::vector<Node> scripts) {
    return std::make_shared<ChooseNode>(std::move(weights), std::move(scripts));
}

// Writes the count and then each name with its tree, in the given order, which is what
// Registry::Load expects. A script "a" of Int(5) becomes 1, 1, 'a', 1, 5. Repeated names and trees
// deeper than MaxDepth are written without complaint and refused only on loading.
std::vector<uint8_t> WriteFile(const std::vector<std::pair<std::string, Node>>& scripts) {
    SkarnWriteStream stream;
    stream.WriteLEB(scripts.size());
    for (const auto& [name, script] : scripts) {
        stream.WriteString(name);
        script->Write(stream);
    }
    return stream.ToArray();
}

}  // namespace Velmora::Script::Syntax
