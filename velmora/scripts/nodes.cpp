#include <array>
#include "velmora/integer.h"
#include "velmora/random/random_extensions.h"
#include "velmora/scripts/registry.h"

namespace Velmora::Script {
namespace {

// Each kind reads its payload into its members, which therefore stand in the order of the file. A list grows as its nodes come:
// a count sizes no memory, for each list within another could claim the whole rest of the file.

class Void : public INode {
public:
    Void(Registry&, SkarnReadStream&) {}
    Result Eval(const Context&) const override { return Default; }
};

class Int : public INode {
public:
    Int(Registry&, SkarnReadStream& stream) : _value(stream.ReadILEB()) {}
    Result Eval(const Context&) const override { return _value; }

private:
    const Result _value;
};

class Float : public INode {
public:
    Float(Registry&, SkarnReadStream& stream) {
        const int32_t mantissa = stream.ReadILEB();
        _value = Fixed::From(mantissa, int8_t(stream.ReadILEB()));
    }
    Result Eval(const Context&) const override { return _value; }

private:
    Result _value;
};

class Serial : public INode {
public:
    Serial(Registry& registry, SkarnReadStream& stream) {
        for (uint32_t left = stream.ReadCount(); left; --left) _children.push_back(registry.ReadNode(stream));
    }
    Result Eval(const Context& context) const override {
        Result last = Default;
        for (const NodePtr& child : _children) last = child->Eval(context);
        return last;
    }

private:
    std::vector<NodePtr> _children;
};

/// Looks the script up each time it runs: that one may come later in the file.
class Invoke : public INode {
public:
    Invoke(Registry& registry, SkarnReadStream& stream) : _registry(registry), _name(stream.ReadString()) {}
    Result Eval(const Context& context) const override { return _registry.InvokeScript(_name, context); }

private:
    const Registry& _registry;
    const std::string _name;
};

class Condition : public INode {
public:
    Condition(Registry& registry, SkarnReadStream& stream)
        : _condition(registry.ReadNode(stream)), _then(registry.ReadNode(stream)), _else(registry.ReadNode(stream)) {}
    Result Eval(const Context& context) const override { return (IsTrue(_condition->Eval(context)) ? _then : _else)->Eval(context); }

private:
    const NodePtr _condition, _then, _else;
};

class While : public INode {
public:
    While(Registry& registry, SkarnReadStream& stream) : _condition(registry.ReadNode(stream)), _body(registry.ReadNode(stream)) {}
    Result Eval(const Context& context) const override {
        while (IsTrue(_condition->Eval(context))) _body->Eval(context);
        return Default;
    }

private:
    const NodePtr _condition, _body;
};

class Repeat : public INode {
public:
    Repeat(Registry& registry, SkarnReadStream& stream) : _count(registry.ReadNode(stream)), _body(registry.ReadNode(stream)) {}
    Result Eval(const Context& context) const override {
        for (int32_t left = ToInt(_count->Eval(context)); left > 0; --left) _body->Eval(context);
        return Default;
    }

private:
    const NodePtr _count, _body;
};

/// A whole number from min to max.
class Range : public INode {
public:
    Range(Registry& registry, SkarnReadStream& stream) : _min(registry.ReadNode(stream)), _max(registry.ReadNode(stream)) {}
    Result Eval(const Context& context) const override {
        auto& random = context.Get<IQXRandom>();
        const int32_t min = ToInt(_min->Eval(context));
        const int32_t max = ToInt(_max->Eval(context));
        return QXRandomExtensions::Range(random, min, max);
    }

private:
    const NodePtr _min, _max;
};

/// True in so many percent.
class Chance : public INode {
public:
    Chance(Registry& registry, SkarnReadStream& stream) : _percent(registry.ReadNode(stream)) {}
    Result Eval(const Context& context) const override {
        const Result percent = _percent->Eval(context);
        return QXRandomExtensions::PercentChance(context.Get<IQXRandom>(), percent);
    }

private:
    const NodePtr _percent;
};

/// Runs one of its scripts, drawn by weight. The first one gets the residue 0 besides its share, whatever its weight.
class Choose : public INode {
public:
    Choose(Registry& registry, SkarnReadStream& stream) {
        for (uint32_t left = stream.ReadCount(2); left; --left) _options.push_back({registry.ReadNode(stream), registry.ReadNode(stream)});
    }
    Result Eval(const Context& context) const override {
        // Each run has its own: a weight may lead to this very node again.
        constexpr size_t usual = 16;
        std::array<Fixed, usual> few;
        std::vector<Fixed> many(_options.size() > usual ? _options.size() : 0);
        Fixed* const shares = many.empty() ? few.data() : many.data();

        Fixed sum;
        for (size_t i = 0; i < _options.size(); ++i) sum += shares[i] = _options[i].weight->Eval(context);
        if (sum == Fixed::Zero) return Default;
        Fixed left = Fixed::FromRaw(Mod(context.Get<IQXRandom>().Sample(), sum.ToRaw()));
        for (size_t i = 0; i < _options.size(); ++i)
            if ((left -= shares[i]) <= Fixed::Zero) return _options[i].script->Eval(context);
        return Default;
    }

private:
    struct Option {
        NodePtr weight, script;
    };
    std::vector<Option> _options;
};

}  // namespace

void Registry::AddBuiltInNodes() {
    AddNode<Void>(uint32_t(Code::Void));
    AddNode<Int>(uint32_t(Code::Int));
    AddNode<Float>(uint32_t(Code::Float));
    AddNode<Serial>(uint32_t(Code::Serial));
    AddNode<Invoke>(uint32_t(Code::Invoke));
    AddNode<Condition>(uint32_t(Code::Condition));
    AddNode<While>(uint32_t(Code::While));
    AddNode<Repeat>(uint32_t(Code::Repeat));
    AddNode<Range>(uint32_t(Code::Range));
    AddNode<Chance>(uint32_t(Code::Chance));
    AddNode<Choose>(uint32_t(Code::Choose));
}

}  // namespace Velmora::Script
