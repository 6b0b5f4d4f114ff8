#include "engine/picture/QuadRenderer.h"

#include <array>

#include "engine/data/Fields.h"
#include "engine/math/Placement.h"
#include "engine/picture/Painter.h"

namespace engine {

ENGINE_FIELDS(QuadRenderer)

void QuadRenderer::Draw(Painter& painter, const Placement& place, const Rect&) {
    if (!material || !material->mainTexture) return;
    std::array<Corner, 4> corners{
        {{{}, {0, 0}, {}}, {{}, {1, 0}, {}}, {{}, {1, 1}, {}}, {{}, {0, 1}, {}}}};
    for (Corner& corner : corners)
        corner.position = Vector2(place.ToOuter(Vector3(corner.texture - Vector2{0.5f, 0.5f})));
    painter.Draw(*material->mainTexture, corners, material);
}

}  // namespace engine
