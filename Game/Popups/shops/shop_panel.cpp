#include "Game/Popups/shops/shop_panel.h"

#include "Game/app/ads_manager.h"
#include "Game/items/price_tag.h"
#include "Game/language/formats.h"
#include "Game/language/term_keys.h"
#include "Game/sound/sound_manager.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/economy/bank_ads.h"
#include "zorva_core/rules/economy/prices.h"
#include "zorva_core/rules/economy/shop_rules.h"
#include "zorva_core/spaces/shop_info.h"

namespace Game {
namespace {

struct Keeper {
    std::string_view face;
    TermKey name, speech;
};
Keeper KeeperOf(ShopKind kind, uint32_t speech) {
    const TermKey name = GetShopTitleTerm(kind);
    if (name.empty()) return {"courier", "ui.trader", GetTraderSpeechTerm(speech + 1)};
    return {kind == ShopKind::Weapon ? "trader_male" : "trader_fem", name, GetShopSpeechTerm(kind, speech)};
}

void Roll(ZorvaAppFlow& flow, const Entity<Field>& shop, bool isForAd) {
    flow.core.ops().Roll(shop, isForAd);
    flow.sound.PlaySound("buy_creds");
}

/// Whoever has watched the video gets his due, even if he has closed the page by then.
Async<> RollForAd(AdsManager& ads, ZorvaAppFlow& flow, AdsManager::Thing thing) {
    const AdsManager::Thing shop = co_await ads.ShowAt(AdName::RollShop, thing);
    if (shop) Roll(flow, *shop, true);
}

}  // namespace

ShopPanel::ShopPanel(PlayerPopupPresenter& owner) : SellerPanel(owner), _speech(PickSpeech()) {}

void ShopPanel::OnAttached() { flow.sound.PlaySound("shop_enter"); }

const Entity<Field>& ShopPanel::special() const {
    const auto& other = field()[thing()[Field::reference].target];
    return other.Has(Field::shop) && ShopExtensions::IsShopSpecial(other[Field::shop].kind) ? other : Entity<Field>::Nobody();
}

void ShopPanel::AddWares(const Entity<Field>& counter) {
    const auto& products = counter[Field::shop].products;
    for (size_t slot = 0; slot < products.size(); ++slot) {
        const auto& offer = world.refs.shops[products[slot]];
        Ware ware{.order = {Seller::Shop, counter.Id(), products[slot]}};
        if (const auto& [itemId, count] = offer[ShopInfo::item]; world.refs.items[itemId]) {
            ware.stack = {.itemId = int16_t(itemId), .count = count, .color = ShopExtensions::GetColor(world, counter, slot)};
            ware.price = offer[ShopInfo::price];
            ware.tip = TipContext::Shop(offer);
        }
        _wares.push_back(ware);
    }
}

/// It is there for a while, and comes again for who has a pass.
void ShopPanel::DrawSpecial(Ui& ui, std::span<const Ware> wares) {
    if (wares.empty()) return;
    const bool isThere = !wares[0].stack.IsEmpty();
    const auto left = ShopExtensions::GetTimeToRestock(world, special()[Field::shop].kind);
    if (!isThere && !left) return;
    auto row = ui.Row("special");
    if (isThere) DrawWare(ui, "ware", wares[0]);
    auto words = ui.Column();
    ui.Text("about", isThere ? Tr("ui.shop.special") : Tr("ui.shop.buyed_special"));
    if (!left) return;
    const Label time = FormatTimeSpan(*left);
    ui.Note("timer", isThere ? Tr("ui.shop.special_timer", time) : Tr("ui.shop.buyed_special_timer", time), {.icon = "ui_timer"});
}

/// New goods are for who has a pass, and not while the story needs those that are there.
void ShopPanel::DrawRollButton(Ui& ui) {
    const auto& shop = thing();
    if (ShopExtensions::GetPassTier(world, shop[Field::shop].kind) == 0 || shop.Has(Field::taskTarget)) return;
    const Term text = Tr("ui.shop.roll");
    if (flow.ads.CanShow() && BankExtensions::CanWatchAds(world)) {
        if (ui.Button("roll_for_ad", text, {.icon = "ui_tv"})) RollForAd(flow.ads, flow, popup.thing);
    } else if (PriceButton(ui, flow, text, {.creds = Prices::RollPriceCreds})) {
        Roll(flow, shop, false);
    }
}

void ShopPanel::Draw(Ui& ui) {
    const ShopKind kind = thing()[Field::shop].kind;
    _wares.clear();
    AddWares(thing());
    const size_t usual = _wares.size();
    AddWares(special());
    const std::span<const Ware> wares = _wares;
    const Ware* chosen = FindChosen(wares);

    const Keeper keeper = KeeperOf(kind, _speech);
    DrawKeeper(ui, keeper.face, TrKey(keeper.name), TrKey(keeper.speech), chosen);
    DrawWares(ui, "wares", wares.first(usual));
    if (const auto left = ShopExtensions::GetTimeToRestock(world, kind)) {
        auto row = ui.Row("new");
        ui.Note(Tr("ui.shop.timer"), {.icon = "ui_timer"});
        ui.Text("left", FormatTimeSpan(*left));
    }
    DrawRollButton(ui);
    DrawSpecial(ui, wares.subspan(usual));
    auto buttons = ui.Buttons();
    DrawBuyButton(ui, Tr("ui.shop.buy"), chosen);
}

}  // namespace Game
