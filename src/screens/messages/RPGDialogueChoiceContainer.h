#pragma once

#include "screens/messages/RPGDialogueContainer.h"

namespace Plotwright {

class RPGNameboxContainer;

// The box with the choices. It stands beside the message's box, away from the speaker's name; where
// there's no room beside that, beyond it. Without a message it stands in the middle.
class RPGDialogueChoiceContainer : public DialogueContainer {
    ENGINE_CLASS(RPGDialogueChoiceContainer, DialogueContainer)

public:
    // Makes the rows that are missing; false, with an error, when it can't.
    bool PrepareChoices(const RPGDialogueChoiceData& choiceData);
    engine::Routine AppearWithChoices(const RPGDialogueChoiceData& choiceData,
                                      const RPGDialogueContainer& referencePosContainer,
                                      std::shared_ptr<CutsceneContext> context);
    void LockDialogueChoiceSubmitAudio(bool setLocked);

    enum class Side { Left, Center, Right };
    void PositionContainerRelativeTo(const RPGDialogueContainer& referencePosContainer,
                                     Side boxAlignment);
    void FitWithinScreenBounds();

private:
    void AddRow();
    void LinkRows(int count);
    void StandClearOf(const RPGNameboxContainer& nameBox);
};

}  // namespace Plotwright
