#pragma once
#include <cstdint>
#include <optional>

#include "velmora/geometry/fixed_area.h"

namespace Game {

/// What the HUD shows: buttons, a dialog between black bars, or the way from one to the other.
enum class ArenaUIState : uint8_t { Battle, Dialog, Motion };
enum class RainPhase : uint8_t { None, Raining };

/// What the rows of the arena tell each other. Ids are those of entities in the field, 0 for none.
struct ArenaWorld {
    uint32_t currentInteractionTarget = 0;
    uint32_t currentAttackTarget = 0;
    uint32_t currentTaskTarget = 0;
    uint32_t currentPointerTarget = 0;
    uint32_t cameraFocusTarget = 0;
    uint32_t currentDialog = 0;  // its record
    float currentMinimapCameraSize = 0;
    std::optional<Velmora::FixedArea> leaveArea;  // in which the player stands
    bool isInManualSelectEnemyMode = false;       // the player has tapped whom he attacks
    bool hasCutScene = false;
    bool isGuided = false;  // marks lead the player to what his task is about, as long as he is here
    bool isDead = false;
    RainPhase rainPhase = RainPhase::None;
    ArenaUIState uiState = ArenaUIState::Battle, prevUiState = ArenaUIState::Battle;

    void SetUIState(ArenaUIState newState) {
        prevUiState = uiState;
        uiState = newState;
    }
    bool isUiVisible() const { return uiState == ArenaUIState::Battle && !hasCutScene; }
    bool hasDialog() const { return currentDialog != 0; }
    bool hasCameraTarget() const { return cameraFocusTarget != 0; }
};

}  // namespace Game
