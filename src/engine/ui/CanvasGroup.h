#pragma once

#include "engine/kernel/Component.h"

namespace engine {

// Fades all that is at and below its object, and says whether that can be used.
class CanvasGroup final : public Component {
    ENGINE_CLASS(CanvasGroup, Component)

public:
    float alpha = 1;
    bool interactable = true;
    bool blocksTouches = true;         // false: a pointer reaches what lies behind
    bool ignoresParentGroups = false;  // unless they hide it altogether

    // The one at the object, if it counts. All objects are asked for it all the time, so this is
    // quicker than GetComponent.
    static const CanvasGroup* Of(const SceneObject& object);

    // What several groups, one within the other, come to.
    struct Sum {
        float alpha = 1;
        bool interactable = true, blocksTouches = true;
    };
    Sum Within(const Sum& outer) const;
    // What all groups at and above the object come to.
    static Sum At(const SceneObject& object);
};

}  // namespace engine
