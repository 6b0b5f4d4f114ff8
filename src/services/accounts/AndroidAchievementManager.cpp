/*
 * Forwards an unlock to the signed-in player's PlayGames object; while nobody is signed in it is
 * dropped, not kept for later.
 */
#include "services/accounts/AndroidAchievementManager.h"

#include "engine/data/Fields.h"
#include "services/accounts/AndroidRuntimeManager.h"

namespace Plotwright {

ENGINE_FIELDS(AndroidAchievementManager)

void AndroidAchievementManager::ReportAchievementProgress(const std::string& achievementID) {
    // Being signed in also means that neither Instance() nor playGames() is null.
    if (AndroidRuntimeManager::PlayerSignedIn())
        AndroidRuntimeManager::Instance()->playGames()->Unlock(achievementID);
}

}  // namespace Plotwright
