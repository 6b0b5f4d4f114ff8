#pragma once

#include <vector>

#include "engine/data/Describe.h"

namespace Plotwright {

// A list that has an element wherever one looks: it grows with each index that is asked for.
template <class T>
struct GrowingArray {
    std::vector<T> array;

    T& operator[](int index) {
        const auto place = static_cast<size_t>(index);
        if (place >= array.size()) array.resize(place + 1);
        return array[place];
    }
};

// Numbers within lists within lists, as the cells of an animation's frames are: frames[2][0][5].
struct S1DArray : GrowingArray<int> {
    ENGINE_RECORD(S1DArray)
};
struct S2DArray : GrowingArray<S1DArray> {
    ENGINE_RECORD(S2DArray)
};
struct S3DArray : GrowingArray<S2DArray> {
    ENGINE_RECORD(S3DArray)
};
struct S4DArray : GrowingArray<S3DArray> {
    ENGINE_RECORD(S4DArray)
};
struct S5DArray : GrowingArray<S4DArray> {
    ENGINE_RECORD(S5DArray)
};

}  // namespace Plotwright
