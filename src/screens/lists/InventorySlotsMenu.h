#pragma once

#include "battlers/InventoryManager.h"
#include "ui/slots/VerticalSlotsGenericMenu.h"

namespace Plotwright {

class SkillData;

// The list of everything that can be had or learned. Its screen says what it shows; slots of the
// class InventorySlotUIElement draw it.
class InventorySlotsMenu : public VerticalSlotsGenericMenu {
    ENGINE_CLASS(InventorySlotsMenu, VerticalSlotsGenericMenu)

public:
    enum class EquipCategory {
        None,
        Items,
        AvailableWeapons,
        AvailableArmors,
        KeyItems,
        Skills,
        AvailableArmors_Shield_ForActor,
        AvailableArmors_Head_ForActor,
        AvailableArmors_Body_ForActor,
        AvailableArmors_Accessory_ForActor,
        SkillTypeBattleCommands,
        Store_Buy,
        Store_SellItems,
        Store_SellWeapons,
        Store_SellArmours,
        Store_SellKeyItems,
        BattleResultsDrops,
        AvailableWeapons_ForActor,
        AvailableItems_Battle,
        AvailableWeapons2_ForActor
    };
    MEMBER_ENUM_NAMES(EquipCategory, None, Items, AvailableWeapons, AvailableArmors, KeyItems,
                      Skills, AvailableArmors_Shield_ForActor, AvailableArmors_Head_ForActor,
                      AvailableArmors_Body_ForActor, AvailableArmors_Accessory_ForActor,
                      SkillTypeBattleCommands, Store_Buy, Store_SellItems, Store_SellWeapons,
                      Store_SellArmours, Store_SellKeyItems, BattleResultsDrops,
                      AvailableWeapons_ForActor, AvailableItems_Battle, AvailableWeapons2_ForActor)

    EquipCategory equipCategory = EquipCategory::None;
    std::vector<SkillData*> skillDataList;  // what the categories of skills show
    bool ShowsSkills() const {
        return equipCategory == EquipCategory::Skills ||
               equipCategory == EquipCategory::SkillTypeBattleCommands;
    }

    // A list of a disabled category is dimmed, and refuses what is chosen there.
    std::vector<EquipCategory> disabledCategories;
    bool curEquipCategoryIsDisabled = false;
    void RefreshCurEquipCategoryIsDisabled();

    // Entries beside the data, to take something off.
    int listExtraValues = 0;
    bool extraValueElementsDisabled = false;
    bool shouldOverrideValuesCount = false;
    int overrideValuesCount = 0;  // of the data

    int GetValuesCount() const override;
    const AbstractItem* GetItemDataAtDataIndex(int dataIndex) const;  // may be none
    std::string GetDescriptionTextAtDataIndex(int dataIndex) const;
    void RemoveAllSelectedHolds();

    // What the slots draw from: made once for all of them.
    const InventoryManager::List& drawnItems() const { return m_drawnItems; }
    void RebuildSlotUIElements(RefreshSlotsMode mode) override;

private:
    InventoryManager::List StoredItems() const;

    InventoryManager::List m_drawnItems;
};

}  // namespace Plotwright
