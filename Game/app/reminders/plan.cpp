#include "Game/app/reminders/plan.h"

#include <algorithm>
#include <iterator>

#include "zorva_core/rules/economy/bank_ads.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/world.h"

namespace Game {

using namespace Zorva;
using enum NotificationCode;

namespace {

constexpr int64_t hour = 3600, day = 24 * hour, ticksOfSecond = 10;
using Plans = std::vector<PlannedNotification>;

int64_t DayOf(int64_t time) { return time / day; }

/// What falls between 21:00 and 10:00 waits until the same minute after 10.
int64_t NearestDaytime(int64_t time) {
    const int64_t h = time % day / hour;
    if (h >= 10 && h <= 20) return time;
    return time + ((h < 21 ? 10 : 34) - h) * hour;
}

bool IsWanted(NotificationCode code, const LocalSettings& settings) {
    switch (code) {
        case Day3:
        case Day5: return true;
        case DailyReward:
        case DailyRewardAfterDay: return settings.isRewardNotificationsEnabled;
        case TensionEnd: return settings.isTensionNotificationsEnabled;
        default: return settings.isOtherNotificationsEnabled;
    }
}

/// Puts reminders down in the order of their reasons.
struct Planner {
    const ZorvaWorld& world;
    const int64_t now;
    const LocalSettings& settings;
    Plans plans;

    void Plan(NotificationCode code, int64_t seconds) {
        if (IsWanted(code, settings)) plans.push_back({code, NearestDaytime(now + seconds) - now});
    }
    int64_t Until(int64_t hourOfToday) const { return hourOfToday * hour - now % day; }
    /// Not if that hour has passed.
    void PlanAt(NotificationCode code, int64_t hourOfToday) {
        if (Until(hourOfToday) >= 0) Plan(code, Until(hourOfToday));
    }
    const Entity<Bank>& PositionOf(std::string_view name) const { return world.bank[world.refs.bank.FindByName(name).Id()]; }

    void PlanDailyReward() {
        const auto* gift = PositionOf("daily_gift").Get(Bank::dailyGiftCounter);
        if (!gift || gift->nextGiftTick <= world.currentTick) return;
        const int64_t wait = (gift->nextGiftTick - world.currentTick) / ticksOfSecond;
        Plan(DailyReward, wait);
        Plan(DailyRewardAfterDay, wait + day);
    }
    void PlanTensionEnd() {
        int64_t longest = 0;
        for (const auto& [pin, tension] : world.pins.With(Pin::tension))
            if (tension.value) longest = std::max(longest, pin[Pin::tensionDecrease].tick - world.currentTick);
        if (longest) Plan(TensionEnd, longest / ticksOfSecond);
    }
    void PlanQuest() {
        for (uint32_t id = 2; id <= 10; ++id)
            if (world.tasks[id].Has(Task::active)) return Plan(id <= 5 ? Quest_1_2 : Quest_1_5, 3 * hour);
    }
    void PlanBackToGame() {
        const auto* auth = world.me().Get(User::auth);
        if (auth && world.currentTick - auth->createdTick <= day * ticksOfSecond) PlanAt(BackToGame, 16);
    }
    void PlanAds() {
        const Entity<Bank>& ads = PositionOf("advertisment");
        if (ads.Has(Bank::advertisment) && BankExtensions::TimeLeftForNextAd(ads, world) / ticksOfSecond <= Until(19))
            PlanAt(AdsIsReady, 19);
    }
};

void KeepTwoHoursApart(Plans& plans) {
    int64_t last = -2 * hour;
    std::erase_if(plans, [&](const PlannedNotification& each) {
        if (each.timeLeft - last < 2 * hour) return true;
        last = each.timeLeft;
        return false;
    });
}

/// Four today, and five on each later day. The end of a tension does not count.
void KeepFewADay(Plans& plans, int64_t now) {
    int64_t today = DayOf(now);
    int count = 0;
    std::erase_if(plans, [&](const PlannedNotification& each) {
        if (each.code == TensionEnd) return false;
        const int64_t its = DayOf(now + each.timeLeft);
        if (its != today) {
            today = its;
            count = 0;
            return false;
        }
        return ++count > 4;
    });
}

/// Who hears that a tension has ended needs no other call back to the game.
void PreferTensionEnd(Plans& plans) {
    if (std::ranges::find(plans, TensionEnd, &PlannedNotification::code) == plans.end()) return;
    std::erase_if(plans, [](const PlannedNotification& each) {
        return each.code == Quest_1_2 || each.code == Quest_1_5 || each.code == Quest_1_10 || each.code == BackToGame;
    });
}

/// Takes the reminder back if more than so many others come before it today.
void KeepUnlessAfter(Plans& plans, NotificationCode code, int most, int64_t now) {
    const auto found = std::ranges::find(plans, code, &PlannedNotification::code);
    const auto before = std::count_if(plans.begin(), found, [&](const auto& each) { return DayOf(now + each.timeLeft) == DayOf(now); });
    if (found != plans.end() && before > most) plans.erase(found);
}

}  // namespace

std::vector<PlannedNotification> PlanNotifications(const ZorvaWorld& world, int64_t now, const LocalSettings& settings) {
    Planner planner{world, now, settings, {}};
    planner.PlanDailyReward();
    planner.Plan(Day3, 3 * day);
    planner.Plan(Day5, 5 * day);
    planner.PlanTensionEnd();
    planner.PlanQuest();
    planner.PlanBackToGame();
    planner.PlanAds();

    Plans& plans = planner.plans;
    std::ranges::stable_sort(plans, {}, &PlannedNotification::timeLeft);
    KeepTwoHoursApart(plans);
    KeepFewADay(plans, now);
    PreferTensionEnd(plans);
    KeepUnlessAfter(plans, BackToGame, 0, now);
    KeepUnlessAfter(plans, AdsIsReady, 3, now);
    return std::move(plans);
}

}  // namespace Game
