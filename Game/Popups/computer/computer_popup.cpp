#include "Game/Popups/computer/computer_popup.h"

#include "Game/Popups/computer/contact_page.h"
#include "Game/Popups/computer/market_page.h"
#include "Game/Popups/computer/police_page.h"
#include "Game/Popups/popup_manager.h"
#include "Game/assets/colors.h"
#include "Game/assets/sprites.h"
#include "Game/language/term_keys.h"
#include "Game/sound/sound_manager.h"
#include "Game/ui/notify_manager.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/dialog_info.h"
#include "zorva_core/spaces/npc_info.h"
#include "zorva_core/spaces/speech_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Game {

ComputerPopupPresenter::ComputerPopupPresenter(ZorvaAppFlow& appFlow, const Entity<Field>& computer)
    : ZorvaPopupPresenter(appFlow),
      _computer(computer),
      _market(computer ? std::make_shared<MarketPage>(*this, appFlow, computer) : nullptr),
      _police(std::make_shared<PolicePage>(appFlow)),
      _contact(computer ? std::make_shared<ContactPage>(appFlow, computer) : nullptr),
      _page(computer ? Page::Menu : Page::Police) {}

void ComputerPopupPresenter::Select(Page page) {
    if (_page == Page::Contact) _contact->Leave();
    if (page == Page::Market) _market->SelectFirst();
    _page = page;
}

bool ComputerPopupPresenter::IsFirstBenchChosen() const { return _market && _market->IsFirstBenchChosen(); }

/// It is gone, or the player has left the place where it stands.
bool ComputerPopupPresenter::HasLostComputer() const {
    return IsAtHome() && !ZorvaWorldExtensions::IsInMyField(flow.core.world(), *_computer);
}

void ComputerPopupPresenter::OnZorvaspaceClicked() {
    flow.notify.Show({.text = Tr("ui.computer.menu.zorvaspace_need"),
                      .pin = ScreenPinName::ZorvaspaceButton,
                      .widthByPin = true,
                      .color = Colors::Notify::Yellow.index});
}

void ComputerPopupPresenter::DrawMenu(Ui& ui) {
    ui.Title("title", Tr("ui.computer.copyright"));
    ui.Note(Tr("ui.computer.menu.search"), {.icon = "ui_search"});
    const auto entry = [&ui](const Term& name, std::string_view icon, bool isWaiting, std::string_view tutor = {},
                             std::string_view sound = "ui_click") {
        auto card = ui.Card(name.name, {.badge = isWaiting ? "!" : "", .sound = sound, .tutor = tutor});
        ui.Picture("icon", icon, {.width = 130});
        ui.Text("name", name, {.align = Align::Centre, .size = 1.3f});
        return card.tapped;
    };
    auto pages = ui.Grid("pages", {.columns = 4});
    if (entry(Tr("ui.computer.chat"), "ui_chat", _contact->HasMessage(), "computer_chat_button")) Select(Page::Contact);
    if (entry(Tr("ui.computer.market"), Sprites::UI_Shop, _market->ShouldBuy(), "computer_market_button")) Select(Page::Market);
    if (entry(Tr("ui.computer.policy"), "ui_tension", false)) Select(Page::Police);
    if (entry(Tr("ui.computer.space"), "ui_language", false, {}, "ui_denied")) OnZorvaspaceClicked();
    ui.Pin(ScreenPinName::ZorvaspaceButton);
}

void ComputerPopupPresenter::Draw(Ui& ui) {
    if (HasLostComputer()) return HideImmediate();
    auto screen = ui.Panel("screen", {.look = ElementLook::Screen});
    if (ui.Close()) OnCloseClicked();
    if (IsAtHome() && _page != Page::Menu) {
        const Style style{.icon = "ui_back", .look = ElementLook::Plain, .tutor = "computer_back_button"};
        auto row = ui.Row();
        if (ui.Button("back", Tr("ui.computer.menu.back"), style)) return Select(Page::Menu);
        ui.Space();
    }
    switch (_page) {
        case Page::Menu: return DrawMenu(ui);
        case Page::Market: ui.ShowHere(*_market); break;
        case Page::Police: ui.ShowHere(*_police); break;
        case Page::Contact: ui.ShowHere(*_contact); break;
    }
}

void ShowComputer(ZorvaAppFlow& flow, const Entity<Field>& computer) {
    (void)flow.popup.ShowPopup<ComputerPopupPresenter>(computer);
    flow.sound.PlaySound("bench_open");
}

void DrawPurse(Ui& ui, const ZorvaWorld& world) {
    const auto& money = world.me()[User::money];
    ui.Text("coins", money.coins, {.icon = "ui_coin"});
    ui.Text("creds", money.creds, {.icon = "ui_gold"});
}

bool AppendSpeeches(TypedLog& log, const ZorvaWorld& world, const Entity<DialogInfo>& dialog) {
    if (!dialog.Has(DialogInfo::speechInfoSubspace)) return false;
    for (const auto& speech : dialog[DialogInfo::speechInfoSubspace]) {
        const auto* author = speech.Get(SpeechInfo::author);
        if (!author) continue;
        const std::string& who = world.refs.npcs[author->npc][NpcInfo::ident].name;
        const Label said = TrKey(JoinTerm(dialog[DialogInfo::ident].name, speech.Id()));
        if (who == "player")
            log.Append(FormatLabel("<color={0}>{1}{2}</color>", {Colors::Text::White.hex, ">>> ", said}));
        else
            log.Append(FormatLabel("<color={0}>{1}{2}{3}</color> {4}",
                                   {Colors::Darknet::GreenLight.hex, "<", TrKey(JoinTerm("mob", who)), ">", said}));
    }
    return true;
}

}  // namespace Game
