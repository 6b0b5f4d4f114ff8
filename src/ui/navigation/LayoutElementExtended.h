#pragma once

#include "engine/ui/LayoutElement.h"

namespace Plotwright {

// A layout element that wishes for what its content needs, up to a limit.
class LayoutElementExtended : public engine::LayoutElement {
    ENGINE_CLASS(LayoutElementExtended, engine::LayoutElement)

public:
    float maxWidth = 0, maxHeight = 0;
    bool useMaxWidth = false, useMaxHeight = false;

    engine::SizeWish Wish(engine::Axis axis) const override;
    int LayoutPriority() const override {
        return m_isAsking ? -1 : LayoutElement::LayoutPriority();
    }

private:
    mutable bool m_isAsking = false;  // what the others on its object wish for
};

}  // namespace Plotwright
