/*
 * Runs event commands for pictures, screen tints and flashes on a small map and compares what is
 * then shown with what is saved. Commands are given as JSON, and most tests let time pass between
 * them to catch a transition half-way, after its end or after something newer has replaced it. A
 * tint lives in up to three places, namely the map's image, the battle's image and the savegame,
 * and the tests pin down which of them a command reaches before and during a battle.
 */
#include <gtest/gtest.h>

#include "battle/BattleController.h"
#include "database/assets/CachedAssetDatabase.h"
#include "database/records/TroopsDatabase.h"
#include "engine/kernel/Time.h"
#include "overworld/MapGame.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "screens/flashes/ScreenFlashController.h"
#include "screens/pictures/PictureUI.h"
#include "screens/pictures/ScreenTintController.h"

using namespace Plotwright;
using engine::Vector2;

namespace {

// Every test starts on the map 101 with one picture registered under the key "end". The keys are
// set up before the map is entered, so that commands can already find them.
struct Pictures : testing::Test {
    Pictures() {
        game.WriteContent("database/KeysOfTest.json", R"({"class": "CachedAssetDatabaseCollection",
            "PictureUISprite": {"end": "art/pictures/GameOver.png"}})");
        auto* keys = CachedAssetDatabase::Instance();
        keys->globalCachedAssets =
            engine::Asset::Load<CachedAssetDatabaseCollection>("database/KeysOfTest.json");
        // The lookup works on a dictionary made from the collection, so it has to be made again
        // after the collection was exchanged.
        keys->GenerateGlobalAssetsDictionary();
        game.Draw(101, {"A.@"});
        game.WriteEvent(101, "A", "");
        game.Enter(101);
    }
    static PictureElement& Picture(int number) {
        return *PictureUI::Instance()->GetPictureElement(number);
    }
    // The place on the screen's canvas, where y grows upwards. In the commands it grows downwards,
    // so the sign of y changes between the two.
    static Vector2 PlaceOf(int number) {
        return Picture(number).image->Rectangle().AnchoredPosition();
    }
    // From the back to the front.
    static std::vector<int> Shown() {
        std::vector<int> numbers;
        // The children are drawn in their order, so this order is what lies in front of what. The
        // number is read from the object's name behind a prefix of 17 characters, and a renamed
        // object would make this throw.
        for (const engine::SceneObject* object : PictureUI::Instance()->Owner()->Children())
            if (object->IsActive()) numbers.push_back(std::stoi(object->name.substr(17)));
        return numbers;
    }
    // Gives a copy of the tint in the savegame, which can differ from the one on the screen while
    // a transition or a battle goes on.
    static TintInfo Saved() {
        return RPGSavegameDataManager::Instance()->curRPGSavegameData().screenTintInfo;
    }

    MapGame game;
};

}  // namespace

// Numbers decide about the order, not the time of showing: 5, 2 and 9 are shown in this sequence
// and lie as 2, 5, 9.
TEST_F(Pictures, LieInTheOrderOfTheirNumbers) {
    game.Run(
        R"({"ShowPicture": {"pictureNumber": 5, "displayData": {"origin": "Center", "constantPos": [100, 50]}}},
        {"ShowPicture": {"pictureNumber": 2}}, {"ShowPicture": {"pictureNumber": 9}},
        {"RotatePicture": {"pictureNumber": 5, "rotationSpeed": 2}})");
    EXPECT_EQ(Shown(), (std::vector{2, 5, 9}));
    EXPECT_EQ(PlaceOf(5), (Vector2{100, -50}));
    engine::Time::SetScale(0.5f);  // it turns in real time
    game.RunSeconds(1);
    // The speed 2 makes 60 degrees in a real second. If the rotation followed the halved time
    // scale, it would be only about 30.
    EXPECT_NEAR(Picture(5).image->Owner()->local.rotation.ToEuler().z, 60, 2);

    // Showing a number again starts from a fresh picture, so the rotation is gone. Erasing a
    // number that isn't shown is logged and does no further harm to the list.
    game.Run(R"({"ShowPicture": {"pictureNumber": 5}}, {"ErasePicture": 2}, {"ErasePicture": 3})");
    EXPECT_TRUE(game.log.Has("Could not erase picture number 3"));
    EXPECT_EQ(Shown(), (std::vector{5, 9}));
    EXPECT_EQ(Picture(5).image->Owner()->local.rotation, engine::Quaternion());
}

TEST_F(Pictures, MoveUntilSomethingNewerHappensToThem) {
    // The beginning of a command that is left open inside displayData, so each use adds its own
    // target and the closing brackets.
    const std::string move =
        R"({"MovePicture": {"pictureNumber": 1, "transitionLength": 1, "displayData": {)";
    game.Run(R"({"ShowPicture": {"pictureNumber": 1}},)" + move +
             R"("origin": "Center", "constantPos": [60, 0], "alpha": 0}}})");
    game.RunSeconds(0.5);
    // Half of the second has passed, so everything is half-way: x at 30 of 60, the pivot at 0.25
    // between the corner's 0 and the centre's 0.5, and alpha at 0.5 between 1 and 0.
    EXPECT_NEAR(PlaceOf(1).x, 30, 2);
    EXPECT_NEAR(Picture(1).image->Rectangle().Pivot().x, 0.25f, 0.02f);
    EXPECT_NEAR(Picture(1).image->color.a, 0.5f, 0.03f);
    // This starts while the first move is still under way. The old one must end there, or it would
    // go on pulling the picture towards x = 60.
    game.Run(move + R"("origin": "Center", "constantPos": [0, 30]}}})");
    game.RunSeconds(1.1);
    EXPECT_EQ(PlaceOf(1), (Vector2{0, -30}));
    // The next picture is made of what the last one was.
    game.Run(move + R"("constantPos": [300, 300]}}},
        {"TintPicture": {"pictureNumber": 1, "tintInfo": {"red": 1}, "transitionLength": 1}},
        {"ErasePicture": 1}, {"ShowPicture": {"pictureNumber": 2}},
        {"TintPicture": {"pictureNumber": 2, "tintInfo": {"red": 1}, "transitionLength": 1}},
        {"TintPicture": {"pictureNumber": 2, "tintInfo": {"blue": 0.5}}})");
    game.RunSeconds(1.1);
    // The move to 300, 300 belonged to the erased picture 1 and must not carry its successor
    // along.
    EXPECT_EQ(PlaceOf(2), Vector2());
    // The instant blue replaces the red that was still coming, so nothing of the red may appear
    // even after its second is over.
    EXPECT_EQ(Picture(2).GetCurTintInfo(), TintInfo(0, 0, 0.5f, 0));
}

TEST_F(Pictures, AreSavedByTheirKeys) {
    game.Run(R"({"ShowPicture": {"pictureNumber": 3, "pictureGraphicCacheKey": "end", "displayData":
            {"constantPos": [7, 8], "scale": [2, 2, 1], "alpha": 0.5, "blendType": "Add"}}},
        {"TintPicture": {"pictureNumber": 3, "tintInfo": {"gray": 1}}},
        {"ShowPicture": {"pictureNumber": 4, "overridingPictureGraphic": "art/pictures/GameOver.png"}},
        {"TintScreen": {"tintInfo": {"blue": 0.25}}})");
    // Saving has to come before the unloading, which removes the pictures and the tint. Pulling
    // the data then builds them up again.
    game.Map().PushMapEventSaveData();
    MapLoadingManager::AllMapScenesUnloaded->Raise();
    EXPECT_EQ(Shown(), std::vector<int>());
    EXPECT_FALSE(ScreenTintController::Instance()->HasTint());
    game.Map().PullMapEventSaveData();
    // Picture 4 was given by a path and not by a key, so it doesn't come back.
    EXPECT_EQ(Shown(), std::vector{3});
    const PictureDisplayData data = Picture(3).GetCurDisplayData();
    // The size is that of the graphic, which shows that the key has led to the image again. The
    // scale is kept apart from it.
    EXPECT_EQ(Picture(3).image->Rectangle().Size(), Vector2(544, 416));
    EXPECT_EQ(data.constantPos, engine::Vector2Int(7, 8));
    EXPECT_EQ(data.scale.x, 2);
    EXPECT_EQ(data.alpha, 0.5f);
    EXPECT_EQ(data.blendType, BlendType::Add);
    // A picture's own tint is not part of what is restored, unlike the tint of the screen.
    EXPECT_EQ(Picture(3).GetCurTintInfo(), TintInfo::zero);
    EXPECT_TRUE(ScreenTintController::Instance()->HasTint());
}

TEST_F(Pictures, TheMapsTintGivesWayToAnotherScreen) {
    game.Run(R"({"TintScreen": {"tintInfo": {"blue": 0.25}}})");
    ScreenTintController& screen = *ScreenTintController::Instance();
    screen.UIFading(0.75f);
    // The map's tint keeps only the share that the other screen leaves: 1 - 0.75 = 0.25. It is
    // weakened but not removed, so HasTint stays true.
    EXPECT_EQ(screen.mapImage->material->GetFloat("_MasterControl"), 0.25f);
    EXPECT_TRUE(screen.HasTint());
}

TEST_F(Pictures, TheScreensTintIsSavedOnceItIsThere) {
    game.Run(
        R"({"TintScreen": {"tintInfo": {"red": -1}, "transitionLength": 1, "waitForCompletion": true}})");
    // After 0.9 of 1 second the tint is visible but not yet saved. It enters the savegame only
    // when the transition is complete, at 1.1 seconds in the next check.
    game.RunSeconds(0.9);
    EXPECT_EQ(Saved(), TintInfo::zero);
    game.RunSeconds(0.2);
    EXPECT_EQ(Saved(), TintInfo(-1, 0, 0, 0));
    // The later of two tints counts, whichever of them waits.
    game.Run(
        R"({"TintScreen": {"tintInfo": {"red": 1}, "transitionLength": 1, "waitForCompletion": true}})");
    game.Run(R"({"TintScreen": {"tintInfo": {"blue": 1}}})", false);
    // Waits beyond the end of the red transition, since its end is the moment at which it could
    // overwrite the blue.
    game.RunSeconds(1.1);
    EXPECT_EQ(Saved(), TintInfo(0, 0, 1, 0));
}

TEST_F(Pictures, ABattleTakesOverTheTintAndFlashesByItself) {
    game.Run(R"({"ShowPicture": {"pictureNumber": 1}}, {"TintScreen": {"tintInfo": {"blue": 0.25}}},
        {"Set": ["Switches.ratsAreNew", false]})");
    const auto& screen = *ScreenTintController::Instance();
    // Wraps the image for a moment, only to read the tint from its material.
    auto tintOf = [](engine::Image& image) { return PictureElement(image).GetCurTintInfo(); };
    BattleSystem::BattleController::Instance()->StartBattle(
        TroopsDatabase::Instance()->GetElement(FindRecordId(Table::Troops, "A rat")), true, false);
    game.RunSeconds(2);
    EXPECT_FALSE(screen.mapImage->IsEnabled());
    EXPECT_FALSE(PictureUI::Instance()->Owner()->IsActive());
    // The battle has an image of its own, which begins with the tint that the map had.
    EXPECT_EQ(tintOf(*screen.battleUITintImage), TintInfo(0, 0, 0.25f, 0));
    game.Run(R"({"TintScreen": {}}, {"FlashScreen": ["#ff0000", 0.5]})", false);
    game.RunSeconds(0.2);
    // A tint during the battle changes only the battle's image. The map and the savegame keep the
    // blue, so it is there again afterwards.
    EXPECT_EQ(tintOf(*screen.battleUITintImage), TintInfo::zero);
    EXPECT_EQ(tintOf(*screen.mapImage), TintInfo(0, 0, 0.25f, 0));
    EXPECT_EQ(Saved(), TintInfo(0, 0, 0.25f, 0));
    const SpriteImageFlash& flash = *ScreenFlashController::Instance()->battleFlash;
    EXPECT_GT(flash.GetColor().a, 0.5f);
}

TEST_F(Pictures, ATintThatIsOnItsWayWhenABattleBeginsArrivesOnTheMapToo) {
    auto& battle = *BattleSystem::BattleController::Instance();
    const auto& screen = *ScreenTintController::Instance();
    game.Run(R"({"Set": ["Switches.ratsAreNew", false]}, {"TintScreen": [{"red": -1}]},
        {"TintScreen": {"transitionLength": 1}})");
    battle.StartBattle(TroopsDatabase::Instance()->GetElement(FindRecordId(Table::Troops, "A rat")),
                       true, false);
    game.RunSeconds(2);
    // The images are to be compared during the battle, so a battle that hasn't begun would make
    // the rest worthless.
    ASSERT_TRUE(battle.InBattleSequence());
    // The red was there at once and was fading to nothing over a second when the battle began.
    // Both images have to reach the end of that.
    for (engine::Image* image : {screen.mapImage.Get(), screen.battleUITintImage.Get()})
        EXPECT_EQ(PictureElement(*image).GetCurTintInfo(), TintInfo::zero);
}

TEST_F(Pictures, ATintThatIsOnItsWayArrivesOnTheMapAlsoWhenTheBattleTints) {
    const auto& screen = *ScreenTintController::Instance();
    game.Run(R"({"Set": ["Switches.ratsAreNew", false]})");
    game.Run(R"({"TintScreen": [{"red": -1}, 5, true]})", false);
    BattleSystem::BattleController::Instance()->StartBattle(
        TroopsDatabase::Instance()->GetElement(FindRecordId(Table::Troops, "A rat")), true, false);
    game.RunSeconds(2);
    game.Run(R"({"TintScreen": {"tintInfo": {"blue": 1}}})", false);
    // The map's tint takes 5 seconds and the battle tints after 2 of them. Four more make 6, so
    // the first tint is complete, and it must have gone to the map and the savegame without
    // touching the battle's blue.
    game.RunSeconds(4);
    EXPECT_EQ(PictureElement(*screen.battleUITintImage).GetCurTintInfo(), TintInfo(0, 0, 1, 0));
    EXPECT_EQ(PictureElement(*screen.mapImage).GetCurTintInfo(), TintInfo(-1, 0, 0, 0));
    EXPECT_EQ(Saved(), TintInfo(-1, 0, 0, 0));
}

TEST_F(Pictures, AMissingOneIsReportedWithItsPlace) {
    game.Run(
        R"({"ShowPicture": {"pictureGraphicCacheKey": "ende"}}, {"LetterboxArtOverride": "Lamps on"})");
    // Each mistake is reported twice: once with the file and line of the command, and once by the
    // part that looks for the picture or the letterbox art and finds none.
    game.ExpectError("Graph1.json:1: database/CachedAssets.json has no picture \"ende\"");
    game.ExpectError("There is no picture of the key ende");
    game.ExpectError("Graph1.json:1: no file of letterbox/ has the identifier \"Lamps on\"");
    game.ExpectError("No letterbox art preset exists with identifier 'Lamps on'");
}
