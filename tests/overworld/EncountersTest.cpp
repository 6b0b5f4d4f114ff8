/*
 * Checks which random encounters come and how often. EncounterGame puts a MapEncountersHandler on
 * a small map, and Meet() reports player steps to it directly, without walking, while it counts
 * the troops met. Each test sets the handler's list or a modifier, takes many steps and compares
 * the counts. As the encounters are random, counts that depend on chance are compared with a
 * tolerance.
 */
#include <gtest/gtest.h>

#include <map>

#include "MapGame.h"
#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "database/records/ActorsDatabase.h"
#include "overworld/maps/EasyModeFeatures.h"
#include "overworld/maps/MapEncountersHandler.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"

using namespace Plotwright;

namespace {

constexpr int rats = 1, drips = 2, moths = 3;  // troops

struct EncounterGame : MapGame {
    MapEncountersHandler* handler = nullptr;

    explicit EncounterGame(int stepsAverage) {
        Draw(101, {"@...."});
        Enter(101);
        BattleSystem::BattleStage::SetCurrent(nullptr);  // only the log: fights end at once
        handler = Map().Owner()->AddComponent<MapEncountersHandler>();
        handler->stepsAverage = stepsAverage;
        handler->SetEnabled(false);
        handler->SetEnabled(true);  // counts anew
    }
    // The troops that come in so many steps; each fight is over at once.
    std::map<int, int> Meet(int steps) {
        std::map<int, int> met;
        auto& battle = *BattleSystem::BattleController::Instance();
        for (int i = 0; i < steps; ++i) {
            // At most one fight can start per step, so the counts never add up to more than steps.
            handler->OnPlayerStep();
            if (!battle.InBattleSequence()) continue;
            ++met[battle.curTroopData->id];
            // The fight is cut off by hand: routines first, then the state, so that the next step
            // does not find the battle still in its sequence and count it twice.
            battle.StopAllRoutines();
            battle.battleState = BattleSystem::BattleController::BattleState::Inactive;
            RunFrames(1);
        }
        return met;
    }
};

}  // namespace

TEST(Encounters, ComeByWeightAndRegion) {
    EncounterGame game(1);
    game.handler->encounters = {{{}, rats, 3}, {{}, drips, 1}, {{5}, moths, 9}, {{}, moths, 0}};
    auto met = game.Meet(200);
    // Only rats and drips can come here, with weights 3 and 1, so rats are expected in 200 * 3 / 4
    // = 150 fights.
    EXPECT_NEAR(met[rats], 150, 20);
    // With an average of 1 every step brings a fight. The sum also shows that no moths came,
    // neither those of region 5 nor those of weight 0.
    EXPECT_EQ(met[rats] + met[drips], 200);

    // Those of a region wait until a cutscene is over; the others don't.
    game.handler->encounters = {{{0}, moths, 1}, {{}, rats, 1}};
    EXPECT_GT(game.Meet(50)[moths], 0);
    CutsceneParsingManager::Instance()->overrideAsInCutscene = true;
    EXPECT_EQ(game.Meet(50)[rats], 50);
    game.handler->encounters = {{{0}, moths, 1}};
    // The cutscene still holds, and the only entry left is bound to a region, so there is nothing
    // to start.
    EXPECT_FALSE(game.handler->TryStartEncounter());

    game.handler->encounters = {{{}, 999, 1}};
    // The result says that an entry was chosen, not that the fight took place: an unknown troop
    // gives true as well and is only logged.
    EXPECT_TRUE(game.handler->TryStartEncounter());
    EXPECT_TRUE(game.log.Has("MapEncountersHandler.StartEncounter: invalid troopId of 999"));
}

TEST(Encounters, ComeAfterSomeSteps) {
    EncounterGame game(20);
    game.handler->encounters = {{{}, rats, 1}};
    // One fight in 20 steps on average: 4000 / 20 = 200.
    EXPECT_NEAR(game.Meet(4000)[rats], 200, 25);

    auto& easyMode = *EasyModeFeatures::Instance();
    easyMode.randomEncounterFrequencyModifier = 0.5f;
    // The modifier counts only while this variable is true; with the reference emptied below, the
    // frequency is the usual one again.
    easyMode.easyModeGVRef = RURUrezaSaveHelper::Instance()->menuAccessGVRef;  // is true
    EXPECT_NEAR(game.Meet(4000)[rats], 100, 20);

    easyMode.easyModeGVRef = {};

    // What the leader wears or knows can keep them away.
    using Ability = TraitData::PartyAbility;
    const int leader = ActorManager::Instance()->partyLeader()->actorIndex;
    // The reference is kept through the loop, which rewrites the same trait; adding another trait
    // to the list could move it and leave the reference dangling.
    TraitData& trait = ActorsDatabase::Instance()->GetElement(leader)->traitData.emplace_back();
    trait.traitType = TraitData::TraitType::PartyAbility;
    for (auto [ability, expected] :
         {std::pair(Ability::EncounterHalf, 100), std::pair(Ability::EncounterNone, 0)}) {
        trait.dataIndex = static_cast<int>(ability);
        game.handler->SetEnabled(false);
        game.handler->SetEnabled(true);
        // Half of 200 is 100, give or take 20. For none the tolerance is 0 / 5 = 0, so not a
        // single fight may come.
        EXPECT_NEAR(game.Meet(4000)[rats], expected, expected / 5);
    }

    game.handler->stepsAverage = 0;
    EXPECT_EQ(game.Meet(100)[rats], 0);
}
