// Battles in play scripts; docs/play-scripts.md explains the words.

#include <algorithm>
#include <stdexcept>

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "database/records/TroopsDatabase.h"
#include "engine/kernel/PlayScript.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"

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

bool IsSeen(const engine::Component& part) {
    return part.Owner()->IsActive() && engine::CanvasGroup::At(*part.Owner()).alpha > 0;
}

// Whoever is asked stands beside all that there is to choose.
bool PlayerCanRead() {
    const BattleUIState& screen = *BattleUIState::Instance();
    const bool seesWho = std::ranges::any_of(screen.characterStatusPanelElements,
                                             [](const auto& panel) { return IsSeen(*panel); }) ||
                         IsSeen(*screen.rightCharacterStatusPanelElement);
    const bool isFirst = screen.state() == BattleUIState::State::LeftOptionSelect;
    return seesWho && (!isFirst || IsSeen(*screen.fightButton));
}

// A script that waits for its turn fails where a player would see nothing to choose from.
std::string ReadBattle() {
    const BattleController& battle = *BattleController::Instance();
    if (!battle.InBattleSequence()) return "none";
    const bool isInput = battle.phase == BattleController::Phase::Input;
    return isInput && !PlayerCanRead() ? "Unreadable" : engine::EnumName(battle.phase);
}

[[maybe_unused]] const bool added =
    PlayScript::AddStatement("fight", Fight) && PlayScript::AddState("battle", ReadBattle);

}  // namespace
}  // namespace BattleSystem
