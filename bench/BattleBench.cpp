// A turn of a battle, without pictures.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "Bench.h"
#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "battlers/InventoryManager.h"
#include "database/records/ActorsDatabase.h"
#include "database/records/EnemiesDatabase.h"
#include "database/records/SystemDatabase.h"
#include "database/records/TroopsDatabase.h"
#include "engine/input/Input.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Template.h"
#include "overworld/rpg/RPGAudioPool.h"

namespace {

using namespace Plotwright;
using namespace BattleSystem;

// As a base class it is complete before the members of the fights below are initialised. Their
// references to BattleController::Instance() rely on that, because the template creates the
// managers here.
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
        // Fills the ids up to 4 that are not there yet. With records 0 and 1 present, size() is 2,
        // and 2, 3 and 4 become copies of record 1.
        for (int id = records.size(); id < 5; ++id) {
            // Copied by value before Make, so that nothing depends on a reference into the
            // collection while it grows.
            ActorBaseData copy = *records[1];
            records.Make(id) = copy;
            // The assignment above also brought along the id of record 1.
            records[id]->id = id;
        }
        actors.ResetPartyMembers();
        for (int id = 2; id < 5; ++id) actors.SetActorIsInParty(id, true, true);
        battle.party.Initialize();
        record.members.resize(8);
        for (auto& member : record.members) member.enemyIndex = 1;
        battle.troop.Setup(record);
        // The state is set by hand instead of through StartBattle, so Turn can drive the battlers
        // directly and no frame has to run.
        battle.battleState = BattleController::BattleState::InBattle;
        battle.party.inBattle = battle.troop.inBattle = true;
    }
    ~Fight() { engine::SetLogEnabled(true); }

    // Plays a whole turn in one call: both sides make their actions, everyone acts once, and then
    // the turn ends for all. Party members come first, and the list isn't sorted by the speeds
    // made on the way.
    void Turn() {
        std::vector<Battler*> battlers = battle.party.Members();
        for (Battler* enemy : battle.troop.Members()) battlers.push_back(enemy);
        battle.party.MakeActions();
        battle.troop.MakeActions();
        for (Battler* battler : battlers) {
            battler->MakeSpeed();
            // Needs at least one action for each battler, so MakeActions has to come first for
            // both sides.
            GameAction& action = battler->actions.front();
            // Nobody chooses for the party here, so its members attack. Enemies keep the action
            // that MakeActions gave them.
            if (battler->IsActor()) action.SetAttack();
            action.Prepare();
            if (!action.Valid()) continue;
            for (Battler* target : action.MakeTargets()) {
                target->ItemSkillApply(*battler, *action.itemSkill);
                // Healing after every hit keeps all twelve standing, so a later turn costs as much
                // as the first.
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
    // One item is one turn, which is what the limit below compares with its baseline.
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(TurnOfBattle)->Repetitions(4);
const Limit turnLimit("TurnOfBattle", 2, "HundredthOfAFrame");

// Everybody does in turn all that they can, each for the first time. What is asked for on other
// threads isn't waited for in a real game, so only the main thread's own work counts.
struct FightOnScreen : GameOfManagers {
    explicit FightOnScreen(int troop, const char* partOfTheMap = nullptr) {
        engine::SetLogEnabled(false);
        std::vector<RecordId<Table::Actors>>& party = SystemDatabase::Instance()->initialParty;
        party.assign({1, 2, 3, 4});
        ActorManager::Instance()->ResetPartyMembers();
        for (ActorData* actor : ActorManager::Instance()->curPartyMembers())
            actor->SetLevel(20, false, true);
        // Sounds have threads of their own, but for the lack of a device.
        RPGAudioPool::Instance()->maxPoolSize = 0;
        engine::Asset::UnloadUnused();  // as every new map does
        if (partOfTheMap) engine::Asset::Load<engine::Template>(partOfTheMap)->Create();
        if (battle.dezurHPGVRef.gameVariable())
            battle.dezurHPGVRef.gameVariable()->SetNumValue(2500, true);
        game.RunFrame();
        battle.StartBattle(TroopsDatabase::Instance()->GetElement(troop), true, true);
    }
    ~FightOnScreen() { engine::SetLogEnabled(true); }

    void ChooseCommands() {
        // The turn number picks the command, so successive turns walk through the list: with five
        // commands, turn 7 takes number 2. It goes up once per call, not per actor.
        for (size_t turn = m_turn++; battle.MoveToNextEquippedCharacterChoice(false) < 4;) {
            // Kept and put back after the choice, so that the next step moves on from this actor,
            // whatever choosing did to the index.
            const int slot = battle.curChoosingActorSlotIndex;
            battle.RefreshCurActorAndBattleCommands();
            // Menus of skills are replaced by the skills inside them, so each of those gets its
            // turn as well.
            std::vector<BattleCommand> commands;
            for (const BattleCommand& command : battle.curCharacterBattleCommands)
                if (command.battleCommandType != BattleCommand::BattleCommandType::SkillTypeMenu)
                    commands.push_back(command);
                else
                    std::ranges::copy(
                        battle.curChoosingActor->GetAvailableBattleCommandsOfSkillType(
                            command.skillTypeIndex),
                        std::back_inserter(commands));
            battle.ChooseBattleCommand(commands[turn % commands.size()]);
            battle.curChoosingActorSlotIndex = slot;
        }
        battle.StartTurn();
    }
    // In seconds.
    double LongestFrame() {
        double longest = 0;
        // The cap ends a fight that never comes to a close. At 60 frames a second it is about 333
        // seconds of game time.
        for (int frame = 0; frame < 20'000 && !battle.CanStartBattle(); ++frame) {
            // Pressed in frames 0, 4, 8 and so on, and released in the three between, so each
            // press is a new one.
            const bool isPressed = frame % 4 == 0;
            engine::Input::Current().Press("Accept", isPressed);
            engine::Input::Current().Press("ComboUp", isPressed);
            if (battle.allowInput && battle.phase == BattleController::Phase::Input)
                ChooseCommands();
            // Taken after the commands are chosen, so only RunFrame is measured. Time spent
            // waiting or on other threads doesn't count, as the clock is that of this thread's
            // processor time.
            const long start = ThreadTime();
            game.RunFrame();
            longest = std::max(longest, static_cast<double>(ThreadTime() - start) / 1e6);
        }
        return longest;
    }

    BattleController& battle = *BattleController::Instance();

private:
    static long ThreadTime() {  // in microseconds
        timespec now{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        // 2 s and 5,000,000 ns give 2,005,000.
        return now.tv_sec * 1'000'000 + now.tv_nsec / 1000;
    }
    size_t m_turn = 0;
};

void FramesOfFights(benchmark::State& state) {
    double longest = 0;
    for (auto _ : state)
        for (int troop : {1, 4, 9})
            longest = std::max(longest, FightOnScreen(troop).LongestFrame());
    state.counters["longest_ms"] = longest * 1000;
    // About half of the 16.7 ms that a frame has at 60 a second.
    if (longest > 0.008) state.SkipWithError("a frame takes more than 8 ms");
}
// A single iteration plays three whole fights, and what is loaded for the first time belongs to
// the result.
BENCHMARK(FramesOfFights)->Iterations(1)->Unit(benchmark::kMillisecond);

// Its three forms, the last one as its end comes near.
void FramesOfTheLastFight(benchmark::State& state) {
    double longest = 0;
    for (auto _ : state)
        for (int troop : {90, 91, 92}) {
            FightOnScreen fight(troop, "templates/boss/Dezur.json");
            longest = std::max(longest, fight.LongestFrame());
            // LongestFrame also returns when its cap is reached, so the result has to be asked for
            // separately.
            if (fight.battle.LastBattleResult() != BattleController::BattleResult::Won)
                state.SkipWithError("the party doesn't win");
        }
    state.counters["longest_ms"] = longest * 1000;
    if (longest > 0.008) state.SkipWithError("a frame takes more than 8 ms");
}
BENCHMARK(FramesOfTheLastFight)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
