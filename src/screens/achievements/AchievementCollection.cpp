/*
 * Looks achievements up by script name or by number, going through the list in order on each call.
 */
#include "screens/achievements/AchievementCollection.h"

#include "engine/data/Fields.h"

namespace Plotwright {
namespace {

// The field is a pointer to a member, so one search serves both strings and numbers. Empty
// references in the list are skipped.
const Achievement* Find(const std::vector<engine::Ref<Achievement>>& all, auto field,
                        const auto& wanted) {
    for (const Achievement* achievement : all)
        if (achievement && achievement->*field == wanted) return achievement;
    return nullptr;
}

}  // namespace

ENGINE_FIELDS(Achievement, id_PS, id_XB, symbol, api_id, id_android)
ENGINE_FIELDS(AchievementCollection, Achievements)

const Achievement* AchievementCollection::GetAchievementFromAPIName(
    std::string_view achievementAPIName) const {
    return Find(Achievements, &Achievement::symbol, achievementAPIName);
}

// Compares with id_PS alone; the other platforms' ids play no part.
const Achievement* AchievementCollection::GetAchievementFromID(int achievementID) const {
    return Find(Achievements, &Achievement::id_PS, achievementID);
}

}  // namespace Plotwright
