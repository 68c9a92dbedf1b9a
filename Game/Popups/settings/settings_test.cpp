#include "Game/Popups/settings/settings_popup.h"

#include <gtest/gtest.h>

#include <cmath>

#include "Game/Popups/popup_manager.h"
#include "Game/start/app_test.h"

namespace Game {
namespace {

struct SettingsSoundTest : AppTest {
    SettingsSoundTest() {
        flow.sound.SetMusicVolume(0);
        flow.popup.ShowPopup<SettingsPopupPresenter>();
        Step(0.5);
    }
    /// How often a sound begins within the seconds.
    int Listen(double seconds) {
        int begun = 0;
        std::vector<int16_t> samples(2 * 2);
        for (double quiet = 1; seconds > 0; seconds -= 0.02) {
            Step(0.02);
            app.audio.Mix(samples);
            const bool isHeard = std::ranges::any_of(samples, [](int16_t sample) { return std::abs(sample) > 4; });
            if (isHeard && quiet > 0.1) ++begun;
            quiet = isHeard ? 0 : quiet + 0.02;
        }
        return begun;
    }
};

TEST_F(SettingsSoundTest, IsHeardWhileAFingerIsOnTheSlider) {
    EXPECT_EQ(Listen(1), 0);
    stage.Pull("values/sounds", {10, 0});
    EXPECT_EQ(Listen(1.6), 3) << "every 0.7 seconds";
    stage.Release();
    (void)Listen(1);
    EXPECT_EQ(Listen(1), 0);
}

}  // namespace
}  // namespace Game
