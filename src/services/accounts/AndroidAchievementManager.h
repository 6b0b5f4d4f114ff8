#pragma once

#include <string>

#include "core/managers/GameManagementBehaviour.h"

namespace Plotwright {

// Tells the player's online account what they have achieved, while they are signed in.
class AndroidAchievementManager : public GameManagementBehaviour<AndroidAchievementManager> {
    ENGINE_CLASS(AndroidAchievementManager, engine::Component)

public:
    void ReportAchievementProgress(const std::string& achievementID);
};

}  // namespace Plotwright
