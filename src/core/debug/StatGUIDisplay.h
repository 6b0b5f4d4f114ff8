#pragma once

#include <string>

#include "engine/data/Enum.h"
#include "engine/kernel/Component.h"
#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace engine {
class DebugGui;
}

namespace Plotwright {

// Shows lines of text for testing, at an edge of the screen.
class StatGUIDisplay : public engine::Component {
    ENGINE_CLASS(StatGUIDisplay, engine::Component)

public:
    enum class ScreenPos { TopLeft, TopCenter, TopRight, BottomLeft, BottomCenter, BottomRight };
    MEMBER_ENUM_NAMES(ScreenPos, TopLeft, TopCenter, TopRight, BottomLeft, BottomCenter,
                      BottomRight)
    enum class HorizontalAlignment { Left, Center, Right };
    MEMBER_ENUM_NAMES(HorizontalAlignment, Left, Center, Right)
    enum class VerticalAlignment { Top, Center, Bottom };
    MEMBER_ENUM_NAMES(VerticalAlignment, Top, Center, Bottom)

    engine::Color defaultColor;
    ScreenPos screenPos = ScreenPos::TopLeft;
    // How the text lies in its rectangle.
    HorizontalAlignment horizontalAlignment = HorizontalAlignment::Left;
    VerticalAlignment verticalAlignment = VerticalAlignment::Top;
    engine::Vector2 marginSize{8, 5};  // in pixels, like all here
    engine::Vector2 rectSize{64, 40};
    int fontSize = 12;

    bool EmptyDisplayString() const;  // true for white space, too

protected:
    void EnableStep() override;
    void DisableStep() override;
    virtual void DrawGui(engine::DebugGui& gui);
    virtual engine::Color GetDisplayColor() const { return defaultColor; }
    virtual engine::Rect GetRect() const;  // y counts from the top

    std::string displayString;
};

}  // namespace Plotwright
