#include "platform/services/assets.h"

#include <gtest/gtest.h>

#include <thread>

#include "platform/services/audio.h"
#include "platform/services/synth.h"
#include "platform/ui/stage.h"
#include "velmora/errors.h"

namespace Platform {
namespace {

Velmora::Async<> Enter(AssetLoader& loader, Assets& assets, int& rooms) {
    co_await loader.Load("Mobs/Dog");
    co_await loader.LoadSound("dog_bite");
    assets.Check("Mobs/Dog");
    rooms += assets.GetSound("dog_bite")->Seconds() > 0;
}

TEST(Assets, ComeInALaterFrameAndGoWithTheirOwner) {
    Stage stage;
    Assets assets(stage);
    int rooms = 0;
    auto loader = std::make_unique<AssetLoader>(assets);
    const auto row = stage.Each(Phase::Input, "scene", [&] {
        if (stage.Time() < 0.015) Enter(*loader, assets, rooms);
    });
    stage.Frame(0.01);  // asked for before things are loaded, and still not there
    EXPECT_THROW(assets.Check("Mobs/Dog"), Velmora::InvalidOperationError);
    for (int i = 0; i < 4; ++i) stage.Frame(0.01);
    EXPECT_EQ(rooms, 1);

    AssetLoader other(assets);
    EXPECT_TRUE(other.Load("Mobs/Dog").isCompleted());
    loader.reset();
    EXPECT_THROW(assets.GetSound("dog_bite"), Velmora::InvalidOperationError);
    EXPECT_TRUE(assets.IsLoaded("Mobs/Dog"));
    other.Release();
    EXPECT_FALSE(assets.IsLoaded("Mobs/Dog"));

    const auto weapons = other.LoadGroup("Weapons/"), unknown = other.Load("Mobs/Unicorn");
    for (int i = 0; i < 100 && !weapons.isCompleted(); ++i) stage.Frame(0.01);  // more on a slow machine
    stage.Frame(0.01);
    EXPECT_TRUE(weapons.isCompleted() && unknown.isCompleted());
    EXPECT_TRUE(assets.IsLoaded("Weapons/Kin_Bat_1"));
    EXPECT_FALSE(assets.IsLoaded("Mobs/Unicorn"));
}

TEST(Audio, MixesWhatPlaysUntilItEnds) {
    Stage stage;
    Audio audio(stage);
    const auto clip = std::make_shared<Clip>(Clip{{{1000, 2000, 3000, 4000}}});
    const auto mixed = [&audio] {
        std::vector<int16_t> samples(6);
        audio.Mix(samples);
        return samples;
    };
    const auto once = audio.Play(clip), looped = audio.Play(clip, Bus::Music, true);
    EXPECT_EQ(mixed(), (std::vector<int16_t>{2000, 4000, 6000, 8000, 1000, 2000}));
    EXPECT_FALSE(once->IsPlaying());
    audio.SetVolume(Bus::Music, 0.5f);
    looped->pan = 1;
    mixed();  // it changes within these
    EXPECT_EQ(mixed(), (std::vector<int16_t>{0, 1000, 0, 2000, 0, 1000}));
    looped->pitch = 2;
    EXPECT_EQ(mixed(), (std::vector<int16_t>{0, 2000, 0, 2000, 0, 2000}));
    looped->Stop();
    mixed();
    EXPECT_EQ(mixed(), std::vector<int16_t>(6));

    // Without a sound card it lasts as long.
    const auto tone = MakeSound("dog_bite");
    const auto voice = audio.Play(tone);
    stage.Frame(tone->Seconds() * 0.9);
    EXPECT_TRUE(voice->IsPlaying());
    stage.Frame(tone->Seconds() * 0.2);
    EXPECT_FALSE(voice->IsPlaying());
    setenv("SDL_AUDIODRIVER", "there is none", 1);
    EXPECT_FALSE(audio.Open());
    setenv("SDL_AUDIODRIVER", "dummy", 1);  // and so it does on a card, in its own time
    ASSERT_TRUE(audio.Open());
    const auto heard = audio.Play(tone);
    for (int i = 0; i < 500 && heard->IsPlaying(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_FALSE(heard->IsPlaying());
}

}  // namespace
}  // namespace Platform
