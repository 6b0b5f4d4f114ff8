#pragma once

#include <set>
#include <string>

#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {

// For mistakes in conditions, which are asked for again and again: an error the first time.
inline void ReportOnce(const std::string& text) {
    static engine::PerGame<std::set<std::string>> reported;
    if (reported->insert(text).second) engine::LogError(text);
}

}  // namespace Plotwright
