#pragma once

#include <string>

#include "core/managers/GameManagementBehaviour.h"

namespace Plotwright {

class AchievementCollection;

// Unlocks achievements by the names that the game's scripts use.
class AchievementsWrapper : public GameManagementBehaviour<AchievementsWrapper> {
    ENGINE_CLASS(AchievementsWrapper, engine::Component)

public:
    engine::Ref<AchievementCollection> Achievements;

    // Any progress unlocks it: the player's account knows no half achievements.
    void UpdateAchievement(const std::string& achievementAPIName, int progress);
};

}  // namespace Plotwright
