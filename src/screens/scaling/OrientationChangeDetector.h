#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

// Tells that the player has turned the screen from upright to lying, or back.
class OrientationChangeDetector : public GameManagementBehaviour<OrientationChangeDetector> {
    ENGINE_CLASS(OrientationChangeDetector, engine::Component)

public:
    engine::Event<> OnScreenOrientationChange;

    void OnAwake() override { _lastIsUpright = IsUpright(); }

protected:
    void FrameStep() override;

private:
    static bool IsUpright();
    bool _lastIsUpright = false;
};

}  // namespace Plotwright
