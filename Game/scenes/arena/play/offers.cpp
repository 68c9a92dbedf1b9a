#include "Game/scenes/arena/play/offers.h"

#include "Game/Popups/bank/bank_dialogs.h"
#include "Game/Popups/bank/offer_view.h"
#include "Game/Popups/bank/voucher_popup.h"
#include "Game/Popups/popup_manager.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/banners.h"
#include "zorva_core/core/core.h"

namespace Game {

IntentAction ShowVaultOffer(ArenaScenePresenter& arena, const IntentSpace::Offer& offer) {
    if (arena.arenaWorld.uiState != ArenaUIState::Battle || arena.flow.banners->hasNews()) return IntentAction::Keep;
    InviteToBank(arena.flow, BankInvite::Vault);
    arena.flow.core.ops().SetOfferFlag(offer.type);
    return IntentAction::Drop;
}

IntentAction ShowTaskVoucher(ArenaScenePresenter& arena) {
    if (arena.world.MyAgent()[Field::activity].type == ActivityType::Wakeup) return IntentAction::Keep;
    if (const auto& offer = GetVoucherOffer(arena.world)) arena.flow.popup.ShowPopup<VoucherPopupPresenter>(offer.Id(), false);
    return IntentAction::Drop;
}

IntentAction OfferFullHouse(ArenaScenePresenter& arena) {
    const bool isLooking = arena.flow.intent.lookAt || arena.arenaWorld.hasCameraTarget();
    if (arena.flow.popup.isAnyOpened() || isLooking || arena.flow.banners->hasNews()) return IntentAction::Keep;
    InviteToBank(arena.flow, BankInvite::FullHouse);
    return IntentAction::Drop;
}

}  // namespace Game
