// What the player may press, and when he has to.

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

// Keeps the player from walking in these directions, until another one of these commands.
class LockPlayerInputCommand : public Command {
    // At each start the four flags overwrite all four locks of the player, so a second command
    // replaces the first rather than adding to it. After one with only lockUpInput, one with only
    // lockLeftInput leaves just the way left barred, and one with no flag set frees every
    // direction.
    ENGINE_CLASS(LockPlayerInputCommand, Command)

public:
    bool lockDownInput = false, lockLeftInput = false, lockRightInput = false, lockUpInput = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "LockPlayerInput";
    }
    void OnCommandStart(CutsceneContext& context) override {
        PlayerController* player = PlayerController::Instance();
        // Without a player the command reports this and leaves before it touches a lock.
        if (!player) return AddRuntimeError(context, "There is no map on which the player walks");
        player->lockDownInput = lockDownInput;
        player->lockLeftInput = lockLeftInput;
        player->lockRightInput = lockRightInput;
        player->lockUpInput = lockUpInput;
    }
};
COMMAND_FIELDS(LockPlayerInputCommand, RURUrezaColor, lockDownInput, lockLeftInput, lockRightInput,
               lockUpInput)

// Waits until the player presses something. What he holds already doesn't count.
class WaitForInputCommand : public Command {
    ENGINE_CLASS(WaitForInputCommand, Command)

public:
    InputWrapperAction inputToWaitFor = InputWrapperAction::ACCEPT;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "WaitForInput";
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        // The loop in RunCommand ends only on a press or on fast forward, so an action that can't
        // be pressed is reported while the graph is being edited.
        if (inputToWaitFor == InputWrapperAction::INVALID)
            AddEditorError("nobody can press that, and it would wait forever");
    }
    engine::Routine RunCommand(CutsceneContext&) override {
        // The press is looked for before the first wait, so one found right away ends the command
        // without losing a frame. Fast forward ends the wait too, or a debug run would stand still
        // here.
        while (!InputWrapper::IsActionPressedForGraph(inputToWaitFor, true) &&
               !RPGDebugManager::Instance()->fastForwardOn)
            co_await engine::NextFrame();
    }
};
COMMAND_FIELDS(WaitForInputCommand, controlFlowColor, inputToWaitFor)

// Allows the player to save, to open the menu or to change the formation, or forbids it.
class ChangeAccessCommand : public Command {
    ENGINE_CLASS(ChangeAccessCommand, Command)

public:
    enum class AccessType {
        SaveAccess,
        MenuAccess,
        FormationAccess,
        DisablePauseMenu  // enabled, the pause menu doesn't open
    };
    MEMBER_ENUM_NAMES(AccessType, SaveAccess, MenuAccess, FormationAccess, DisablePauseMenu)

    AccessType accessType = AccessType::SaveAccess;
    // Goes into the variable as it is, whatever the access type. With MenuAccess true allows the
    // menu, but with DisablePauseMenu true forbids it, and the infoString still reads "Enable".
    bool setEnabled = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Change " + engine::EnumName(accessType);
        properties.infoString = setEnabled ? "Enable" : "Disable";
    }
    void OnCommandStart(CutsceneContext& context) override {
        // The variable itself keeps the setting, so nothing has to be undone when the cutscene
        // ends. If the reference leads to no variable, the error names the access type and nothing
        // changes.
        if (GameVariable* variable = Reference().gameVariable())
            variable->SetBoolValue(setEnabled, true);
        else
            AddRuntimeError(context, "Could not change acccess for AccessType " +
                                         engine::EnumName(accessType) +
                                         ". targetGVRef.gameVariable is null");
    }

private:
    // Picks the save helper's reference for the chosen type. It hands out the helper's own object
    // rather than a copy, so the helper has to exist by the time the command starts.
    const GameVariableReference& Reference() const {
        const RURUrezaSaveHelper& saved = *RURUrezaSaveHelper::Instance();
        switch (accessType) {
            case AccessType::MenuAccess:
                return saved.menuAccessGVRef;
            case AccessType::FormationAccess:
                return saved.formationAccessGVRef;
            case AccessType::DisablePauseMenu:
                return saved.disablePauseMenuGVRef;
            // SaveAccess has no case of its own and ends here. A new access type needs a case
            // above, or it would switch saving instead.
            default:
                return saved.saveAccessGVRef;
        }
    }
};
COMMAND_FIELDS(ChangeAccessCommand, RURUrezaColor, accessType, setEnabled)

}  // namespace Plotwright
