#include "zorva_core/rules/story/leaderboard_rules.h"
#include "zorva_core/spaces/leaderboard.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/tracker.h"

namespace Zorva::LeaderboardExtensions {

void Participate(ZorvaWorld& world, const Input::Participate& command) {
    constexpr uint32_t leastLevel = 10;
    auto& contest = world.leaderboards[command.leaderboardId];
    const auto* status = contest.Get(Leaderboard::status);
    if (!status || status->val != LeaderboardStatus::Ready || world.me()[User::growth].level < leastLevel) return;
    contest.Set(Leaderboard::status, {LeaderboardStatus::Running}).Set(Leaderboard::progress, {0});
    Report(world, {.group = "leaderboard", .action = "participate", .target = int32_t(contest.Id())});
}

}  // namespace Zorva::LeaderboardExtensions
