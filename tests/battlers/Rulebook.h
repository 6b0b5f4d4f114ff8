#pragma once

#include "GameWithManagers.h"
#include "battlers/BattleStage.h"
#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "database/records/ActorsDatabase.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/ClassesDatabase.h"
#include "database/records/EnemiesDatabase.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/SkillsDatabase.h"
#include "database/records/StatesDatabase.h"
#include "database/records/SystemDatabase.h"
#include "database/records/TroopsDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/data/Json.h"
#include "engine/data/Type.h"

namespace tests {

using namespace Plotwright;

// A game with rules of the test's own. Actors 1 to 4 are of class 1, in which everybody has 100 HP,
// 50 MP and 10 of everything else at any level, hits always and needs 100 experience for a level.
struct Rulebook : GameWithManagers {
    explicit Rulebook(engine::Options options = {}) : GameWithManagers(std::move(options)) {
        BattleSystem::BattleStage::SetCurrent(nullptr);  // only the log, which tests read
        Define<ClassesDatabase>(1, R"({
            "expTotals": "100 * level", "MHPCurve": "100", "MMPCurve": "50", "ATKCurve": "10",
            "DEFCurve": "10", "MATCurve": "10", "MDFCurve": "10", "AGICurve": "10", "LUKCurve": "10",
            "traitData": [["ExParameter", "HIT", 1]],
            "allBattleCommands": [["Skill", 1], "SkillTypeMenu", "Defend", "ItemsMenu"]})");
        for (int id : {1, 2, 3, 4}) Define<ActorsDatabase>(id, R"({"class": 1})");
    }

    // A record as in game/database/, with ids in place of names. It replaces the game's own.
    template <class Database>
    using RecordOf = std::remove_pointer_t<decltype(Database::Instance()->GetElement(0))>;
    template <class Database>
    RecordOf<Database>& Define(int id, const std::string& text) {
        using Table = Records<RecordOf<Database>>;
        RecordOf<Database>& record = const_cast<Table*>(Database::Instance()->list())->Make(id);
        record.name = "Test " + std::to_string(id);
        engine::JsonDocument document(text, record.name);
        engine::References none;
        record.ClassInfo().Read(document.root(), &record, none);
        return record;
    }

    // Begins a game in which these actors fight.
    void BeginWith(const std::vector<int>& party) {
        SystemDatabase::Instance()->initialParty.assign(party.begin(), party.end());
        InventoryManager::Instance()->ResetInventory();
        ActorManager::Instance()->ResetPartyMembers();
        BattleSystem::BattleController::Instance()->party.Initialize();
    }
    static ActorData& Actor(int id) { return *ActorManager::Instance()->GetActor(id); }
};

}  // namespace tests
