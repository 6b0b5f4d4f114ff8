#include <gtest/gtest.h>

#include "battle/CarefulPlayer.h"
#include "battlers/BattleStage.h"
#include "battlers/Rulebook.h"

using namespace tests;
using BattleSystem::BattleController;
using Phase = BattleController::Phase;

namespace {

// Ember against troop 1, which is one enemy with 100 HP and nothing but this event.
struct Fight : Rulebook {
    explicit Fight(const std::string& event = "", const std::string& pages = "[]") {
        Define<EnemiesDatabase>(1, R"({"enemyName": ["Moth"], "battleStats": {
            "MHP": 100, "ATK": 10, "DEF": 10, "MAT": 10, "MDF": 10, "AGI": 5, "LUK": 10},
            "traitData": [["ExParameter", "HIT", 1]], "expReward": 20, "goldReward": 3})");
        WriteContent("battleEvents/Test.json",
                     R"({"class": "CutsceneScheme", "Main": [)" + event + "]}");
        Define<TroopsDatabase>(1, R"({"troopName": "Test", "members": [[1, 100, 100]],
            "battleEventAddress": "battleEvents/Test.json", "battleEventPageData": )" +
                                      pages + "}");
        BeginWith({1});
        ember = &Actor(1);
    }
    void Start(bool mayLose = true) {
        battle.StartBattle(TroopsDatabase::Instance()->GetElement(1), true, mayLose);
    }
    // Goes on until it is so, while a careful player plays.
    template <class Condition>
    bool RunUntil(const Condition& holds) {
        for (int frame = 0; frame < 20'000 && !holds(); ++frame) {
            CarefulPlayer::Play();
            RunFrames(1);
        }
        return holds();
    }

    BattleController& battle = *BattleController::Instance();
    ActorData* ember;
};

}  // namespace

TEST(Battle, IsWon) {
    Fight fight;
    fight.Start();
    EXPECT_TRUE(fight.RunUntil([&] { return !fight.battle.InBattleSequence(); }));
    EXPECT_EQ(fight.battle.LastBattleResult(), BattleController::BattleResult::Won);
    EXPECT_EQ(fight.battle.expGain, 20);
    EXPECT_EQ(fight.battle.goldGain, 3);
}
