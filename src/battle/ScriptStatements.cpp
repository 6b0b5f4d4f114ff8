// Battles in play scripts; docs/play-scripts.md explains the words.

#include <stdexcept>

#include "battle/BattleController.h"
#include "database/records/TroopsDatabase.h"
#include "engine/kernel/PlayScript.h"

namespace BattleSystem {
namespace {

using engine::PlayScript;

// fight "Two rats"
PlayScript::Progress Fight(const PlayScript::Line& line) {
    const int id = FindRecordId(Table::Troops, line[1]);
    if (!id) throw std::runtime_error("there is no troop \"" + line[1] + "\"");
    BattleController& battle = *BattleController::Instance();
    const bool isClosing = !battle.InBattleSequence() && !battle.CanStartBattle();
    if (isClosing) return PlayScript::Progress::Waits;
    battle.StartBattle(TroopsDatabase::Instance()->GetElement(id), true, false);
    return PlayScript::Progress::Done;
}

[[maybe_unused]] const bool added = PlayScript::AddStatement("fight", Fight);

}  // namespace
}  // namespace BattleSystem
