/*
 * Writes disableDashing into a game variable that the save helper refers to, so the ban outlasts
 * this command until the variable is set again.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"

namespace Plotwright {

// Forbids the player to run, or allows it again.
class DisablePlayerDashingCommand : public Command {
    ENGINE_CLASS(DisablePlayerDashingCommand, Command)

public:
    bool disableDashing = false;

    void OnCommandStart(CutsceneContext& context) override {
        const auto& reference = RURUrezaSaveHelper::Instance()->disablePlayerDashingGVRef;
        // The reference may lead to no variable; then nothing is changed and the event gets a
        // runtime error.
        if (GameVariable* variable = reference.gameVariable())
            variable->SetBoolValue(disableDashing, true);
        else
            AddRuntimeError(context,
                            "Could not disable player dashing. GameVariable for player dashing "
                            "could not be found.");
    }
};
COMMAND_FIELDS(DisablePlayerDashingCommand, moveColor, disableDashing)

}  // namespace Plotwright
