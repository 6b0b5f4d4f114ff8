#pragma once

#include "engine/data/Enum.h"
#include "engine/ui/Layout.h"

namespace engine {

// Gives its rectangle the size that its content wishes for.
class SizeFitter : public LayoutController {
    ENGINE_CLASS(SizeFitter, LayoutController)

public:
    enum class Fit { None, Min, Preferred };
    MEMBER_ENUM_NAMES(Fit, None, Min, Preferred)

    Fit width = Fit::None, height = Fit::None;

    void Lay(Axis axis) override;
    bool SizesItself() const override { return true; }
};

}  // namespace engine
