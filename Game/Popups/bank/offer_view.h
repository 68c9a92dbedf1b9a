#pragma once
#include <string>

#include "Game/items/price_tag.h"
#include "Game/names.h"

namespace Game {

/// How an offer of the bank looks, on its card and in the popup that sells it. It holds texts of its own, so that a list of them costs
/// nothing while it stands still: whoever keeps one makes it anew when something has changed.
struct OfferView {
    OfferView(const Entity<BankInfo>& offer, const ZorvaWorld& world);

    uint32_t position = 0;
    std::string name, about, icon, left;
    BankBadge badge{};
    PriceDescription price;
    bool isOnVoucher = false;  // the player's voucher is for this one
};

/// What stands in its corner, and the colour that it has for that.
Style StyleOf(const OfferView& offer);
/// What it costs now and what it did before, or when it can be had again.
void DrawPrice(Ui& ui, const OfferView& offer, const ZorvaWorld& world);

Label GetBadgeText(BankBadge badge);
/// The offer for which the player has a voucher; nobody without one, or for one that the data does not know.
const Entity<BankInfo>& GetVoucherOffer(const ZorvaWorld& world);

}  // namespace Game
