#include "Game/Popups/bank/voucher_popup.h"

#include "Game/Popups/bank/bank_dialogs.h"
#include "Game/Popups/bank/offer_view.h"
#include "Game/language/formats.h"
#include "Game/sound/sound_manager.h"
#include "zorva_core/core/core.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Game {

VoucherPopupPresenter::VoucherPopupPresenter(ZorvaAppFlow& appFlow, uint32_t position, bool fromItem)
    : ZorvaPopupPresenter(appFlow),
      _position(position),
      _isFromItem(fromItem),
      _salePercent(Describe(appFlow.core.world().refs.bank[position], appFlow.core.world()).salePercent) {}

void VoucherPopupPresenter::OnAttached() { flow.sound.PlaySound("voucher"); }

void VoucherPopupPresenter::OnShowClicked() {
    ShowBank(flow, BankOpenTrigger::Voucher, _position);
    Hide();
}

void VoucherPopupPresenter::Draw(Ui& ui) {
    const ZorvaWorld& world = flow.core.world();
    const OfferView offer(world.refs.bank[_position], world);
    if (ui.Close()) OnCloseClicked();
    ui.Title("title", _isFromItem ? Tr("ui.voucher.title.from_item") : Tr("ui.voucher.title.from_buy"));
    if (auto row = ui.Row()) {
        ui.Picture("icon", offer.icon, {.colour = Colour::Warm, .width = 150});
        auto words = ui.Column();
        ui.Text("offer", Marked{FormatLabel("{0} -{1}%", {Marked{offer.name}, _salePercent})}, {.colour = Colour::Warm});
        DrawPrice(ui, offer, world);
        ui.Text(Tr("ui.voucher.title.hurry_up"));
        if (const auto* voucher = world.me().Get(User::voucher))
            ui.Note(Tr("ui.voucher.title.timer", FormatTimeLeft(world, voucher->tick)), {.icon = "ui_clock"});
    }
    auto buttons = ui.Buttons();
    if (ui.Button("show", Tr("ui.voucher.title.show_label"), {.look = ElementLook::Main})) OnShowClicked();
}

}  // namespace Game
