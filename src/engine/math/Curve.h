#pragma once

#include <vector>

namespace engine {

// A number that changes with time, or with whatever else it is asked for: it runs smoothly from key
// to key and stays as it is before the first and after the last.
//
// Authored as a list of keys, [[0, 1], [0.5, 3], [1, 0]], which are joined by straight lines. A key
// may also give its slopes: [time, value, slope before it, slope behind it]. A mere number is a
// curve that never changes.
struct Curve {
    struct Key {
        float time = 0, value = 0;
        float slopeBefore = 0, slopeBehind = 0;
        bool operator==(const Key&) const = default;
    };
    std::vector<Key> keys;  // by time

    static Curve Flat(float value, float from = 0, float to = 0);
    static Curve Line(Key from, Key to);
    static Curve EaseInOut(Key from, Key to) { return {{from, to}}; }

    float At(float time) const;  // 0 without keys
    bool operator==(const Curve&) const = default;
};

}  // namespace engine
