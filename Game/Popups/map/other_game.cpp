#include "Game/Popups/map/other_game.h"

#include "Game/Popups/popup_manager.h"
#include "Game/app/platform_controller.h"
#include "Game/items/item_stack.h"
#include "Game/language/formats.h"
#include "velmora/text.h"
#include "velmora/wire/crypto.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/economy/rewards.h"
#include "zorva_core/rules/story/story_rules.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

/// It runs from the moment at which the offer was first seen.
Tick EndOf(const ZorvaWorld& world) {
    const auto* timer = world.me().Get(User::fennicLinkTimer);
    return (timer ? timer->startedTick : world.currentTick) + FennicOfferPopupPresenter::Duration;
}

/// What is done is struck through.
void DrawStep(Ui& ui, const Term& what, std::string_view icon, bool isDone) {
    const Label text = isDone ? Label(Marked{FormatLabel("<s>{0}</s>", {what})}) : what;
    ui.Text(what.name, text, {.colour = isDone ? Colour::Quiet : Colour::Normal, .icon = isDone ? "ui_use" : icon});
}

}  // namespace

bool IsFennicOfferDue(const ZorvaWorld& world) {
    return ZorvaWorldExtensions::IsTutorTasksPhaseCompleted(world) && !world.me().Has(User::fennicLinkTimer);
}

bool IsFennicOfferVisible(const ZorvaWorld& world) {
    const auto& me = world.me();
    if (!ZorvaWorldExtensions::IsTutorTasksPhaseCompleted(world) || !me.Has(User::fennicLinkTimer)) return false;
    return !me.Has(User::fennicLink) || (!me[User::fennicLink].giftReceived && world.currentTick <= EndOf(world));
}

FennicOfferPopupPresenter::FennicOfferPopupPresenter(ZorvaAppFlow& appFlow) : ZorvaPopupPresenter(appFlow), _world(appFlow.core.world()) {}

void FennicOfferPopupPresenter::OnDownloadClicked() {
    flow.platform.OpenPage(
        Format("{0}zorvatraffic?user_id={1}", BuildSettings::otherGame, SkarnCrypto::ToZBase32(_world.me()[User::auth].id)));
}

void FennicOfferPopupPresenter::OnRewardClicked() {
    flow.core.ops().ReceiveFennicReward();
    Hide();
    (void)flow.popup.ShowPopup<MessagePopupPresenter>(Dialog{.title = {"ui.lb_reward.desc2"}, .text = {"ui.lb_reward.success"}});
}

void FennicOfferPopupPresenter::Draw(Ui& ui) {
    const auto* link = _world.me().Get(User::fennicLink);
    const bool isFarEnough = link && link->level >= StoryRules::levelOfPartnerGift;
    ui.Title(Tr("ui.fennic_link"));
    ui.Note("left", FormatTimeLeft(_world, EndOf(_world)), {.icon = "ui_clock"});
    DrawStep(ui, Tr("ui.fennic_link.download"), "ui_gamecenter", link);
    DrawStep(ui, Tr("ui.fennic_link.reach_lvl"), "ui_experience", isFarEnough);
    if (link && !isFarEnough) ui.Note(Tr("ui.fennic_link.lvl", link->level));
    ui.Text(Tr("ui.fennic_link.reward"), {.icon = "ui_gift"});
    if (auto gift = ui.Grid("gift", {.columns = 3})) DrawReadOnlySlots(ui, _world, Rewards::FennicReward);
    if (!link) ui.Note(Tr("ui.fennic_link.hint"));
    auto buttons = ui.Buttons();
    if (!link) {
        if (ui.Button(Tr("ui.fennic_link.download_button"), {.look = ElementLook::Main})) OnDownloadClicked();
    } else if (ui.Button(Tr("ui.fennic_link.reward_button"),
                         {.enabled = StoryRules::CanTakePartnerGift(_world), .look = ElementLook::Main})) {
        OnRewardClicked();
    }
}

}  // namespace Game
