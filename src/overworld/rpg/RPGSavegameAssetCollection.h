#pragma once

#include "overworld/rpg/RPGSavegameData.h"

namespace Plotwright {

// Authored games to start from, in groups, for testers to choose from.
class RPGSavegameAssetCollection : public engine::Asset {
    ENGINE_CLASS(RPGSavegameAssetCollection, engine::Asset)

public:
    struct SaveGroup {
        ENGINE_RECORD(SaveGroup)
        std::string groupName;
        std::string assetPath, saveFilePrefix;  // where authoring tools put new ones
        std::vector<engine::Ref<RPGSaveGameDataAsset>> saves;
    };
    std::vector<SaveGroup> saveGroups;

    std::vector<std::string> GetGroupNames() const;  // of those that have one
};

}  // namespace Plotwright
