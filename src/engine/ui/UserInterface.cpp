#include "engine/ui/UserInterface.h"

#include <algorithm>
#include <ranges>

#include "engine/kernel/Game.h"
#include "engine/picture/Painter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/TextField.h"
#include "engine/window/Window.h"

namespace engine {

void UserInterface::SendEvents() {
    for (Canvas* canvas : canvases) canvas->Fit();
    if (editedField) editedField->TakeInput();
    if (inputModule) inputModule->RunFrame();
}

void UserInterface::PrepareDrawing() {
    for (Canvas* canvas : canvases) canvas->Fit();
    UpdateLayout();
    beforeDrawing.Raise();
    debugGui.RunPass();
}

std::vector<Canvas*> UserInterface::CanvasesInOrder() const {
    std::vector<Canvas*> sorted = canvases;
    std::ranges::stable_sort(sorted, {}, &Canvas::order);
    return sorted;
}

void UserInterface::Draw() {
    Painter& painter = *Game::Current().painter;
    const Rect all{0, 0, static_cast<float>(Game::Current().window->Width()),
                   static_cast<float>(Game::Current().window->Height())};
    painter.Begin(nullptr, all, all);
    for (Canvas* canvas : CanvasesInOrder()) canvas->Draw();
    debugGui.Draw(painter);
    painter.End();
}

std::vector<SceneObject*> UserInterface::HitTest(Vector2 point) {
    std::vector<SceneObject*> hits;
    for (Canvas* canvas : CanvasesInOrder() | std::views::reverse) canvas->HitTest(point, hits);
    return hits;
}

}  // namespace engine
