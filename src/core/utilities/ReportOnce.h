#pragma once

#include <set>
#include <string>

#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {

// For mistakes in what happens again and again, as conditions and move routes: an error the first
// time. `context` is whom it is about.
inline void ReportOnce(const std::string& text, const engine::Object* context = nullptr) {
    static engine::PerGame<std::set<std::pair<std::string, const engine::Object*>>> reported;
    if (reported->emplace(text, context).second) engine::LogError(text, context);
}

}  // namespace Plotwright
