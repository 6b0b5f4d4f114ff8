// The small commands with which an event takes a fight into its own hands.

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "commands/RPGCustomCommand.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/ui/Image.h"

namespace Plotwright {

using BattleSystem::BattleController;
using BattleSystem::BattleUIState;

// Nobody wins or loses a battle for as long as this holds, such as an event that isn't over yet.
class BlockJudgeWinLossCommand : public Command {
    ENGINE_CLASS(BlockJudgeWinLossCommand, Command)

public:
    bool setBlocked = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "BlockJudgeWinLoss";
        properties.infoString = setBlocked ? "True" : "False";
    }
    void OnCommandStart(CutsceneContext&) override {
        const BattleController& battle = *BattleController::Instance();
        if (battle.InBattleSequence()) battle.battleEventTrigger->blockJudgeWinLoss = setBlocked;
    }
};
COMMAND_FIELDS(BlockJudgeWinLossCommand, RURUrezaColor, setBlocked)

// Hides the panels of a battle until it is told to show them again. Outside of one, the next battle
// begins without them.
class ForceHideBattleUICommand : public Command {
    ENGINE_CLASS(ForceHideBattleUICommand, Command)

public:
    bool setForceHide = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "ForceHideBattleUI";
        properties.infoString = setForceHide ? "True" : "False";
    }
    void OnCommandStart(CutsceneContext& context) override {
        BattleUIState& screen = *BattleUIState::Instance();
        if (BattleController::Instance()->InBattleSequence())
            screen.SetHideState(setForceHide ? BattleUIState::HideState::ForceHidden
                                             : BattleUIState::HideState::None,
                                false);
        else if (setForceHide)
            screen.SetHideStateStartHidden();
        else
            AddRuntimeError(context,
                            "ForceHideBattleUICommand: setForceHide cannot be false outside of "
                            "battle");
    }
};
COMMAND_FIELDS(ForceHideBattleUICommand, RURUrezaColor, setForceHide)

// Lets all enemies choose anew what they are about to do.
class MakeActionCommand : public Command {
    ENGINE_CLASS(MakeActionCommand, Command)

public:
    void OnCommandStart(CutsceneContext&) override {
        engine::Log("MakeActionCommand");
        BattleController::Instance()->troop.MakeActions();
    }
};
COMMAND_FIELDS(MakeActionCommand, RURUrezaColor)

// Takes the picture of one enemy away. It still fights.
class HideTroopElementImageCommand : public RPGCustomCommand {
    ENGINE_CLASS(HideTroopElementImageCommand, RPGCustomCommand)

public:
    int troopIndex = 0;  // place in the troop, from 0

    void PropertyDefinition(Properties& properties) const override {
        properties.blockOtherParsers = true;
    }
    void OnCommandStart(CutsceneContext&) override {
        const auto& elements = BattleUIState::Instance()->troopDisplayElements;
        if (troopIndex < 0 || troopIndex >= static_cast<int>(elements.size())) return;
        if (BattleSystem::TroopBattleDisplayElement* element =
                elements[static_cast<size_t>(troopIndex)])
            element->battlerImage()->SetEnabled(false);
    }
};
COMMAND_FIELDS(HideTroopElementImageCommand, RURUrezaColor, troopIndex)

}  // namespace Plotwright
