/*
 * Checks the pool that lends out elements for playing sounds, along with the presets and helpers
 * for sound sources. The fixture writes two short clips, loads a scene with the pool and a
 * library, and keeps pointers to them. A test plays something, runs frames and looks at the
 * element's state and volume, the pool's lists of active and unused elements, or the samples the
 * mixer put out. An element goes back to the unused list when its sound ends or is stopped, and
 * can then be handed out again.
 */
#include "services/audio/AudioPool.h"

#include <gmock/gmock.h>

#include <cmath>

#include "SoundFileOf.h"
#include "TestGame.h"
#include "engine/kernel/Time.h"
#include "engine/sound/Sound.h"
#include "services/audio/AudioExt.h"
#include "services/audio/AudioLibrary.h"
#include "services/audio/AudioSourcePreset.h"

using namespace engine;
using namespace Plotwright;
using State = AudioPoolElement::State;

namespace {

struct AudioPoolTest : testing::Test {
    AudioPoolTest() {
        // Both clips hold a constant level, so a sudden start or stop shows up as a jump between
        // two samples. At 44100 samples a second, Hum lasts 1 second and Step 0.1, which is 6
        // frames.
        game.WriteContent("Hum.wav", SoundFileOf(44100, Constant(1)));
        game.WriteContent("Step.wav", SoundFileOf(4410, Constant(0.5f)));
        game.Load("Scene", R"([{"name": "Root", "GameManagementController": {}, "children": [
            {"name": "Audio pool", "AudioPool": {}},
            {"name": "Audio library", "AudioLibrary": {"data": {
                "Hum": {"subclips": [{"audioClip": "Hum.wav"}], "minRandomVolume": 0.5,
                        "maxRandomVolume": 0.5, "priority": 7}}}}]}])");
        game.RunFrames(1);
        pool = AudioPool::Instance();
        hum = Asset::Load<SoundClip>("Hum.wav");
        step = Asset::Load<SoundClip>("Step.wav");
    }
    AudioPoolElement& Loop(float startDelay = 0, float fadeInTime = 0) {
        // The preset is gone when this returns, while the element plays on. The result is
        // dereferenced, so the pool must have room.
        const AudioClipPreset preset(hum, nullptr, 0.5f, 1);
        return *pool->Play(&preset, true, startDelay, fadeInTime);
    }
    static float Volume(const AudioPoolElement& element) { return element.audioSource->volume; }
    std::vector<float> Heard(int count) {
        std::vector<float> heard(count);
        game.game.sound->mixer.CopyOutput(0, heard);
        return heard;
    }

    TestGame game;
    AudioPool* pool;
    SoundClip *hum, *step;
};

constexpr auto noGroup = AudioManager::MixerGroupType::None;

}  // namespace

TEST_F(AudioPoolTest, ThirtySoundsPlayAndTheNextOneWaitsForRoom) {
    std::vector<AudioPoolElement*> playing;
    for (int i = 0; i < 30; ++i) playing.push_back(&Loop());
    EXPECT_EQ(playing[12]->Owner()->Path(), "Root/Audio pool/AudioPoolElement12");
    // The pool is full, so this gives null and an error, and no sound that is playing is cut off
    // for it.
    EXPECT_EQ(pool->Play(pool->activePool()[0]->audioSource->Clip(), nullptr), nullptr);
    game.ExpectError("AudioPool has reached its maximum pool size of 30 concurrent AudioSources");
    game.RunSeconds(3);
    EXPECT_EQ(pool->activePool().size(), 30);

    const int before = playing[12]->handOutNumber;
    playing[12]->StopPlayRoutine();
    // If the second stop counted too, the element would be in the unused list twice and could be
    // handed out for two sounds at once.
    playing[12]->StopPlayRoutine();  // counts once
    EXPECT_EQ(&Loop(), playing[12]);
    // The element is the same, but its number is new, so whoever kept the old pointer can tell
    // that it now belongs to another sound.
    EXPECT_NE(playing[12]->handOutNumber, before);
    EXPECT_EQ(pool->pool().size(), 30);
    pool->StopAllAudioPoolElements();
    EXPECT_EQ(pool->unusedPool().size(), 30);
}

TEST_F(AudioPoolTest, ASoundIsOverWhenItsClipIs) {
    AudioPoolElement* element = pool->Play(step, nullptr);
    // Step's 6 frames aren't over after 5, but they are after 9.
    game.RunFrames(5);
    EXPECT_EQ(element->state(), State::Playing);
    EXPECT_TRUE(pool->AudioClipIsPlaying(step, 1, 1));
    game.RunFrames(4);
    EXPECT_FALSE(element->InPlayRoutine());
    EXPECT_FALSE(pool->AudioClipIsPlaying(step));
    EXPECT_THAT(pool->unusedPool(), testing::ElementsAre(element));

    const AudioClipPreset empty;
    // A preset without clips still gets an element, which gives itself back, whereas a null preset
    // gets none.
    EXPECT_NE(pool->Play(&empty), nullptr);
    EXPECT_EQ(pool->Play(static_cast<AudioClipPreset*>(nullptr)), nullptr);
    game.RunSeconds(2);
    EXPECT_TRUE(pool->activePool().empty());
}

TEST_F(AudioPoolTest, FadesByItsClock) {
    Time::SetScale(0.5f);
    game.RunFrames(1);
    AudioPoolElement& scaled = Loop(0, 2);
    AudioPoolElement* unscaled =
        pool->Play(hum, nullptr, 0.5f, 1, 0, true, 0, 2, /*useUnscaledTime*/ true);
    // A fade time is for the way from 0 to 1, so 2 seconds mean 0.5 per second. Half a real second
    // brings the unscaled sound to 0.25. The scaled one has lived through 0.25 seconds and is at
    // 0.125.
    game.RunSeconds(0.5);
    EXPECT_NEAR(Volume(scaled), 0.125f, 0.01f);
    EXPECT_NEAR(Volume(*unscaled), 0.25f, 0.01f);
    EXPECT_EQ(unscaled->state(), State::FadeIn);
    unscaled->StartFadeOut(2);  // from where it is
    game.RunSeconds(0.4);
    // Fading out at the same 0.5 per second, 0.25 loses 0.2 in 0.4 seconds, and the rest is gone
    // 0.1 seconds later.
    EXPECT_NEAR(Volume(*unscaled), 0.05f, 0.01f);
    game.RunSeconds(0.2);
    EXPECT_FALSE(unscaled->InPlayRoutine());
    game.RunSeconds(1);
    EXPECT_EQ(scaled.state(), State::Playing);
    EXPECT_FLOAT_EQ(Volume(scaled), 0.5f);

    scaled.SetMoveTargetVolume(0.25f, 1);
    // These are 0.1 seconds of scaled time, so at 1 per second the volume falls from 0.5 to 0.4.
    game.RunSeconds(0.2);
    EXPECT_NEAR(Volume(scaled), 0.4f, 0.01f);
    // Raising the native volume from 0.5 to 1 doubles what is heard, 0.4 to 0.8, and also the
    // target of the running move, 0.25 to 0.5.
    scaled.ScaleNativeVolume(1);
    EXPECT_NEAR(Volume(scaled), 0.8f, 0.02f);
    game.RunSeconds(1);
    EXPECT_FLOAT_EQ(Volume(scaled), 0.5f);
    scaled.StartFadeOut(0);
    game.RunFrames(1);
    EXPECT_FALSE(scaled.InPlayRoutine());
}

TEST_F(AudioPoolTest, AFadeOutDuringTheDelayLeavesSilence) {
    AudioPoolElement& element = Loop(0.5f, 0.5f);
    game.RunSeconds(0.25);
    EXPECT_EQ(element.state(), State::InStartDelay);
    element.StartFadeOut(3);
    // The delay would end after 15 of these frames. The fade-out must keep the sound from starting
    // then, and as there is nothing to fade, the element is free long before the 3 seconds are
    // over.
    for (int i = 0; i < 60; ++i) {
        game.RunFrames(1);
        EXPECT_THAT(Heard(100), testing::Each(0));
    }
    EXPECT_FALSE(element.InPlayRoutine());
}

TEST_F(AudioPoolTest, TagsFindWhatPlays) {
    AudioPoolElement* rain = pool->Play(hum, nullptr, 1, 1, 0, true, 0, 0, false, "weather");
    AudioPoolElement* wind = pool->Play(hum, nullptr, 1, 1, 0, true, 0, 0, false, "weather");
    AudioPoolElement& other = Loop();
    // Elements come in the order in which they were started.
    EXPECT_THAT(pool->GetAudioPoolElementsWithStringTag("weather"),
                testing::ElementsAre(rain, wind));
    EXPECT_EQ(pool->GetAudioPoolElementsPlayingClip(hum->Name()).size(), 3);

    // Paused before they are heard, they stay where they are.
    pool->SetCurrentlyPlayingAudioPaused(true, "weather");
    game.RunSeconds(1.5);
    // The pause lasts longer than the clip, yet the position hasn't moved.
    EXPECT_EQ(rain->audioSource->Position(), 0);
    EXPECT_TRUE(other.audioSource->IsPlaying());
    pool->SetCurrentlyPlayingAudioPaused(false, "");
    game.RunFrames(2);
    EXPECT_TRUE(rain->audioSource->IsPlaying());

    pool->FadeOutAudioPoolElementsWithStringTag("weather", 0.1f);
    game.RunSeconds(0.2);
    EXPECT_THAT(pool->activePool(), testing::ElementsAre(&other));
    pool->StopAudioPoolElementsWithStringTag({"weather", ""});
    EXPECT_TRUE(pool->activePool().empty());
}

// There is none that could be reached.
TEST_F(AudioPoolTest, AGamepadsOwnSpeakerIsSilent) {
    using enum AudioSourceSpeakerMode;
    struct Case {
        AudioSourceSpeakerMode mode;
        // How many elements are active right after Play and one frame later. NormalAndGamepad
        // takes two, and the gamepad's ends at once while the normal one plays on.
        // GamepadExclusive has nothing but the gamepad's, so none is left.
        size_t atFirst, afterAFrame;
    };
    for (Case c :
         {Case{Gamepad, 1, 1}, Case{GamepadExclusive, 1, 0}, Case{NormalAndGamepad, 2, 1}}) {
        AudioClipPreset preset(hum, nullptr, 1, 1);
        preset.speakerMode = c.mode;
        pool->Play(&preset);
        EXPECT_EQ(pool->activePool().size(), c.atFirst);
        game.RunFrames(1);
        EXPECT_EQ(pool->activePool().size(), c.afterAFrame);
        pool->StopAllAudioPoolElements();
    }
    // That mode needs two elements, so it can't be given to one that is playing already.
    Loop().SetSpeakerMode(NormalAndGamepad);
    game.ExpectError("speakerMode cannot be set to AudioSourceSpeakerMode.NormalAndGamepad");
}

TEST_F(AudioPoolTest, FollowsAnObjectUntilItEnds) {
    auto* bird = SceneObject::Create("Bird");
    AudioPoolElement& song = Loop();
    song.worldTransform = bird;
    song.worldTransformOffset = {0, 1, 0};
    game.RunFrames(1);
    bird->SetPosition({5, 2, 0});
    game.RunFrames(1);
    // The bird's position plus the offset: (5, 2, 0) and (0, 1, 0) give (5, 3, 0).
    EXPECT_EQ(song.Owner()->Position(), (Vector3{5, 3, 0}));
    Destroy(bird);
    game.RunFrames(2);
    // The sound outlives the object it follows, so the element has to cope with a target that is
    // destroyed.
    EXPECT_TRUE(song.InPlayRoutine());
    song.StopPlayRoutine();
    // Moved back to the origin, so that the next sound doesn't start where the bird was.
    EXPECT_EQ(song.Owner()->Position(), Vector3());
}

TEST_F(AudioPoolTest, NothingClicks) {
    auto expectSmooth = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            game.RunFrames(1);
            // A frame is 735 samples long. One more takes in the seam to the frame before, where a
            // jump is most likely. The hum plays at 0.5, so a hard cut would be far above the
            // limit of 0.01.
            const std::vector<float> heard = Heard(44100 / 60 + 1);
            for (size_t k = 1; k < heard.size(); ++k)
                ASSERT_LT(std::abs(heard[k] - heard[k - 1]), 0.01f);
        }
    };
    AudioPoolElement& element = Loop(0, 0.3f);  // a hum that would click without its fade
    // 90 frames are 1.5 seconds, so the end of the one-second clip and its new start are among
    // them.
    expectSmooth(90);                           // and loops
    for (float pitch : {0.8f, 1.2f, 1.0f}) {
        element.audioSource->pitch = pitch;
        expectSmooth(2);
    }
    element.SetPaused(true);
    expectSmooth(3);
    element.SetPaused(false);
    expectSmooth(3);
    element.StartFadeOut(0.2f);
    expectSmooth(2);
    // Two frames into the fade-out the volume is still about 0.33, so stopping here has to be
    // smoothed as well.
    element.StopPlayRoutine();
    expectSmooth(3);
}

TEST_F(AudioPoolTest, APresetDrawsOneOfItsClips) {
    struct Case {
        std::vector<float> chances;
        float expected;  // how often the second one comes
    };
    // Chances are weights: 2 of 1 + 2 + 1 gives 0.5. The last case has no positive weight to draw
    // by and still has to yield a clip, the second one.
    for (const Case& c : {Case{{1, 2, 1}, 0.5f}, Case{{0, 5, 0}, 1}, Case{{-3, 0}, 1}}) {
        AudioClipPreset preset;
        for (float chance : c.chances) preset.subclips.push_back({hum, chance});
        preset.subclips[1].audioClip = step;
        int count = 0;
        for (int i = 0; i < 2000; ++i) count += preset.ChooseAudioClip() == step;
        // With 2000 draws at a chance of 0.5, the share strays by about 0.011 as a rule, so 0.05
        // leaves ample room for luck.
        EXPECT_NEAR(count / 2000.0f, c.expected, 0.05f);
    }
    AudioClipPreset preset(hum, nullptr, 1.7f, -4);
    // Volume is capped at 1 and pitch at -3, whatever the preset asks for.
    EXPECT_EQ(preset.ChooseVolume(), 1);
    EXPECT_EQ(preset.ChoosePitch(), -3);
}

TEST_F(AudioPoolTest, ASourceStartsWithItsPreset) {
    SceneObject* object = SceneObject::Create("Bell");
    auto& bell = *object->AddComponent<AudioSourcePreset>();
    // The source wasn't added by hand; it comes with the preset component.
    auto& source = *object->GetComponent<SoundSource>();
    bell.presetKey = "Hum";
    bell.SetOverrideVolume(0.2f);
    bell.SetOverridePitch(2);
    bell.RemoveOverridePitch();
    // A different clip on purpose, so the check below shows that the preset has replaced it.
    source.SetClip(step);
    auto start = [&] {
        source.Play();
        game.RunFrames(1);
    };
    start();
    EXPECT_EQ(source.Clip(), hum);
    // The volume is the overriding one, not the library's 0.5. The pitch override was removed
    // before the start, so the preset's own pitch counts.
    EXPECT_EQ(source.volume, 0.2f);
    EXPECT_EQ(source.pitch, 1);
    EXPECT_EQ(source.priority, 7);
    source.Stop();
    game.RunFrames(1);
    bell.RemoveOverrideVolume();
    start();
    EXPECT_EQ(source.volume, 0.5f);
    source.Stop();
    game.RunFrames(1);
    // The library has no such key, so the source mustn't go on with the clip it had before.
    bell.presetKey = "Bell";
    start();
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioPoolTest, SettingsAreCopied) {
    auto& from = game.Make<SoundSource>();
    auto& to = game.Make<SoundSource>();
    from.SetClip(hum);
    from.SetPosition(0.5f);
    from.pan = -1;
    from.rolloff = Rolloff::Custom;
    from.customRolloff = Curve::Flat(0.25f);
    AudioExt::CopySettings(from, to, true);
    // With true, the playing position is left out of the copy; with false it is taken along.
    EXPECT_EQ(to.Position(), 0);
    AudioExt::CopySettings(from, to, false);
    EXPECT_EQ(to.Position(), 0.5f);
    EXPECT_EQ(to.pan, -1);
    EXPECT_EQ(to.customRolloff, from.customRolloff);
    AudioExt::Reset3DSettings(to);
    EXPECT_EQ(to.rolloff, Rolloff::Logarithmic);
    EXPECT_THROW(AudioExt::CopyCurves(nullptr, &to), std::invalid_argument);
}
