#pragma once
#include <optional>

#include "Game/app/flow.h"
#include "zorva_core/rules/economy/sellers.h"

namespace Game {

/// What the player has chosen on the shelves, for all who want to know: `popup.Common<ShopChoice>()`.
struct ShopChoice {
    explicit ShopChoice(ZorvaAppFlow&) {}
    std::optional<Trade::Order> order;
};

}  // namespace Game
