#pragma once
#include <cstdint>
#include <memory>
#include <optional>

#include "velmora/ecs/handle.h"
#include "velmora/fixed.h"
#include "velmora/tick.h"
#include "zorva_core/spaces/field.h"

namespace Game {

enum class ActionIntentType : uint8_t { Interact, Attack, Reload, Leave, Cast, CastSuperHit };

/// What the player wishes and cannot have at once: he must walk there first, the server must have its say, a popup must close. Whoever
/// fulfils a wish, or sees that it cannot come true any more, takes it back; until then it is looked at in every tick. One that is wished
/// again is still one. Ids are those of entities in the field, unless they say otherwise.
struct IntentSpace {
    using Thing = Velmora::Handle<const Velmora::Entity<Zorva::Field>>;

    // In the arena.
    struct Move {
        float x = 0, y = 0;  // where the stick is pulled
    };
    struct Action {
        ActionIntentType type{};
        uint32_t targetId = 0;
        uint32_t index = 0;  // of the perk's slot
    };
    struct Popup {
        uint32_t targetId = 0;
    };
    struct Shower {
        Thing shower;
        bool isForAd = false;
        Velmora::Fixed left = Velmora::Fixed::MaxValue;  // of the way there
        int idleTicks = 0;                               // in which he got no nearer
    };
    struct Emote {
        Zorva::EmotionType type{};
    };
    struct Offer {
        Zorva::OfferPopupType type{};
    };
    std::optional<Move> move;
    std::optional<Action> action;
    std::optional<Popup> popup;
    std::optional<Shower> shower;
    std::optional<Emote> emote;
    std::optional<Offer> offer;
    std::optional<uint32_t> lookAt;  // the camera shows this thing
    bool showTaskVoucher = false;
    bool clearActivity = false;
    bool startMove = false;
    bool clearStealth = false;
    bool battleMode = false;

    // On any screen.
    struct ShowReadPage {
        int32_t tome = 0, page = 0;
    };
    std::optional<ShowReadPage> showReadPage;
    std::optional<Zorva::PassCategory> showPass;
    bool playMode = false;
    bool showQuestEmergencePopup = false;
    bool showFullHouseBankPopup = false;
    bool getDay5Reward = false;  // the player came by the reminder that promised it
};

}  // namespace Game
