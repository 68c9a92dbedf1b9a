#pragma once
#include <string>
#include <string_view>

namespace Velmora {
inline namespace QXStringExtensions {

/// Each word with a capital at its start alone; a word all in capitals stays. Letters beyond ASCII stay as they are.
std::string ToCapital(std::string_view text);
/// move_to_field becomes MoveToField.
std::string ToCamel(std::string_view text);

}  // namespace QXStringExtensions
}  // namespace Velmora
