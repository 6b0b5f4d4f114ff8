#pragma once

#include "database/records/AbstractItem.h"
#include "database/records/BaseItemSkillData.h"

namespace Plotwright {

// Something to use, or a key item to keep. In files it succeeds, once, unless they say otherwise.
class ItemData : public AbstractItem, public BaseItemSkillData {
    ENGINE_RECORD(ItemData, AbstractItem)

    enum class ItemType { Normal = 1, KeyItem };
    MEMBER_ENUM_NAMES(ItemType, Normal, KeyItem)

    ItemType itemType = ItemType::Normal;
    bool consumable = false;

    int GetItemTypeIndex() const override { return static_cast<int>(itemType); }
    bool UsesTimedHits() const override { return false; }
    bool CanUseFromMenu() const override;

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
