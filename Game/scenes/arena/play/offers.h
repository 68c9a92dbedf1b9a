#pragma once
#include "Game/app/intent_system.h"

namespace Game {

class ArenaScenePresenter;

/// The vault is offered as soon as the player can act. Each of its offers is made once.
IntentAction ShowVaultOffer(ArenaScenePresenter& arena, const IntentSpace::Offer& offer);
/// Whoever has woken up may find a voucher for what he is to do.
IntentAction ShowTaskVoucher(ArenaScenePresenter& arena);
/// The box with the parts for all benches. Whoever sells benches wishes for it, `flow.intent.showFullHouseBankPopup = true`; it comes when
/// no popup is open and the camera is with the player again.
IntentAction OfferFullHouse(ArenaScenePresenter& arena);

}  // namespace Game
