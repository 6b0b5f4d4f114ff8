/*
 * Mixes the two keys around a time into a colour, and lets a gradient be read and written as its
 * bare list of keys.
 */
#include "engine/math/Gradient.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(Gradient::Key, time, color)

// The list of keys is all that a gradient holds.
const Type& TypeMaker<Gradient>::Make() { return TypeOf<std::vector<Gradient::Key>>(); }

Color Gradient::At(float time) const {
    if (keys.empty()) return Color::White();
    // Needs keys sorted by time. The key found is later than the one before it, so the division
    // below is never by 0.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().color;
    if (next == keys.end()) return keys.back().color;
    const Key &a = next[-1], &b = *next;
    return a.color + (b.color - a.color) * ((time - a.time) / (b.time - a.time));
}

}  // namespace engine
