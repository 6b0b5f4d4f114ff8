/*
 * Plays generated waves and compares the samples that come out of the mixer with values worked out
 * by hand. The fixture writes a wave to a sound file, loads it as a clip and plays it. A test then
 * runs frames of the game and reads back the newest output as samples or as a spectrum. The Mixer
 * tests do without a game and pull the output themselves, where changes have to be passed on with
 * Send. The last tests go through a recorded file and a sound device.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <cstring>
#include <fstream>
#include <functional>
#include <numbers>
#include <numeric>
#include <thread>

#include "SoundFileOf.h"
#include "TestGame.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Spectrum.h"

using namespace engine;
using testing::Each;
using testing::FloatNear;

namespace {

class SoundTest : public testing::Test {
protected:
    static constexpr int frame = 44100 / 60;  // samples in a frame of the game

    SoundClip* MakeClip(const std::string& address, int frames, const Wave& wave,
                        int rate = 44100) {
        game.WriteContent(address, SoundFileOf(frames, wave, rate));
        return Asset::Load<SoundClip>(address);
    }
    SoundSource& Play(SoundClip* clip) {
        auto& source = game.Make<SoundSource>();
        source.SetClip(clip);
        source.Play();
        return source;
    }
    // What was heard last.
    std::vector<float> Heard(int channel, int count = frame) {
        // The size of the list tells the mixer how many of its latest samples to copy. The last
        // element is the newest.
        std::vector<float> heard(count);
        game.game.sound->mixer.CopyOutput(channel, heard);
        return heard;
    }
    float Hertz(SoundSource* source = nullptr) {
        std::vector<float> bins(2048);
        ReadSpectrum(source, 0, SpectrumWindow::Hanning, bins);
        // The index of the strongest bin times the width of a bin, 22050 / 2048 or about 10.8 Hz.
        // A tone of 500 Hz peaks at bin 46, which reads as 495, so results are good to one
        // binWidth.
        auto peak = std::ranges::max_element(bins) - bins.begin();
        return static_cast<float>(peak) * 22050 / static_cast<float>(bins.size());
    }

    TestGame game;
};

constexpr float binWidth = 22050.0f / 2048;
constexpr int longClip = (1 << 20) + 1000;  // too long to be held decoded

}  // namespace

TEST_F(SoundTest, PositionFollowsTheClock) {
    // Once with a clip that is held decoded and once with one that is read while it plays.
    for (int length : {2 * frame, longClip}) {
        SoundSource& source = Play(MakeClip(std::to_string(length) + ".wav", length, Constant(1)));
        EXPECT_EQ(source.PositionInSamples(), 0);
        game.RunFrames(1);
        EXPECT_NEAR(source.PositionInSamples(), frame, 1);
        source.Pause();
        game.RunFrames(3);
        EXPECT_NEAR(source.Position(), 1.0f / 60, 1e-4f);
        EXPECT_FALSE(source.IsPlaying());
        source.Play();
        EXPECT_NEAR(source.PositionInSamples(), frame, 1);
        // Half a frame is left, so the clip runs out within the next frame but still counts as
        // playing. The frame after that ends it and puts the position back to 0.
        source.SetPositionInSamples(length - frame / 2);
        game.RunFrames(1);
        EXPECT_TRUE(source.IsPlaying());
        EXPECT_GT(source.Position(), 0);
        game.RunFrames(1);
        EXPECT_FALSE(source.IsPlaying());
        EXPECT_EQ(source.Position(), 0);
    }
}

TEST_F(SoundTest, IsAsLoudAsVolumePanAndGroupSay) {
    game.WriteContent("Music.json", R"({"parameters": [{"name": "master"}, {"name": "user"}]})");
    game.WriteContent("Groups.json", R"({"groups": ["Music.json"]})");
    auto* groups = Asset::Load<SoundGroups>("Groups.json");
    SoundSource& source = Play(MakeClip("Hum.wav", 44100, Constant(0.5f)));
    source.loop = true;
    source.group = groups->groups[0];
    struct Case {
        float volume, pan, master, user, left, right;
    };
    // Pan takes from the far side alone: 0.5 to the right halves the left, 0.25 against 0.5. The
    // decibels of the parameters add up: twice -6.0206 is a factor of 1/4, giving 0.125. In the
    // last case -60 in sum would leave 0.0005 even with the volume held to 1. That is more than
    // the 1e-4 allowed, so -80 has to mean silence.
    for (Case c : {Case{1, 0, 0, 0, 0.5f, 0.5f}, Case{0.5f, -1, 0, 0, 0.25f, 0},
                   Case{1, 0.5f, 0, 0, 0.25f, 0.5f}, Case{1, 0, -6.0206f, -6.0206f, 0.125f, 0.125f},
                   Case{7, 0, -80, 20, 0, 0}}) {
        source.volume = c.volume;
        source.pan = c.pan;
        EXPECT_TRUE(groups->SetParameter("master", c.master));
        EXPECT_TRUE(groups->SetParameter("user", c.user));
        EXPECT_EQ(groups->GetParameter("user"), c.user);
        // Changes glide in, so the first frame is let pass and the second is compared.
        game.RunFrames(2);
        EXPECT_THAT(Heard(0), Each(FloatNear(c.left, 1e-4f)));
        EXPECT_THAT(Heard(1), Each(FloatNear(c.right, 1e-4f)));
    }
    EXPECT_FALSE(groups->SetParameter("other", 0));
}

TEST_F(SoundTest, PlaysAtItsPitch) {
    for (int rate : {44100, 22050}) {
        SoundSource& source =
            Play(MakeClip(std::to_string(rate) + ".wav", rate * 2, Sine(500, rate), rate));
        source.loop = true;
        for (float pitch : {1.0f, 2.0f, 0.5f, -1.5f}) {
            source.pitch = pitch;
            // Twelve frames are 8820 samples, more than the 4096 behind 2048 bins, so nothing of
            // the pitch before is left in the spectrum.
            game.RunFrames(12);
            EXPECT_NEAR(Hertz(), 500 * std::abs(pitch), binWidth) << rate << " " << pitch;
            EXPECT_NEAR(Hertz(&source), 500 * std::abs(pitch), binWidth) << rate << " " << pitch;
        }
        source.Stop();
    }
}

TEST_F(SoundTest, SpectrumGivesASineItsAmplitude) {
    // With 256 bins a bin is 22050 / 256 = 86.1 Hz wide, and 44100 / 64 = 689 Hz is exactly 8 of
    // them. The tone therefore falls into bin 8, and bin 20 is far enough away for the leakage of
    // the windows to have faded.
    SoundSource& source = Play(MakeClip("Sine.wav", 44100, Sine(44100.0f / 64)));
    source.volume = 0.5f;
    game.RunFrames(4);
    for (const EnumValue& window : EnumValues(SpectrumWindow())) {
        std::vector<float> bins(256);
        ReadSpectrum(nullptr, 1, static_cast<SpectrumWindow>(window.value), bins);
        EXPECT_NEAR(bins[8], 0.5f, 0.01f) << window.name;
        EXPECT_LT(bins[20], 0.01f) << window.name;
    }
}

// A long clip is read while it plays; nobody should hear that.
TEST_F(SoundTest, LongClipsAreHeardWhole) {
    // Each sample lies about 9.5e-7 above the one before, so the tolerance of 3e-6 forgives a
    // shift of three samples at most.
    auto ramp = [](int i) { return static_cast<float>(i) / longClip; };
    SoundSource& source = Play(MakeClip("Music.wav", longClip, ramp));
    auto expectAt = [&](int position) {
        std::vector<float> heard = Heard(0);
        int step = source.pitch > 0 ? 1 : -1;
        for (int i = 0; i < frame; ++i) {
            // heard[i] was played frame - i samples before position was reached, so going forward
            // at position 735, heard[0] is sample 0. Adding longClip keeps the remainder from
            // becoming negative shortly after the start.
            int at = (position - step * (frame - i) + longClip) % longClip;
            ASSERT_NEAR(heard[i], ramp(at), 3e-6f) << i;
        }
    };
    source.loop = true;
    for (int i = 0; i < 300; ++i) {
        game.RunFrames(1);
        expectAt((i + 1) * frame);
    }
    // Three frames lead to the end and two into the next round. The four backwards then cross the
    // start again.
    source.SetPositionInSamples(longClip - 3 * frame);
    game.RunFrames(5);
    expectAt(2 * frame);
    source.pitch = -1;
    game.RunFrames(4);
    expectAt(longClip - 2 * frame);

    // Told while the next round has been read already, it ends all the same.
    source.pitch = 1;
    game.RunFrames(1);
    source.loop = false;
    game.RunFrames(4);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_THAT(Heard(0), Each(0));
}

TEST_F(SoundTest, FallsWithTheDistance) {
    game.Make<SoundListener>("Ear").Owner()->SetPosition({10, 0, 0});
    SoundSource& source = Play(MakeClip("Hum.wav", 44100, Constant(1)));
    source.loop = true;
    source.spatialBlend = 1;
    source.minDistance = 2;
    source.maxDistance = 10;
    source.customRolloff = Curve::Line({0, 1}, {1, 0.5f});
    struct Case {
        Rolloff rolloff;
        float x, y, left, right;
    };
    // Logarithmic is minDistance / distance, held between the two distances: 2 / 8 = 0.25, and 99
    // counts as 10, giving 0.2. Linear falls from 2 to 10: (10 - 6) / 8 = 0.5. Custom reads the
    // curve at distance / maxDistance, and 5 / 10 gives 0.75. The ear is at x = 10, so x = 16 is
    // heard on the right alone.
    for (Case c :
         {Case{Rolloff::Logarithmic, 10, 1, 1, 1}, Case{Rolloff::Logarithmic, 10, 8, .25f, .25f},
          Case{Rolloff::Logarithmic, 10, 99, .2f, .2f}, Case{Rolloff::Linear, 10, 6, .5f, .5f},
          Case{Rolloff::Linear, 16, 0, 0, .5f}, Case{Rolloff::Linear, 4, 0, .5f, 0},
          Case{Rolloff::Linear, 10, 10, 0, 0}, Case{Rolloff::Custom, 10, 5, .75f, .75f}}) {
        source.rolloff = c.rolloff;
        source.Owner()->SetPosition({c.x, c.y, 0});
        game.RunFrames(2);
        EXPECT_THAT(Heard(0), Each(FloatNear(c.left, 1e-4f))) << c.x << " " << c.y;
        EXPECT_THAT(Heard(1), Each(FloatNear(c.right, 1e-4f))) << c.x << " " << c.y;
    }
}

TEST_F(SoundTest, NothingClicks) {
    SoundSource& source = Play(MakeClip("Hum.wav", 44100, Constant(1)));
    source.loop = true;
    game.RunFrames(1);
    std::vector<std::function<void()>> changes{
        [&] { source.volume = 0.1f; }, [&] { source.pan = -1; },    [&] { source.Pause(); },
        [&] { source.Resume(); },      [&] { source.mute = true; }, [&] { source.mute = false; },
        [&] { source.Stop(); }};
    for (auto& change : changes) {
        change();
        game.RunFrames(1);
        // The wave is constant, so a difference between neighbours comes from the change. The
        // extra sample covers the seam to the frame before, where a jump would be.
        std::vector<float> heard = Heard(0, frame + 1);
        for (int i = 0; i < frame; ++i) ASSERT_LT(std::abs(heard[i + 1] - heard[i]), 0.01f);
    }
}

TEST_F(SoundTest, OneShotsPlayOverEachOther) {
    SoundClip* clip = MakeClip("Step.wav", 3 * frame, Constant(0.25f));
    auto& source = game.Make<SoundSource>();
    source.PlayOneShot(clip);
    game.RunFrames(1);
    source.PlayOneShot(clip, 0.5f);
    game.RunFrames(1);
    EXPECT_THAT(Heard(0), Each(FloatNear(0.375f, 1e-4f)));
    game.RunFrames(2);
    // The first shot ended with the third frame, while the second, begun a frame later, lasts to
    // the end of the fourth.
    EXPECT_THAT(Heard(0, frame / 2), Each(FloatNear(0.125f, 1e-4f)));
    game.RunFrames(2);
    EXPECT_THAT(Heard(0), Each(0));

    source.SetEnabled(false);
    source.PlayOneShot(clip);  // not later either
    source.SetEnabled(true);
    game.RunFrames(2);
    EXPECT_THAT(Heard(0), Each(0));
}

TEST_F(SoundTest, TheMostImportantAreHeard) {
    SoundClip* clip = MakeClip("Hum.wav", 44100, Constant(1.0f / 1024));
    for (int i = 0; i < 100; ++i) {
        SoundSource& source = Play(clip);
        source.priority = i % 2 ? 10 : 200;
        source.volume = i % 2 ? 1 : 0.5f;
    }
    game.RunFrames(2);
    // The mixer sounds 48 voices and a lower priority number wins, so 48 of the 50 loud sources
    // are heard. Once those stop, 48 of the 50 quiet ones give 48 * 0.5 = 24.
    EXPECT_THAT(Heard(0), Each(FloatNear(48.0f / 1024, 1e-5f)));
    for (SoundSource* source : Scenes::FindComponents<SoundSource>())
        if (source->priority == 10) source->Stop();
    game.RunFrames(3);
    EXPECT_THAT(Heard(0), Each(FloatNear(24.0f / 1024, 1e-5f)));
}

TEST_F(SoundTest, ABrokenFileIsReportedAndSilent) {
    game.WriteContent("Broken.ogg", "OggS and nothing else");
    auto* clip = Asset::Load<SoundClip>("Broken.ogg");
    game.ExpectError("Broken.ogg: this sound can't be played");
    SoundSource& source = Play(clip);
    game.RunFrames(2);
    // The broken clip still plays as silence of some length, so a game that waits for its end goes
    // on.
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_THAT(Heard(0), Each(0));
    game.RunSeconds(1);
    EXPECT_FALSE(source.IsPlaying());

    Play(MakeClip("Wild.wav", 44100, Constant(std::nanf(""))));
    game.RunFrames(1);
    EXPECT_THAT(Heard(0), Each(0));
}

// The device's thread pulls while the game plays on.
TEST(Mixer, GivesEveryVoiceBackToTheGame) {
    Mixer mixer;
    std::atomic<bool> isOver = false;
    std::thread device([&] {
        std::vector<float> buffer(512);
        while (!isOver) mixer.Render(buffer);
    });
    auto makeSamples = [](int length) {
        auto samples = std::make_shared<Samples>(1, 44100, length);
        std::ranges::fill(samples->values, 0.01f);
        return samples;
    };
    std::weak_ptr<Samples> last;
    std::vector<int> voices;
    for (int i = 0; i < 3000; ++i) {
        auto samples = makeSamples(i % 50 + 1);
        last = samples;
        if (int voice = mixer.Start(samples, 0, i % 3); voice != Mixer::none)
            voices.push_back(voice);
        for (int voice : voices)
            mixer.Change(voice, {1, 0.5f, static_cast<float>(i % 7 - 3)}, i % 2);
        if (voices.size() > 20) {
            i % 2 ? mixer.Stop(voices.front()) : mixer.LetEnd(voices.front());
            voices.erase(voices.begin());
        }
        mixer.Send();
    }
    for (int voice : voices) mixer.Stop(voice);
    // Finished voices come back to the game through Send, so it is called on until the samples are
    // gone or 20 seconds are over.
    auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!last.expired() && std::chrono::steady_clock::now() < limit) mixer.Send();
    // Expected and not asserted: an assertion would leave the test before join, and destroying a
    // std::thread that was not joined ends the program.
    EXPECT_TRUE(last.expired());
    isOver = true;
    device.join();
}

TEST(Mixer, ReadsOnlyFramesOfAStreamThatAreFilled) {
    Mixer mixer;
    auto ring = std::make_shared<Samples>(1, Mixer::rate, 8);
    ring->isRing = true;
    *ring->At(4) = std::nanf("");  // the game is about to write it
    mixer.Change(mixer.Start(ring, 0, false), {1, 1, 1}, false);
    mixer.Send();
    float heard = 0;
    // Both rounds ask for 10 frames. The first may take frames 0 to 3 and the second 4 and 5,
    // together 6. Reading past filled in the first would pick up the NaN in frame 4 and spoil the
    // sum. The sum is halved because both channels carry every frame.
    for (int filled : {4, 6}) {
        std::fill_n(ring->values.begin(), filled, 1.0f);
        ring->filled = filled;
        ring->isWhole = filled == 6;
        std::vector<float> stereo(2 * 10);
        mixer.Render(stereo);
        heard += std::accumulate(stereo.begin(), stereo.end(), 0.0f) / 2;
    }
    EXPECT_EQ(heard, 6);
}

TEST(SoundRecording, HasWhatWasHeard) {
    const std::string folder = testing::TempDir() + "/record" + std::to_string(getpid());
    Options options;
    options.script = folder + ".txt";
    // The temporary stream closes at the end of the statement, so the script is complete before
    // the game is made.
    std::ofstream(options.script) << "record " << folder << "/heard.wav\nwait 1 second";
    {
        TestGame game(options);
        game.WriteContent("tone.wav", SoundFileOf(44100, Constant(0.5f)));
        auto& source = game.Make<SoundSource>();
        source.SetClip(Asset::Load<SoundClip>("tone.wav"));
        source.Play();
        EXPECT_EQ(game.game.Run(), 0);
    }
    SoundFile file(folder + "/heard.wav");
    EXPECT_NEAR(static_cast<double>(file.Frames()), 44100, 2000);
    std::vector<float> heard(2 * 1000);
    file.Read(20000, 1000, heard.data());
    EXPECT_THAT(heard, Each(FloatNear(0.5f, 0.01f)));
}

TEST(SoundDevice, PullsTheMixer) {
    // Has to be set before SDL opens a device. The dummy driver needs no sound hardware.
    setenv("SDL_AUDIODRIVER", "dummy", true);
    TestGame game;
    Mixer mixer;
    SoundDevice device(mixer);
    ASSERT_TRUE(device.Keep());
    auto samples = std::make_shared<Samples>(1, Mixer::rate, 100);
    std::weak_ptr<Samples> played = samples;
    // Moved, so that the test keeps no share of the samples and played can tell when the mixer has
    // dropped them.
    mixer.LetEnd(mixer.Start(std::move(samples), 0, false));
    for (int i = 0; i < 500 && !played.expired(); ++i) {
        mixer.Send();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    EXPECT_TRUE(played.expired());
}
