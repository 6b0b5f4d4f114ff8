#pragma once

#include <concepts>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// A value as text, for messages, lists and texts that show a variable.
std::string TextForm(std::same_as<bool> auto value) { return value ? "True" : "False"; }
std::string TextForm(int value);
std::string TextForm(float value);  // as short as it can be without losing anything
std::string TextForm(double value);
std::string TextForm(engine::Vector2 value);
std::string TextForm(engine::Vector3 value);  // (1, 2.5, 0)
inline std::string TextForm(const std::string& text) { return text; }
template <engine::NamedEnum E>
std::string TextForm(E value) {
    return engine::EnumName(value);
}
// A record or an object has its own; what is absent has none.
template <class T>
requires requires(const T& value) { value.ToString(); }
std::string TextForm(const T& value) { return value.ToString(); }
template <class T>
requires requires(const T& reference) { reference->Name(); }
std::string TextForm(const T& reference) { return reference ? reference->Name() : ""; }

template <class T>
std::vector<std::string> TextForms(const std::vector<T>& values) {
    std::vector<std::string> texts;
    for (const T& value : values) texts.push_back(TextForm(value));
    return texts;
}

}  // namespace Plotwright
