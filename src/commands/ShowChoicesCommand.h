#pragma once

#include "cutscene/commands/Command.h"
#include "database/text/RPGDialogueData.h"

namespace Plotwright {

// Lets the player choose, and goes on with what belongs to the choice. A text right before it stays
// on the screen meanwhile. Graphs write {"ShowChoices": {"choices": [...]}}.
class ShowChoicesCommand : public Command {
    ENGINE_CLASS(ShowChoicesCommand, Command)

public:
    RPGDialogueChoiceData dialogueChoiceData;
    bool allowSkip = false;  // and then this choice is taken
    int skipChoiceIndex = 0;
    bool allowParallelParsing = false;

    bool WillShow() const { return commandEnabled && !dialogueChoiceData.choices.empty(); }

    void PropertyDefinition(Properties& properties) const override;
    engine::Routine RunCommand(CutsceneContext& context) override;
    void RunCommandWithSkip(CutsceneContext& context) override;
    void OnForceStop(CutsceneContext& context) override;
    void ReadFrom(const engine::Json& from, engine::References& references);
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
};

}  // namespace Plotwright
