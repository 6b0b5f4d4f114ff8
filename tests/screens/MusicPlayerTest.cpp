/*
 * Opens the music player over a running map and checks winding, speed, touch actions and the
 * choice of tracks. The fixture builds on Menus, whose constructor has the game running before the
 * references here are taken. Hold keeps an action down for a number of frames, where Press gives
 * it a single one.
 */
#include "screens/music/MusicPlayerUIState.h"

#include "Menus.h"
#include "engine/sound/SoundSource.h"
#include "screens/touch/OnScreenButtonConditionalActionCollection.h"

using namespace Plotwright;

namespace {

struct MusicPlayer : Menus {
    MusicPlayerUIState& player = *MusicPlayerUIState::Instance();
    engine::SoundSource& source = *player.Owner()->GetComponent<engine::SoundSource>();
    std::vector<AddressableMusicCollection::MusicEntry>& tracks = player.collection->entries;

    MusicPlayer() {
        UIStateController::Instance()->SetUIState(&player, false, true);
        game.RunSeconds(1);
    }
    void Hold(const char* action, int frames) {
        engine::Input::Current().Press(action);
        game.RunFrames(frames);
        engine::Input::Current().Press(action, 0);
        game.RunFrames(1);
    }
};

}  // namespace

TEST_F(MusicPlayer, WindsOn) {
    Press("Player/Accept");
    ASSERT_TRUE(source.IsPlaying());
    const float before = source.Position();
    Hold("Player/Right", 120);
    // 120 frames of holding wind 20 seconds on, and a single frame back takes 5 off: 20 - 5 = 15.
    EXPECT_NEAR(source.Position() - before, 20, 0.1);
    Hold("Player/Left", 1);
    EXPECT_NEAR(source.Position() - before, 15, 0.1);
    EXPECT_TRUE(source.IsPlaying());

    Press("Player/Accept");
    EXPECT_FALSE(source.IsPlaying());
    const float paused = source.Position();
    Press("Player/Accept", 0);
    EXPECT_NEAR(source.Position(), paused, 0.1);
}

TEST_F(MusicPlayer, PlaysFaster) {
    Hold("Menu/MusicFaster", 120);
    EXPECT_FLOAT_EQ(source.pitch, 2.3f);
    Hold("Menu/MusicFaster", 120);
    // The second hold, as long as the first, ends at the limit of 3.
    EXPECT_FLOAT_EQ(source.pitch, 3);
}

TEST_F(MusicPlayer, HasTouchActionsOfItsOwn) {
    using Action = OnScreenButtonConditionalActionCollection::ConditionalAction;
    Action stopLooping;
    stopLooping.restrictToMusicPlayer = true;
    stopLooping.musicPlayerLoopState = Action::MusicPlayerLoopState::Looping;
    EXPECT_FALSE(stopLooping.IsPossible());
    Press("Menu/MusicLoop");
    EXPECT_TRUE(stopLooping.IsPossible());
    Press("Player/Back");
    EXPECT_FALSE(stopLooping.IsPossible());
}

TEST_F(MusicPlayer, LeavesOutWhatCannotBeHeard) {
    // Track 1 now asks for a string that is not set, and track 2 has no clip. Accept on either
    // starts nothing, so curTrack stays -1.
    tracks[1].requiredPersistentString = "heard by nobody";
    tracks[2].clip = nullptr;
    for (int i = 0; i < 2; ++i) {
        Press("Player/Down");
        Press("Player/Accept");
        EXPECT_EQ(player.curTrack(), -1);
    }
    Press("Player/Up");
    Press("Player/Up");
    Press("Player/Accept");
    // Jumps to just before the end of track 0, so that the next one starts by itself: 1 and 2 are
    // passed over and 3 plays.
    source.SetPosition(source.Clip()->Seconds() - 0.1f);
    game.RunSeconds(0.5);
    EXPECT_EQ(player.curTrack(), 3);
}
