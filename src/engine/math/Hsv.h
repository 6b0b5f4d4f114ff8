#pragma once

#include "engine/math/Color.h"

namespace engine {

// A colour by its place around the colour wheel, from red at 0 once around to 1, and by how strong
// and how bright it is.
struct Hsv {
    float hue = 0, saturation = 0, brightness = 0;

    constexpr bool operator==(const Hsv&) const = default;
    static Hsv Of(Color color);
    // Opaque. A hue beyond 0 to 1 goes on around the wheel; nothing else is limited.
    Color ToColor() const;
};

}  // namespace engine
