/*
 * Checks how the audio manager turns volumes from 0 to 1 into the mixer's decibels and how it
 * fades the master groups. The fixture copies the game's mixer files into the test's content and
 * then loads a scene with the manager, whose master music volume is 0.8. The tests change volumes,
 * let frames pass and read the mixer's parameters back as normalized values.
 */
#include "services/audio/AudioManager.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "Folders.h"
#include "TestGame.h"

using namespace engine;
using Plotwright::AudioManager;

namespace {

// The game's own mixer, at a frame rate of choice.
struct AudioGame : TestGame {
    explicit AudioGame(double frameTime = 1.0 / 60) : TestGame(WithFrameTime(frameTime)) {
        std::filesystem::create_directories(game.options.content + "/sound");
        std::filesystem::copy(tests::ContentFolder() / "sound/mixer",
                              game.options.content + "/sound/mixer");
        Load("Audio", R"([{"name": "Root", "GameManagementController": {}, "children": [
            {"name": "Audio", "AudioManager": {
                "audioMixer": "sound/mixer/Groups.json",
                "musicMixerGroup": "sound/mixer/Music.json", "masterMusicVolume": 0.8}}]}])");
        audio = AudioManager::Instance();
    }
    static Options WithFrameTime(double frameTime) {
        Options options;
        options.frameTime = frameTime;
        return options;
    }
    float Music() { return audio->GetVolumeParameterNormalized("masterMusicVolume"); }
    float SFX() { return audio->GetVolumeParameterNormalized("masterSFXVolume"); }

    AudioManager* audio;
};

}  // namespace

TEST(AudioManager, ConvertsVolumesToDecibels) {
    AudioGame game;
    struct Case {
        float volume, decibels, readBack;
    };
    // Zero gives the floor of -80 dB, as its logarithm would be infinite. 0.5 gives 20 *
    // log10(0.5) = -6.0206, and 1.4 is capped at 1, which is 0 dB.
    for (Case c : {Case{0, -80, 0}, Case{0.5f, -6.0206f, 0.5f}, Case{1.4f, 0, 1}}) {
        game.audio->SetUserVolume_SFX(c.volume);
        EXPECT_NEAR(*game.audio->audioMixer->GetParameter("userSFXVolume"), c.decibels, 1e-4f);
        EXPECT_FLOAT_EQ(game.audio->GetUserVolume_SFX(), c.readBack);
    }
    game.audio->audioMixer->SetParameter("userMusicVolume", -70);
    // -70 dB would be about 0.0003, but so quiet a level reads back as plain 0.
    EXPECT_EQ(game.audio->GetUserVolume_Music(), 0);

    game.audio->SetVolumeParameterNormalized("lost", 1);
    game.ExpectError(
        "Failed to set normalized volume parameter in AudioMixer. The given parameter "
        "could not be found in the AudioMixer: lost");
    EXPECT_EQ(game.audio->GetVolumeParameterNormalized("lost"), 0);
    game.ExpectError("Failed to get normalized volume parameter from AudioMixer.");
}

TEST(AudioManager, FadesTheChosenGroupsWhileTheGameStandsStill) {
    AudioGame game;
    EXPECT_FLOAT_EQ(game.Music(), 0.8f);
    EXPECT_FLOAT_EQ(game.SFX(), 1);
    Time::SetScale(0);
    // Fades out the music alone. The negative duration gives a speed of 1 per second, so 0.8 falls
    // to 0.3 in half a second.
    game.audio->FadeMasterAudioGroups(false, true, false, false, -1);
    game.RunSeconds(0.5);
    EXPECT_NEAR(game.Music(), 0.3f, 0.02f);
    EXPECT_FLOAT_EQ(game.SFX(), 1);

    // Another fade goes on from there.
    game.audio->FadeMasterAudioGroupsToTargetVolume(0.6f, -5, true, true, true);
    game.RunSeconds(0.1);
    // The music rises from 0.3 at the same speed and is at 0.4 after 0.1 seconds, while the
    // effects come down from 1 to 0.6.
    EXPECT_NEAR(game.Music(), 0.4f, 0.02f);
    game.RunSeconds(0.4);
    EXPECT_FLOAT_EQ(game.Music(), 0.6f);
    EXPECT_FLOAT_EQ(game.SFX(), 0.6f);

    game.audio->SetMasterAudioGroupsInstant(false, true, true, false);
    EXPECT_EQ(game.Music(), 0);
    EXPECT_EQ(game.SFX(), 0);
}

TEST(AudioManager, FadesInFromSilenceHoweverSlowly) {
    for (double frameTime : {1.0 / 60, 1.0 / 4000}) {
        AudioGame game(frameTime);
        game.audio->SetMasterAudioGroupsInstant(false, true, true, true);
        // The duration is for the way from 0 to 1 and takes 4000 frames at both frame rates, so a
        // frame adds 0.00025. That is under -70 dB, which reads back as 0: a fade that went on
        // from the value read back would stay silent.
        game.audio->FadeMasterAudioGroups(true, true, true, true, frameTime * 4000);
        game.RunFrames(2000);
        // Half the duration gives 0.5, not half of 0.8; the music reaches its 0.8 after about 3200
        // frames and stays there.
        EXPECT_NEAR(game.Music(), 0.5f, 0.01f);
        game.RunFrames(2001);
        EXPECT_FLOAT_EQ(game.Music(), 0.8f);
        EXPECT_FLOAT_EQ(game.SFX(), 1);
    }
}
