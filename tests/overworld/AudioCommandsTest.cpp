/*
 * Checks the audio commands of a cutscene on a small map, from the command text to the pool
 * element that plays the sound. Run() executes the commands and lets a few frames pass, after
 * which the tests ask RPGAudioPool what is playing as music or as a sound effect. One test puts
 * music aside and takes it up again; the other places a sound in the world and listens to the
 * mixer's output.
 */
#include <gtest/gtest.h>

#include "MapGame.h"
#include "SoundFileOf.h"
#include "engine/sound/Sound.h"
#include "overworld/rpg/RPGAudioPool.h"

using namespace Plotwright;

namespace {

struct AudioCommands : testing::Test {
    AudioCommands() {
        // The signal is constant, so wherever the output is sampled, it is above zero exactly
        // while the sound can be heard.
        game.WriteContent("Audio/BGM/Road.ogg", SoundFileOf(441000, Constant(1)));
        game.WriteContent("Audio/BGM/Inn.ogg", SoundFileOf(441000, Constant(1)));
        game.Draw(101, {".@"});
        game.Enter(101);
    }
    void Run(const std::string& commands) {
        game.Run(commands);
        game.RunFrames(3);
    }
    static AudioPoolElement* Music() {
        // Null when no music plays, which is how the end of a fade shows.
        auto playing =
            RPGAudioPool::Instance()->GetAudioPoolElementsPlayingRPGSoundType(RPGSoundType::BGM);
        return playing.empty() ? nullptr : playing.front();
    }

    MapGame game;
};

}  // namespace

TEST_F(AudioCommands, PutMusicAsideAndGoOnWithIt) {
    Run(R"("SaveBGM", {"RPGPlayAudio": ["BGM", "Audio/BGM/Road.ogg", 0.5]})");
    // With nothing to save the command only logs; the one after it still runs and starts the
    // music.
    EXPECT_TRUE(game.log.Has("Save BGM failed. No AudioPoolElements playing as BGM"));
    game.RunSeconds(2);
    Run(R"("SaveBGM", {"RPGPlayAudio": ["BGM", "Audio/BGM/Inn.ogg"]})");
    EXPECT_EQ(Music()->audioSource->Clip()->Name(), "Inn");
    game.RunSeconds(1);
    Run(R"("ReplayBGM")");
    EXPECT_EQ(Music()->audioSource->Clip()->Name(), "Road");
    // Road goes on at the 2 seconds it had reached when it was put aside; the second of Inn does
    // not count. The tolerance covers the frames that Run() adds.
    EXPECT_NEAR(Music()->audioSource->Position(), 2, 0.2f);
    EXPECT_EQ(Music()->audioSource->volume, 1);
    Run(R"({"RPGFadeoutAudio": ["BGM", 0.5]})");
    game.RunSeconds(1);
    EXPECT_EQ(Music(), nullptr);
}

TEST_F(AudioCommands, LetASoundComeFromAPlace) {
    Run(R"({"RPGPlayAudio": {"soundType": "SE", "audioClip": "Audio/BGM/Inn.ogg",
                             "presetKey": "Near", "targetEventId": -1, "targetOffset": [0, 2]}})");
    auto sounds =
        RPGAudioPool::Instance()->GetAudioPoolElementsPlayingRPGSoundType(RPGSoundType::SE);
    ASSERT_EQ(sounds.size(), 1);
    EXPECT_EQ(sounds[0]->audioSource->spatialBlend, 1);
    // The target -1 is the player, and the two-part offset is added in the plane of the map.
    EXPECT_EQ(sounds[0]->Owner()->Position(),
              game.Player().Owner()->Position() + (engine::Vector3{0, 2, 0}));
    auto heard = [this] {
        // Takes the last of the copied samples, thus the latest.
        std::vector<float> last(100);
        game.game.sound->mixer.CopyOutput(0, last);
        return last.back();
    };
    EXPECT_GT(heard(), 0);
    sounds[0]->worldTransformOffset = {0, 9, 0};
    // The new offset reaches the output only as frames run.
    game.RunFrames(3);
    EXPECT_EQ(heard(), 0) << "nobody is so near";
    Run(R"({"RPGPlayAudio": {"soundType": "SE", "audioClip": "Audio/BGM/Inn.ogg", "presetKey": "Nera"}},
           "StopSE")");
    game.ExpectError("there is no 3D audio preset \"Nera\"");
    game.ExpectError("3d presetKey \"Nera\" could not be found");
    // The failed command before StopSE did not keep it from running.
    EXPECT_FALSE(sounds[0]->InPlayRoutine());
}
