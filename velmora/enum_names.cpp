#include "velmora/enum_names.h"
#include <algorithm>

namespace Velmora {

std::string_view EnumNames::NameOf(int64_t value) const {
    const auto row = std::ranges::find(rows, value, &Row::value);
    return row == rows.end() ? std::string_view() : row->name;
}

std::optional<int32_t> EnumNames::ValueOf(std::string_view name) const {
    const auto row = std::ranges::find(rows, name, &Row::name);
    return row == rows.end() ? std::nullopt : std::optional(row->value);
}

}  // namespace Velmora
