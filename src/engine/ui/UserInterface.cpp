/*
 * Takes all canvases through a frame: input first, then layout, then the picture. Canvases without
 * a camera are sorted once for each use, drawn from the lowest up and searched from the uppermost
 * down. IsCovered answers from the grounds that the last LookForGrounds collected, so that has to
 * run before it.
 */
#include "engine/ui/UserInterface.h"

#include <algorithm>
#include <ranges>

#include "engine/kernel/Game.h"
#include "engine/math/Overlap.h"
#include "engine/picture/Painter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/Layout.h"
#include "engine/ui/TextField.h"
#include "engine/window/Window.h"

namespace engine {

void UserInterface::SendEvents() {
    for (Canvas* canvas : canvases) canvas->Fit();
    // Comes before the input module: the field has to note the frame of a key before a submit or
    // cancel from the same key reaches it.
    if (editedField) editedField->TakeInput();
    if (inputModule) inputModule->RunFrame();
}

void UserInterface::PrepareDrawing() {
    for (Canvas* canvas : canvases) canvas->Fit();
    UpdateVisibleLayout();
    beforeDrawing.Raise();
    debugGui.RunPass();
}

std::vector<Canvas*> UserInterface::CanvasesOverWindow() const {
    std::vector<Canvas*> found;
    for (Canvas* canvas : canvases)
        if (!canvas->camera) found.push_back(canvas);
    // Stable, so canvases of equal order stay as they are listed; the later one is drawn above and
    // is hit first.
    std::ranges::stable_sort(found, {}, &Canvas::sortingOrder);
    return found;
}

void UserInterface::LookForGrounds() {
    grounds.clear();
    for (Canvas* canvas : CanvasesOverWindow() | std::views::reverse) canvas->Look();
}

bool UserInterface::IsCovered(const Rect& pixels) const {
    return std::ranges::any_of(grounds, [&](const Rect& each) { return Covers(each, pixels); });
}

void UserInterface::Draw() {
    Painter& painter = *Game::Current().painter;
    const Vector2 size = Game::Current().window->Size();
    const Rect all{0, 0, size.x, size.y};
    painter.Begin(nullptr, all, all);
    for (Canvas* canvas : CanvasesOverWindow()) canvas->DrawSeen(painter);
    debugGui.Draw(painter);
    painter.End();
}

SceneObject* UserInterface::HitTest(Vector2 point) const {
    for (Canvas* canvas : CanvasesOverWindow() | std::views::reverse)
        if (SceneObject* hit = canvas->HitTest(point)) return hit;
    return nullptr;
}

}  // namespace engine
