#pragma once

#include <vector>

#include "core/managers/SceneSingleton.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/picture/SpriteRenderer.h"
#include "services/feedback/AdaptiveTriggerClip.h"

namespace Plotwright {

// A test of strength. The player has chosen how heavy it is to be, and it gets harder in phases.
class MuscleTestController : public SceneSingleton<MuscleTestController> {
    ENGINE_CLASS(MuscleTestController, engine::Component)

public:
    using Clips = std::vector<engine::Ref<AdaptiveTriggerClip>>;  // one for each phase

    int mapId = 191;
    Clips lightClips, mediumClips, heavyClips, murderousClips;
    // True for the one that was chosen.
    GameVariableReference lightGVRef{{GameVariableType::Bool}},
        mediumGVRef{{GameVariableType::Bool}}, heavyGVRef{{GameVariableType::Bool}},
        murderousGVRef{{GameVariableType::Bool}};

    bool inputIsRight = false;  // which of the two buttons is next
    void OnMuscleInput();
    void SetMuscleTestPhase(int phase);  // from 0; 4: it is over
    engine::Ref<AdaptiveTriggerClip> curClip;

    // While it lasts, the prompts of the two buttons show, and the next one is lit.
    engine::Ref<engine::SpriteRenderer> leftPrompt, rightPrompt;

protected:
    void EnableStep() override { ShowPrompts(false); }

private:
    void ShowPrompts(bool isOn);
};

}  // namespace Plotwright
