/*
 * Makes images that let pointers through, and sizes them by their sprite: 100 by 50 at scale 1.5
 * becomes 150 by 75.
 */
#include "battle/boss/BattleImages.h"

#include "engine/kernel/SceneObject.h"

namespace Plotwright {

engine::Image& MakeImage(const std::string& name, engine::SceneObject* parent,
                         engine::Sprite* sprite) {
    auto* image = engine::SceneObject::Create(name, parent)->AddComponent<engine::Image>();
    image->takesPointers = false;
    image->sprite = sprite;
    return *image;
}

void ShowSprite(engine::Image& image, engine::Sprite* sprite, float scale) {
    image.sprite = sprite;
    // Without a sprite the image is disabled and keeps its last size.
    image.SetEnabled(sprite);
    if (sprite) image.Rectangle().SetSize(sprite->Size() * scale);
}

}  // namespace Plotwright
