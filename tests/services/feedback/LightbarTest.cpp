/*
 * Starts light clips, lets game time pass and compares the colour that the gamepad's light bar
 * shows. The fixture sets a black base colour, so whatever else is seen comes from a clip or an
 * override. Shown moves the clock before it reads, which makes every check a step in time too: the
 * order and the lengths of the checks are part of each test.
 */
#include <gtest/gtest.h>

#include "FeedbackGame.h"
#include "core/saving/UserSettingsDataManager.h"
#include "engine/kernel/Time.h"
#include "services/feedback/LightbarSource.h"

using namespace engine;
using namespace Plotwright;
using Mode = LightbarManager::DuplicateClipMode;

namespace {

// One colour for half a second.
LightbarClip* Light(Color color, int priority = 128, float lerp = 1) {
    auto* clip = new LightbarClip;
    clip->priority = priority;
    auto& group = clip->colorSourceGroups.emplace_back();
    group.playbackData.lifetime = 0.5f;
    group.colorSourceData.colorSource = ColorHelpers::ColorSource::Constant;
    group.colorSourceData.constantColor = color;
    group.colorSourceData.colorLerpCurve = Curve::Flat(lerp);
    return clip;
}

constexpr Color red{1, 0, 0, 1}, blue{0, 0, 1, 1}, black{0, 0, 0, 1};

struct LightbarTest : testing::Test {
    LightbarTest() : lightbar(*LightbarManager::Instance()) { lightbar.SetBaseColor(black); }
    Color Shown(double seconds = 0.05) {
        game.RunSeconds(seconds);
        return *game.pad.feedback.lightBar;
    }
    // Declared before the reference below, so that the game exists when the manager's instance is
    // taken.
    FeedbackGame game;
    LightbarManager& lightbar;
};

}  // namespace

TEST_F(LightbarTest, MixesItsClipsAsBrightAsThePlayerWants) {
    // The clip with the lower priority number lies on top: blue at 0.5 over full red gives (0.5,
    // 0, 0.5). The intensity setting of 0.5 leaves a quarter of that, 0.125.
    UserSettingsDataManager::Instance()->userSettingsData().controllerLightIntensity = 0.5f;
    lightbar.StartClip(Light(blue, 10, 0.5f));
    lightbar.StartClip(Light(red, 200));
    EXPECT_EQ(Shown(), (Color{0.125f, 0, 0.125f, 1}));
    EXPECT_EQ(Shown(0.5), black);
}

TEST_F(LightbarTest, AClipPlaysAsOftenAsItIsTold) {
    LightbarClip* clip = Light(red);
    clip->playCount = 2;
    clip->repeatInterval = 0.5f;
    // Two starts of a clip with two plays make four. A play is 0.5 seconds of light and 0.5 of
    // darkness; the waits in the loop add up to 1.02, so each look falls early in its play.
    const int id = lightbar.StartClip(clip, Mode::PlayAdditive, 2);
    for (int play = 0; play < 4; ++play) {
        EXPECT_EQ(Shown(0.25), red) << play;
        EXPECT_TRUE(lightbar.ClipIsPlaying(id));
        if (play < 3) {
            EXPECT_EQ(Shown(0.5), black) << play;
            game.RunSeconds(0.27);
        }
    }
    EXPECT_EQ(Shown(0.5), black);
    EXPECT_FALSE(lightbar.ClipIsPlaying(id));
}

TEST_F(LightbarTest, AClipThatPlaysAlreadyIsStartedAsAskedFor) {
    LightbarClip* clip = Light(red);
    EXPECT_EQ(lightbar.StartClip(nullptr), -1);
    const int id = lightbar.StartClip(clip);
    EXPECT_EQ(lightbar.StartClip(clip, Mode::DontPlayIfAlreadyPlaying), -1);
    // Without the restart the clip would be 0.6 seconds old at the next look, past its 0.5, and
    // dark.
    game.RunSeconds(0.3);
    EXPECT_EQ(lightbar.StartClip(clip, Mode::RestartIfAlreadyPlaying), id);
    EXPECT_EQ(Shown(0.3), red);
    EXPECT_NE(lightbar.StartClip(clip), id);
    EXPECT_EQ(lightbar.GetPlayingClipCount(clip), 2);
    lightbar.StopClip(clip);
    EXPECT_EQ(Shown(), black);

    lightbar.StartClip(Light(red));
    lightbar.StartClip(Light(blue));  // the older one stays on top
    EXPECT_EQ(Shown(), red);
}

TEST_F(LightbarTest, ShowsItsOwnColourWhileTheGameStandsStill) {
    lightbar.zeroTimeScaleOverrideColor = blue;
    lightbar.StartClip(Light(red));
    Time::SetScale(0);
    EXPECT_EQ(Shown(3), blue);
    // From here clips age although time stands still. The red one has its whole half second left,
    // as the three seconds before didn't count.
    lightbar.zeroTimeScaleUpdateMode =
        LightbarManager::ZeroTimeScaleUpdateMode::CallFixedUpdateFromUpdate;
    EXPECT_EQ(Shown(), red);
    EXPECT_EQ(Shown(0.5), black);
}

TEST_F(LightbarTest, ASourceShinesWhileItIsEnabled) {
    auto& source = game.Make<LightbarSource>();
    source.autoPlayMode = LightbarSource::AutoPlayMode::EnsureAlwaysPlaying;
    source.SetClip(Light(red));
    // The clip lasts half a second, so red after two seconds means that the source has started it
    // again.
    EXPECT_EQ(Shown(2), red);
    source.SetClip(Light(blue));
    EXPECT_EQ(Shown(), blue);
    source.SetEnabled(false);
    EXPECT_EQ(Shown(), black);
    lightbar.ResetBaseColor();
    EXPECT_NE(Shown(), black);
}
