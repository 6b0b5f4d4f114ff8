#pragma once

#include "engine/ui/CanvasComponent.h"

namespace engine {

// Says by hand what size its rectangle should have in a layout; below 0 it says nothing.
class LayoutElement : public CanvasComponent {
    ENGINE_CLASS(LayoutElement, CanvasComponent)

public:
    bool ignoreLayout = false;  // a group leaves it where it is
    float minWidth = -1, minHeight = -1;
    float preferredWidth = -1, preferredHeight = -1;
    float flexibleWidth = -1, flexibleHeight = -1;
    int layoutPriority = 1;  // texts, pictures and groups have 0

    SizeWish Wish(Axis axis) const override;
    int LayoutPriority() const override { return layoutPriority; }
};

}  // namespace engine
