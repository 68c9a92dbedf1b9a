#pragma once
#include "Game/Popups/popup_presenter.h"
#include "Game/ui/typed_log.h"
#include "velmora/ecs/handle.h"
#include "zorva_core/spaces/field.h"

namespace Game {

class MarketPage;
class PolicePage;
class ContactPage;

/// The computer at home: it sells blueprints of benches, calls the police, and now and then somebody writes on it. From the map only the
/// police can be reached.
class ComputerPopupPresenter : public ZorvaPopupPresenter<> {
public:
    enum class Page { Menu, Market, Police, Contact };

    /// `computer` is the bench at which it is opened; nobody for the map.
    ComputerPopupPresenter(ZorvaAppFlow& appFlow, const Entity<Field>& computer);

    void Draw(Ui& ui) override;
    PopupAnimationName animType() const override { return PopupAnimationName::Immediate; }

    void Select(Page page);
    bool IsAtHome() const { return _computer != decltype(_computer)(); }
    Page page() const { return _page; }
    /// In the market: the one that the story wants.
    bool IsFirstBenchChosen() const;

private:
    bool HasLostComputer() const;
    void DrawMenu(Ui& ui);
    void OnZorvaspaceClicked();

    const Handle<const Entity<Field>> _computer;
    const std::shared_ptr<MarketPage> _market;
    const std::shared_ptr<PolicePage> _police;
    const std::shared_ptr<ContactPage> _contact;
    Page _page;
};

void ShowComputer(ZorvaAppFlow& flow, const Entity<Field>& computer);
inline void ShowPoliceComputer(ZorvaAppFlow& flow) { ShowComputer(flow, Entity<Field>::Nobody()); }

/// What the player could spend.
void DrawPurse(Ui& ui, const ZorvaWorld& world);

/// Lets the log tell a dialog of the design data, line by line. False for one that nobody has written.
bool AppendSpeeches(TypedLog& log, const ZorvaWorld& world, const Entity<DialogInfo>& dialog);

}  // namespace Game
