#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/kernel/Asset.h"

namespace Plotwright {

// Something that players can show their friends. Each platform knows it by an id of its own.
class Achievement : public engine::Asset {
    ENGINE_CLASS(Achievement, engine::Asset)

public:
    std::string symbol;  // the name that the game's scripts use
    std::string id_android;
    int id_PS = 0, id_XB = 0;
    std::string api_id;
};

// All that there are. Both searches give the first match, or none.
class AchievementCollection : public engine::Asset {
    ENGINE_CLASS(AchievementCollection, engine::Asset)

public:
    std::vector<engine::Ref<Achievement>> Achievements;

    const Achievement* GetAchievementFromAPIName(std::string_view achievementAPIName) const;
    const Achievement* GetAchievementFromID(int achievementID) const;
};

}  // namespace Plotwright
