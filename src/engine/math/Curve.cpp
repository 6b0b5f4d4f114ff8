/*
 * Reads, writes and evaluates curves. Reading turns a number into a flat curve and a list into
 * keys, works out straight slopes where none are given, and sorts by time, which the binary search
 * in At depends on. Writing puts out all four numbers of a key, so its slopes needn't be worked
 * out again.
 */
#include "engine/math/Curve.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace engine {
namespace {

float Slope(const Curve::Key& from, const Curve::Key& to) {
    // Two keys at the same time would divide by 0; they count as level.
    return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0;
}

class CurveType final : public Type {
    void Assign(void* to, const void* from) const override {
        *static_cast<Curve*>(to) = *static_cast<const Curve*>(from);
    }

    void Write(JsonWriter& out, const void* curve) const override {
        out.BeginList();
        for (const Curve::Key& key : static_cast<const Curve*>(curve)->keys) {
            out.BeginList();
            for (float number : {key.time, key.value, key.slopeBefore, key.slopeBehind})
                out.Number(number);
            out.EndList();
        }
        out.EndList();
    }

    void Read(const Json& from, void* to, References&) const override {
        Curve& curve = *static_cast<Curve*>(to);
        if (float value; from.ReadNumber(value)) {
            curve = Curve::Flat(value);
            return;
        }
        if (!from.IsList()) return from.ReportExpected("a number or a list of keys");
        curve.keys.clear();
        for (Json each : from) ReadKey(each, curve.keys);
        std::ranges::stable_sort(curve.keys, {}, &Curve::Key::time);
    }

    static void ReadKey(const Json& from, std::vector<Curve::Key>& keys) {
        float numbers[4];
        size_t count = from.IsList() ? from.Count() : 0, next = 0;
        bool isKey = count == 2 || count == 4;
        // Runs only for 2 or 4 entries, so it can't go past the array.
        if (isKey)
            for (Json number : from) isKey &= number.ReadNumber(numbers[next++]);
        if (!isKey)
            return from.ReportExpected("a key: [time, value] or [time, value, slope, slope]");
        Curve::Key key{numbers[0], numbers[1]};
        if (count == 4) {
            key.slopeBefore = numbers[2];
            key.slopeBehind = numbers[3];
        } else if (!keys.empty()) {
            // Both ends of a stretch get the same slope, which makes it straight: [0, 1] and [0.5,
            // 3] give (3 - 1) / 0.5 = 4.
            key.slopeBefore = keys.back().slopeBehind = Slope(keys.back(), key);
        }
        keys.push_back(key);
    }
};

}  // namespace

template <>
const Type& TypeOf<Curve>() {
    static const CurveType type;
    return type;
}

Curve Curve::Flat(float value, float from, float to) {
    // With the default times a single key is enough, as At gives its value everywhere.
    if (to == from) return {{{from, value}}};
    return {{{from, value}, {to, value}}};
}

Curve Curve::Line(Key from, Key to) {
    from.slopeBehind = to.slopeBefore = Slope(from, to);
    return {{from, to}};
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    // The first key later than the time. Of several keys at exactly this time the last becomes a,
    // so the value jumps there and length is always above 0.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key &a = next[-1], &b = *next;
    float length = b.time - a.time, t = (time - a.time) / length;
    // The cubic that has both keys' values and slopes.
    float rise = t * t * (3 - 2 * t);
    // The second part bends the curve to its slopes and is 0 at both keys. From [0, 1] to [0.5, 3]
    // with slopes of 4, time 0.125 has t = 0.25: 1 + 2 * 0.15625 + 0.1875 = 1.5, just on the line.
    return a.value + (b.value - a.value) * rise +
           length * t * (1 - t) * (a.slopeBehind * (1 - t) - b.slopeBefore * t);
}

}  // namespace engine
