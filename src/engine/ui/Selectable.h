#pragma once

#include "engine/math/Color.h"
#include "engine/ui/Handlers.h"

namespace engine {

class Graphic;

// A control that the player can select: by pressing it, or by moving to it from another one.
class Selectable : public Component,
                   public PointerDownHandler,
                   public PointerUpHandler,
                   public PointerEnterHandler,
                   public PointerExitHandler,
                   public MoveHandler {
    ENGINE_CLASS(Selectable, Component)

public:
    // Where the selection moves to from here.
    struct Navigation {
        ENGINE_RECORD(Navigation)
        enum class Mode { None, Explicit };
        MEMBER_ENUM_NAMES(Mode, None, Explicit)
        Mode mode = Mode::Explicit;
        Ref<Selectable> up, down, left, right;
    };
    Navigation navigation;

    bool IsInteractable() const;     // together with all groups that it is in
    void SetInteractable(bool can);  // the control's own word; who can't loses the selection

    // How the control's state tints its picture.
    struct Colors {
        ENGINE_RECORD(Colors)
        Color normal, highlighted, selected;
        Color pressed{0.8f, 0.8f, 0.8f}, disabled{1, 1, 1, 0.5f};
    };
    Colors colors;
    Ref<Graphic> targetGraphic;  // none: its state isn't shown

    bool IsSelected() const;
    void Select();

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnMove(MoveDirection direction) override;

protected:
    void FrameStep() override;
    void DisableStep() override;

private:
    Color StateColor() const;

    bool interactable = true;
    bool m_isPressed = false, m_isPointerInside = false;
};

}  // namespace engine
