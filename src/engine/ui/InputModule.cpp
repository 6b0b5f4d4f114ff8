#include "engine/ui/InputModule.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Time.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UserInterface.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

constexpr double doubleClickTime = 0.5;  // in seconds

// What can be pressed there now.
SceneObject* HitAt(Vector2 position) {
    const UserInterface& ui = *Game::Current().ui;
    SceneObject* hit = ui.HitTest(position);
    return hit && ui.canBePressed(*hit) ? hit : nullptr;
}

SceneObject* ControlOf(SceneObject* hit) {
    return FindHandler<PointerDownHandler, PointerClickHandler>(hit);
}

// They act as soon as they are pressed, and are pressed quickly on purpose.
bool IsTouchControl(SceneObject& control) {
    return !control.GetComponent<Selectable>() &&
           FindHandler<PointerDownHandler>(&control) == &control;
}

}  // namespace

ENGINE_FIELDS(InputModule)

struct InputModule::Pointer {
    PointerEvent event;
    bool isDown = false;
    // Of the object that was hit or those above it, the nearest that handles each.
    Ref<SceneObject> entered, pressed, clicked, dragged;

    void Send(SceneObject* object, auto handler) {
        event.used = false;
        engine::Send(object, handler, event);
    }
    SceneObject* Hit() const { return HitAt(event.position); }

    void Hover(SceneObject* hit) {
        SceneObject* now = FindHandler<PointerEnterHandler, PointerExitHandler>(hit);
        if (now == entered) return;
        Ref<SceneObject> before = std::exchange(entered, now);
        Send(before, &PointerExitHandler::OnPointerExit);
        Send(entered, &PointerEnterHandler::OnPointerEnter);
    }
    void Press(SceneObject* hit) {
        isDown = true;
        event.pressPosition = event.position;
        pressed = FindHandler<PointerDownHandler, PointerUpHandler>(hit);
        clicked = FindHandler<PointerClickHandler>(hit);
        dragged = FindHandler<DragHandler>(hit);
        Send(pressed, &PointerDownHandler::OnPointerDown);
    }
    // Something else may have come up where it was pressed, a question for example. What lies
    // behind that isn't meant any more, and a list there doesn't move.
    void ForgetWhatIsCovered() {
        SceneObject* hit = HitAt(event.pressPosition);
        if (clicked && FindHandler<PointerClickHandler>(hit) != clicked) clicked = nullptr;
        const bool isList = dragged && FindHandler<ScrollHandler>(dragged) == dragged;
        if (isList && FindHandler<DragHandler>(hit) != dragged) dragged = nullptr;
    }
    void Drag() {
        ForgetWhatIsCovered();
        // Someone who drags a list doesn't mean the button that he began on.
        if (dragged && dragged != clicked && event.IsDrag()) clicked = nullptr;
        Send(dragged, &DragHandler::OnDrag);
    }
    void Release(SceneObject* hit) {
        isDown = false;
        dragged = nullptr;
        Send(std::exchange(pressed, nullptr), &PointerUpHandler::OnPointerUp);
        Ref<SceneObject> click = std::exchange(clicked, nullptr);
        if (click && FindHandler<PointerClickHandler>(hit) == click)
            Send(click, &PointerClickHandler::OnPointerClick);
    }
};

void InputModule::EnableStep() { Game::Current().ui->inputModule = this; }

void InputModule::DisableStep() {
    Ref<InputModule>& current = Game::Current().ui->inputModule;
    if (current == this) current = nullptr;
    for (auto& [number, pointer] : std::exchange(m_pointers, {})) {
        pointer->Release(nullptr);
        pointer->Hover(nullptr);
    }
}

void InputModule::ForgetPressesOn(const SceneObject& object) {
    for (auto& [number, pointer] : m_pointers)
        if (pointer->clicked && pointer->clicked->IsInside(&object)) pointer->clicked = nullptr;
}

void InputModule::RunFrame() {
    for (const PointerInput& input : Input::Current().Pointers()) Point(input);
    // What lies under a pointer that rests may have moved.
    const auto pointers = m_pointers;
    for (auto& [number, pointer] : pointers) {
        pointer->Hover(pointer->Hit());
        if (pointer->isDown) pointer->ForgetWhatIsCovered();
    }
}

// Who clicks twice means what he saw, and not what the first click has brought up in its place.
bool InputModule::IsMeant(Vector2 position, SceneObject* hit) {
    if (!hit && Game::Current().ui->HitTest(position)) return false;  // it can't be pressed yet
    SceneObject* control = ControlOf(hit);
    const Vector2 window = Game::Current().window->Size();
    const float fingertip = std::min(window.x, window.y) / 20;
    const bool isSecond = Time::UnscaledNow() - m_lastPress.time < doubleClickTime &&
                          (position - m_lastPress.position).Length() < fingertip;
    if (isSecond && control && !IsTouchControl(*control) && control != m_lastPress.control &&
        ControlOf(HitAt(m_lastPress.position)) != m_lastPress.control)
        return false;
    m_lastPress = {Time::UnscaledNow(), position, control};
    return true;
}

void InputModule::Point(const PointerInput& input) {
    if (!IsActiveAndEnabled()) return;
    std::shared_ptr<Pointer>& entry = m_pointers[input.pointer];
    if (!entry) {
        entry = std::make_shared<Pointer>();
        entry->event.pointer = input.pointer;
        entry->event.position = input.position;
    }
    const std::shared_ptr<Pointer> pointer = entry;
    pointer->event.delta = input.position - pointer->event.position;
    pointer->event.position = input.position;
    const bool begins = input.isDown && !pointer->isDown;
    const bool isForDebugGui = begins && Game::Current().ui->debugGui.Click(input.position);
    SceneObject* hit = isForDebugGui ? nullptr : pointer->Hit();
    pointer->Hover(hit);
    if (EventSystem* events = EventSystem::Current();
        events && (begins || pointer->event.delta != Vector2()))
        events->pointerLights = !begins;
    if (pointer->isDown && pointer->event.delta != Vector2()) pointer->Drag();
    if (begins) pointer->Press(IsMeant(input.position, hit) ? hit : nullptr);
    if (!input.isDown && pointer->isDown) {
        if (pointer->clicked)
            m_lastPress.time = Time::UnscaledNow();
        else if (pointer->dragged && pointer->event.IsDrag())
            m_lastPress = {};  // whoever pushes a list on and on means each push
        pointer->Release(input.isCancelled ? nullptr : hit);
    }
    pointer->event.scroll = input.scroll;
    if (input.scroll != Vector2())
        pointer->Send(FindHandler<ScrollHandler>(hit), &ScrollHandler::OnScroll);
    if (input.isThere) return;
    pointer->Hover(nullptr);
    m_pointers.erase(input.pointer);
}

}  // namespace engine
