/*
 * Provides the texts and the type check that all ownable things share. GetFinalDescription()
 * builds on GetDescription(), so control icons also get into a text that a platform overrides.
 */
#include "database/records/AbstractItem.h"

#include <algorithm>

#include "core/utilities/Text.h"
#include "engine/data/Fields.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(AbstractItem, itemName, description, itemNamePlatformOverrides,
              descriptionPlatformOverrides, icon, price, nonSellable)

std::string AbstractItem::GetItemName() const {
    return itemNamePlatformOverrides.TryOverrideString(itemName);
}
std::string AbstractItem::GetDescription() const {
    return descriptionPlatformOverrides.TryOverrideString(description);
}
std::string AbstractItem::GetFinalDescription() const {
    return RURUrezaUtils::ParseStringForControlIcons(GetDescription());
}

bool AbstractItem::MatchesItemTypeIndex(const std::vector<int>& types) const {
    // An empty list matches nothing. A class that keeps the default index matches only a list with
    // -1 in it.
    return std::ranges::count(types, GetItemTypeIndex()) > 0;
}

// Counts the base texts; the platform overrides are left out.
int AbstractItem::GetWordCount() const {
    return UtilityFunctions::CountWords(std::vector<std::string>{itemName, description});
}

}  // namespace Plotwright
