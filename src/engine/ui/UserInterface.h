#pragma once

#include <functional>
#include <vector>

#include "engine/kernel/Event.h"
#include "engine/ui/DebugGui.h"

namespace engine {

class Canvas;
class EventSystem;
class InputModule;
class LayoutController;
class SceneObject;
class TextField;

// What is done for the interface in every frame, over all canvases.
class UserInterface {
public:
    void SendEvents();  // what pointers and typing do
    void PrepareDrawing();
    void LookForGrounds();  // before a picture is drawn
    void Draw();            // what lies over the window
    // Whether these pixels of the window lie behind one ground. Nobody needs to draw them.
    bool IsCovered(const Rect& pixels) const;

    // The uppermost object that this point of the window hits, or none.
    SceneObject* HitTest(Vector2 point) const;
    // Whether an object may be pressed now. Whoever shows screens one over the other says that.
    std::function<bool(const SceneObject&)> canBePressed = [](const SceneObject&) { return true; };

    // Raised when the layout is done and the interface is about to be drawn.
    Event<> beforeDrawing;
    DebugGui debugGui;

    Ref<EventSystem> eventSystem;  // those that run
    Ref<InputModule> inputModule;
    Ref<TextField> editedField;
    std::vector<Canvas*> canvases;
    std::vector<LayoutController*> layoutControllers;
    std::vector<Rect> grounds;  // opaque parts of screens, in the window's pixels

private:
    std::vector<Canvas*> CanvasesOverWindow() const;
};

}  // namespace engine
