#pragma once

#include <string_view>
#include <vector>

#include "engine/picture/Sprite.h"

namespace engine {

// The sprites that texts can show between their letters. The game's are in fonts/Sprites.json.
class InlineSprites : public Asset {
    ENGINE_CLASS(InlineSprites, Asset)

public:
    std::vector<Ref<Sprite>> sprites;

    // Finds a sprite by its name, such as "Buttons_3" for art/Buttons.png#3. Null when there is
    // none, which is reported once.
    static const Sprite* Find(std::string_view name);
};

}  // namespace engine
