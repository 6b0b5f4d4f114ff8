#pragma once

#include "engine/data/Enum.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"

namespace engine {

// What a finger or the mouse does. Positions are in pixels of the window, from its lower left.
struct PointerEvent {
    int pointer = 0;  // which finger; the mouse has a number of its own
    Vector2 position, pressPosition;
    Vector2 delta;      // since the event before
    Vector2 scroll;     // by the wheel, in notches
    bool used = false;  // a handler has dealt with it; what that means to the others is up to them

    // Moved so far from where it was pressed that no tap is meant.
    bool IsDrag() const { return (position - pressPosition).SquaredLength() > 10 * 10; }
};

enum class MoveDirection { Left, Up, Right, Down, None };
ENUM_NAMES(MoveDirection, Left, Up, Right, Down, None)

struct Handler {
    virtual ~Handler() = default;
};

// --- A component answers to events by deriving from their handlers. What a pointer does goes to
// the object that it hits, or to the nearest one above that handles it.
struct PointerEnterHandler : Handler {
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
struct PointerExitHandler : Handler {
    virtual void OnPointerExit(PointerEvent& event) = 0;
};
struct PointerDownHandler : Handler {
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
// Goes where the pointer was pressed, wherever it is by now.
struct PointerUpHandler : Handler {
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
// Released over what it was pressed on.
struct PointerClickHandler : Handler {
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
// Goes where the pointer was pressed.
struct DragHandler : Handler {
    virtual void OnDrag(PointerEvent& event) = 0;
};
struct ScrollHandler : Handler {
    virtual void OnScroll(PointerEvent& event) = 0;
};

// --- These go to the selected object alone.
struct SelectHandler : Handler {
    virtual void OnSelect() = 0;
};
struct DeselectHandler : Handler {
    virtual void OnDeselect() = 0;
};
struct SubmitHandler : Handler {
    virtual void OnSubmit() = 0;
};
struct CancelHandler : Handler {
    virtual void OnCancel() = 0;
};
struct MoveHandler : Handler {
    virtual void OnMove(MoveDirection direction) = 0;
};

// --- Sending

// Calls the running components of the object that handle the event, in their order. False when
// there is none:
//     Send(button, &SubmitHandler::OnSubmit);
template <class T, class... Parameters, class... Arguments>
bool Send(SceneObject* object, void (T::*event)(Parameters...), Arguments&&... arguments) {
    if (!object) return false;
    bool isHandled = false;
    const std::vector<Component*> components = object->Components();  // a handler may change them
    for (Component* component : components) {
        T* handler = component->IsActiveAndEnabled() ? dynamic_cast<T*>(component) : nullptr;
        if (!handler) continue;
        isHandled = true;
        Attempt(component, [&] { (handler->*event)(arguments...); });
    }
    return isHandled;
}

// The object itself, or the nearest above it, with a running component that handles one of these.
template <class... Handlers>
SceneObject* FindHandler(SceneObject* object) {
    for (; object; object = object->Parent())
        for (Component* component : object->Components())
            if (component->IsActiveAndEnabled() && (dynamic_cast<Handlers*>(component) || ...))
                return object;
    return nullptr;
}

}  // namespace engine
