#pragma once
#include <map>

#include "Game/Popups/player/panel.h"
#include "Game/figures/doll.h"
#include "Game/ui/typed_log.h"

namespace Game {

/// All perks by the part of the body in which they work, and where the player has them. What is for fights is plugged in wherever he is,
/// and the rest at a capsule.
class PerksPanel : public PanelPresenter {
public:
    explicit PerksPanel(PlayerPopupPresenter& owner);

    void Draw(Ui& ui) override;

protected:
    void OnAttached() override;

private:
    struct Place {
        PerkBodyPart part;
        uint8_t slot;
    };
    std::optional<Place> FindPlace(uint32_t perk) const;
    bool IsClosed(PerkBodyPart part) const;
    float GlowOf(Ui& ui, uint32_t perk) const;
    void Select(PerkBodyPart part, uint32_t perk = 0);
    void Say(std::string_view text, LogStyle style = {});

    void DrawBody(Ui& ui);
    void DrawTab(Ui& ui, Id id, PerkBodyPart part);
    void DrawPlaces(Ui& ui, PerkBodyPart part);
    void DrawPerks(Ui& ui);
    void DrawChosen(Ui& ui);
    void DrawButtons(Ui& ui);
    void DrawInstallButton(Ui& ui);
    void DrawRemoveButton(Ui& ui, const Place& place);
    /// Whether it was pressed and can be. If not, the capsule's log says why.
    template <class Answer>
    bool CapsuleButton(Ui& ui, const Term& name, Answer answer, Style style);
    /// The perk shines once it is in its place.
    Async<> ShineWhenPlaced(uint32_t perk);

    TypedLog _log{flow.sound, 3};
    Doll _doll;
    PerkBodyPart _part = PerkBodyPart::Active;
    uint32_t _chosen = 0;
    uint32_t _shining = 0;
    double _shinesSince = 0;
    std::map<uint32_t, uint8_t> _levels;  // as the player has last seen them
};

}  // namespace Game
