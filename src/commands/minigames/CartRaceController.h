#pragma once

#include "core/managers/SceneSingleton.h"
#include "cutscene/variables/GameVariableReference.h"

namespace Plotwright {

// A race of carts: whatever moves the player, he looks ahead. The map's events do the rest.
class CartRaceController : public SceneSingleton<CartRaceController> {
    ENGINE_CLASS(CartRaceController, engine::Component)

public:
    int mapId = 261;
    GameVariableReference startRaceGVRef{{GameVariableType::Bool}};  // true while the race runs
    float stopAfterDelayTimerDuration = 0.5f;                        // seconds

    bool inputIsRight = false;  // which of the two buttons is next
    void OnCartInput() { inputIsRight = !inputIsRight; }
    bool stopAfterDelay = false;  // the cart still rolls
    void OnCartMove();

protected:
    void EnableStep() override { inputIsRight = false; }
    void FrameStep() override;

private:
    float stopAfterDelayTimer = 0;
};

}  // namespace Plotwright
