#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Plotwright {

struct AndroidUtils {
    // Logs which permissions the application's manifest asks for, if it has a list of them.
    static void LogAndroidPermissions(
        const std::optional<std::vector<std::string>>& requestedPermissions);
};

}  // namespace Plotwright
