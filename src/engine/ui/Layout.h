#pragma once

#include "engine/ui/CanvasComponent.h"

namespace engine {

// What the running components of an object wish for together; 0 where none says anything.
SizeWish WishOf(const SceneObject& object, Axis axis);

// Gives rectangles their sizes and places: all widths first, and then all heights, once a frame
// before it is drawn.
class LayoutController : public CanvasComponent {
    ENGINE_CLASS(LayoutController, CanvasComponent)

public:
    virtual void Lay(Axis axis) = 0;
    virtual bool SizesItself() const { return false; }  // and not what is below its object

protected:
    void EnableStep() override;
    void DisableStep() override;
};

// Does now what would be done before the frame is drawn, and for hidden screens too.
void UpdateLayout();
// Is done before the frame is drawn, and leaves out what is hidden.
void UpdateVisibleLayout();
// Whether canvas groups make all that is at the object invisible.
bool IsHidden(const SceneObject& object);

}  // namespace engine
