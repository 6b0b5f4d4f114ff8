#pragma once

#include "engine/ui/RectTransform.h"

namespace engine {

// How wide or high something wants to be. Below 0 it doesn't say.
struct SizeWish {
    float min = -1, preferred = -1;
    float flexible = -1;  // its share of the space that is left over
};

// For components that wish for a size of their rectangle: texts, pictures, groups of others.
class LayoutWisher {
public:
    virtual SizeWish Wish(Axis axis) const = 0;
    // The highest one is heard; among equals, the largest wish. Below 0 it isn't asked.
    virtual int LayoutPriority() const { return 0; }

protected:
    ~LayoutWisher() = default;
};

// What the running components of an object wish for together; 0 where none says anything.
SizeWish WishOf(const SceneObject& object, Axis axis);

// Gives rectangles their sizes and places. That happens once a frame before it is drawn, for the
// outer ones before the inner ones and for all widths before all heights.
class LayoutController : public Component {
    ENGINE_CLASS(LayoutController, Component)

public:
    virtual void Lay(Axis axis) = 0;
    virtual bool SizesItself() const { return false; }  // and so goes before its object's others

protected:
    void EnableStep() override;
    void DisableStep() override;
};

// Does now what would be done before the frame is drawn.
void UpdateLayout();

}  // namespace engine
