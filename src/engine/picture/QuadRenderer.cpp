/*
 * Sends the corners of a square from -0.5 to 0.5 through the object's placement and draws the
 * whole main texture between them, or nothing without a material or texture.
 */
#include "engine/picture/QuadRenderer.h"

#include "engine/data/Fields.h"
#include "engine/math/Placement.h"
#include "engine/picture/Painter.h"

namespace engine {

ENGINE_FIELDS(QuadRenderer)

void QuadRenderer::Draw(Painter& painter, const Placement& place, const Rect&) {
    if (!material || !material->mainTexture) return;
    std::array<Vector2, 4> places = place.CornersOf({-0.5f, -0.5f, 1, 1});
    painter.Draw(*material->mainTexture, Quad(places, {0, 0, 1, 1}, {}), material);
}

}  // namespace engine
