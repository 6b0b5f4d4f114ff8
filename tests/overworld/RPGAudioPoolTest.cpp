/*
 * Tests the pool that plays the game's sounds, sorted into the types BGM, BGS, ME and SE. Playing
 * a sound hands out a pool element, and the tests watch that element's volume, position and clip
 * while game time runs. The types follow different rules: BGM keeps to one piece at a time and
 * gives way to an ME, while SE may overlap until the pool is full and the oldest is taken over.
 * Many checks depend on time already spent, so the waits in a test have to be read as a running
 * sum.
 */
#include "overworld/rpg/RPGAudioPool.h"

#include <gmock/gmock.h>

#include "GameWithManagers.h"
#include "SoundFileOf.h"
#include "database/assets/SoundEffect.h"
#include "engine/kernel/Time.h"

using namespace engine;
using namespace Plotwright;
using enum RPGSoundType;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct RPGAudioPoolTest : testing::Test {
    RPGAudioPoolTest() {
        game.RunSeconds(0.5);  // the first scene mutes the cursor
        pool = RPGAudioPool::Instance();
    }
    SoundClip* Clip(const std::string& name, int samples) {
        game.WriteContent(name, SoundFileOf(samples, Constant(1)));
        return Asset::Load<SoundClip>(name);
    }
    auto Playing(RPGSoundType type) { return pool->GetAudioPoolElementsPlayingRPGSoundType(type); }
    static float Volume(const AudioPoolElement* element) { return element->audioSource->volume; }

    // Must stay ahead of the clips: their initialisers call Clip, which writes through the game,
    // and members are initialised in the order in which they are declared.
    GameWithManagers game;
    RPGAudioPool* pool;
    // The counts make ten seconds each of theme and march and two of fanfare, at 44100 samples a
    // second.
    SoundClip* theme = Clip("Theme.wav", 44100 * 10);
    SoundClip* march = Clip("March.wav", 44100 * 10);
    SoundClip* fanfare = Clip("Fanfare.wav", 44100 * 2);
};

}  // namespace

TEST_F(RPGAudioPoolTest, MusicThatPlaysGoesOn) {
    // Starts out true so that the first check shows that Play has written to it.
    bool alreadyPlaying = true;
    AudioPoolElement* music = pool->Play(theme, BGM, alreadyPlaying, 0.5f);
    EXPECT_FALSE(alreadyPlaying);
    game.RunSeconds(1);
    EXPECT_EQ(pool->Play(theme, BGM, alreadyPlaying, 0.8f), music);
    EXPECT_TRUE(alreadyPlaying);
    EXPECT_EQ(Volume(music), 0.8f);
    // The second of play is still counted, so asking again changed the volume but did not start
    // the piece over.
    EXPECT_GT(music->audioSource->Position(), 0.9f);

    // Asked for again while it fades, it goes on fading.
    pool->FadeoutRPGSoundType(BGM, 1);
    game.RunSeconds(0.2);
    EXPECT_EQ(pool->Play(theme, BGM), music);
    // 1.2 seconds after a fade of one second began. A request that cancelled the fade would leave
    // the music playing here.
    game.RunSeconds(1);
    EXPECT_THAT(Playing(BGM), IsEmpty());

    // Another piece, or the same at another pitch, takes its place.
    for (auto [clip, pitch] : {std::pair(theme, 1.f), {march, 1.f}, {march, 1.5f}}) {
        // The theme has faded out, so it counts as new. In the last round the clip stays the same
        // and the pitch alone makes it another piece.
        pool->Play(clip, BGM, alreadyPlaying, 1, pitch);
        EXPECT_FALSE(alreadyPlaying);
        game.RunFrames(3);
        ASSERT_EQ(Playing(BGM).size(), 1);
        EXPECT_EQ(Playing(BGM)[0]->audioSource->Clip(), clip);
    }
    pool->Play(theme, BGS);
    // Playing nothing as BGM stops the BGM and leaves the BGS alone. The cast chooses the
    // overload, as a bare nullptr would fit both a clip and a sound effect.
    pool->Play(static_cast<SoundEffect*>(nullptr), BGM);
    EXPECT_THAT(Playing(BGM), IsEmpty());
    EXPECT_EQ(Playing(BGS).size(), 1);
}

TEST_F(RPGAudioPoolTest, MusicMakesRoomForAShortPiece) {
    AudioPoolElement* music = pool->Play(theme, BGM);
    game.RunSeconds(0.5);
    pool->Play(fanfare, ME);
    game.RunSeconds(0.5);
    // Half a second into a fade that takes one second, so the volume is halfway down from 1. At
    // 1.2 seconds it is 0.
    EXPECT_NEAR(Volume(music), 0.5f, 0.05f);
    game.RunSeconds(0.7);
    EXPECT_EQ(Volume(music), 0);

    // Asked for while the fanfare still plays. The element is handed out at once but waits at
    // position 0 until the ME is over.
    AudioPoolElement* next = pool->Play(march, BGM);
    game.RunSeconds(0.5);
    EXPECT_EQ(next->audioSource->Position(), 0);
    game.RunSeconds(0.5);
    // 0.5 + 0.7 + 0.5 + 0.5 = 2.2 seconds, just past the fanfare's two. From here the new music
    // may start and rise to its full volume.
    EXPECT_FALSE(pool->playingME());
    game.RunSeconds(1.2);
    EXPECT_GT(next->audioSource->Position(), 0.5f);
    EXPECT_EQ(Volume(next), 1);
}

TEST_F(RPGAudioPoolTest, TheOldestSoundMakesRoom) {
    AudioPoolElement* music = pool->Play(theme, BGM);
    AudioPoolElement* first = pool->Play(fanfare, SE);
    // Elements are used again, so the pointer alone cannot tell whether this one still plays the
    // first sound. The number changes whenever an element is handed out anew.
    const int number = first->handOutNumber;
    // With the first sound this asks for one more than the pool's size, besides the music. Every
    // request must still get an element.
    for (int i = 0; i < pool->maxPoolSize; ++i) EXPECT_TRUE(pool->Play(fanfare, SE));
    EXPECT_NE(first->handOutNumber, number);
    // The music is older than any of the sounds and yet is not the one to make room.
    EXPECT_THAT(Playing(BGM), ElementsAre(music));
    EXPECT_TRUE(pool->Play(theme, BGS));
}

TEST_F(RPGAudioPoolTest, PlaysTheSoundsOfMenus) {
    auto& effect = *new SoundEffect;
    effect.audioClip = fanfare;
    // Volume and pitch are percentages: 50 becomes 0.5 and 150 becomes 1.5 on the audio source.
    effect.volume = 50;
    effect.pitch = 150;
    AudioPoolElement* first = pool->Play(&effect, SE);
    // Unlike music, the same effect played twice gets two elements.
    EXPECT_NE(first, pool->Play(&effect, SE));
    EXPECT_EQ(Volume(first), 0.5f);
    EXPECT_EQ(first->audioSource->pitch, 1.5f);
    pool->StopRPGSoundType(SE);

    AudioPoolElement* buzzer = pool->PlaySoundEffect(SoundEffectKey::Buzzer);
    EXPECT_EQ(buzzer->audioSource->group.Get(), AudioManager::Instance()->sfxMixerGroup.Get());
    pool->StopAllRPGSoundTypes();

    // With the clock stopped, the sound is silent right after the scene change and yet heard 0.3
    // seconds later. The mute must therefore run on time that ignores the scale.
    Time::SetScale(0);
    game.Load("Next", "[]");
    pool->PlaySelectedSound();  // chosen by the screen, not by the player
    EXPECT_THAT(Playing(SE), IsEmpty());
    game.RunSeconds(0.3);
    pool->PlaySelectedSound();
    EXPECT_EQ(Playing(SE).size(), 1);
}
