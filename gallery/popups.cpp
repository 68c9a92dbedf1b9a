#include <algorithm>
#include <iterator>
#include <utility>

#include "Game/Popups/account_popups.h"
#include "Game/Popups/admin/admin_popup.h"
#include "Game/Popups/admin/log_console.h"
#include "Game/Popups/bank/bank_dialogs.h"
#include "Game/Popups/bank/bank_popup.h"
#include "Game/Popups/bank/daily_gift_popup.h"
#include "Game/Popups/bank/offer_popup.h"
#include "Game/Popups/bank/prize_popup.h"
#include "Game/Popups/bank/voucher_popup.h"
#include "Game/Popups/death_popup.h"
#include "Game/Popups/lock/cypher_popup.h"
#include "Game/Popups/map/other_game.h"
#include "Game/Popups/rate_popups.h"
#include "Game/Popups/rename_popup.h"
#include "Game/Popups/settings/settings_popup.h"
#include "Game/Popups/tops/reward_popup.h"
#include "Game/Popups/welcome_popups.h"
#include "Game/scenes/player_editor.h"
#include "gallery/arena.h"
#include "gallery/belongings.h"
#include "gallery/exhibit.h"
#include "gallery/host.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/rules/economy/daily_gift.h"
#include "zorva_core/rules/economy/order_rules.h"
#include "zorva_core/spaces/leaderboard.h"
#include "zorva_core/spaces/order.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/arena.h"

namespace Gallery {
namespace {

Exhibit Hang(std::string name, const std::shared_ptr<Host>& host, const std::shared_ptr<Game::PopupPresenter>& popup) {
    static const auto street = std::make_shared<Arena>(places[0].second);
    return {.name = std::move(name), .draw = [host, popup](Ui& ui) {
                street->scene.Draw(ui);
                auto area = popup->animType() == Game::PopupAnimationName::Immediate ? ui.FullPopup("popup") : ui.Popup("popup");
                ui.ShowHere(*popup);
            }};
}
template <class P, class... Arguments>
Exhibit Hung(std::string name, const std::shared_ptr<Host>& host, Arguments&&... arguments) {
    return Hang(std::move(name), host, std::make_shared<P>(host->app.flow, std::forward<Arguments>(arguments)...));
}

/// A lock before, in and after a game.
std::vector<Exhibit> Locks() {
    const auto host = std::make_shared<PlayedHost>();
    auto& world = WorldOf(host->core);
    std::vector<Exhibit> all;
    for (uint32_t level = 0; level <= 5; ++level) {
        auto& chest = world.MyField()->Create().Set(Zorva::Field::cypher, {level, level == 2 ? 3 : 0});
        const auto lock = std::make_shared<Game::CypherPopupPresenter>(host->app.flow, chest);
        if (level > 0 && level != 2) lock->OnPlayClicked();
        all.push_back(Hang("lock_" + std::to_string(level), host, lock));
    }
    return all;
}

/// The bank of somebody who has bought a few things, and what is opened from there.
std::vector<Exhibit> Bank() {
    using namespace Game;
    const auto host = std::make_shared<PlayedHost>();
    auto& world = WorldOf(host->core);
    const auto offer = [&](std::string_view name) { return world.refs.bank.FindByName(name).Id(); };
    const auto buy = [&](std::string_view name) {
        auto& order = world.orders.Create().Set(Order::product, {offer(name)}).Ensure(Order::completed);
        OrderExtensions::Apply(world, order);
        return order.Id();
    };
    const uint32_t box = buy("weapon_gacha_1.x10"), chips = buy("perk_pack_1");
    world.me().Ensure(User::created).Edit(User::money)->coins = 64;
    BankExtensions::RollDailyGifts(world);
    const auto whole = [&](std::string name, const std::shared_ptr<PopupPresenter>& popup) {
        return Exhibit{.name = std::move(name), .draw = [host, popup](Ui& ui) {
                           auto area = ui.FullPopup("popup");
                           ui.ShowHere(*popup);
                       }};
    };
    const auto bank = std::make_shared<BankPopupPresenter>(host->app.flow), inbox = std::make_shared<BankPopupPresenter>(host->app.flow);
    inbox->OpenInbox();
    return {whole("bank", bank),
            whole("bank_inbox", inbox),
            Hung<BankItemPopupPresenter>("bank_box", host, offer("weapon_gacha_1")),
            Hung<BankItemPopupPresenter>("bank_plain", host, offer("vault")),
            Hung<BankItemPopupPresenter>("bank_set", host, offer("set_samurai")),
            Hung<DailyGiftPopupPresenter>("bank_gift", host, offer("daily_gift")),
            Hung<DailyGiftGotPopupPresenter>("bank_gift_got", host, InventoryStack{.itemId = 31, .count = 2}),
            Hung<OpenGachaPopupPresenter>("bank_prizes", host, box),
            Hung<OpenGachaPopupPresenter>("bank_chips", host, chips),
            Hung<VoucherPopupPresenter>("bank_voucher", host, offer("set_samurai"), true),
            Hung<BankInvitePopupPresenter>("bank_invite", host, BankInvite::MoreRoom),
            Hung<PurchasePopupPresenter>("bank_bought", host, offer("vault"))};
}

/// What a week among all players has brought.
Exhibit Prize() {
    using namespace Game;
    const auto host = std::make_shared<PlayedHost>();
    auto& week = WorldOf(host->core).leaderboards.Ensure(1).Set(Leaderboard::rewards, {.rank = 2, .data = 0x802});
    return Hung<LeaderboardRewardPopupPresenter>("tops_reward", host, week);
}

/// On a farm, with all that anybody can carry.
Exhibit Death() {
    using namespace Game;
    const auto host = std::make_shared<PlayedHost>();
    auto& world = WorldOf(host->core);
    Bag(world.me(), User::inventory).SetSize(20);
    Equip(world);
    world.me().Edit(User::location)->pin = world.pins.Ensure(world.refs.pins.FindByName("zorvaslum.farm1").Id()).Id();
    world.me().Set(User::growth, {15'000, 18}).Ensure(User::freeRebornUsed);
    return Hung<DeathPopupPresenter>("death", host);
}

/// What lies over every screen for those who build the game.
Exhibit Console() {
    struct Told {
        Silence nowhere;
        Game::LogBook book{nowhere};
        Game::LogConsole console{book, "."};
    };
    const auto log = std::make_shared<Told>();
    log->book.Log("Session connecting (embedded)");
    log->book.Log("Session online (embedded)");
    for (int i = 0; i < 1200; ++i) log->book.LogError("Sprite item_unknown not found");
    log->book.Log("The place \"downtown\" has a door that leads to nowhere, and nobody has said so before");
    log->console.Open();
    return {.name = "console", .draw = [log](Ui& ui) { log->console.DrawPanel(ui); }};
}

}  // namespace

std::vector<Exhibit> Popups() {
    using namespace Game;
    const auto host = std::make_shared<Host>();
    const auto played = std::make_shared<PlayedHost>();
    const auto dialog = [](TitleAndText terms) { return terms.ToDialog(); };
    Dialog hack{.title = {"ui.popup.voucher"}, .text = {"ui.popup.voucher.desc"}, .image = "item_voucher"};
    Dialog reward{.title = {"ui.popup.arena_reward"}, .text = {"ui.popup.arena_reward.desc"}, .image = "premium", .scale = 0.74f};
    hack.isCancelButtonVisible = true;
    const ServerConflict accounts{{{}, 3, "<b>Kay</b>"}, {{}, 40, "WWWWWWWWWWWWWWWW"}};
    std::vector<Exhibit> all = Locks();
    std::ranges::move(Bank(), std::back_inserter(all));
    all.push_back(Prize());
    all.push_back(Console());
    all.push_back(Death());
    all.insert(all.end(), {Hung<ConfirmPopupPresenter>("confirm", host, dialog("ui.popup_confirm_quit")),
                           Hung<MessagePopupPresenter>("message", host, dialog("server.error")),
                           Hung<ImageMessagePopupPresenter>("picture", host, hack),
                           Hung<ImageBigMessagePopupPresenter>("big_picture", host, reward),
                           Hung<DeviceWarningPopupPresenter>("device_warning", host),
                           Hung<TensionRulesPopupPresenter>("tension_rules", host),
                           Hung<FirstRidePopupPresenter>("first_ride", host),
                           Hung<ImplantsTutorPopupPresenter>("implants", host),
                           Hung<FatalityTutorPopupPresenter>("fatality", host),
                           Hung<PatchnotesPopupPresenter>("patch_notes", host),
                           Hung<ConflictProgressPopupPresenter>("conflict", host, accounts),
                           Hung<CredentialsPopupPresenter>("credentials", host),
                           Hung<WelcomePopupPresenter>("welcome", host),
                           Hung<PrivacyPopupPresenter>("privacy", host),
                           Hung<RenamePopupPresenter>("rename", host),
                           Hung<FennicOfferPopupPresenter>("other_game", played),
                           Hung<EditPlayerPopupPresenter>("surgeon", played, false),
                           Hung<AdminPopupPresenter>("admin", host),
                           Hung<SettingsPopupPresenter>("settings", host),
                           Hung<SettingsNotifPopupPresenter>("settings_notifications", host),
                           Hung<SettingsRulesPopupPresenter>("settings_rules", host),
                           Hung<RatePopup1Presenter>("rate_1", host, Zorva::RateMoment::Task16),
                           Hung<RatePopup2Presenter>("rate_2", host, Zorva::RateMoment::Task16)});
    return all;
}

}  // namespace Gallery
