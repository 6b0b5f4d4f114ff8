/*
 * While enabled, it has the camera beside it draw into a texture of width by height, and copies
 * that into the window after each of the camera's draws. DisableStep undoes both and destroys the
 * texture.
 */
#include "engine/picture/PixelView.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Painter.h"
#include "engine/window/Window.h"

namespace engine {

ENGINE_FIELDS(PixelView, width, height)

void PixelView::EnableStep() {
    auto* camera = Owner()->GetComponent<Camera>();
    if (!camera) return LogError("PixelView: there is no Camera beside it", this);
    camera->target = m_picture = new RenderTexture(width, height);
    camera->AfterDraw.Subscribe(this, &PixelView::Show);
}

void PixelView::DisableStep() {
    if (auto* camera = Owner()->GetComponent<Camera>()) {
        camera->AfterDraw.Unsubscribe(this);
        // Another target that was set in the meantime stays.
        if (camera->target == m_picture) camera->target = nullptr;
    }
    if (m_picture) Destroy(m_picture);
}

Rect PixelView::PlaceInWindow() const {
    Vector2 window = Game::Current().window->Size(), size{float(width), float(height)};
    // The tighter side decides: 544 by 416 in a window of 1920 by 1080 gives min(3.53, 2.60),
    // rounded down to 2, so 1088 by 832 at (416, 124).
    float scale = std::min(window.x / size.x, window.y / size.y);
    if (scale > 1) scale = std::floor(scale);  // a window that is too small still shows it all
    size = size * scale;
    // An odd remainder would put the corner on half a pixel and blur the copy or make it uneven.
    return {std::floor((window.x - size.x) / 2), std::floor((window.y - size.y) / 2), size.x,
            size.y};
}

void PixelView::Show() {
    if (Owner()->GetComponent<Camera>()->target != m_picture) return;  // drawn for someone else
    Game::Current().painter->Copy(*m_picture, nullptr, PlaceInWindow());
}

}  // namespace engine
