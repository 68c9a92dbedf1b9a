#include "Game/app/reminders/push_notification_manager.h"

#include <vector>

#include "Game/app/analytics/tracker.h"
#include "Game/app/intents.h"
#include "Game/app/platform_controller.h"
#include "Game/app/reminders/plan.h"
#include "platform/ui/words.h"
#include "velmora/random/random_extensions.h"
#include "zorva_core/core/core.h"

namespace Game {

using Platform::Key;
using Platform::TermText;

namespace {

struct Texts {
    const char* name;
    struct Variant {
        Key title, text;
    };
    std::vector<Variant> variants;  // of which one is picked
};

const Texts& TextsOf(NotificationCode code) {
    constexpr Key game = "ui.notification.title", gift = "ui.notification.head.daily_gift", sms = "ui.notification.head.sms";
    static const Texts texts[] = {
        {"DailyReward", {{gift, "ui.notification.daily_reward.text_1"}, {gift, "ui.notification.daily_reward.text_2"}}},
        {"Day3", {{sms, "ui.notification.day3.text_1"}, {sms, "ui.notification.day3.text_2"}, {sms, "ui.notification.day3.text_3"}}},
        {"TensionEnd", {{game, "ui.notification.tension_end"}}},
        {"Quest_1_2", {{game, "ui.notification.quest_2"}}},
        {"Quest_1_5", {{game, "ui.notification.quest_5"}}},
        {"Quest_1_10", {{game, "ui.notification.quest_10"}}},
        {"BackToGame", {{game, "ui.notification.come_back_1"}, {sms, "ui.notification.come_back_2"}}},
        {"AdsIsReady", {{game, "ui.notification.tv_1"}, {game, "ui.notification.tv_2"}}},
        {"Day5", {{"ui.notification.head.reward", "ui.notification.return_reward"}}},
        {"DailyRewardAfterDay", {{gift, "ui.notification.daily_gift_1"}, {gift, "ui.notification.daily_gift_2"}}},
    };
    return texts[size_t(code) - 1];
}

}  // namespace

void PushNotificationManager::ScheduleLocalNotifications() {
    CancelAllLocalNotifications();
    int64_t now = 0;
    if (!_guard.Run("Notifications", [&] { now = _platform.GetLocalUnixTimestamp(); })) return;
    Velmora::QXRandom random;
    for (const auto& [code, timeLeft] : PlanNotifications(_core.world(), now, _settings)) {
        const auto& variants = TextsOf(code).variants;
        const auto& [title, text] = variants[Velmora::QXRandomExtensions::Index(random, variants.size())];
        _guard.Run("Notifications", [&, id = int(code), seconds = int(timeLeft), &title = title, &text = text] {
            _platform.notifications().Schedule(id, std::string(TermText(title.text)), std::string(TermText(text.text)), seconds);
        });
    }
}

void PushNotificationManager::CancelAllLocalNotifications() {
    for (int id = 1; id <= int(NotificationCode::All); ++id) _guard.Run("Notifications", [&] { _platform.notifications().Cancel(id); });
}

void PushNotificationManager::ClearAllNotifications() {
    _guard.Run("Notifications", [&] { _platform.notifications().ClearAll(); });
}

void PushNotificationManager::SetNotificationLaunchId() {
    int id = -1;
    _guard.Run("Notifications", [&] { id = _platform.notifications().launchId(); });
    if (id <= 0 || id == _lastClickedNotificationId) return;
    _lastClickedNotificationId = id;
    if (id == int(NotificationCode::Day5)) _intents.getDay5Reward = true;
    _tracker.TrackNotificationLaunch(id <= int(NotificationCode::All) ? TextsOf(NotificationCode(id)).name : std::to_string(id), id);
}

}  // namespace Game
