/*
 * Lets skills and effects loose on an actor or an enemy and checks the damage, the recovery and
 * the other changes they leave behind. The fixture defines the enemy, begins the game, sets up the
 * troop and marks the battle as running by hand. Use() then writes a skill from JSON, applies it
 * and hands back the target's result, which tests compare together with the HP, MP and TP of both
 * sides.
 */
#include <gtest/gtest.h>

#include "battlers/Rulebook.h"

using namespace tests;
using BattleSystem::BattleController;
using BattleSystem::Battler;
using BattleSystem::Enemy;

namespace {

// Actor 1 against one enemy with 2000 HP, 50 MP and 41 of everything else; both always hit.
struct Hits : Rulebook {
    Hits() {
        Define<EnemiesDatabase>(1, R"({"battleStats": {"MHP": 2000, "MMP": 50, "ATK": 41, "DEF": 41,
            "MAT": 41, "MDF": 41, "AGI": 41, "LUK": 41}, "traitData": [["ExParameter", "HIT", 1],
            ["ElementRate", 1, 1.5]]})");
        BeginWith({1});
        battle.troop.Setup(Define<TroopsDatabase>(1, R"({"members": [[1, 0, 0]]})"));
        battle.battleState = BattleController::BattleState::InBattle;
        battle.party.inBattle = battle.troop.inBattle = true;
    }
    // What one use of a skill does to the target.
    const BattleSystem::ActionResult& Use(const std::string& skill, Battler& user,
                                          Battler& target) {
        // Each call redefines skill 90, and the reference returned is the target's own result, so
        // it has to be read before the next use changes it.
        target.ItemSkillApply(user, Define<SkillsDatabase>(90, skill));
        return target.result;
    }
    BattleController& battle = *BattleController::Instance();
    Enemy& enemy() { return *battle.troop.FindEnemy(0); }
    ActorData& actor() { return Actor(1); }
};

}  // namespace

// Rounded at each step, it would come to 1164.
TEST(Hits, AreRoundedOnceAtTheirEnd) {
    Hits game;
    game.actor().AddParam(BattleParameter::ATK, 40);
    game.actor().AddBuff(BattleParameter::ATK, 5);
    // With CRI at 1 the critical hit is certain, so the expected number doesn't hang on chance.
    game.Define<ClassesDatabase>(1, R"({"expTotals": "100 * level", "ATKCurve": "10",
        "MHPCurve": "100", "traitData": [["ExParameter", "HIT", 1], ["ExParameter", "CRI", 1]]})");
    game.Use(R"({"scope": "OneEnemy", "hitType": "PhysicalAttack", "damageData": {
        "damageType": "HPDamage", "criticalHits": true, "element": 1,
        "expression": "user.ATK * 4 - target.DEF"}})",
             game.actor(), game.enemy());
    // ATK is (10 + 40) * 1.5 = 75 and the formula gives 75 * 4 - 41 = 259. The element makes it
    // 388.5 and the critical hit triples that to 1165.5, whose fraction is dropped. Dropping it
    // before tripling would lose a point.
    EXPECT_EQ(game.enemy().hp, 2000 - 1165);
}

TEST(Hits, ComeToWhatTheirKindSays) {
    struct Case {
        const char *type, *formula;
        int enemyHp, enemyMp, actorHp, actorMp;
    };
    // Negative damage doesn't lift the enemy above its 2000 HP. Losses stop at 0, as with 70
    // against 50 MP, and what is drained stops at the actor's own maximum: MP go from 10 to 50,
    // not beyond. A formula without a numeric result changes nothing and logs an error.
    const Case cases[] = {
        {"HPDamage", "30", 1970, 50, 50, 10}, {"HPDamage", "-30", 2000, 50, 50, 10},
        {"MPDamage", "70", 2000, 0, 50, 10},  {"HPDrain", "30", 1970, 50, 80, 10},
        {"MPDrain", "70", 2000, 0, 50, 50},   {"HPDamage", "1 / 0", 2000, 50, 50, 10},
    };
    Hits game;
    for (const Case& each : cases) {
        SCOPED_TRACE(std::string(each.type) + " " + each.formula);
        // Both sides start afresh in each round, so the expected values don't depend on the cases
        // before.
        game.enemy().RecoverAll();
        game.actor().HP(50);
        game.actor().MP(10);
        // The enemy's ElementRate is for element 1. Element 2 lets the formula's number through
        // unchanged.
        game.Use(
            std::string(R"({"scope": "OneEnemy", "damageData": {"element": 2, "damageType": ")") +
                each.type + R"(", "expression": ")" + each.formula + R"("}})",
            game.actor(), game.enemy());
        EXPECT_EQ(game.enemy().hp, each.enemyHp);
        EXPECT_EQ(game.enemy().mp, each.enemyMp);
        EXPECT_EQ(game.actor().hp, each.actorHp);
        EXPECT_EQ(game.actor().mp, each.actorMp);
        if (std::string(each.formula) == "1 / 0") game.ExpectError("gives no number");
    }
    EXPECT_TRUE(game.log.Has("-50 MP (Hit)"));  // not "-0"
}

TEST(Hits, AreHalvedByAGuardAndCappedByTheLastBoss) {
    Hits game;
    const char* blow = R"({"scope": "OneEnemy",
        "damageData": {"damageType": "HPDamage", "element": 2, "expression": "900"}})";
    game.Define<StatesDatabase>(9, R"({"traitData": [["SpecialFlag", "Guard"]]})");
    game.enemy().AddState(9);
    EXPECT_EQ(game.Use(blow, game.actor(), game.enemy()).hpDamage, 450);
    game.enemy().RemoveGuard();
    game.battle.inDezurPhase3 = true;
    game.battle.dezurBossMemberID = game.enemy().index;
    // The enemy has 2000 - 450 = 1550 HP here. The first blow lands in full and leaves 650; the
    // same 900 then comes down to 425 and 45, leaving 225 and 180.
    for (int expected : {900, 425, 45})
        EXPECT_EQ(game.Use(blow, game.actor(), game.enemy()).hpDamage, expected);
}

TEST(Hits, AreSavedByAButtonInTime) {
    Hits game;
    const char* blow = R"({"scope": "OneEnemy", "successRate": 0.0001, "usesTimedHits": true,
        "timedHitConfig": {"successEffectMultiplier": 1.5},
        "damageData": {"damageType": "HPDamage", "element": 2, "expression": "7"}})";
    EXPECT_TRUE(game.Use(blow, game.actor(), game.enemy()).missed);
    // At a successRate of 0.0001 the first use all but surely misses. The timed hit lands
    // regardless and multiplies the damage: 7 * 1.5 = 10.5, which becomes 10.
    game.battle.timedHitMultiplier = 1;
    EXPECT_EQ(game.Use(blow, game.actor(), game.enemy()).hpDamage, 10);
    EXPECT_TRUE(game.enemy().result.ShowAsCritical());
}

TEST(Hits, ChargeTpUnlessTheyKill) {
    Hits game;
    auto blow = [](int damage) {
        return R"({"scope": "OneEnemy", "damageData": {"damageType": "HPDamage", "element": 2,
            "expression": ")" +
               std::to_string(damage) + "\"}}";
    };
    game.Use(blow(20), game.enemy(), game.actor());
    // The actor begins with 10 TP, and losing 20 of 100 HP adds 10. The next blow takes the
    // remaining 80 HP, so it adds none.
    EXPECT_EQ(game.actor().tp, 20);
    game.Use(blow(80), game.enemy(), game.actor());
    EXPECT_EQ(game.actor().tp, 20);
    EXPECT_TRUE(game.actor().Dead());
}

TEST(Effects, ChangeTheTarget) {
    Hits game;
    ActorData& actor = game.actor();
    auto use = [&](const std::string& effect) {
        // A tpGain of 0 keeps the skill itself from adding TP, which are compared further down.
        return game.Use(R"({"scope": "TheUser", "tpGain": 0, "effectsData": [)" + effect + "]}",
                        actor, actor);
    };
    actor.HP(20);
    // Recovery counts as negative damage: half of 100 HP plus 10 makes -60.
    EXPECT_EQ(use(R"(["RecoverHP", 0.5, 10])").hpDamage, -60);
    EXPECT_EQ(actor.hp, 80);
    use(R"(["AddBuff", "ATK", 3])");
    EXPECT_EQ(actor.atk(), 15);
    EXPECT_FALSE(use(R"(["RemoveDebuff", "ATK"])").used);  // there is nothing to do
    use(R"(["AddBuff", "MTP", 3])");                       // the same for everybody
    game.ExpectError("MTP");
    use(R"(["Grow", "ATK", 5])");
    EXPECT_EQ(actor.paramPlus[2], 5);
    use(R"(["AddState", 2])");
    EXPECT_TRUE(actor.HasState(2));
    use(R"(["SetPreBattleMaxTP", 60])");
    // In battle the effect leaves the 10 TP alone; the same effect sets them to 60 once the battle
    // is inactive.
    EXPECT_EQ(actor.tp, 10);
    game.battle.battleState = BattleController::BattleState::Inactive;
    use(R"(["SetPreBattleMaxTP", 60])");
    EXPECT_EQ(actor.tp, 60);
}
