#pragma once

#include <algorithm>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/utilities/TextForm.h"
#include "engine/kernel/Random.h"

namespace Plotwright::UtilityFunctions {

template <class T>
void Shuffle(std::vector<T>& list) {
    const int count = static_cast<int>(list.size());
    for (int i = 0; i < count; ++i) std::swap(list[i], list[engine::Random::Range(i, count)]);
}

// Takes the element out and puts it in again where it then has the index `toIndex`. An index that
// isn't there throws, and nothing moves.
template <class T>
void MoveWithinList(std::vector<T>& list, int fromIndex, int toIndex) {
    for (int index : {fromIndex, toIndex})
        if (index < 0 || index >= static_cast<int>(list.size()))
            throw std::out_of_range("MoveWithinList; index " + std::to_string(index) +
                                    " of a list of " + std::to_string(list.size()));
    auto from = list.begin() + fromIndex, to = list.begin() + toIndex;
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

// --- Lists as text, for logs and command lines.

// Each element with the separator behind it, the last one too. References to nothing are left out.
template <class T>
std::string ArrayToStringRaw(const std::vector<T>& values, std::string_view separator) {
    std::string text;
    for (const T& value : values) {
        if constexpr (requires { value == nullptr; })
            if (value == nullptr) continue;
        text.append(TextForm(value)).append(separator);
    }
    return text;
}

// {'1', '2', '3'}, or an element a line.
template <class T>
std::string ListToStringWithElements(const std::vector<T>& values, bool appendNewLines) {
    if (values.empty()) return "{Empty}";
    const std::string quote = appendNewLines ? "" : "'";
    std::string text;
    for (const T& value : values) {
        if (&value != &values.front()) text += appendNewLines ? ", \n" : ", ";
        text += quote + TextForm(value) + quote;
    }
    return appendNewLines ? text : "{" + text + "}";
}

}  // namespace Plotwright::UtilityFunctions
