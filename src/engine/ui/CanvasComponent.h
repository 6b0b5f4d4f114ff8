#pragma once

#include "engine/ui/RectTransform.h"

namespace engine {

// How wide or high something wants to be. Below 0 it doesn't say.
struct SizeWish {
    float min = -1, preferred = -1;
    float flexible = -1;  // its share of the room that is left over
};

// A component of something on a canvas. It has a rectangle, and may have a wish for its size.
class CanvasComponent : public Component {
    ENGINE_CLASS(CanvasComponent, Component)

public:
    RectTransform& Rectangle() const;  // made where there is none

    virtual SizeWish Wish(Axis) const { return {}; }
    // Of an object's components the one with the highest priority is heard; among equals, the one
    // with the largest wish. Below 0 it isn't asked.
    virtual int LayoutPriority() const { return 0; }

protected:
    void WakeStep() override;

private:
    mutable Ref<RectTransform> m_rectangle;
};

}  // namespace engine
