#pragma once
#include <string_view>

#include "Game/names.h"

/// Texts that many screens put together. What they are made of is shown as it is, whoever wrote it.
namespace Game {

inline Marked PaintWithHex(const Label& text, std::string_view hex) { return {FormatLabel("<color={1}>{0}</color>", {text, hex})}; }
inline Marked Strikethrough(const Label& text) { return {FormatLabel("<s>{0}</s>", {text})}; }

}  // namespace Game
