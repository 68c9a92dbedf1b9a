#include "Game/Popups/settings/account_link.h"

#include "Game/Popups/popup_manager.h"
#include "Game/app/platform_controller.h"
#include "Game/app/runner.h"
#include "Game/app/zorva_global.h"
#include "Game/ui/notify_manager.h"

namespace Game {
namespace {

using namespace Velmora;

/// Whose account could not be freed stays signed in, or else nobody could try again.
Async<> Unlink(PlatformController& platform, ZorvaAppFlow& flow) {
    (void)co_await flow.serverOps.Tear();
    if (flow.serverOps.isBound())
        flow.notify.Deny(Tr("server.error"));
    else
        platform.LogOut();
}

/// Whoever keeps the game of this device, or cannot be bound, is not signed in by himself again.
Async<> Link(PlatformController& platform, ZorvaAppFlow& flow) {
    const bool isSignedIn = co_await platform.LogIn();
    if (!isSignedIn) co_return;
    const ServerBindResult result = co_await flow.serverOps.Bind();
    if (result == ServerBindResult::Conflict) {
        const bool isOtherWanted = co_await flow.popup.ShowBindConflict(flow.serverOps.conflict());
        if (isOtherWanted)
            flow.runner.DeleteCredsAndRestart();
        else
            platform.LogOutAndIgnore();
    } else if (!flow.serverOps.isBound()) {
        platform.LogOutAndIgnore();
    }
}

}  // namespace

bool IsAccountLinked(const ZorvaAppFlow& flow) { return flow.platform.isSignedIn() && flow.serverOps.isBound(); }

bool CanChangeAccountLink(const ZorvaAppFlow& flow) { return flow.platform.hasAccounts() && flow.global.accountLink.isCompleted(); }

void ChangeAccountLink(ZorvaAppFlow& flow) {
    flow.global.accountLink = IsAccountLinked(flow) ? Unlink(flow.platform, flow) : Link(flow.platform, flow);
}

}  // namespace Game
