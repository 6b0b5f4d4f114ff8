/*
 * Copies the source's current sprite to the sprite renderer and the image found on waking, as far
 * as the object has them.
 */
#include "core/colour/SpriteInheritor.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(SpriteInheritor, sourceSpriteRenderer, sourceImage, refreshOnUpdate)

void SpriteInheritor::WakeStep() {
    spriteRenderer = Owner()->GetComponent<engine::SpriteRenderer>();
    image = Owner()->GetComponent<engine::Image>();
}

void SpriteInheritor::RefreshSprite() {
    if (!sourceImage && !sourceSpriteRenderer) return;
    // The image wins if both are set, even when it holds no sprite.
    const auto& sprite = sourceImage ? sourceImage->sprite : sourceSpriteRenderer->sprite;
    if (spriteRenderer) spriteRenderer->sprite = sprite;
    if (image) image->sprite = sprite;
}

}  // namespace Plotwright
