#pragma once
#include <string>
#include <vector>

#include "Game/Popups/bank/inbox_panel.h"
#include "Game/Popups/bank/offer_view.h"
#include "Game/Popups/popup_presenter.h"

namespace Game {

/// All offers of the bank in one list, category by category, with the best of them first; and what has been delivered.
class BankPopupPresenter : public ZorvaPopupPresenter<> {
public:
    /// Opens at an offer, or at the top for 0.
    explicit BankPopupPresenter(ZorvaAppFlow& appFlow, uint32_t position = 0);

    void Draw(Ui& ui) override;

    PopupAnimationName animType() const override { return PopupAnimationName::Immediate; }
    void OnCloseClicked() override;
    /// The list goes to this offer, or to where it would stand if it were on sale.
    void FocusOnPosition(uint32_t position);
    void OpenInbox() { _isInboxOpen = true; }

protected:
    void OnAttached() override;
    void Validate() override;

private:
    using Card = std::pair<uint8_t, OfferView>;  // with its place
    struct Shelf {
        BankCategory category{};
        uint8_t order = 0;
        std::string pin, name, icon;
        BankBadge badge{};
        std::vector<Card> offers;
    };
    Shelf* Find(BankCategory category);
    uint32_t FindCard(uint32_t position);
    void Fill(const Entity<BankInfo>& offer);

    void DrawHead(Ui& ui);
    void DrawTabs(Ui& ui);
    void DrawShelf(Ui& ui, const Shelf& shelf);
    void DrawOffers(Ui& ui);
    void FollowScrolling(Ui& ui);

    void JumpTo(BankCategory category, uint32_t position = 0);
    void LeaveInbox();

    const ZorvaWorld& _world;
    std::vector<Shelf> _shelves;
    InboxPanelPresenter _inbox;
    bool _isInboxOpen = false;
    BankCategory _chosen = BankCategory::Best;  // whose tab is lit

    // The latest jump through the list: when it was drawn, or -1, and to which card, or 0 for the whole category.
    double _jumpedAt = -1;
    uint32_t _target = 0;
    Rect _reached;  // what was seen of the category in the middle
};

}  // namespace Game
