/*
 * Takes the save helper through new games, saves and loads, and checks which music it remembers.
 * The fixture writes small sound files, starts a new game and gives each test the shared helper. A
 * test stores clips or names through the helper, then runs some frames, since a clip is not there
 * at once, and compares clips by name.
 */
#include "overworld/rpg/RURUrezaSaveHelper.h"

#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "SoundFileOf.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/sound/SoundSource.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct SaveHelper : testing::Test {
    SaveHelper() {
        for (const char* name : {"BGM/Road", "BGM/Inn", "ME/Won"})
            game.WriteContent(std::string("Audio/") + name + ".ogg",
                              SoundFileOf(44100, Constant(1)));
        game.RunFrames(2);
        SavegameDataManager::Instance()->PrepareNewGame();
    }
    static std::string NameOf(const SoundClip* clip) { return clip ? clip->Name() : "none"; }
    SoundSource& Playing(const std::string& name) {
        auto& source = game.Make<SoundSource>();
        source.SetClip(Asset::Load<SoundClip>("Audio/BGM/" + name + ".ogg"));
        return source;
    }

    GameWithManagers game;
    RURUrezaSaveHelper* helper = RURUrezaSaveHelper::Instance();
};

}  // namespace

TEST_F(SaveHelper, KeepsTheMusicThatWasPutAside) {
    SoundSource& road = Playing("Road");
    road.SetPositionInSamples(12345);
    helper->SaveBGM(road);
    EXPECT_TRUE(helper->bgmClipIsLoading());
    // This second request comes while Road is still loading. The later one has to win, whichever
    // load ends last.
    helper->SaveBGM(Playing("Inn"));  // before the first one is there
    game.RunFrames(5);
    EXPECT_EQ(NameOf(helper->savedBGMClip()), "Inn");

    helper->SaveBGM(road);
    game.RunFrames(5);
    EXPECT_EQ(helper->savedBGMPosGVRef.gameVariable()->numValue(), 12345);
    SavegameDataManager::Instance()->PrepareNewGame();
    game.RunFrames(5);
    EXPECT_EQ(NameOf(helper->savedBGMClip()), "none");
}

TEST_F(SaveHelper, ALoadedGameHasItsBattleMusic) {
    auto* saves = SavegameDataManager::Instance();
    // The braces give the volume first and the pan last, as the checks after loading show.
    helper->SetBattleBGM(Asset::Load<SoundClip>("Audio/BGM/Inn.ogg"), {0.5f, 2, -1});
    helper->SetBattleEndME(Asset::Load<SoundClip>("Audio/ME/Won.ogg"), {});
    saves->SaveData(0);
    game.RunSeconds(3);
    saves->PrepareNewGame();
    game.RunFrames(5);
    // The new game has to put Battle in place of Inn. Otherwise the Inn found after loading could
    // simply be left over.
    EXPECT_EQ(NameOf(helper->battleBGMClip()), "Battle");
    saves->PrepareLoadedGame(0);
    game.RunFrames(5);
    EXPECT_EQ(NameOf(helper->battleBGMClip()), "Inn");
    EXPECT_EQ(NameOf(helper->battleEndMEClip()), "Won");
    EXPECT_EQ(helper->GetBattleAudioSettings(true).volume, 0.5f);
    EXPECT_EQ(helper->GetBattleAudioSettings(true).pan, -1);
}

TEST_F(SaveHelper, ReportsWhatItCannotFind) {
    helper->stepsGVRef = {};
    helper->IncrementStepCount();
    game.ExpectError(
        "GameVariableReference \"StepCount\" lookup failed. Referenced GameVariable is null. Could "
        "not add a step to step count.");
    // Only the name is changed, so it is loading the save that makes the helper look for a file
    // which the fixture never wrote.
    helper->battleBGMNameGVRef.gameVariable()->SetStringValue("Gone", true);
    SavegameDataManager::Instance()->SaveData(0);
    game.RunSeconds(3);
    SavegameDataManager::Instance()->PrepareLoadedGame(0);
    game.RunFrames(5);
    game.ExpectError("Unable to load audioClip for battleBGM at path: \"Audio/BGM/Gone.ogg\"");
    // A failed load has to end the waiting too, or whoever waits for this flag would wait forever.
    EXPECT_FALSE(helper->battleBGMClipIsLoading());
}
