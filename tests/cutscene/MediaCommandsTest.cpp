// The commands for sounds, pictures and what is felt.

#include <gtest/gtest.h>

#include "CutsceneGame.h"
#include "SoundFileOf.h"
#include "engine/picture/SpriteRenderer.h"
#include "services/audio/AudioLibrary.h"
#include "services/audio/AudioPool.h"
#include "services/feedback/LightbarManager.h"

using namespace Plotwright;

namespace {

// The pool has room for a single sound, so one playing sound is enough to use it up. The sound
// file is written before the scene is loaded, because the library in that scene names it.
struct MediaCommands : testing::Test {
    MediaCommands() {
        game.WriteContent("Step.wav", SoundFileOf(4410, Constant(0.5f)));  // 6 frames
        game.Load("Sounds", R"([{"AudioPool": {"maxPoolSize": 1}}, {"AudioLibrary": {"data": {
            "Step": {"subclips": ["Step.wav"]}}}}])",
                  engine::Scenes::Mode::Added);
        pool = AudioPool::Instance();
    }
    // Runs the command for some frames, and gives when it came to its end.
    std::string Play(const std::string& command, int frames = 20) {
        // The command stands between an entry and a note, so "end" enters the diary in the frame
        // in which the command lets go. An empty result means that it was still waiting after the
        // given frames.
        CutsceneParser& parser = game.Add(
            "Event", R"(["EntryCommand", )" + command + R"(, {"Note": {"text": "end"}}])");
        game.Begin(parser);
        game.RunFrames(frames);
        return game.TakeDiary();
    }

    CutsceneGame game;
    AudioPool* pool;
};

}  // namespace

TEST_F(MediaCommands, ASoundIsWaitedForIfItIsTo) {
    // The 20 frames that Play runs by default also let the short sound finish, which frees the
    // only pool element for the next command.
    EXPECT_EQ(Play(R"({"Audio2DPlay": {"presetKey": "Step"}})"), "end@0 ");
    EXPECT_EQ(Play(R"({"Audio2DPlay": {"presetKey": "Step", "waitForAudioEnd": true}})"),
              "end@9 ");
    // The key is misspelt on purpose. A command that gets no sound must go on at once even if told
    // to wait, or the cutscene would hang.
    EXPECT_EQ(Play(R"({"Audio2DPlay": {"presetKey": "Stepp", "waitForAudioEnd": true}})"),
              "end@0 ");
    game.ExpectError("The audio library has no sound \"Stepp\"");
    game.ExpectError("Check that the preset exists in the AudioLibrary");

    // Without room for it there is nothing to wait for.
    pool->Play(AudioLibrary::Instance()->GetPreset("Step"), true);
    // The sound started just before holds the only element, so the command gets none and ends in
    // frame 0.
    EXPECT_EQ(Play(R"({"Audio2DPlay": {"presetKey": "Step", "waitForAudioEnd": true}})"),
              "end@0 ");
    game.ExpectError("maximum pool size of 1 ");
}

TEST_F(MediaCommands, AWaitEndsThoughItsElementPlaysSomethingElse) {
    // A looping sound does not end by itself, so the diary is still empty after 20 frames.
    EXPECT_EQ(Play(R"({"Audio2DPlayCommand":
                       {"presetKey": "Step", "loop": true, "waitForAudioEnd": true}})"),
              "");
    // Stopping and replaying happen without a frame between them. When the command looks next, the
    // pool's only element is busy again, so asking merely whether it plays would keep the command
    // waiting for a sound that isn't its own.
    pool->StopAllAudioPoolElements();
    pool->Play(AudioLibrary::Instance()->GetPreset("Step"), true);
    game.RunFrames(2);
    EXPECT_EQ(game.TakeDiary(), "end@1 ");

    // The clip waited for is the one that the test itself started above, and it still loops. The
    // wait lasts until the pool is stopped.
    EXPECT_EQ(Play(R"({"WaitForAudio": {"waitForAudioClip": "Step.wav"}})"), "");
    pool->StopAllAudioPoolElements();
    game.RunFrames(2);
    EXPECT_EQ(game.TakeDiary(), "end@1 ");
    // No audio source is named here, so there is nothing to wait for and the command ends at once.
    EXPECT_EQ(Play(R"({"WaitForAudio": {"waitType": "AudioSource"}})"), "end@0 ");
}

TEST_F(MediaCommands, ASpriteKeepsWhatIsNotSet) {
    auto& picture = game.Make<engine::SpriteRenderer>("Lamp");
    picture.color = {1, 0, 0, 1};
    // The new color differs from the old one in both parts, but only the alpha may change: red
    // stays and 1 becomes 0.5.
    Play(R"({"SetSprite": {
        "targetSpriteRenderers": ["Lamp"], "setColorAlpha": true, "newColor": [0, 1, 0, 0.5]}})");
    EXPECT_EQ(picture.color, (engine::Color{1, 0, 0, 0.5f}));
    // Now only the RGB part counts. The alpha stays at the 0.5 of the command before, although the
    // new color says 1.
    Play(R"({"SetSprite": {
        "targetSpriteRenderers": ["Lamp"], "setColorRGB": true, "newColor": [0, 1, 0, 1]}})");
    EXPECT_EQ(picture.color, (engine::Color{0, 1, 0, 0.5f}));
}

TEST_F(MediaCommands, TheLightBarIsPausedAndGoesOn) {
    // This has to come before the scene with the LightbarManager is loaded, as it checks the error
    // for a missing instance.
    Play(R"({"Lightbar": {"mode": "SetBaseColor"}})");
    game.ExpectError("LightbarCommand cannot run without an instance of LightbarManager");
    game.Load("Light", R"([{"LightbarManager": {}}, {"HapticsWrapper": {}},
                           {"RPGUserSettingsDataManager": {"enabled": false}}])",
              engine::Scenes::Mode::Added);
    auto& lightbar = *LightbarManager::Instance();
    Play(R"({"Lightbar": {"mode": "PauseLightbarPlayback"}})");
    EXPECT_FALSE(lightbar.IsEnabled());
    Play(R"({"Lightbar": {"mode": "ResumeLightbarPlayback"}})");
    EXPECT_TRUE(lightbar.IsEnabled());
    Play(R"({"Lightbar": {"mode": "SetBaseColor", "baseColor": [0, 1, 0, 1]}})");
    EXPECT_EQ(lightbar.baseColor(), (engine::Color{0, 1, 0, 1}));
}
