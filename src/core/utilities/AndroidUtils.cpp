/*
 * Writes one log line for each permission in a list, and tells an absent list, which gets a line
 * of its own, from an empty one.
 */
#include "core/utilities/AndroidUtils.h"

#include "engine/kernel/Log.h"

namespace Plotwright {

void AndroidUtils::LogAndroidPermissions(
    const std::optional<std::vector<std::string>>& requestedPermissions) {
    const std::string who = "AndroidUtils.LogAndroidPermissions: ";
    if (!requestedPermissions) return engine::Log(who + "No permissions found in manifest.");
    for (const std::string& permission : *requestedPermissions)
        engine::Log(who + "Requested Permission: " + permission);
}

}  // namespace Plotwright
