/*
 * Finds the object's rectangle on waking and keeps it, so that later calls needn't look for it
 * again.
 */
#include "engine/ui/CanvasComponent.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace engine {

ENGINE_FIELDS(CanvasComponent)

void CanvasComponent::WakeStep() { Rectangle(); }

RectTransform& CanvasComponent::Rectangle() const {
    if (!m_rectangle) m_rectangle = &RectTransform::Of(*Owner());
    return *m_rectangle;
}

}  // namespace engine
