/*
 * Fights the story's troops with a simulated player and checks who wins, then checks guarding by
 * itself. The first test leaves the fighting to ManyFights and judges its tally; the second drives
 * the BattleController frame by frame and listens to its TurnEnd event.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "battle/ManyFights.h"

using namespace tests;

// `game-bench --fights 50` shows more.
TEST(ChapterFights, AreWonByWhoPlaysCarefully) {
    engine::Options options;
    options.frameTime = 0.25;
    options.seed = 1;
    GameWithManagers game(options);
    for (const Meeting& meeting : meetings) {
        SCOPED_TRACE(meeting.troop);
        // A fresh tally for each troop. The fighting stops at the first win or after three fights,
        // so wins can only be 0 or 1.
        ManyFights tally;
        while (tally.wins == 0 && tally.fights < 3) tally.Fight(meeting);
        const bool goesHome = meeting.troop == "The clerk";  // before anybody can win
        EXPECT_EQ(tally.wins, goesHome ? 0 : 1);
    }
}

// What happens at a turn's end spares those who guard, however long they have guarded.
TEST(Guarding, LastsBeyondEachTurnsEnd) {
    using namespace Plotwright;
    GameWithManagers game;
    Hands hands(0);
    BattleSystem::BattleController& battle = *BattleSystem::BattleController::Instance();
    ManyFights::Rest(meetings.front());
    const int troop = FindRecordId(Table::Troops, meetings.front().troop);
    battle.StartBattle(TroopsDatabase::Instance()->GetElement(troop), false, true);
    std::vector<bool> guards;
    // The handler writes into the local vector, one entry for each turn that ends.
    battle.TurnEnd.Subscribe(
        &battle, [&](int) { guards.push_back(battle.party.Members().front()->IsGuarding()); });
    for (int frame = 0; guards.size() < 3 && frame < 6000; ++frame) {
        if (battle.phase == BattleSystem::BattleController::Phase::Input && battle.allowInput) {
            battle.MoveToNextEquippedCharacterChoice(false);
            battle.RefreshCurActorAndBattleCommands();
            BattleCommand guard;
            guard.battleCommandType = BattleCommand::BattleCommandType::Defend;
            battle.ChooseBattleCommand(guard);
            battle.StartTurn();
        }
        ManyFights::NextFrame();
    }
    // Compares the length, too, so running out of frames before the third turn's end also fails.
    EXPECT_EQ(guards, std::vector(3, true));
}
