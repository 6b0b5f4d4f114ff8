// Buttons that the player presses while a skill goes on.

#include <gtest/gtest.h>

#include "battle/Fight.h"
#include "battle/TimedHitsHandler.h"
#include "engine/input/Input.h"

using namespace tests;
using BattleSystem::HitResult;
using BattleSystem::TimedHitsHandler;

namespace {

// Of a press in this frame after the waiting for it began, and of another one right after it.
HitResult ResultOfPress(int frame) {
    // A new game for each call, so that no result is left over from the press before.
    GameWithManagers game;
    TimedHitsHandler& hits = *TimedHitsHandler::Instance();
    hits.useGradedTiming = false;
    TimedHitConfig config;
    config.startFrameTiming = 30;
    config.hitFrameTiming = 60;
    hits.InitiateTimedHitSequence(config, {});
    while (hits.sequenceState() != TimedHitsHandler::SequenceState::WaitingForHit)
        game.RunFrames(1);
    // The press is seen by the next frame that runs: for 30, 29 frames pass first and the
    // thirtieth sees it.
    game.RunFrames(frame - 1);
    engine::Input::Current().Press("Accept");
    game.RunFrames(2);
    engine::Input::Current().Press("Accept");
    // Long enough for the sequence to run out, so that the result is settled before it is read.
    game.RunSeconds(2);
    return hits.LastHitResult;
}

}  // namespace

// There are 30 frames between start and hit, and presses from 30 to 32 count. After a press at 29
// the second one comes at 31, inside that span, and it is still a miss: the first press decides.
TEST(TimedHits, WantThePressInTheRightMoment) {
    EXPECT_EQ(ResultOfPress(29), HitResult::Miss);
    EXPECT_EQ(ResultOfPress(30), HitResult::Good);
    EXPECT_EQ(ResultOfPress(32), HitResult::Good);
    EXPECT_EQ(ResultOfPress(33), HitResult::Miss);
}

// Nobody presses here. The fight has to reach its end all the same, without waiting for a press,
// and leave a miss behind.
TEST(TimedHits, CountAsMissedWithoutAnAnimation) {
    Fight fight;
    fight.Define<SkillsDatabase>(1, R"({"scope": "OneEnemy", "usesTimedHits": true, "damageData":
        {"damageType": "HPDamage", "expression": "100"}})");
    fight.Start();
    EXPECT_TRUE(fight.RunToEnd());
    EXPECT_EQ(TimedHitsHandler::Instance()->LastHitResult, HitResult::Miss);
}

// Skill 5 opens, 6 and 7 belong to single buttons, and 8 to the sequence Up, Left. Their damages
// of 1, 2, 4 and 8 let the sum show what was added.
TEST(Combos, AddASkillForEachPressAndOneForASequence) {
    Fight fight;
    const std::string damage = R"("scope": "OneEnemy", "damageData": {"damageType": "HPDamage",
        "expression": )";
    fight.Define<SkillsDatabase>(5, "{" + damage + R"("1"}, "hasCombos": true, "comboMax": 4,
        "comboData": {"singleButtonSkills": {"Up": 6, "Left": 7},
                      "multiInputSkills": [{"buttonInputs": ["Up", "Left"], "skillData": 8}]}})");
    fight.Define<SkillsDatabase>(6, "{" + damage + R"("2"}})");
    fight.Define<SkillsDatabase>(7, "{" + damage + R"("4"}})");
    fight.Define<SkillsDatabase>(8, "{" + damage + R"("8"}})");
    fight.ember->RefreshUnlockedSkills(true);
    // Fights one turn with these presses and gives the damage done to the first enemy, who begins
    // with 100 HP.
    auto lost = [&](bool hasLearned, std::vector<const char*> presses) {
        fight.ember->SetSkillUnlocked(8, hasLearned);
        fight.Start();
        while (!fight.battle.allowInput) fight.RunFrames(1);
        fight.battle.MoveToNextEquippedCharacterChoice(true);
        BattleCommand command;
        command.battleCommandType = BattleCommand::BattleCommandType::Skill;
        command.skillIndex = 5;
        fight.battle.ChooseBattleCommand(command);
        fight.battle.StartTurn();
        // The pause lets the skill before it play, so that the combo is waiting for a button
        // again. Releasing matters for Up after Up, which would otherwise be one long press.
        for (const char* press : presses) {
            fight.RunSeconds(3);
            engine::Input::Current().Press(press);
            fight.RunFrames(2);
            engine::Input::Current().Release(press);
        }
        fight.RunSeconds(10);
        // Makes sure that the damage comes from a single turn. It is read before RunToEnd, which
        // fights on and would add to it.
        EXPECT_EQ(fight.battle.m_turnCount, 1);
        int damageDone = 100 - fight.battle.troop.FindEnemy(0)->hp;
        fight.RunToEnd();
        return damageDone;
    };
    // A button without a skill doesn't count.
    EXPECT_EQ(lost(false, {"ComboUp", "ComboDown", "ComboLeft", "ComboUp", "ComboUp"}),
              1 + 2 + 4 + 2 + 2);
    // The sequence comes on top of the skills of its buttons and doesn't replace them: 15 in all.
    // Above, where it isn't learned, four buttons count, as many as comboMax allows.
    EXPECT_EQ(lost(true, {"ComboUp", "ComboLeft"}), 1 + 2 + 4 + 8);
}

// The hit is due at 1, and a step is 0.05. The presses are off by 0.4, 1.4, 2.8 and 3.2 steps, two
// of them late and two early, and each grade is worse than the one before.
TEST(TimedHits, AreGradedByHowLateOrEarlyTheyAre) {
    GameWithManagers game;
    TimedHitsHandler& hits = *TimedHitsHandler::Instance();
    hits.useGradedTiming = true;
    hits.gradedTimingConfig = {6, 0.75f, 3, 1, 1, 1.2f};
    const std::pair<float, HitResult> presses[] = {{1.02f, HitResult::Excellent},
                                                   {0.93f, HitResult::Good},
                                                   {1.14f, HitResult::Poor},
                                                   {0.84f, HitResult::Miss}};
    for (auto [press, expected] : presses)
        EXPECT_EQ(hits.DetermineHitResult(1, press, 0.05f), expected) << press;
}
