/*
 * Turns text into numbers, truth values and vectors, or into nothing when it doesn't fit. Both
 * number readers share one template that must use up the whole trimmed text, and the vector reader
 * cuts at commas and gives each part to the float reader. Split and Trim return views into the
 * caller's text, which has to outlive them.
 */
#include "core/utilities/FromText.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>
#include <string>

namespace Plotwright {
namespace {

template <class T>
std::optional<T> NumberFromText(std::string_view text) {
    text = Trim(text);
    // from_chars takes a minus but no plus, so one plus is dropped here. "+-5" keeps its plus and
    // is refused.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return std::isfinite(number) ? std::optional(number) : std::nullopt;  // it reads "inf" too
}

bool Is(std::string_view text, std::string_view lowerCaseWord) {
    return std::ranges::equal(text, lowerCaseWord, {},
                              [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
}

}  // namespace

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    // With <= a separator at the end still gives an empty part: "a," yields "a" from 0, then ""
    // from 2.
    for (size_t begin = 0; begin <= text.size();) {
        const size_t end = std::min(text.find(separator, begin), text.size());
        parts.push_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    return parts;
}

std::string_view Trim(std::string_view text, std::string_view blanks) {
    size_t begin = text.find_first_not_of(blanks);
    if (begin == text.npos) return {};
    return text.substr(begin, text.find_last_not_of(blanks) + 1 - begin);
}

std::optional<int> IntFromText(std::string_view text) { return NumberFromText<int>(text); }
std::optional<float> FloatFromText(std::string_view text) { return NumberFromText<float>(text); }

std::optional<bool> BoolFromText(std::string_view text) {
    text = Trim(text);
    if (Is(text, "true")) return true;
    if (Is(text, "false")) return false;
    return {};
}

std::optional<engine::Vector3> VectorFromText(std::string_view text) {
    std::string numbers(text);
    std::erase_if(numbers, [](char c) { return c == '(' || c == ')'; });
    float parts[3] = {};
    size_t count = 0;
    for (size_t begin = 0; begin <= numbers.size(); ++count) {
        size_t end = std::min(numbers.find(',', begin), numbers.size());
        std::optional<float> part = FloatFromText(numbers.substr(begin, end - begin));
        // A fourth part is refused here, before it could be written past the array.
        if (!part || count == std::size(parts)) return {};
        parts[count] = *part;
        begin = end + 1;
    }
    // A missing third part stays 0, so "(1, 2)" gives 1, 2, 0.
    if (count < 2) return {};
    return engine::Vector3(parts[0], parts[1], parts[2]);
}

}  // namespace Plotwright
