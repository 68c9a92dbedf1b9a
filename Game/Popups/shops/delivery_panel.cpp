#include "Game/Popups/shops/delivery_panel.h"

#include <algorithm>
#include <iterator>

#include "Game/language/term_keys.h"
#include "Game/sound/sound_manager.h"
#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/world/refs_world.h"

namespace Game {
namespace {

struct Delivery {
    Seller seller;
    bool (*has)(const Entity<ItemInfo>& item);
    std::string_view icon, name, about;  // the latter are terms; a bench has its own
    SoundName sound = {};
    bool isByTens = false;  // sells ten at once, too
};
constexpr Delivery deliveries[] = {
    {Seller::Kitchen, [](const auto& item) { return item.Has(ItemInfo::kitchen); }, "ui_kitchen"},
    {Seller::Pharmacy, [](const auto& item) { return item.Has(ItemInfo::drug) && item.Id() < 49; }, "ui_drugs", Key("ui.pharmacy").text,
     Key("ui.pharmacy.desc").text, "shop_enter", true},
    {Seller::FoodBus, [](const auto& item) { return item.Has(ItemInfo::bus); }, "ui_food", Key("ui.bus_food").text,
     Key("ui.bus_food.desc").text},
    {Seller::VisorShop, [](const auto& item) { return item.Has(ItemInfo::visorShop); }, "ui_shop", Key("ui.visor_shop").text,
     Key("ui.visor_shop.desc").text, "shop_enter"},
};

const Delivery& Of(Seller seller) { return *std::ranges::find(deliveries, seller, &Delivery::seller); }

}  // namespace

DeliveryPanel::DeliveryPanel(PlayerPopupPresenter& owner, Seller seller) : SellerPanel(owner), _seller(seller) {
    const auto kindOf = [this](const Ware& ware) { return world.refs.ItemOf(ware.stack)[ItemInfo::ware].vendor; };
    for (const auto& [item, ware] : world.refs.items.With(ItemInfo::ware)) {
        if (!Of(seller).has(item)) continue;
        // Behind the last of its kind. Kinds stand in the order in which they come up.
        const auto last = std::ranges::find(_wares.rbegin(), _wares.rend(), ware.vendor, kindOf);
        _wares.insert(last == _wares.rend() ? _wares.end() : last.base(), {.order = {seller, thing().Id(), item.Id()},
                                                                           .stack = {.itemId = int16_t(item.Id()), .count = 1},
                                                                           .price = item[ItemInfo::price]});
    }
}

void DeliveryPanel::OnAttached() { flow.sound.PlaySound(Of(_seller).sound); }

void DeliveryPanel::Draw(Ui& ui) {
    const auto kindOf = [this](const Ware& ware) { return world.refs.ItemOf(ware.stack)[ItemInfo::ware].vendor; };
    const Ware* chosen = FindChosen(_wares);
    const Delivery& delivery = Of(_seller);
    const std::string& bench = BenchExtensions::GetBenchInfo(field(), thing())[BenchInfo::ident].name;
    const TermKey name = bench.empty() ? TermKey(delivery.name) : GetBenchNameTerm(bench);
    const TermKey about = bench.empty() ? TermKey(delivery.about) : GetBenchDescTerm(bench);
    DrawKeeper(ui, delivery.icon, TrKey(name), TrKey(about), chosen);
    for (auto next = _wares.begin(); next != _wares.end();) {
        const ItemVendor kind = kindOf(*next);
        const auto end = std::find_if(next, _wares.end(), [&](const Ware& ware) { return kindOf(ware) != kind; });
        auto part = ui.Column(kind);
        ui.Note("name", TrKey(GetVendorTerm(kind)));
        DrawWares(ui, "wares", {next, end});
        next = end;
    }
    auto buttons = ui.Buttons();
    DrawBuyButton(ui, Tr("ui.devilery.buy"), chosen);
    if (delivery.isByTens) DrawBuyButton(ui, Tr("ui.devilery.buyX10"), chosen, 10);
}

}  // namespace Game
