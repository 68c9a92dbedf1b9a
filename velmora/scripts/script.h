#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <vector>
#include "velmora/errors.h"
#include "velmora/fixed.h"
#include "velmora/type_name.h"

/// Scripts are small programs of the design data that decide loot, rewards and spawns: trees of nodes, each of which yields
/// a number. Server and client run the same scripts on the same random streams, so the order in which nodes evaluate their
/// children and draw is part of the game's rules.
namespace Velmora::Script {

/// What a node yields. Anything but zero is true.
using Result = Fixed;
inline constexpr Result Default{};

constexpr bool IsTrue(Result result) { return result != Default; }
/// The whole part, cut toward zero.
constexpr int32_t ToInt(Result result) { return int32_t(result.raw / Fixed::Unit); }

/// Points at anything, or at nothing, and gives it back only as the type it was given as.
class Ref {
public:
    Ref() = default;
    template <class T>
    requires(!std::is_const_v<T> && !std::is_same_v<T, Ref>) Ref(T& target) : _type(&typeid(T)), _target(&target) {}

    template <class T>
    T* As() const {
        return Is<T>() ? static_cast<T*>(_target) : nullptr;
    }
    template <class T>
    bool Is() const {
        return _type && *_type == typeid(T);
    }
    explicit operator bool() const { return _target != nullptr; }

private:
    const std::type_info* _type = nullptr;
    void* _target = nullptr;
};

/// Which entity of a context a node means. Higher codes are the resolver's.
enum class Target : uint32_t { Null = 0, Owner = 1, Other = 2 };

/// The services that scripts use, one of each type, and what they can reach besides their owner.
class Resolver {
public:
    template <class T>
    void Register(T& service) {
        if (Get<T>()) throw DuplicateKeyError("There is a " + std::string(TypeName<T>()) + " already");
        _services.emplace_back(service);
    }
    void RegisterTarget(Target code, Ref target) {
        if (!_targets.emplace(code, target).second)
            throw DuplicateKeyError("There is a target " + std::to_string(uint32_t(code)) + " already");
    }
    /// The service of this type, or null.
    template <class T>
    T* Get() const {
        for (const Ref& service : _services)
            if (T* found = service.As<T>()) return found;
        return nullptr;
    }
    Ref ResolveTarget(Target code) const {
        const auto found = _targets.find(code);
        return found == _targets.end() ? Ref() : found->second;
    }

private:
    std::vector<Ref> _services;
    std::map<Target, Ref> _targets;
};

/// What a script runs with: handed down the whole tree.
struct Context {
    const Resolver& resolver;
    Ref owner;      // what the script runs for
    Ref other;      // what else it concerns
    int calls = 0;  // how many scripts have called one another to get here

    Ref GetTarget(Target code) const {
        if (code == Target::Null) return {};
        return code == Target::Owner ? owner : code == Target::Other ? other : resolver.ResolveTarget(code);
    }
    template <class T>
    T& Get() const {
        if (T* found = resolver.Get<T>()) return *found;
        throw KeyNotFoundError("Cannor resolve " + std::string(TypeName<T>()));
    }
};

/// How nodes are told apart in the scripts file. The game's own codes begin at 70.
enum class Code : uint32_t {
    Void = 0,
    Int = 1,
    Float = 2,
    Serial = 5,
    Invoke = 7,
    Condition = 10,
    While = 11,
    Repeat = 12,
    Range = 21,
    Chance = 22,
    Choose = 23
};

/// A node as it runs. It never changes once it is loaded.
class INode {
public:
    virtual ~INode() = default;
    virtual Result Eval(const Context& context) const = 0;
};
using NodePtr = std::unique_ptr<const INode>;

}  // namespace Velmora::Script
