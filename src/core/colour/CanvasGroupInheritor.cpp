/*
 * Multiplies the alphas of the set sources once per frame and writes the result to the canvas
 * group cached on waking; without a source or a target it changes nothing.
 */
#include "core/colour/CanvasGroupInheritor.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(CanvasGroupInheritor, sourceCanvasGroup, sourceSpriteRenderer,
              setInvisibleIfSourceGameObjectInactive, invert)

engine::CanvasGroup* CanvasGroupInheritor::targetCanvasGroup() {
    if (!canvasGroup) canvasGroup = Owner()->GetComponent<engine::CanvasGroup>();
    return canvasGroup;
}

void CanvasGroupInheritor::FrameStep() {
    if ((!sourceCanvasGroup && !sourceSpriteRenderer) || !canvasGroup) return;
    float alpha = 1;
    if (sourceCanvasGroup) alpha *= sourceCanvasGroup->alpha;
    if (sourceSpriteRenderer) alpha *= sourceSpriteRenderer->color.a;
    // Sources of 0.5 and 0.4 give 0.2, which becomes 0.8 here.
    if (invert) alpha = 1 - alpha;

    auto isOff = [](const engine::Component* source) {
        return source && !source->Owner()->IsActiveItself();
    };
    // Comes after the inversion, so an inactive source gives 0 even with invert set.
    if (setInvisibleIfSourceGameObjectInactive &&
        (isOff(sourceCanvasGroup) || isOff(sourceSpriteRenderer)))
        alpha = 0;
    canvasGroup->alpha = alpha;
}

}  // namespace Plotwright
