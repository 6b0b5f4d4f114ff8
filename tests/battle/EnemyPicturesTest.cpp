/*
 * Plays the motions of an enemy's picture on the real battle screen and checks that place, width
 * and opacity return to what they were. One battle serves the whole test, so each motion must have
 * ended before the next begins.
 */
#include <gtest/gtest.h>

#include "battle/Fight.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "engine/ui/Image.h"

using namespace tests;
using BattleSystem::BattleUIState;

// Whatever moves them, they end where they began.
TEST(EnemyPictures, ComeSwayBlinkAndComeToRest) {
    Fight fight;
    // Fight has made itself the stage in its constructor; the screen must take over before the
    // battle starts.
    BattleSystem::BattleStage::SetCurrent(BattleUIState::Instance());
    fight.Start();
    while (!fight.battle.allowInput) fight.RunFrames(1);
    auto& element = *BattleUIState::Instance()->troopDisplayElements[0];
    const engine::Image& picture = *element.battlerImage();
    // A copy, taken once input is allowed, whereas place below is a reference and follows the
    // motion.
    const engine::Vector3 rest = element.Owner()->local.position;
    for (int type = 0; type <= 5; ++type) {
        element.AppearMotion(type);
        const engine::Placement& place = element.Owner()->local;
        EXPECT_TRUE(place.position != rest || place.scale.x != 1) << type;
        fight.RunSeconds(2);
        EXPECT_EQ(place.position, rest) << type;
        EXPECT_EQ(place.scale.x, 1) << type;
    }
    element.AppearMotion(7);
    fight.ExpectError("appear motion on enemy, but value 7 is not expected");

    element.PlayDamageFlash(false);
    fight.RunFrames(3);
    EXPECT_LT(picture.tint.a, 1);
    element.PlayDamageFlash(true);
    fight.RunFrames(9);
    EXPECT_EQ(picture.tint.a, 1);

    element.StanbyMotion(1);
    fight.RunSeconds(1);
    // Ending the battle in the middle of the swaying must bring the picture back as well.
    fight.battle.Abort();
    fight.RunSeconds(4);
    EXPECT_EQ(element.Owner()->local.position, rest);
}
