#include "Game/Popups/benches/charger_panel.h"

#include <algorithm>

#include "Game/Popups/benches/bench_name.h"
#include "Game/app/ads_manager.h"
#include "Game/assets/colors.h"
#include "Game/language/formats.h"
#include "Game/sound/sound_manager.h"
#include "Game/ui/notify_manager.h"
#include "Game/ui/rule_button.h"
#include "platform/scene/prop_picture.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/economy/bank_ads.h"
#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/rules/field/home/bench_work.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

CanChargeResult Ask(const ZorvaAppFlow& flow, const AdsManager::Thing& charger) {
    const Arena* field = flow.core.world().MyField();
    return charger && field ? BenchExtensions::CanMoveCharge(*field, *charger) : CanChargeResult::NotOk;
}

/// Whoever has watched the video gets his due, even if he has left the page by then. A video sets the charger to one, so what that has
/// loaded by itself meanwhile is taken out first.
Async<> ChargeForAd(AdsManager& ads, ZorvaAppFlow& flow, AdsManager::Thing thing) {
    const AdsManager::Thing charger = co_await ads.ShowAt(AdName::Charger, thing);
    const auto isTakenOut = [&flow, charger] { return Ask(flow, charger) != CanChargeResult::Ok; };
    if (!isTakenOut()) flow.core.ops().Charge(*charger, false);
    co_await Until(ads, flow, isTakenOut, 5);
    if (Ask(flow, charger) != CanChargeResult::ChargerIsEmpty) co_return;
    flow.core.ops().Charge(*charger, true);
    flow.sound.PlaySound("charger_charge");
}

}  // namespace

bool ChargerPanel::CanWatch(CanChargeResult answer) const {
    const auto& mine = world.me()[User::charge];
    return answer == CanChargeResult::ChargerIsEmpty && flow.ads.CanShow() && BankExtensions::CanWatchAds(world) &&
           int64_t{mine.val} < int64_t{mine.max};
}

void ChargerPanel::OnChargeClicked() {
    flow.core.ops().Charge(thing(), false);
    flow.sound.PlaySound("charger_charge");
    flow.notify.Tell(Tr("ui.charger.charge_received"), Colors::Notify::Green);
}

void ChargerPanel::Draw(Ui& ui) {
    constexpr uint32_t mostCells = 10;
    const auto& level = BenchExtensions::GetBenchInfo(field(), thing());
    const auto& charge = thing()[Field::charge];
    DrawBenchName(ui, level);
    (void)ui.Canvas("bench", PropPicture{.key = level[BenchInfo::view].uiPrefab, .tier = uint8_t(level[BenchInfo::bench].tier)});
    ui.Note(Tr("ui.charger.charges"));
    ui.Cells("charge", std::max(charge.val, 0), int(std::min(charge.max, mostCells)), {.colour = Colour::Charge, .icon = "ui_charge"});
    if (int64_t{charge.val} < int64_t{charge.max})
        ui.Note(Tr("ui.charger.next_charge", FormatTimeLeft(world, thing()[Field::cooldown].tick)));

    const CanChargeResult answer = BenchExtensions::CanMoveCharge(field(), thing());
    const Term load = Tr("ui.charger.charge_button");
    if (answer == CanChargeResult::NotAugmented) return ui.Text(Tr("ui.perks.slot.block_by_aug"), {.colour = Colour::Bad});
    auto buttons = ui.Buttons();
    if (CanWatch(answer)) {
        if (ui.Button("for_ad", load, {.enabled = !flow.ads.isAdInProgress(), .icon = "ui_tv", .look = ElementLook::Main}))
            (void)ChargeForAd(flow.ads, flow, popup.thing);
    } else if (RuleButton(ui, flow, load, answer, {.look = ElementLook::Main})) {
        OnChargeClicked();
    }
}

}  // namespace Game
