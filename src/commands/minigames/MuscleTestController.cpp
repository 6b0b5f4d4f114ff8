/*
 * Runs the prompts of a strength test and picks the trigger clip for its weight and phase. Event
 * lists drive it through the two commands at the end: one sets the phase, the other swaps the
 * expected button after a press. Both go through ShowPrompts, so the lit prompt follows
 * inputIsRight.
 */
#include "commands/minigames/MuscleTestController.h"

#include "commands/RPGCustomCommand.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(MuscleTestController, mapId, lightClips, mediumClips, heavyClips, murderousClips,
              lightGVRef, mediumGVRef, heavyGVRef, murderousGVRef, inputIsRight, curClip,
              leftPrompt, rightPrompt)

void MuscleTestController::ShowPrompts(bool isOn) {
    constexpr float lit = 1, dimmed = 0.35f;
    for (engine::SpriteRenderer* prompt : {leftPrompt.Get(), rightPrompt.Get()}) {
        if (!prompt) continue;
        prompt->Owner()->SetActive(isOn);
        // With inputIsRight false, the left prompt gives false == false and is lit at 1, while the
        // right one gives true == false and is dimmed to 0.35.
        prompt->color.a = (prompt == rightPrompt) == inputIsRight ? lit : dimmed;
    }
}

void MuscleTestController::OnMuscleInput() {
    inputIsRight = !inputIsRight;
    ShowPrompts(true);
}

void MuscleTestController::SetMuscleTestPhase(int phase) {
    constexpr int isOver = 4;
    // Leaves before a clip is chosen, so curClip keeps the one of the last phase.
    if (phase == isOver) return ShowPrompts(false);
    // Each test begins with the left button; later phases go on with whichever is next.
    if (phase == 0) inputIsRight = false;
    ShowPrompts(true);
    const std::pair<const GameVariableReference&, const Clips&> modes[] = {
        {lightGVRef, lightClips},
        {mediumGVRef, mediumClips},
        {heavyGVRef, heavyClips},
        {murderousGVRef, murderousClips}};
    // The first true variable wins, from light to murderous, should several be set.
    for (const auto& [reference, clips] : modes) {
        const GameVariable* isChosen = reference.gameVariable();
        if (!isChosen || !isChosen->boolValue()) continue;
        const auto place = static_cast<size_t>(phase);
        // A phase without a clip leaves curClip alone. A negative one becomes a huge number in the
        // cast and fails here as well.
        if (place < clips.size()) curClip = clips[place];
        return;
    }
    engine::LogWarning("SetMuscleTestPhase: No mode gameVariable is true", this);
}

// The player has pressed the right one of the two buttons; the other one is next.
class MuscleInputCommand : public RPGCustomCommand {
    ENGINE_CLASS(MuscleInputCommand, RPGCustomCommand)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Muscle Input";
    }
    void OnCommandStart(CutsceneContext&) override {
        if (MuscleTestController* test = MuscleTestController::Instance()) test->OnMuscleInput();
    }
};
COMMAND_FIELDS(MuscleInputCommand, RURUrezaColor)

// The test of strength begins with phase 0 and is over with 4.
class SetMusclePhaseCommand : public RPGCustomCommand {
    ENGINE_CLASS(SetMusclePhaseCommand, RPGCustomCommand)

public:
    int phase = 0;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Set Muscle Phase";
    }
    void OnCommandStart(CutsceneContext&) override {
        if (MuscleTestController* test = MuscleTestController::Instance())
            test->SetMuscleTestPhase(phase);
    }
};
COMMAND_FIELDS(SetMusclePhaseCommand, RURUrezaColor, phase)

}  // namespace Plotwright
