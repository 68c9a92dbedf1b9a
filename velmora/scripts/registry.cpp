/*
 * Turns script bytes into trees of nodes and runs them by name. Load reads each name and body;
 * ReadNode picks a factory by the leading code, and factories call ReadNode again for child nodes,
 * so reading recurses over one stream. InvokeScript and TryInvokeScript evaluate the stored trees.
 * A kind of node has to be added before a file that uses it is loaded.
 */
#include "velmora/scripts/registry.h"
#include "velmora/text.h"

namespace Velmora::Script {
namespace {

class FunctionNode : public INode {
public:
    explicit FunctionNode(Registry::Function body) : _body(std::move(body)) {}
    Result Eval(const Context& context) const override { return _body(context); }

private:
    const Registry::Function _body;
};

}  // namespace

Registry::Registry() { AddBuiltInNodes(); }

void Registry::AddNode(uint32_t code, NodeFactory factory) {
    if (!_factories.emplace(code, std::move(factory)).second)
        throw DuplicateKeyError(Format("There is a node with code {0} already", code));
}

void Registry::AddFunc(std::string name, NodePtr body) {
    const auto [place, isNew] = _functions.try_emplace(std::move(name), std::move(body));
    if (!isNew) throw DuplicateKeyError("There is a script with name " + place->first + " already");
}

void Registry::AddFunc(std::string name, Function body) { AddFunc(std::move(name), std::make_unique<FunctionNode>(std::move(body))); }

NodePtr Registry::ReadNode(SkarnReadStream& stream) {
    struct Level {
        int& depth;
        explicit Level(int& depth) : depth(depth) { ++depth; }
        ~Level() { --depth; }
    } level(_depth);
    // The level counts itself before this test, so 256 nested nodes pass and the 257th throws. Its
    // destructor restores _depth on a throw too.
    if (_depth > MaxDepth) throw ParseError("Script is nested too deep");

    const uint32_t code = stream.ReadLEB();
    const auto factory = _factories.find(code);
    if (factory == _factories.end()) throw KeyNotFoundError(Format("No node with code {0}", code));
    return factory->second(*this, stream);
}

void Registry::Load(SkarnSpan data) {
    SkarnReadStream stream(data);
    for (uint32_t left = stream.ReadLEB(); left; --left) {
        // The name gets a statement of its own because C++ leaves the order of function arguments
        // open, and it stands before the body in the stream.
        std::string name = stream.ReadString();
        AddFunc(std::move(name), ReadNode(stream));
    }
}

std::vector<std::string_view> Registry::Names() const {
    std::vector<std::string_view> names;
    // The views point at the map's keys, which stay in place when more scripts are added.
    for (const auto& [name, body] : _functions) names.push_back(name);
    return names;
}

Result Registry::InvokeScript(std::string_view name, const Context& context) const {
    if (const auto result = TryInvokeScript(name, context)) return *result;
    throw KeyNotFoundError("No script with name " + std::string(name));
}

std::optional<Result> Registry::TryInvokeScript(std::string_view name, const Context& context) const {
    const auto script = _functions.find(name);
    if (script == _functions.end()) return std::nullopt;
    // Counting from 0, 64 scripts can run within one another and the 65th call throws.
    if (context.calls == MaxCalls) throw InvalidOperationError("Scripts call one another without end at " + std::string(name));
    Context inner = context;
    ++inner.calls;
    return script->second->Eval(inner);
}

}  // namespace Velmora::Script
