#pragma once

#include <string>

#include "engine/ui/Image.h"

namespace Plotwright {

// An image that is made during a battle, in the middle of its parent. Pointers pass it.
engine::Image& MakeImage(const std::string& name, engine::SceneObject* parent,
                         engine::Sprite* sprite = nullptr);
// Shows the sprite at so many times its size; none hides the image.
void ShowSprite(engine::Image& image, engine::Sprite* sprite, float scale);

}  // namespace Plotwright
