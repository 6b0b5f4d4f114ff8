/*
 * Looks up a script's achievement name in the Achievements collection and hands the match's
 * id_android to AndroidAchievementManager. Without a collection or a match nothing is reported,
 * and the progress number plays no part.
 */
#include "services/accounts/AchievementsWrapper.h"

#include "engine/data/Fields.h"
#include "screens/achievements/AchievementCollection.h"
#include "services/accounts/AndroidAchievementManager.h"

namespace Plotwright {

ENGINE_FIELDS(AchievementsWrapper, Achievements)

void AchievementsWrapper::UpdateAchievement(const std::string& achievementAPIName, int) {
    const Achievement* achievement =
        Achievements ? Achievements->GetAchievementFromAPIName(achievementAPIName) : nullptr;
    if (achievement)
        AndroidAchievementManager::Instance()->ReportAchievementProgress(achievement->id_android);
}

}  // namespace Plotwright
