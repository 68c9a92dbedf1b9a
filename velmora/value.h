#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Velmora {

class Value;
using List = std::vector<Value>;

/// A text-keyed map that keeps the order in which keys first came; setting a key again replaces its value in place.
class Dict {
public:
    using Entry = std::pair<std::string, Value>;

    Dict();
    Dict(std::initializer_list<Entry> entries);
    Dict(const Dict&);
    Dict(Dict&&) noexcept;
    Dict& operator=(const Dict&);
    Dict& operator=(Dict&&) noexcept;
    ~Dict();

    /// The value under the key, or null.
    const Value* Find(std::string_view key) const;
    Value* Find(std::string_view key);
    /// The value under the key, added without a value when it is missing. Adding moves the others.
    Value& operator[](std::string_view key);
    void Set(std::string_view key, Value value);
    bool Remove(std::string_view key);

    size_t size() const;
    bool empty() const { return size() == 0; }
    const Entry* begin() const;
    const Entry* end() const;
    bool operator==(const Dict&) const;

private:
    size_t IndexOf(std::string_view key) const;
    void AddToIndex(size_t entry);
    void BuildIndex();

    std::vector<Entry> _entries;
    std::unique_ptr<std::vector<uint32_t>> _index;  // open addressing from hash to entry + 1; null while the map is small
};

/// A loosely typed value as JSON and every other text form of the system give it.
class Value {
public:
    using Variant = std::variant<std::monostate, bool, int64_t, double, std::string, List, Dict>;

    Value() = default;
    Value(const Value&) = default;
    Value(Value&&) noexcept = default;
    /// The new value may lie within the old one.
    Value& operator=(Value other) noexcept {
        _value = std::move(other._value);
        return *this;
    }
    Value(std::nullptr_t) {}
    Value(bool value) : _value(value) {}
    template <std::integral T>
    Value(T value) : _value(int64_t(value)) {}
    Value(double value) : _value(value) {}
    Value(std::string value) : _value(std::move(value)) {}
    Value(std::string_view value) : _value(std::string(value)) {}
    Value(const char* value) : _value(std::string(value)) {}
    Value(List value) : _value(std::move(value)) {}
    Value(Dict value) : _value(std::move(value)) {}

    bool IsNull() const { return _value.index() == 0; }
    /// The value when it is of this kind, or null.
    template <class T>
    const T* As() const {
        return std::get_if<T>(&_value);
    }
    template <class T>
    T* As() {
        return std::get_if<T>(&_value);
    }
    const Variant& Raw() const { return _value; }
    /// Makes a value of this kind in place of what was there.
    template <class T, class... Args>
    T& Emplace(Args&&... args) {
        return _value.emplace<T>(std::forward<Args>(args)...);
    }
    bool operator==(const Value&) const = default;

private:
    Variant _value;
};

}  // namespace Velmora
