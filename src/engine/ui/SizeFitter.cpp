/*
 * Sets its rectangle, one axis for each call, to the minimal or preferred size that its owner's
 * layout wishes for, and leaves the other axis alone.
 */
#include "engine/ui/SizeFitter.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace engine {

ENGINE_FIELDS(SizeFitter, width, height)

void SizeFitter::Lay(Axis axis) {
    const Fit fit = axis == Axis::Horizontal ? width : height;
    if (fit == Fit::None) return;
    const SizeWish wish = WishOf(*Owner(), axis);
    Vector2 size = Rectangle().Size();
    Along(axis, size) = fit == Fit::Min ? wish.min : wish.preferred;
    Rectangle().SetSize(size);
}

}  // namespace engine
