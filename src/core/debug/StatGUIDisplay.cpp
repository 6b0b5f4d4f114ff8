/*
 * Draws the text in displayString, which subclasses fill, line by line into a rectangle at the top
 * or bottom of the window. DrawGui is subscribed to the debug interface while the component is
 * enabled; it takes its area from GetRect and aligns the text inside it.
 */
#include "core/debug/StatGUIDisplay.h"

#include <sstream>

#include "core/utilities/FromText.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/ui/UserInterface.h"
#include "engine/window/Window.h"

namespace Plotwright {

ENGINE_FIELDS(StatGUIDisplay, defaultColor, screenPos, horizontalAlignment, verticalAlignment,
              marginSize, rectSize, fontSize)

void StatGUIDisplay::EnableStep() {
    engine::Game::Current().ui->debugGui.pass.Subscribe(this, &StatGUIDisplay::DrawGui);
}

void StatGUIDisplay::DisableStep() { engine::Game::Current().ui->debugGui.pass.Unsubscribe(this); }

bool StatGUIDisplay::EmptyDisplayString() const { return Trim(displayString).empty(); }

engine::Rect StatGUIDisplay::GetRect() const {
    // What the window leaves beside the rectangle. With a width of 800, rectSize.x 64 and
    // marginSize.x 8 the columns start at 8, 368 and 728.
    const engine::Vector2 room = engine::Game::Current().window->Size() - rectSize;
    const bool isLow = screenPos >= ScreenPos::BottomLeft;
    // Relies on the order of ScreenPos, three columns per row: BottomCenter is 4, so column 1.
    const int column = static_cast<int>(screenPos) % 3;
    const float x[] = {marginSize.x, room.x * 0.5f, room.x - marginSize.x};
    return {x[column], isLow ? room.y - marginSize.y : marginSize.y, rectSize.x, rectSize.y};
}

void StatGUIDisplay::DrawGui(engine::DebugGui& gui) {
    gui.BeginArea(GetRect());
    // Space before the text pushes it down, space after it holds it up, and both together centre
    // it.
    if (verticalAlignment != VerticalAlignment::Top) gui.FlexibleSpace();
    gui.BeginRow();
    if (horizontalAlignment != HorizontalAlignment::Left) gui.FlexibleSpace();
    gui.BeginColumn();
    std::istringstream lines(displayString);
    for (std::string line; std::getline(lines, line);)
        gui.Label(line, static_cast<float>(fontSize), GetDisplayColor());
    gui.End();
    if (horizontalAlignment != HorizontalAlignment::Right) gui.FlexibleSpace();
    gui.End();
    if (verticalAlignment != VerticalAlignment::Bottom) gui.FlexibleSpace();
    gui.End();
}

}  // namespace Plotwright
