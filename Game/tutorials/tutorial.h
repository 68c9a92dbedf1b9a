#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Game/app/flow.h"
#include "Game/names.h"
#include "velmora/guid.h"
#include "velmora/signals/signal.h"
#include "zorva_core/items/inventory.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/world/arena.h"

namespace Game {

/// How far a tutorial has come. What is to be pressed next follows from the game and from what is open, so nobody gets lost who closes a
/// page, or gets there by another way.
enum class TutorialState : uint8_t { Leading, AtIt, Closing, Completed };

/// Shows a new player what to press next: in each tick, `step` lets it pulse, until the tutorial is completed. These are the words in which
/// that is written.
class Tutorial : public ISystem {
public:
    struct Script {
        TutorType type;
        bool (*isOver)(const Tutorial&);  // the player has come further than it leads
        TutorialState (*step)(Tutorial&, TutorialState);
    };
    Tutorial(ZorvaAppFlow& flow, const Script& script);

    /// Another player begins anew; whoever only lost the connection goes on.
    void Startup() override;
    void Execute() override;
    void Cleanup() override;

    // ---- the story
    bool AtStep(uint32_t task, uint32_t step) const;
    bool Passed(uint32_t task, uint32_t step) const;
    bool IsDone(uint32_t task) const;
    /// The player is in the field there and can act.
    bool IsAt(uint32_t pin) const;
    const Entity<Field>& Find(std::string_view name) const;

    // ---- the screen
    /// It pulses until the next tick.
    void Highlight(std::string_view tutor) { _asked.emplace_back(tutor); }
    /// It was pressed since the last tick, even if its page has closed by now.
    bool Clicked(std::string_view tutor) const;
    /// The thing at which the player popup is open; nobody for the player's own pages.
    const Entity<Field>& Opened() const;
    bool IsOpen(const Entity<Field>& thing) const { return thing && &Opened() == &thing; }
    bool IsBagOpen() const;

    // ---- what the player carries
    /// What the data lacks lies nowhere.
    static std::optional<uint32_t> SlotOf(const Inventory& inventory, uint32_t itemId);
    std::optional<uint32_t> SlotInBag(uint32_t itemId) const;
    bool IsWorn(uint32_t itemId) const;
    /// To the slot in the open bag, and then to the button that does with it what is done there.
    void LeadToUse(uint32_t slot);
    /// From wherever the player is to his bag, where he puts it on.
    void LeadToWear(uint32_t itemId);
    /// The last thing to be learned is how to close the bag.
    TutorialState CloseBag();

    ZorvaAppFlow& flow;
    const ZorvaWorld& world;

private:
    void Finish();

    const Script& _script;
    Guid _player;
    TutorialState _state = TutorialState::Leading;
    std::vector<std::string> _clicked, _asked, _pointed;
    std::vector<std::shared_ptr<void>> _marks;
    QXConnection _taps;  // torn once it is completed
};

}  // namespace Game
