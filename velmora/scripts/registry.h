#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "velmora/scripts/script.h"
#include "velmora/wire/stream.h"

namespace Velmora::Script {

/// All scripts by name, and the kinds of nodes that they can consist of. The game adds kinds of its own.
class Registry {
public:
    /// Reads a node's payload, the code being read, and takes child nodes from the registry's ReadNode.
    using NodeFactory = std::function<NodePtr(Registry&, SkarnReadStream&)>;
    using Function = std::function<Result(const Context&)>;

    static constexpr int MaxDepth = 256;  // of the nodes within one script
    static constexpr int MaxCalls = 64;   // of scripts within one another

    Registry();
    Registry(const Registry&) = delete;
    Registry& operator=(const Registry&) = delete;

    void AddNode(uint32_t code, NodeFactory factory);
    /// A kind whose constructor reads the payload.
    template <class Node>
    void AddNode(uint32_t code) {
        AddNode(code, [](Registry& registry, SkarnReadStream& stream) { return std::make_unique<Node>(registry, stream); });
    }
    void AddFunc(std::string name, NodePtr body);
    /// A script that is written in C++.
    void AddFunc(std::string name, Function body);

    NodePtr ReadNode(SkarnReadStream& stream);
    /// Adds the scripts of a scripts file. What stands before an error stays.
    void Load(SkarnSpan data);

    std::vector<std::string_view> Names() const;
    Result InvokeScript(std::string_view name, const Context& context) const;
    /// Nothing when no script has this name.
    std::optional<Result> TryInvokeScript(std::string_view name, const Context& context) const;

private:
    void AddBuiltInNodes();

    std::map<uint32_t, NodeFactory> _factories;
    std::map<std::string, NodePtr, std::less<>> _functions;
    int _depth = 0;  // of the node that is being read
};

}  // namespace Velmora::Script
