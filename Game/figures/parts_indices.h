#pragma once
#include <array>

#include "Game/names.h"
#include "zorva_core/items/inventory.h"
#include "zorva_core/spaces/common.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Game {

/// What a player looks like, in numbers: what he chose for himself, and the cut and paint of what he wears. A preview changes them before
/// it dresses a figure.
struct PartsIndices {
    struct Part {
        uint8_t mesh = 0, color = 0;
        bool operator==(const Part&) const = default;
    };
    Part head, hair, makeUp, beard;
    std::array<uint8_t, 8> bodyparts{};  // by the slots of the equipment, of which those from the visor on are worn
    std::array<uint16_t, 8> bodypartColors{};
    bool isHairHidden = false, isBeardHidden = false;

    static PartsIndices Build(const Inventory& equipment, const Zorva::Look& look, const Space<ItemInfo>& items);
    /// Some hats hide hair or beard. What is to be previewed counts in place of what is worn there.
    void HidePartsByEquipment(const Inventory& equipment, const Space<ItemInfo>& items, const InventoryStack& previewed = {});
    /// Compares what was chosen and what is worn; what that hides follows from it.
    bool operator==(const PartsIndices& other) const;
};

constexpr size_t firstDressSlot = size_t(EquipSlotIndex::Visor), lastDressSlot = size_t(EquipSlotIndex::Boots);

}  // namespace Game
