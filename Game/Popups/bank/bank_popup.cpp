#include "Game/Popups/bank/bank_popup.h"

#include <algorithm>
#include <utility>

#include "Game/Popups/bank/offer_popup.h"
#include "Game/language/formats.h"
#include "Game/language/term_keys.h"
#include "Game/ui/counts.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/economy/bank_offers.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Game {

BankPopupPresenter::BankPopupPresenter(ZorvaAppFlow& appFlow, uint32_t position)
    : ZorvaPopupPresenter(appFlow), _world(appFlow.core.world()), _inbox(appFlow) {
    if (position) FocusOnPosition(position);
}

/// Gifts come with time alone.
void BankPopupPresenter::OnAttached() {
    Keep(flow.observer.Bind(_world.bank, [this] { SetDirty(); }));
    Keep(flow.observer.Bind(_world.me(), User::voucher, [this] { SetDirty(); }));
    Keep(flow.rareTick.signal().Bind([this] { SetDirty(); }));
}

// ---- what there is

BankPopupPresenter::Shelf* BankPopupPresenter::Find(BankCategory category) {
    const auto found = std::ranges::find(_shelves, category, &Shelf::category);
    return found == _shelves.end() ? nullptr : &*found;
}

/// The best offers stand a second time among the best.
void BankPopupPresenter::Fill(const Entity<BankInfo>& offer) {
    const BankCategory category = offer[BankInfo::cat].val;
    const BankBadge badge = BankExtensions::GetBadgeType(offer, _world);
    if (Shelf* shelf = Find(category); shelf && badge == BankBadge::Free) shelf->badge = badge;
    if (!BankExtensions::IsPosition(offer) || !BankExtensions::CanBuyPosition(offer, _world)) return;
    const OfferView view(offer, _world);
    if (Shelf* shelf = Find(category)) shelf->offers.emplace_back(offer[BankInfo::order].val, view);
    if (Shelf* best = Find(BankCategory::Best); best && offer.Has(BankInfo::best))
        best->offers.emplace_back(offer[BankInfo::best].order, view);
}

void BankPopupPresenter::Validate() {
    _shelves.clear();
    for (const auto& record : _world.refs.bank) {
        if (!BankExtensions::IsCategory(record)) continue;
        const std::string& name = record[BankInfo::ident].name;
        _shelves.push_back({.category = record[BankInfo::cat].val,
                            .order = record[BankInfo::order].val,
                            .pin = "bank_" + name,
                            .name = std::string(TrKey(GetBankCatTerm(name)).Text()),
                            .icon = record[BankInfo::icon].name,
                            .badge = BankExtensions::GetBadgeType(record, _world)});
    }
    for (const auto& record : _world.refs.bank) Fill(record);
    std::erase_if(_shelves, [](const Shelf& shelf) { return shelf.offers.empty(); });
    std::ranges::stable_sort(_shelves, {}, &Shelf::order);
    for (Shelf& shelf : _shelves) std::ranges::stable_sort(shelf.offers, {}, &Card::first);
    if (!Find(_chosen) && !_shelves.empty()) _chosen = _shelves[0].category;
}

// ---- the way through the list

void BankPopupPresenter::JumpTo(BankCategory category, uint32_t position) {
    _isInboxOpen = false;
    _chosen = category;
    _target = position;
    _jumpedAt = -1;
}

void BankPopupPresenter::FocusOnPosition(uint32_t position) {
    const auto& offer = _world.refs.bank[position];
    if (BankExtensions::IsPosition(offer)) JumpTo(offer[BankInfo::cat].val, position);
}

/// The one that stands where the offer stood goes for an offer that is sold out.
uint32_t BankPopupPresenter::FindCard(uint32_t position) {
    const auto& offer = _world.refs.bank[position];
    const Shelf* shelf = Find(offer[BankInfo::cat].val);
    if (!shelf) return 0;
    const auto isIt = [position](const Card& card) { return card.second.position == position; };
    auto card = std::ranges::find_if(shelf->offers, isIt);
    if (card == shelf->offers.end()) card = std::ranges::lower_bound(shelf->offers, offer[BankInfo::order].val, {}, &Card::first);
    return card == shelf->offers.end() ? shelf->offers.back().second.position : card->second.position;
}

/// The tab goes with the category that the player has pulled into the middle. Where a jump has led, it stays as it is until he pulls.
void BankPopupPresenter::FollowScrolling(Ui& ui) {
    constexpr double jump = 0.4;  // seconds, until the list is there
    const auto list = ui.Pinned("bank_offers");
    if (!list) return;
    for (const Shelf& shelf : _shelves) {
        const auto seen = ui.Pinned(shelf.pin);
        if (!seen || seen->Bottom() < list->Centre().y) continue;
        const Rect before = std::exchange(_reached, *seen);
        const bool hasMoved = before.y != seen->y || before.h != seen->h;
        if (hasMoved && ui.Time() > _jumpedAt + jump) _chosen = shelf.category;
        return;
    }
}

/// Only the cross and the tabs tell that the player has seen what was delivered.
void BankPopupPresenter::LeaveInbox() {
    if (_isInboxOpen) flow.core.ops().InboxAck();
    _isInboxOpen = false;
}

void BankPopupPresenter::OnCloseClicked() {
    LeaveInbox();
    Hide();
}

// ---- what is seen

void BankPopupPresenter::DrawHead(Ui& ui) {
    auto head = ui.Row("head");
    ui.Title(Tr("ui.bank"));
    ui.Space();
    if (const auto& offer = GetVoucherOffer(_world)) {
        const Label left = FormatTimeLeft(_world, _world.me()[User::voucher].tick);
        if (ui.Button("voucher", Tr("bank.voucher.active", left), {.icon = "ui_new"})) FocusOnPosition(offer.Id());
    } else {
        ui.Note("voucher", Tr("bank.voucher.inactive"));
    }
    if (ui.Button(Tr("bank.cat.inbox"), {.badge = CountNewGifts(_world), .icon = "ui_chest", .selected = _isInboxOpen, .width = 254}))
        OpenInbox();
    const auto& money = _world.me()[User::money];
    ui.Text("coins", money.coins, {.colour = Colour::Coin, .icon = "ui_coin"});
    ui.Text("creds", money.creds, {.colour = Colour::Cred, .icon = "ui_gold"});
}

void BankPopupPresenter::DrawTabs(Ui& ui) {
    auto tabs = ui.Scroll("tabs");
    for (const Shelf& shelf : _shelves) {
        const bool isChosen = !_isInboxOpen && shelf.category == _chosen;
        if (!ui.Tab(shelf.category, Marked{shelf.name}, {.badge = GetBadgeText(shelf.badge), .icon = shelf.icon, .selected = isChosen}))
            continue;
        LeaveInbox();
        JumpTo(shelf.category);
    }
}

void BankPopupPresenter::DrawShelf(Ui& ui, const Shelf& shelf) {
    auto section = ui.Column(shelf.category);
    ui.Pin(shelf.pin);
    const bool isTarget = ui.Time() == _jumpedAt && shelf.category == _chosen;
    if (isTarget && !_target) ui.Reveal();
    ui.Title("title", Marked{shelf.name});
    auto grid = ui.Grid("offers", {.columns = 2});
    for (const auto& [place, offer] : shelf.offers) {
        auto card = ui.Card(offer.position, StyleOf(offer));
        if (isTarget && _target == offer.position) ui.Reveal();
        if (card.tapped) ShowOffer(flow, _world.refs.bank[offer.position]);
        auto row = ui.Row();
        ui.Picture("icon", offer.icon, {.width = 116});
        auto words = ui.Column();
        ui.Text("name", Marked{offer.name});
        ui.Note("about", Marked{offer.about});
        DrawPrice(ui, offer, _world);
    }
}

void BankPopupPresenter::DrawOffers(Ui& ui) {
    if (_jumpedAt < 0) {
        _jumpedAt = ui.Time();
        if (_target) _target = FindCard(_target);
    }
    FollowScrolling(ui);
    auto list = ui.Scroll("offers");
    ui.Pin("bank_offers");
    for (const Shelf& shelf : _shelves) DrawShelf(ui, shelf);
}

void BankPopupPresenter::Draw(Ui& ui) {
    if (ui.Close()) OnCloseClicked();
    DrawHead(ui);
    auto row = ui.Row();
    DrawTabs(ui);
    if (_isInboxOpen)
        ui.ShowHere(_inbox);
    else
        DrawOffers(ui);
}

}  // namespace Game
