#include "Game/Popups/player/pages.h"
#include "Game/Popups/player/player_popup.h"
#include "Game/Popups/tops/weeks.h"
#include "gallery/exhibit.h"
#include "gallery/host.h"
#include "velmora/wire/crypto.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/spaces/leaderboard.h"
#include "zorva_core/spaces/leaderboard_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Gallery {

/// The contests of three weeks, as the service tells of them. The player is in the sixty-first place.
std::vector<Exhibit> Contests() {
    using namespace Game;
    constexpr std::string_view names[] = {"<b>Kay</b>", "WWWWWWWWWWWWWWWW", "\xD7\xA9\xD7\x9C\xD7\x95\xD7\x9D", "", "Neo"};
    const auto host = std::make_shared<PlayedHost>();
    auto& world = WorldOf(host->core);
    const Tick now = world.currentTick;
    for (const uint32_t week : {1u, 2u, 3u}) {
        const bool isOver = week < 3;
        world.refs.leaderboards[week].Set(LeaderboardInfo::data,
                                          {.beginTick = now - 1000, .endTick = isOver ? now - 500 : now + 3'000'000});
    }
    world.tasks.Ensure(74).Set(Task::step, {3});

    std::string ranking;
    for (uint32_t place = 1; place <= 61; ++place) {
        const bool isMe = place == 61;
        const std::string nick(isMe ? "Trinity" : names[place % std::size(names)]),
            id = isMe ? SkarnCrypto::ToZBase32(world.me()[User::auth].id) : "";
        ranking += (place > 1 ? R"(,{"rank":)" : R"({"rank":)") + std::to_string(place) + R"(,"nick":")" + nick + R"(","userId":")" + id +
                   R"(","score":)" + std::to_string(90'000 / place) + "}";
    }
    const std::string answer = R"({"totalScore":31250,"ranking":[)" + ranking + "]}";

    std::vector<Exhibit> all;
    const auto hang = [&](std::string name, LeaderboardStatus status, uint32_t points, size_t tab) {
        const auto popup = MakePage(host->app.flow, PlayerPage::Leaderboards);
        all.push_back({.name = std::move(name), .draw = [host, popup, status, points, &world](Ui& ui) {
                           world.leaderboards.Ensure(3).Set(Leaderboard::status, {status}).Set(Leaderboard::progress, {points});
                           auto area = ui.FullPopup("popup");
                           ui.ShowHere(*popup);
                       }});
        popup->SelectTab(tab);
        popup->Common<LeaderboardWeeks>().Take(answer);
    };
    world.leaderboards.Ensure(3).Set(Leaderboard::status, {LeaderboardStatus::Ready});
    hang("contest_ready", LeaderboardStatus::Ready, 0, 0);
    hang("contest_running", LeaderboardStatus::Running, 142, 0);
    hang("contest_places", LeaderboardStatus::Running, 142, 1);
    hang("contest_clans", LeaderboardStatus::Running, 142, 2);
    return all;
}

}  // namespace Gallery
