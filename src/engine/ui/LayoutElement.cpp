/*
 * Answers with the hand-set sizes of one axis; a negative number is passed on as it is, and WishOf
 * then skips that part alone.
 */
#include "engine/ui/LayoutElement.h"

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(LayoutElement, ignoreLayout, minWidth, minHeight, preferredWidth, preferredHeight,
              flexibleWidth, flexibleHeight, layoutPriority)

SizeWish LayoutElement::Wish(Axis axis) const {
    if (axis == Axis::Horizontal) return {minWidth, preferredWidth, flexibleWidth};
    return {minHeight, preferredHeight, flexibleHeight};
}

}  // namespace engine
