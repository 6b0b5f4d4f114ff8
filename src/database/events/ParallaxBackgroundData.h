#pragma once

#include <algorithm>
#include <string>

#include "engine/data/Describe.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// What is seen far behind a map.
class ParallaxBackgroundData {
    ENGINE_RECORD(ParallaxBackgroundData)

    std::string parallaxGraphicName;  // a picture in art/parallaxes/
    bool loopHorizontal = false;
    int autoScrollHorizontal = 0;  // -32 to 32
    bool loopVertical = false;
    int autoScrollVertical = 0;
    bool manualPositionOverride = false;  // someone else moves it

    engine::Vector2Int autoScroll() const { return {autoScrollHorizontal, autoScrollVertical}; }
    void SetAutoScroll(engine::Vector2Int scroll) {
        autoScrollHorizontal = std::clamp(scroll.x, -32, 32);
        autoScrollVertical = std::clamp(scroll.y, -32, 32);
    }
};

}  // namespace Plotwright
