#include "zorva_core/rules/upkeep/money_audit.h"
#include <algorithm>
#include <limits>
#include "velmora/text.h"
#include "zorva_core/spaces/track.h"
#include "zorva_core/world/tracker.h"

namespace Zorva {

void MoneyAudit::Startup() { _before = _world.me()[User::money]; }

void MoneyAudit::Execute() {
    const User::Money now = _world.me()[User::money];
    bool isWrong = false;
    /// How much was spent and not reported.
    const auto check = [&](std::string_view name, auto before, auto spent) {
        using Balance = std::numeric_limits<int32_t>;
        int64_t expected = _before.*before;
        for (const auto& [track, price] : _world.tracks.With(Track::price)) expected -= price.*spent;
        expected = std::clamp<int64_t>(expected, Balance::min(), Balance::max());  // a full purse takes no more
        const int32_t real = now.*before;
        if (real == expected) return 0;
        isWrong = true;
        _world.LogIssue(Format("{0} log mismatch real value = {1}, expectedValue = {2}", name, real, expected));
        return int32_t(expected - real);
    };
    const int32_t coins = check("Coins", &User::Money::coins, &Track::Price::coins);
    const int32_t creds = check("Creds", &User::Money::creds, &Track::Price::creds);
    const int32_t tokens = check("Tokens", &User::Money::tokens, &Track::Price::tokens);
    if (isWrong) Report(_world, {.group = "pay", .action = "unknown", .coins = coins, .creds = creds, .tokens = tokens});
    _before = now;
}

}  // namespace Zorva
