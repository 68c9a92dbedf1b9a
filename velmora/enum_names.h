#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

namespace Velmora {

/// The values of an enumeration by name, in ascending value. A value can have two names; the first is the one it shows.
struct EnumNames {
    struct Row {
        const char* name;
        int32_t value;
    };
    const char* name;
    std::span<const Row> rows;

    /// Empty for a value without a name.
    std::string_view NameOf(int64_t value) const;
    std::optional<int32_t> ValueOf(std::string_view name) const;
};

/// The names of enumeration E; each is defined in generated code.
template <class E>
const EnumNames& NamesOf();

template <class E>
std::string_view NameOf(E value) {
    return NamesOf<E>().NameOf(int64_t(value));
}
template <class E>
std::optional<E> ValueOf(std::string_view name) {
    const std::optional<int32_t> value = NamesOf<E>().ValueOf(name);
    return value ? std::optional(E(*value)) : std::nullopt;
}

}  // namespace Velmora
