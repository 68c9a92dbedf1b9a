#pragma once
#include "Game/Popups/dialogs.h"
#include "Game/app/analytics/special_tracker.h"

/// The ways into the bank, and what it says.
namespace Game {

/// At an offer, or at the top for 0.
void ShowBank(ZorvaAppFlow& flow, BankOpenTrigger trigger, uint32_t position = 0);

/// The button that leads there. It counts new deliveries, or has a mark while something can be had for nothing.
/// True when it was tapped.
bool DrawBankButton(Ui& ui, ZorvaAppFlow& flow, BankOpenTrigger trigger);

/// What the player is told about, each at its moment. Who wants to know more is led to the offer.
enum class BankInvite : uint8_t { Vault, MoreRoom, Injector, Deposit, DailyGift, Fixer, Voucher, CarPack, FullHouse };

struct BankInvitePopupPresenter : ImageMessagePopupPresenter {
    BankInvitePopupPresenter(ZorvaAppFlow& appFlow, BankInvite invite);
};
/// Shows the invitation, and in the bank whatever it is about. It is over when the player has answered.
Async<> InviteToBank(ZorvaAppFlow& flow, BankInvite invite);

/// Something was bought, and this is where it is now.
struct PurchasePopupPresenter : ImageMessagePopupPresenter {
    PurchasePopupPresenter(ZorvaAppFlow& appFlow, uint32_t position);
};

}  // namespace Game
