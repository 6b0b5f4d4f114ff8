#pragma once

#include "engine/kernel/SceneObject.h"

namespace Plotwright {

// Lets the frame around what is selected glow and fade, on and on, also while the game is paused.
class SelectionFrameAnimator : public engine::Component {
    ENGINE_CLASS(SelectionFrameAnimator, engine::Component)

public:
    bool selectedHold = false;  // it stays as it is: the player is busy with what belongs to it
    float time = 0;             // 0 to 1 within a round

protected:
    void FrameStep() override;
};

}  // namespace Plotwright
