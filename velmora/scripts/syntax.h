#pragma once
#include <memory>
#include <string>
#include <vector>
#include "velmora/scripts/script.h"
#include "velmora/value.h"
#include "velmora/wire/stream.h"

/// Scripts as their authors see them: trees that can be written to the scripts file, shown as plain values and simplified.
namespace Velmora::Script::Syntax {

class ISyntaxNode;
using Node = std::shared_ptr<const ISyntaxNode>;

class ISyntaxNode : public std::enable_shared_from_this<ISyntaxNode> {
public:
    virtual ~ISyntaxNode() = default;
    virtual void Write(SkarnWriteStream& stream) const = 0;
    virtual Value Serialize() const = 0;
    /// A simpler tree that yields the same. This one stays as it is.
    virtual Node Optimize() const { return shared_from_this(); }
};

/// Does nothing and yields 0. It is what an optional part is when it is left out.
Node Void();
bool IsVoid(const Node& node);
Node Int(int32_t value);
/// The value in steps of 10^power.
Node Float(double value, int32_t power);
Node Serial(std::vector<Node> children);
Node Invoke(std::string name);
Node Condition(Node condition, Node then, Node otherwise);
Node While(Node condition, Node body);
Node Repeat(Node count, Node body);
Node Range(Node min, Node max);
Node Chance(Node percent);
Node Choose(std::vector<Node> weights, std::vector<Node> scripts);

/// The whole scripts file.
std::vector<uint8_t> WriteFile(const std::vector<std::pair<std::string, Node>>& scripts);

}  // namespace Velmora::Script::Syntax
