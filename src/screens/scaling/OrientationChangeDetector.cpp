/*
 * Compares the window's height with its width on each frame and raises an event when the answer
 * changes; a square window counts as lying.
 */
#include "screens/scaling/OrientationChangeDetector.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/window/Window.h"

namespace Plotwright {

ENGINE_FIELDS(OrientationChangeDetector)

bool OrientationChangeDetector::IsUpright() {
    const engine::Vector2 screen = engine::Game::Current().window->Size();
    return screen.y > screen.x;
}

void OrientationChangeDetector::FrameStep() {
    if (_lastIsUpright == IsUpright()) return;
    _lastIsUpright = IsUpright();
    OnScreenOrientationChange.Raise();
}

}  // namespace Plotwright
