#include "engine/ui/SizeFitter.h"

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(SizeFitter, width, height)

void SizeFitter::Lay(Axis axis) {
    const Fit fit = axis == Axis::Horizontal ? width : height;
    if (fit == Fit::None) return;
    RectTransform& rect = RectTransform::Of(*Owner());
    const SizeWish wish = WishOf(*Owner(), axis);
    Vector2 size = rect.Size();
    Along(axis, size) = fit == Fit::Min ? wish.min : wish.preferred;
    rect.SetSize(size);
}

}  // namespace engine
