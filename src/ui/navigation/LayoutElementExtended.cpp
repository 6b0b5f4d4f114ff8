/*
 * Caps the preferred size of an object's content, separately for width and height.
 */
#include "ui/navigation/LayoutElementExtended.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Layout.h"

namespace Plotwright {

ENGINE_FIELDS(LayoutElementExtended, maxWidth, maxHeight, useMaxWidth, useMaxHeight)

engine::SizeWish LayoutElementExtended::Wish(engine::Axis axis) const {
    engine::SizeWish wish = LayoutElement::Wish(axis);
    const bool isWidth = axis == engine::Axis::Horizontal;
    if (!(isWidth ? useMaxWidth : useMaxHeight)) return wish;
    // While this is set, LayoutPriority gives -1, so that WishOf answers from the other components
    // and not from this one again. Content of 340 with maxWidth 300 yields 300.
    m_isAsking = true;
    wish.preferred =
        std::min(engine::WishOf(*Owner(), axis).preferred, isWidth ? maxWidth : maxHeight);
    m_isAsking = false;
    return wish;
}

}  // namespace Plotwright
