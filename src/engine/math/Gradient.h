#pragma once

#include <vector>

#include "engine/data/Describe.h"
#include "engine/math/Color.h"

namespace engine {

class Type;
template <class T>
struct TypeMaker;

// A colour that changes with time: evenly from key to key, and not at all before the first and
// after the last. Authored as a list of keys, [[0, "#ffffff"], [0.5, "#ff8000"]].
struct Gradient {
    struct Key {
        ENGINE_RECORD(Key)
        float time = 0;
        Color color;
    };
    std::vector<Key> keys;  // by time

    Color At(float time) const;  // white without keys
};

template <>
struct TypeMaker<Gradient> {
    static const Type& Make();
};

}  // namespace engine
