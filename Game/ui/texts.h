#pragma once
#include <cstdint>
#include <string>

#include "Game/names.h"

/// Texts that many screens put together. What they are made of is shown as it is, whoever wrote it.
namespace Game {

/// Groups of three digits with a space between them: 1 234 567.
std::string ToStringWithSeparatedThousandths(int64_t number);

inline Marked PaintWithHex(const Label& text, std::string_view hex) { return {FormatLabel("<color={1}>{0}</color>", {text, hex})}; }
inline Marked Strikethrough(const Label& text) { return {FormatLabel("<s>{0}</s>", {text})}; }

}  // namespace Game
