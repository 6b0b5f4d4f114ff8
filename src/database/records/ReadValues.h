#pragma once

#include "engine/data/Fields.h"

// For records that files write in a form of their own.
namespace Plotwright {

template <class T>
void ReadValue(const engine::Json& from, T& value) {
    engine::References none;
    engine::TypeOf<T>().Read(from, &value, none);
}

// From a list of two. False, with an error, when it isn't one.
template <class First, class Second>
bool ReadPair(const engine::Json& from, const char* expected, First& first, Second& second) {
    if (!from.IsList() || from.Count() != 2) {
        from.ReportExpected(expected);
        return false;
    }
    ReadValue(*from.begin(), first);
    ReadValue(*++from.begin(), second);
    return true;
}

}  // namespace Plotwright
