#include <utility>

#include "Game/Popups/account_popups.h"
#include "Game/Popups/chat/chat_window.h"
#include "Game/Popups/chat/rooms_popup.h"
#include "Game/Popups/lock/cypher_popup.h"
#include "Game/Popups/map/other_game.h"
#include "Game/Popups/rate_popups.h"
#include "Game/Popups/rename_popup.h"
#include "Game/Popups/welcome_popups.h"
#include "gallery/arena.h"
#include "gallery/exhibit.h"
#include "gallery/host.h"
#include "zorva_core/world/arena.h"

namespace Gallery {
namespace {

Exhibit Hang(std::string name, const std::shared_ptr<Host>& host, const std::shared_ptr<Game::PopupPresenter>& popup) {
    static const auto street = std::make_shared<Arena>(places[0].second);
    return {.name = std::move(name), .draw = [host, popup](Ui& ui) {
                street->scene.Draw(ui);
                auto area = ui.Popup("popup");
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
    auto& world = const_cast<Zorva::ZorvaWorld&>(host->core.world());
    std::vector<Exhibit> all;
    for (uint32_t level = 0; level <= 5; ++level) {
        auto& chest = world.MyField()->Create().Set(Zorva::Field::cypher, {level, level == 2 ? 3 : 0});
        const auto lock = std::make_shared<Game::CypherPopupPresenter>(host->app.flow, chest);
        if (level > 0 && level != 2) lock->OnPlayClicked();
        all.push_back(Hang("lock_" + std::to_string(level), host, lock));
    }
    return all;
}

/// The chat needs a server, which need not answer.
std::vector<Exhibit> Chats() {
    static const auto street = std::make_shared<Arena>(places[0].second);
    const auto host = std::make_shared<Host>(Zorva::ZorvaEnviroment::Production);
    const auto window = [host](Ui& ui) {
        street->scene.Draw(ui);
        Draw(ui, *host->app.flow.chatWindow);
    };
    return {{.name = "chat", .draw = window}, Hung<Game::ChatRoomsPopupPresenter>("chat_rooms", host)};
}

}  // namespace

std::vector<Exhibit> Popups() {
    using namespace Game;
    const auto host = std::make_shared<Host>();
    const auto dialog = [](TitleAndText terms) { return terms.ToDialog(); };
    Dialog hack{.title = {"ui.popup.voucher"}, .text = {"ui.popup.voucher.desc"}, .image = "item_voucher"};
    Dialog reward{.title = {"ui.popup.arena_reward"}, .text = {"ui.popup.arena_reward.desc"}, .image = "premium", .scale = 0.74f};
    hack.isCancelButtonVisible = true;
    const ServerConflict accounts{{{}, 3, "<b>Kay</b>"}, {{}, 40, "WWWWWWWWWWWWWWWW"}};
    std::vector<Exhibit> all = Locks();
    for (auto& chat : Chats()) all.push_back(std::move(chat));
    all.insert(all.end(),
               {Hung<ConfirmPopupPresenter>("confirm", host, dialog("ui.popup_confirm_quit")),
                Hung<MessagePopupPresenter>("message", host, dialog("server.error")),
                Hung<ImageMessagePopupPresenter>("picture", host, hack), Hung<ImageBigMessagePopupPresenter>("big_picture", host, reward),
                Hung<DeviceWarningPopupPresenter>("device_warning", host), Hung<TensionRulesPopupPresenter>("tension_rules", host),
                Hung<FirstRidePopupPresenter>("first_ride", host), Hung<ImplantsTutorPopupPresenter>("implants", host),
                Hung<FatalityTutorPopupPresenter>("fatality", host), Hung<PatchnotesPopupPresenter>("patch_notes", host),
                Hung<ConflictProgressPopupPresenter>("conflict", host, accounts), Hung<CredentialsPopupPresenter>("credentials", host),
                Hung<WelcomePopupPresenter>("welcome", host), Hung<PrivacyPopupPresenter>("privacy", host),
                Hung<RenamePopupPresenter>("rename", host), Hung<FennicOfferPopupPresenter>("other_game", std::make_shared<PlayedHost>()),
                Hung<RatePopup1Presenter>("rate_1", host, Zorva::RateMoment::Task16),
                Hung<RatePopup2Presenter>("rate_2", host, Zorva::RateMoment::Task16)});
    return all;
}

}  // namespace Gallery
