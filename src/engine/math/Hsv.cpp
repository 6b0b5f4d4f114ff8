/*
 * Converts colours to hue, saturation and brightness and back; alpha is dropped on the way.
 */
#include "engine/math/Hsv.h"

#include <algorithm>
#include <cmath>

namespace engine {

Hsv Hsv::Of(Color color) {
    const auto [r, g, b, a] = color;
    const float most = std::max({r, g, b}), range = most - std::min({r, g, b});
    // Greys have no hue, and the range is divided by below.
    if (range == 0) return {0, 0, most};
    float sixths = most == r   ? (g - b) / range
                   : most == g ? 2 + (b - r) / range
                               : 4 + (r - g) / range;
    // Reds that lean to blue: {1, 0, 0.5} gives -0.5, so 5.5 sixths.
    if (sixths < 0) sixths += 6;
    return {sixths / 6, most > 0 ? range / most : 0, most};
}

Color Hsv::ToColor() const {
    const float sixths = (hue - std::floor(hue)) * 6;
    // Takes away nothing to all of the saturation's share. For hue 0, channel(5) loses nothing and
    // the other two lose it all: red.
    auto channel = [&](float offset) {
        const float along = std::fmod(offset + sixths, 6.f);
        return brightness -
               brightness * saturation * std::clamp(std::min(along, 4 - along), 0.f, 1.f);
    };
    return {channel(5), channel(3), channel(1), 1};
}

}  // namespace engine
