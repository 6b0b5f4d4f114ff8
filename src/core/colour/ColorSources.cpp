/*
 * Lets colour layers read a colour from live components, which both classes look up on waking and
 * read anew at each call; the value id makes no difference here.
 */
#include "core/colour/ColorSources.h"

#include <stdexcept>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(CanvasGroupColorSourceBehaviour)
ENGINE_FIELDS(RendererColorSourceBehaviour)

void CanvasGroupColorSourceBehaviour::WakeStep() {
    canvasGroup = Owner()->GetComponent<engine::CanvasGroup>();
}

engine::Color CanvasGroupColorSourceBehaviour::GetColorSourceValue(int) {
    // A missing group stops the caller with an exception, whereas the renderer source below logs
    // an error and goes on with white.
    if (!canvasGroup)
        throw std::runtime_error("CanvasGroupColorSourceBehaviour without a CanvasGroup: " +
                                 Owner()->Path());
    return {0, 0, 0, canvasGroup->alpha};
}

void RendererColorSourceBehaviour::WakeStep() {
    spriteRenderer = Owner()->GetComponent<engine::SpriteRenderer>();
    uiGraphic = Owner()->GetComponent<engine::Graphic>();
}

engine::Color RendererColorSourceBehaviour::GetColorSourceValue(int) {
    // The sprite wins where the object has both.
    if (spriteRenderer) return spriteRenderer->color;
    if (uiGraphic) return uiGraphic->color;
    engine::LogError("RendererColorSourceBehaviour: No attached Renderer!", this);
    return engine::Color::White();
}

}  // namespace Plotwright
