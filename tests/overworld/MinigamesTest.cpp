/*
 * Tests the controllers of three minigames by running commands as a cutscene would and reading the
 * controllers' public fields. The fixture enters a small map, and the tests make a controller on
 * it, hand it the switches, clips or sprites it works with, and then alternate commands with
 * stretches of game time. The switches decide the mode: whether the cart race has begun, or which
 * set of clips the test of strength uses, so they must be set before the commands that depend on
 * them.
 */
#include <gtest/gtest.h>

#include "MapGame.h"
#include "commands/minigames/CartRaceController.h"
#include "commands/minigames/MuscleTestController.h"
#include "commands/minigames/RussianRouletteController.h"
#include "engine/kernel/SceneObject.h"

using namespace Plotwright;

namespace {

struct Minigames : testing::Test {
    Minigames() {
        game.Draw(101, {"..@.."});
        game.Enter(101);
    }
    // The text of a failed lookup is dropped here, so a mistyped switch name would show up later,
    // in the test that uses the reference.
    static GameVariableReference Switch(const std::string& name) {
        std::string error;
        return GameVariableReference::FromName("Switches." + name, error);
    }
    MapGame game;
};

}  // namespace

TEST_F(Minigames, TheCartsDriverLooksAhead) {
    auto& race = game.Make<CartRaceController>();
    race.mapId = 101;
    race.startRaceGVRef = Switch("firstLampBurns");
    // The command is always TurnLeft. Any other facing in the result is therefore the work of the
    // controller, which turns the driver right once the start switch is true on its map.
    auto facing = [&] {
        game.Run(R"({"SetMoveRoute": {"who": "Player", "moves": ["TurnLeft"]}})");
        game.RunFrames(3);
        return game.Player().eventBehaviour()->eventStateData().spriteInfo.rpgDir4();
    };
    EXPECT_EQ(facing(), RPGDir4::Left);
    Switch("firstLampBurns").gameVariable()->SetBoolValue(true, true);
    EXPECT_EQ(facing(), RPGDir4::Right);

    // Each pair of commands flips the expected side: right after the first, left after the second.
    game.Run(R"("CartInput", "CartMove")");
    EXPECT_TRUE(race.inputIsRight);
    game.RunSeconds(0.4);
    game.Run(R"("CartInput", "CartMove")");
    EXPECT_FALSE(race.inputIsRight);
    game.RunSeconds(0.4);
    // The second move came at 0.4 seconds, and this is 0.8. Half a second counted from the first
    // move would be over by now, so the move must have started the delay again, to end at about
    // 0.9.
    EXPECT_TRUE(race.stopAfterDelay) << "each move lets it roll on for half a second";
    game.RunSeconds(0.2);
    EXPECT_FALSE(race.stopAfterDelay);
}

TEST_F(Minigames, TheTestOfStrengthGetsHarder) {
    auto& test = game.Make<MuscleTestController>();
    auto make = [] { return engine::Ref<AdaptiveTriggerClip>(new AdaptiveTriggerClip); };
    test.lightClips = {make()};
    // The lists differ in length, one light clip and two heavy ones, so index 1 exists in the
    // heavy mode alone.
    test.heavyClips = {make(), make()};
    test.lightGVRef = Switch("firstLampBurns");
    test.heavyGVRef = Switch("secondLampIsOut");
    // Neither switch is true yet, so there is no list to choose from and the phase is reported in
    // the log.
    game.Run(R"("MuscleInput", {"SetMusclePhase": 1})");
    EXPECT_TRUE(game.log.Has("SetMuscleTestPhase: No mode gameVariable is true"));
    Switch("secondLampIsOut").gameVariable()->SetBoolValue(true, true);
    // Three phases pass but there are two clips; after phase 4 the second one is in use. Phase 0
    // then starts over with the first clip and the left side.
    game.Run(R"({"SetMusclePhase": 1}, {"SetMusclePhase": 2}, {"SetMusclePhase": 4})");
    EXPECT_EQ(test.curClip, test.heavyClips[1]);
    EXPECT_TRUE(test.inputIsRight);
    game.Run(R"({"SetMusclePhase": 0})");
    EXPECT_EQ(test.curClip, test.heavyClips[0]);
    EXPECT_FALSE(test.inputIsRight);
}

TEST_F(Minigames, TheTestOfStrengthShowsTheNextButton) {
    auto& test = game.Make<MuscleTestController>();
    test.lightGVRef = Switch("firstLampBurns");
    test.lightGVRef.gameVariable()->SetBoolValue(true, true);
    // Kept as references to the live renderers, so each comparison below reads the colour as the
    // controller last left it. The more opaque prompt is the button to press next.
    const auto& left = *(test.leftPrompt = &game.Make<engine::SpriteRenderer>());
    const auto& right = *(test.rightPrompt = &game.Make<engine::SpriteRenderer>());
    game.Run(R"({"SetMusclePhase": 0})");
    EXPECT_GT(left.color.a, right.color.a);
    game.Run(R"("MuscleInput")");
    EXPECT_GT(right.color.a, left.color.a);
    game.Run(R"({"SetMusclePhase": 4})");
    EXPECT_FALSE(left.IsActiveAndEnabled() || right.IsActiveAndEnabled());
}

TEST_F(Minigames, TheRoulettesIconBlinks) {
    auto& left = game.Make<engine::SpriteRenderer>();
    auto& right = game.Make<engine::SpriteRenderer>();
    auto* object = engine::SceneObject::Create("Roulette");
    // The object stays inactive until the map, the renderers and the sprites are in place, so that
    // whatever the controller does on being switched on finds them. Both icons must be hidden
    // right after that.
    object->SetActive(false);
    auto& roulette = *object->AddComponent<RussianRouletteController>();
    roulette.mapId2 = 101;
    roulette.leftIconSpriteRenderer = &left;
    roulette.rightIconSpriteRenderer = &right;
    for (int i = 0; i < 4; ++i) roulette.iconSprites.push_back(new engine::Sprite);
    object->SetActive(true);
    EXPECT_FALSE(left.IsEnabled() || right.IsEnabled());
    game.Run(R"({"Roulette": "RightTrigger"})");
    EXPECT_FALSE(left.IsEnabled());
    // A set, because it does not matter which of the two pictures comes first. Four looks half a
    // second apart must meet both sprites of the right side, 2 and 3, and neither of the others.
    std::set<engine::Sprite*> seen;
    for (int i = 0; i < 4; ++i) {
        game.RunSeconds(0.5);
        seen.insert(right.sprite);
    }
    EXPECT_EQ(seen, (std::set<engine::Sprite*>{roulette.iconSprites[2], roulette.iconSprites[3]}));
    game.Run(R"({"Roulette": "Reset"})");
    EXPECT_FALSE(right.IsEnabled());
}
