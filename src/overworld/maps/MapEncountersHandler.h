#pragma once

#include <vector>

#include "database/records/RecordId.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

class TroopData;

// Lets enemies appear while the player walks on a map. It stands beside the MapHandler:
//
//     "MapEncountersHandler": {"stepsAverage": 30, "encounters": [
//         {"troop": "Two rats", "weight": 3},
//         {"troop": "Moths round a lamp", "weight": 1, "regionSet": [4]}]}
class MapEncountersHandler : public engine::Component {
    ENGINE_CLASS(MapEncountersHandler, engine::Component)

public:
    struct EncounterData {
        ENGINE_RECORD(EncounterData)
        std::vector<int> regionSet;  // only there; none: anywhere on the map
        RecordId<Table::Troops> troopId;
        int weight = 0;  // how often it comes, next to the others
    };
    std::vector<EncounterData> encounters;
    int stepsAverage = 0;  // between two of them; 0: none come

    bool inEncounterBattle() const { return static_cast<bool>(encounterBattleRoutine); }
    void OnPlayerStep();
    // Also true when that encounter's troop turns out not to be there.
    bool TryStartEncounter();

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void RestartStepCounter();
    bool CanStartEncounter(const EncounterData& encounter) const;
    void StartEncounter(const EncounterData& encounter);
    engine::Routine EncounterBattle(TroopData& troop);

    int stepCounter = 0;  // steps left
    engine::Routine encounterBattleRoutine;
};

}  // namespace Plotwright
