#pragma once
#include <string>
#include <string_view>

namespace Velmora {

/// The name of a type as messages show it: without its namespaces, or with them as "Velmora.Time.ITimer".
template <class T>
constexpr std::string_view QualifiedName() {
    constexpr std::string_view whole = __PRETTY_FUNCTION__;
    constexpr size_t from = whole.find("T = ") + 4;
    constexpr size_t to = whole.find_first_of(";]", from);
    return whole.substr(from, to - from);
}

template <class T>
constexpr std::string_view TypeName() {
    constexpr std::string_view name = QualifiedName<T>();
    constexpr size_t colon = name.substr(0, name.find('<')).rfind("::");
    return colon == std::string_view::npos ? name : name.substr(colon + 2);
}

}  // namespace Velmora
