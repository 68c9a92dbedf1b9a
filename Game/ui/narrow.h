#pragma once
#include "platform/ui/ui.h"

namespace Game {

/// A tablet, on which less stands side by side than on a phone.
inline bool IsNarrow(const Platform::Ui& ui) { return ui.Size().x < 1100; }

}  // namespace Game
