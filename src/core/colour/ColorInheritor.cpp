/*
 * Takes the source component's colour, runs it through the colour layers and writes the result to
 * the sprite renderer and the UI graphic that were found on waking.
 */
#include "core/colour/ColorInheritor.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(ColorInheritor, rendererColorSourceBehaviour, colorModifiers, colorModifierTime)

void ColorInheritor::WakeStep() {
    spriteRenderer = Owner()->GetComponent<engine::SpriteRenderer>();
    uiGraphic = Owner()->GetComponent<engine::Graphic>();
}

void ColorInheritor::Refresh() {
    if (!rendererColorSourceBehaviour) return;
    // Read afresh each time: with the source on another object, the layers don't pile up from one
    // refresh to the next.
    const engine::Color source = rendererColorSourceBehaviour->GetColorSourceValue(0);
    const engine::Color color =
        ColorHelpers::CombineColorSourceData(colorModifiers, source, colorModifierTime);
    if (spriteRenderer) spriteRenderer->color = color;
    if (uiGraphic) uiGraphic->color = color;
}

}  // namespace Plotwright
