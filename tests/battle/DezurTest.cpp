/*
 * Checks the last boss in its final form: what it gains from lost HP, and how it swallows a member
 * of the party. LastForm builds on Fight, adds the boss component with the variables it reads, and
 * starts the battle and the third phase in its constructor, so each test begins in the middle of
 * the fight. The boss's HP are kept in a game variable, which SetHp changes.
 */
#include <gtest/gtest.h>

#include "battle/Fight.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "engine/kernel/SceneObject.h"

using namespace tests;

namespace {

GameVariableReference Named(const std::string& name) {
    std::string error;
    return GameVariableReference::FromName(name, error);
}

// Ember and another one against Dezur and three sacs.
struct LastForm : Fight {
    LastForm() {
        Define<EnemiesDatabase>(239, R"({"traitData": []})");  // it doesn't say anything as it dies
        Define<TroopsDatabase>(92,
                               R"({"members": [[239, 0, 0], [239, 0, 0], [239, 0, 0], [240, 0, 0]],
            "battleEventAddress": "battleEvents/Test.json", "battleEventPageData": []})");
        BeginWith({1, 2});
        // The boss gets its variables and the HP before the battle starts and before the phase
        // begins.
        boss.dezurHpGVRef = Named("Numbers.dezurHP");
        boss.vyraRunDialogueGVRef = Named("Switches.emberIsAlone");
        boss.dezurBossFog = &Make<DezurBossFog>("Fog");
        SetHp(60000);
        battle.StartBattle(TroopsDatabase::Instance()->GetElement(92), true, true);
        RunFrames(5);
        boss.OnPhase3Start();
    }
    void SetHp(int hp) const {
        boss.dezurHpGVRef.gameVariable()->SetNumValue(static_cast<float>(hp), true);
    }
    // The fourth member of the troop defined above; the indices 0 to 2 are the sacs.
    BattleSystem::Enemy& dezur() { return *battle.troop.FindEnemy(3); }

    ManifestationOfDezur& boss = Make<ManifestationOfDezur>("Dezur");
};

}  // namespace

TEST(Dezur, GetsTPForWhatItLoses) {
    LastForm game;
    game.boss.normalModeTpDamageRate = 0.5f;
    game.boss.damageThisRoundTPGain.Add(6, 5);
    game.dezur().tp = 0;
    // The turns build on one another, from 60000 HP. Three lost HP at 0.5 are 1.5, seen as 1.
    // After six it is 6 * 0.5 + 5 = 8, where whole numbers alone would give 1 + 1 + 5 = 7. A great
    // loss stops at 100, and full HP mean 0.
    const struct { int hp, tp; } turns[] = {{59997, 1}, {59994, 8}, {50000, 100}, {60000, 0}};
    for (auto [hp, tp] : turns) {
        game.SetHp(hp);
        game.boss.OnTurnEnd();
        EXPECT_EQ(game.dezur().tp, tp) << "at " << hp;
    }
}

TEST(Dezur, SwallowsSomebodyAndASacComesBack) {
    LastForm game;
    // Whoever only changes places with somebody isn't swallowed.
    game.RunGraph(R"({"SetEquippedActor": [1, 3]}, {"SetEquippedActor": [1, 2]})");
    EXPECT_TRUE(game.battle.killedByDezurBoss.empty());
    BattleSystem::Enemy& sac = *game.battle.troop.FindEnemy(1);
    sac.HP(0);
    sac.Refresh();
    game.dezur().ForceAction(1, 1);
    // Stands in for the turn in which the skill would be used: the command finds its user and its
    // victim in the controller.
    game.battle.subject = &game.dezur();
    game.battle.curSkillEffectsBattler = &game.Actor(2);
    const float speed = game.boss.skyBackgroundBaseScrollSpeed;
    game.RunGraph(R"("ConsumeSkill")");
    game.RunSeconds(6);

    EXPECT_FALSE(ActorManager::Instance()->ActorIsEquipped(2));
    EXPECT_EQ(game.battle.killedByDezurBoss, std::vector<int>{2});
    EXPECT_EQ(sac.hp, sac.mhp());
    EXPECT_TRUE(sac.HasState(game.boss.calcifiedStateId));
    // With the second actor gone, only Ember is left, which sets the switch.
    EXPECT_TRUE(game.boss.vyraRunDialogueGVRef.gameVariable()->boolValue());
    EXPECT_EQ(game.boss.skyBackgroundBaseScrollSpeed, -speed);
    EXPECT_EQ(game.boss.dezurBossFog->globalSpeedMultiplier, -1);
}
