/*
 * Plays haptic clips through the wrapper and reads the strength of the gamepad's motors some
 * frames later. The tests go from blending and clip time over the device in use and phones to the
 * things that make rumble: a source in the scene, the spectrum of a playing sound, and a sound
 * turned into curves beforehand. Motor strengths are capped at 1, and a pad that gets nothing
 * equals a default Feedback.
 */
#include <gtest/gtest.h>

#include "FeedbackGame.h"
#include "SoundFileOf.h"
#include "core/managers/GameManager.h"
#include "core/saving/UserSettingsDataManager.h"
#include "engine/kernel/Time.h"
#include "engine/sound/SoundClip.h"
#include "services/feedback/HapticSource3D.h"
#include "services/feedback/HapticsExt.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/feedback/PhoneVibrator.h"
#include "services/feedback/SpectrumHapticsController.h"

using namespace engine;
using namespace Plotwright;
using BlendMode = HapticClip::BlendMode;

namespace {

// Both motors at this strength for ten seconds.
HapticClip* Hum(float strength, BlendMode blendMode = BlendMode::Additive, int priority = 128) {
    auto* clip = new HapticClip;
    auto& data = clip->genericRumbleData;
    data.lowFrequencyMotor = data.highFrequencyMotor = Curve::Flat(strength);
    data.lowFrequencyBlendMode = data.highFrequencyBlendMode = blendMode;
    data.priority = priority;
    data.duration = 10;
    return clip;
}

}  // namespace

TEST(Rumble, ClipsBlendInEachMotor) {
    struct Case {
        std::vector<HapticClip*> clips;
        float expected;
    };
    FeedbackGame game;
    using enum BlendMode;
    for (const Case& c : {Case{{Hum(0.4f), Hum(0.8f)}, 1}, Case{{Hum(0.3f), Hum(0.8f, Max)}, 0.8f},
                          Case{{Hum(0.3f), Hum(0.2f, Max)}, 0.3f},
                          Case{{Hum(1), Hum(0.5f, Exclusive, 5), Hum(0.2f, Exclusive, 2)}, 0.2f},
                          Case{{Hum(0.5f, Exclusive), Hum(0.2f, Exclusive)}, 0.5f}}) {
        for (HapticClip* clip : c.clips) HapticsWrapper::Instance()->PlayHapticClip(clip);
        game.RunFrames(3);
        EXPECT_FLOAT_EQ(game.pad.feedback.lowMotor, c.expected);
        EXPECT_FLOAT_EQ(game.pad.feedback.highMotor, c.expected);
        HapticsWrapper::Instance()->StopAllHaptics();
    }
}

TEST(Rumble, RunsInGameTimeAndIsSilentWhileTheGameStandsStill) {
    FeedbackGame game;
    HapticsWrapper& haptics = *HapticsWrapper::Instance();
    auto* clip = new HapticClip;  // from 1 to 0 within its second
    float& motor = game.pad.feedback.lowMotor;
    // At half pitch one second of game time is half a second of clip time, where the curve is at
    // 0.5; half intensity makes that 0.25.
    haptics.PlayHapticClip(clip, false, {.intensity = 0.5f, .pitch = 0.5f});
    game.RunSeconds(1);
    EXPECT_NEAR(motor, 0.25f, 0.02f);

    // Neither the pause nor the zero time scale moves the clip on, so two seconds later it is
    // still at 0.25.
    haptics.SetPaused(true);
    game.RunSeconds(1);
    EXPECT_EQ(motor, 0);
    haptics.SetPaused(false);
    Time::SetScale(0);
    game.RunSeconds(1);
    EXPECT_EQ(motor, 0);
    Time::SetScale(1);
    game.RunFrames(3);
    EXPECT_NEAR(motor, 0.25f, 0.03f);

    // Unlike a pause, the setting only mutes. The clip goes on to 0.75 of its second, where 0.25 *
    // 0.5 = 0.125 is left.
    UserSettingsDataManager::Instance()->userSettingsData().hapticsEnabled = false;
    game.RunSeconds(0.5);
    EXPECT_EQ(motor, 0);
    UserSettingsDataManager::Instance()->userSettingsData().hapticsEnabled = true;
    game.RunFrames(2);
    EXPECT_NEAR(motor, 0.125f, 0.03f);
    game.RunSeconds(0.6);
    EXPECT_EQ(motor, 0);

    // Looping, each is 0.25 into its second round after 1.25 seconds. Stopping by clip ends both
    // of them.
    haptics.PlayHapticClip(clip, true);
    haptics.PlayHapticClip(clip, true);
    game.RunSeconds(1.25);
    EXPECT_EQ(motor, 1);  // two of 0.75
    haptics.StopHapticClip(clip);
    game.RunFrames(2);
    EXPECT_EQ(motor, 0);

    haptics.PlayHapticClip(nullptr);
    game.ExpectError("Cannot PlayHapticClip; HapticClip is null!");
}

TEST(Rumble, FollowsThePlayerFromDeviceToDevice) {
    FeedbackGame game;
    HapticsWrapper::Instance()->PlayHapticClip(Hum(0.5f), true);
    game.RunFrames(2);
    EXPECT_EQ(game.pad.feedback.lowMotor, 0.5f);
    EXPECT_TRUE(game.pad.feedback.lightBar);
    // A switch to the keyboard clears the light as well as the motors, but the looping clip keeps
    // playing and is felt again with the pad.
    game.Use("<Keyboard>/space");
    EXPECT_EQ(game.pad.feedback, Feedback());
    game.Use("<Gamepad>/buttonNorth");
    EXPECT_EQ(game.pad.feedback.lowMotor, 0.5f);
}

TEST(Rumble, APhoneFeelsOnlyItsButtons) {
    FeedbackGame game(RuntimePlatform::Android);
    HapticsWrapper& haptics = *HapticsWrapper::Instance();
    HapticClip* clip = Hum(1);
    haptics.PlayHapticClip(clip);
    game.RunFrames(3);
    EXPECT_EQ(game.pad.feedback, Feedback());
    EXPECT_EQ(PhoneVibrator::cancels(), 0);
    // Each of these four calls cancels the vibration, even when nothing vibrates; starting a clip
    // doesn't.
    haptics.StopHapticClip(clip);
    haptics.StopAllHaptics();
    haptics.SetPaused(true);
    haptics.SetPaused(false);
    EXPECT_EQ(PhoneVibrator::cancels(), 4);
    haptics.ButtonPressFeedback(true);
    haptics.ButtonPressFeedback(false);
    EXPECT_EQ(PhoneVibrator::ticks(), 1);
}

TEST(Rumble, ASourceIsStrongerNearby) {
    FeedbackGame game;
    auto& source = game.Make<HapticSource3D>("Mill");
    source.target = SceneObject::Create("Hero");
    source.hapticClip.sourceObject = Hum(1);
    // Full strength nearby, nothing far away: at 5 the line is at its start, 55 lies halfway, and
    // 300 is past its end.
    source.settings.intensity = Curve::Line({0, 1}, {1, 0});
    source.settings.panSignMethod = HapticSource3D::Settings::PanSignMethod::XAxis;
    source.PlayDelayed_Frames(60);
    source.PlayDelayed_Frames(3);  // in its place
    game.RunFrames(2);
    EXPECT_EQ(game.pad.feedback.lowMotor, 0);
    for (auto [x, expected] : {std::pair{5.0f, 1.0f}, {55.0f, 0.5f}, {300.0f, 0.0f}}) {
        source.target->SetPosition({x, 0, 0});
        game.RunFrames(3);
        EXPECT_FLOAT_EQ(game.pad.feedback.lowMotor, expected) << x;
    }
    // The hero stands on the positive x side of the mill, so the mill is on his negative side.
    EXPECT_EQ(source.GetPanMultiplier(), -1);
    EXPECT_EQ(source.hapticClip.sourceObject->genericRumbleData.intensity, 1);  // stays as authored
    // Back to where the mill is strong, since at 300 it would be silent even while enabled.
    source.target->SetPosition({});
    game.RunFrames(3);
    source.SetEnabled(false);
    game.RunFrames(3);
    EXPECT_EQ(game.pad.feedback.lowMotor, 0);
}

TEST(Rumble, FollowsWhatIsHeard) {
    FeedbackGame game;
    // The tone lies at 4 of 64 equal bands up to 22050 Hz, so index 4 below hears it. The high
    // motor also samples band 40, far from the tone, and ends up at half.
    game.WriteContent("Hum.wav", SoundFileOf(44100, Sine(4 * 22050 / 64.0f)));
    auto& source = game.Make<SoundSource>();
    source.SetClip(Asset::Load<SoundClip>("Hum.wav"));
    source.loop = true;
    source.Play();
    auto& spectrum = *SpectrumHapticsController::Instance();
    auto& settings = spectrum.spectrumOutputSettings.defaultSettings;
    settings.frequencyLowSettings.indexesToSample = {4};
    settings.frequencyHighSettings = {{4, 40}, 2, 2};
    settings.amplitudeLowSettings = {{4}, 1, 0.5f, 0.9f};  // never reaches its floor
    spectrum.spectrumOutputAudioSource = &source;
    spectrum.runSpectrumOutput = true;
    // Taken after the switch is on, so that restoring turns it on again. The backup doesn't bring
    // the sound source back, and it can be used once: the second restore returns false.
    spectrum.BackupCurSpectrumOutputState();
    game.RunSeconds(0.5);
    EXPECT_NEAR(game.pad.feedback.lowMotor, 1, 0.05f);
    EXPECT_NEAR(game.pad.feedback.highMotor, 0.5f, 0.05f);
    EXPECT_EQ(spectrum.outputData[0], 0);
    EXPECT_EQ(spectrum.compositeMotorOutputMax, spectrum.outputData[2]);

    spectrum.runSpectrumOutput = false;
    game.RunFrames(2);
    EXPECT_EQ(game.pad.feedback.lowMotor, 0);
    EXPECT_TRUE(spectrum.RestoreSpectrumOutputState(true));
    EXPECT_TRUE(spectrum.runSpectrumOutput);
    EXPECT_FALSE(spectrum.spectrumOutputAudioSource);
    EXPECT_FALSE(spectrum.RestoreSpectrumOutputState(true));
}

TEST(Rumble, IsMadeFromASound) {
    TestGame game;
    game.WriteContent("Beat.wav", SoundFileOf(4000, [](int frame) {
                          return frame < 1000 ? 0.5f : frame == 1500 ? -0.25f : 0.0f;
                      }));
    HapticClip::GenericRumbleData data;
    HapticsExt::GenerateFromAudioClip(data, Asset::Load<SoundClip>("Beat.wav"),
                                      {.precision = 100, .multiplier = 2}, {.precision = 100},
                                      true);
    EXPECT_NEAR(data.duration, 4000 / 44100.0f, 1e-5f);
    // Curve times run from 0 to 1 over the 4000 frames, so 0.1 is frame 400, within the loud part,
    // and 0.375 is frame 1500. The -0.25 there counts by its size and is doubled by the low
    // motor's multiplier to 0.5.
    EXPECT_EQ(data.highFrequencyMotor.At(0.1f), 0.5f);
    EXPECT_EQ(data.highFrequencyMotor.At(0.5f), 0);
    EXPECT_EQ(data.lowFrequencyMotor.At(0.375f), 0.5f);
    EXPECT_EQ(data.lowFrequencyMotor.keys.size(), 5);  // 0, up to the beat and down again
    EXPECT_EQ(data.generationLog,
              "\"Beat\" {Low} prec=100 exp=1 mult=2 offset=0  {High} prec=100 exp=1 mult=1 "
              "offset=0");
}
