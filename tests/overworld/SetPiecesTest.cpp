/*
 * Plays special scenes on tiny maps: a background tied to the player's height, an enemy with
 * changing pictures, particles that cling to the player, and trigger feedback. Each test draws a
 * map whose JSON carries the component under test, enters it, changes one input such as position,
 * switch or key, and runs frames before it looks at the result.
 */
#include <gtest/gtest.h>

#include <set>

#include "MapGame.h"
#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "database/records/TroopsDatabase.h"
#include "engine/input/Input.h"
#include "engine/picture/ParticleEmitter.h"
#include "engine/ui/Image.h"
#include "overworld/camera/CameraController.h"
#include "services/feedback/AdaptiveTriggerClipManager.h"

using namespace Plotwright;

TEST(SetPieces, WhatLiesBehindTheFallsMovesWithThePlayersHeight) {
    MapGame game;
    // The text closes the map's own settings and opens a second component, whose last brace it
    // leaves to Draw.
    game.Draw(101, {"@...", "....", "....", "....", "...."},
              R"("parallaxData": {"manualPositionOverride": true}}, "BloodFallsController":
              {"mapId": 101, "playerMinY": 1, "playerMaxY": 3, "bgMinY": -20, "bgMaxY": 20)");
    game.Enter(101);
    auto background = [&](int row) {
        game.Player().TeleportToPosition({0, row});
        game.RunFrames(1);
        return CameraController::Instance()->parallaxRenderer->Owner()->local.position.y;
    };
    // Row 0 of five is at y = 4, which is clamped to playerMaxY = 3 and so gives bgMaxY.
    EXPECT_EQ(background(0), 20) << "no higher than that";
    // Row 2 is at y = 2, halfway between 1 and 3, and so gives the middle of -20 and 20.
    EXPECT_NEAR(background(2), 0, 0.01);
    EXPECT_EQ(background(4), -20);
}

TEST(SetPieces, TheCrowTurnsItsHead) {
    MapGame game;
    game.Draw(101, {"@..."}, R"("disableDashing": false}, "DreamCrowController": {
        "mapId": 101, "vudadCrowEnemy": "Tallow rat", "startDelay": 6, "timeCurve": [[0, 0], [1, 1]],
        "crowSprites": ["art/icons/Bread.png", "art/icons/Cheese.png", "art/icons/Key.png"],
        "endGVRef": "Switches.firstLampBurns")");
    game.Enter(101);
    BattleSystem::BattleController::Instance()->StartBattle(
        TroopsDatabase::Instance()->GetElement(10), true, false);
    auto look = [] {
        const auto& elements = BattleSystem::BattleUIState::Instance()->troopDisplayElements;
        return elements[0]->battlerImage()->sprite->Name();
    };
    // Five seconds are less than the startDelay of 6, so the middle picture has to be there still.
    game.RunSeconds(5);
    EXPECT_EQ(look(), "Cheese") << "it looks ahead at first";
    std::set<std::string> looks;
    // Six seconds in steps of a tenth, short enough to catch each picture in passing. The set must
    // then hold all three.
    for (int i = 0; i < 60; ++i) {
        game.RunSeconds(0.1);
        looks.insert(look());
    }
    EXPECT_EQ(looks, (std::set<std::string>{"Bread", "Cheese", "Key"}));
    std::string error;
    GameVariableReference::FromName("Switches.firstLampBurns", error)
        .gameVariable()
        ->SetBoolValue(true, false);
    // The switch has to bring back the middle picture at once. The three seconds after that show
    // that the turning doesn't start again.
    game.RunSeconds(0.1);
    EXPECT_EQ(look(), "Cheese");
    game.RunSeconds(3);
    EXPECT_EQ(look(), "Cheese") << "it has died";
}

TEST(SetPieces, ParticlesFollowThePlayerUntilTheNextMap) {
    MapGame game;
    game.Draw(101, {"@..."});
    game.Draw(102, {"@..."});
    game.Enter(101);
    game.Load("Dust", R"([{"name": "Dust", "ParticleEmitter": {"sprite": "art/weather/Snow.png"},
                         "MapPlayerParticles": {}}])",
              engine::Scenes::Mode::Added);
    game.RunSeconds(0.5);
    // The player's object outlives the change of map, so this reference can still be used after
    // Go.
    engine::SceneObject& player = *game.Player().Owner();
    // The object was loaded at the top of its own scene. Finding it here means that it has become
    // a child of the player.
    ASSERT_TRUE(player.Find("Dust"));
    EXPECT_GT(player.Find("Dust")->GetComponent<engine::ParticleEmitter>()->Count(), 0);
    game.Go(102);
    EXPECT_FALSE(player.Find("Dust"));
}

TEST(SetPieces, AWheelieIsFeltWhileItIsHeld) {
    MapGame game;
    // Both vehicle references borrow the same global variable, so one value serves for the two
    // conditions.
    game.Draw(101, {"@..."}, R"("disableDashing": false}, "VyraTallowAdaptiveTriggerEffects": {
        "motorcycleMaps": [101], "wheelieClip": "feedback/Wheelie.json",
        "motorcycleGVRef": "Global.canSave", "bikeGVRef": "Global.canSave",
        "pauseMenuAccessGVRef": "Global.cannotPause")");
    game.Enter(101);
    const auto* clip = engine::Asset::Load<AdaptiveTriggerClip>("feedback/Wheelie.json");
    auto isFelt = [&] { return AdaptiveTriggerClipManager::Instance()->ClipIsPlaying(clip); };
    game.RunFrames(2);
    EXPECT_FALSE(isFelt());
    engine::Input::Current().Press("<Keyboard>/q");
    game.RunFrames(2);
    EXPECT_TRUE(isFelt());
    // A strength of 0 lets the key go, and the clip has to end with it.
    engine::Input::Current().Press("<Keyboard>/q", 0);
    game.RunFrames(2);
    EXPECT_FALSE(isFelt());
}
