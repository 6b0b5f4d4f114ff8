#pragma once

#include <string_view>

namespace engine {

// "Plotwright::GameManager"
template <class T>
constexpr std::string_view TypeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    size_t begin = text.find("T = ") + 4;
    return text.substr(begin, text.find_first_of(";]", begin) - begin);
}

// A type's name without its namespace.
constexpr std::string_view ShortName(std::string_view name) {
    return name.substr(name.rfind(':') + 1);
}

}  // namespace engine
