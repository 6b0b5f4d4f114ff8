#pragma once

#include "engine/kernel/SceneObject.h"

namespace Plotwright {

// Shows the stick and the buttons of a touch screen while the player is on a map, once it was
// touched or clicked and until a key or a gamepad leads them.
class MapTouchControls : public engine::Component {
    ENGINE_CLASS(MapTouchControls, engine::Component)

public:
    engine::Ref<engine::SceneObject> controls;
    engine::Ref<engine::SceneObject> stick;  // makes room while somebody speaks

protected:
    void FrameStep() override;

private:
    bool m_isTouched = false;
};

}  // namespace Plotwright
