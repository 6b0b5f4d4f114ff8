/*
 * Sets the camera's half height each frame so that both cell counts fit: 17 by 13 needs 8.5 in a
 * square view, 6.5 at aspect 2.
 */
#include "overworld/camera/OrthoCameraSizer.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Camera.h"

namespace Plotwright {

ENGINE_FIELDS(OrthoCameraSizer, camWidth, camHeight)

void OrthoCameraSizer::LateStep() {
    auto* camera = Owner()->GetComponent<engine::Camera>();
    const engine::Vector2 view = camera->View().Size();
    // Without a height there is no aspect to divide by.
    if (view.y <= 0) return;
    const float aspect = view.x / view.y;
    camera->halfHeight =
        std::max(static_cast<float>(camHeight) / 2, static_cast<float>(camWidth) / (2 * aspect));
}

}  // namespace Plotwright
