/*
 * Registers the fields of the authored savegames and lists the names of their groups.
 */
#include "overworld/rpg/RPGSavegameAssetCollection.h"

#include "core/utilities/FromText.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPGSavegameAssetCollection, saveGroups)
ENGINE_FIELDS(RPGSavegameAssetCollection::SaveGroup, groupName, assetPath, saveFilePrefix, saves)

std::vector<std::string> RPGSavegameAssetCollection::GetGroupNames() const {
    std::vector<std::string> names;
    // Blank names are skipped, so an index into the result need not fit saveGroups.
    for (const SaveGroup& group : saveGroups)
        if (!Trim(group.groupName).empty()) names.push_back(group.groupName);
    return names;
}

}  // namespace Plotwright
