/*
 * Supplies the entries of an inventory list according to equipCategory, which decides whether they
 * come from the bag, the equipment menu, the shop, the battle results or skillDataList.
 * RebuildSlotUIElements stores the items once for drawing, while counts and descriptions ask the
 * source anew. After a change in the source, the two can differ until the next rebuild.
 */
#include "screens/lists/InventorySlotsMenu.h"

#include <algorithm>

#include "battle/screen/BattleResultsDisplay.h"
#include "database/records/SkillData.h"
#include "engine/data/Fields.h"
#include "screens/lists/RPGSlotUIElement.h"
#include "screens/pause/EquipmentMenuUIState.h"
#include "screens/shop/ShopMenuUIState.h"

namespace Plotwright {

using Category = InventorySlotsMenu::EquipCategory;

ENGINE_FIELDS(InventorySlotsMenu, equipCategory, curEquipCategoryIsDisabled, disabledCategories,
              shouldOverrideValuesCount, overrideValuesCount)

namespace {

// Keeps one entry for every good, even where GetAbstractItem gives null, so that positions match
// those in the shop's own data. The 0 is a filler; the slot puts the price there when it draws.
InventoryManager::List Goods() {
    InventoryManager::List goods;
    for (const ShopItemData& good : ShopMenuUIState::Instance()->shopItemData())
        goods.push_back({good.GetAbstractItem(), 0});
    return goods;
}

}  // namespace

// The flag is stored, so a change of equipCategory or disabledCategories has no effect on it until
// this is called.
void InventorySlotsMenu::RefreshCurEquipCategoryIsDisabled() {
    curEquipCategoryIsDisabled = std::ranges::count(disabledCategories, equipCategory) > 0;
}

// Categories whose entries aren't in the bag have none here.
InventoryManager::List InventorySlotsMenu::StoredItems() const {
    const InventoryManager& bag = *InventoryManager::Instance();
    switch (equipCategory) {
        case Category::Items:
        case Category::Store_SellItems:
            return bag.foundNormalItemsList();
        case Category::KeyItems:
        case Category::Store_SellKeyItems:
            return bag.foundKeyItemsList();
        case Category::AvailableWeapons:
        case Category::Store_SellWeapons:
            return bag.FreeEquipment(EquipType::Weapon);
        case Category::AvailableArmors:
        case Category::Store_SellArmours:
            return bag.FreeEquipment(EquipType::None);
        case Category::AvailableWeapons_ForActor:
        case Category::AvailableWeapons2_ForActor:
        case Category::AvailableArmors_Shield_ForActor:
        case Category::AvailableArmors_Head_ForActor:
        case Category::AvailableArmors_Body_ForActor:
        case Category::AvailableArmors_Accessory_ForActor:
            return EquipmentMenuUIState::Instance()->AvailableEquips(equipCategory);
        case Category::AvailableItems_Battle:
            return bag.availableItemsInBattleList();
        case Category::Store_Buy:
            return Goods();
        default:
            return {};
    }
}

int InventorySlotsMenu::GetValuesCount() const {
    // Comes before the override, so a menu without a category has no entries at all, not even
    // extra ones.
    if (equipCategory == Category::None) return 0;
    // The override replaces only the number of data entries: 3 with one extra gives 4. It doesn't
    // lengthen the list itself.
    if (shouldOverrideValuesCount) return overrideValuesCount + listExtraValues;
    const size_t count =
        ShowsSkills() ? skillDataList.size()
        : equipCategory == Category::BattleResultsDrops
            ? BattleSystem::BattleResultsDisplay::Instance()->finalDropItems().size()
            : StoredItems().size();
    return static_cast<int>(count) + listExtraValues;
}

const AbstractItem* InventorySlotsMenu::GetItemDataAtDataIndex(int dataIndex) const {
    const InventoryManager::List items = StoredItems();
    // A negative index becomes a huge number here, so the one comparison below turns away both -1
    // and an index past the end.
    const auto index = static_cast<size_t>(dataIndex);
    return index < items.size() ? items[index].item : nullptr;
}

std::string InventorySlotsMenu::GetDescriptionTextAtDataIndex(int dataIndex) const {
    // Skills are no items, so they have to be answered before the item lookup, which would find
    // nothing for them. An index outside the list gives an empty text.
    if (ShowsSkills()) {
        const auto index = static_cast<size_t>(dataIndex);
        return index < skillDataList.size() ? skillDataList[index]->GetFinalDescription() : "";
    }
    const AbstractItem* item = GetItemDataAtDataIndex(dataIndex);
    return item ? item->GetFinalDescription() : "";
}

void InventorySlotsMenu::RemoveAllSelectedHolds() {
    // Slots of another kind come out of the cast as null and are passed over.
    for (SlotUIElement* slot : slotElements)
        if (auto* element = engine::As<RPGSlotUIElement>(slot)) element->SetSelectedHold(false);
}

void InventorySlotsMenu::RebuildSlotUIElements(RefreshSlotsMode mode) {
    // Stored before the base class rebuilds, so that slots refreshed along the way read the new
    // list and don't each have to gather it again.
    m_drawnItems = StoredItems();
    VerticalSlotsGenericMenu::RebuildSlotUIElements(mode);
}

}  // namespace Plotwright
