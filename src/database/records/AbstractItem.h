#pragma once

#include <vector>

#include "database/records/Records.h"
#include "database/text/PlatformStringOverrides.h"
#include "engine/picture/Sprite.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// What an item, a weapon and a piece of armor have in common: they can be owned, bought and sold.
class AbstractItem : public Record {
    ENGINE_RECORD(AbstractItem, Record)

    LocalizedString itemName, description;
    PlatformStringOverrides itemNamePlatformOverrides, descriptionPlatformOverrides;
    engine::Ref<engine::Sprite> icon;
    int price = 0;
    bool nonSellable = false;

    std::string GetItemName() const;
    std::string GetDescription() const;
    std::string GetFinalDescription() const;  // with icons for the controls it speaks of

    int sellPrice() const { return std::max(price / 2, 1); }
    bool CanBeSold() const { return price > 0 && !nonSellable; }

    virtual int GetItemTypeIndex() const { return -1; }
    bool MatchesItemTypeIndex(const std::vector<int>& types) const;
    int GetWordCount() const override;
};

}  // namespace Plotwright
