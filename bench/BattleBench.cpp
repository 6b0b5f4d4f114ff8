// A turn of a battle, without pictures.

#include <benchmark/benchmark.h>

#include "Bench.h"
#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "battlers/InventoryManager.h"
#include "database/records/ActorsDatabase.h"
#include "database/records/EnemiesDatabase.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Template.h"

namespace {

using namespace Plotwright;
using namespace BattleSystem;

struct GameOfManagers {
    GameOfManagers() : game(BenchOptions()) {
        game.RunFrame();
        engine::Asset::Load<engine::Template>("templates/GameManagement.json")->Create();
    }
    engine::Game game;
};

// Four of the first actor against eight of the first enemy. Nobody falls.
struct Fight : GameOfManagers {
    Fight() {
        engine::SetLogEnabled(false);
        BattleStage::SetCurrent(nullptr);  // without pictures
        auto& records = ActorsDatabase::Instance()->actorsCollection->actorsBaseData;
        ActorManager& actors = *ActorManager::Instance();
        for (int id = records.size(); id < 5; ++id) {
            ActorBaseData copy = *records[1];
            records.Make(id) = copy;
            records[id]->id = id;
        }
        actors.ResetPartyMembers();
        for (int id = 2; id < 5; ++id) actors.SetActorIsInParty(id, true, true);
        battle.party.Initialize();
        record.members.resize(8);
        for (auto& member : record.members) member.enemyIndex = 1;
        battle.troop.Setup(record);
        battle.battleState = BattleController::BattleState::InBattle;
        battle.party.inBattle = battle.troop.inBattle = true;
    }
    ~Fight() { engine::SetLogEnabled(true); }

    void Turn() {
        std::vector<Battler*> battlers = battle.party.Members();
        for (Battler* enemy : battle.troop.Members()) battlers.push_back(enemy);
        battle.party.MakeActions();
        battle.troop.MakeActions();
        for (Battler* battler : battlers) {
            battler->MakeSpeed();
            GameAction& action = battler->actions.front();
            if (battler->IsActor()) action.SetAttack();
            action.Prepare();
            if (!action.Valid()) continue;
            for (Battler* target : action.MakeTargets()) {
                target->ItemSkillApply(*battler, *action.itemSkill);
                target->HP(target->mhp());
            }
            battler->OnActionEnd();
        }
        for (Battler* battler : battlers) battler->OnTurnEnd();
        battle.troop.IncreaseTurn();
    }

    BattleController& battle = *BattleController::Instance();
    TroopData record;
};

void TurnOfBattle(benchmark::State& state) {
    Fight fight;
    for (auto _ : state) fight.Turn();
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(TurnOfBattle)->Repetitions(4);
const Limit turnLimit("TurnOfBattle", 2, "HundredthOfAFrame");

}  // namespace
