#pragma once
#include <string_view>

namespace Velmora {

/// The name of a type as messages show it, without its namespaces.
template <class T>
constexpr std::string_view TypeName() {
    constexpr std::string_view whole = __PRETTY_FUNCTION__;
    constexpr size_t from = whole.find("T = ") + 4;
    constexpr std::string_view name = whole.substr(from, whole.find_first_of(";]", from) - from);
    constexpr size_t colon = name.substr(0, name.find('<')).rfind("::");
    return colon == std::string_view::npos ? name : name.substr(colon + 2);
}

}  // namespace Velmora
