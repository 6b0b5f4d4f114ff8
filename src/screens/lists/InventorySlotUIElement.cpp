/*
 * Draws one entry of an inventory menu, whether that is an item, a good for sale, a battle drop, a
 * skill or an extra entry beside the data. RefreshDisplay turns the slot's value index into a data
 * index, clears the old dimming and then picks a drawing method by the menu's category. Those
 * methods only ever add dimming, and they switch the count, MP and TP parts themselves because a
 * slot can be drawn again with other content. Items and goods come from the list the menu stored
 * at its last rebuild.
 */
#include "screens/lists/InventorySlotUIElement.h"

#include <stdexcept>

#include "battle/BattleController.h"
#include "battle/screen/BattleResultsDisplay.h"
#include "database/records/ItemData.h"
#include "database/records/SkillData.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/shop/ShopMenuUIState.h"

namespace Plotwright {

using Category = InventorySlotsMenu::EquipCategory;

ENGINE_FIELDS(InventorySlotUIElement, iconImage, nameText, outOfBoundsText, itemCountParent,
              itemCountText, mpNumText, tpNumText, disabledAlpha, enabledAlpha)

namespace {

void Show(engine::Component* component, bool isShown) {
    if (component) component->SetEnabled(isShown);
}

// Goods to buy fall under the default here; DrawGood decides on them by asking the shop.
bool CanBeChosen(const AbstractItem& item, Category category) {
    switch (category) {
        case Category::Store_SellItems:
        case Category::Store_SellWeapons:
        case Category::Store_SellArmours:
        case Category::Store_SellKeyItems:
            return item.CanBeSold();
        case Category::Items:
        case Category::KeyItems:
            // The cast is unchecked, so the lists behind these two categories may hold nothing but
            // ItemData.
            return static_cast<const ItemData&>(item).CanUseFromMenu();
        default:
            return true;
    }
}

}  // namespace

void InventorySlotUIElement::OnAwake() {
    RPGSlotUIElement::OnAwake();
    // A menu given through SetParentMenu beforehand is kept; only without one are the parents
    // searched.
    if (!parentMenu) parentMenu = Owner()->GetComponentInParents<InventorySlotsMenu>();
}

void InventorySlotUIElement::RefreshDisplay(int setValueIndex) {
    RPGSlotUIElement::RefreshDisplay(setValueIndex);
    // With one extra entry in front, value 0 becomes -1, which is no data, and value 1 becomes
    // data index 0.
    m_curValueIndex = setValueIndex - listExtraValues_beginningOffset;
    SetDimmed(false, enabledAlpha);
    if (!parentMenu) return;
    if (parentMenu->curEquipCategoryIsDisabled) Dim();

    // GetValuesCount includes the extra entries, so they are taken off again. Five items and one
    // extra make 6 - 1 = 5, and an index of -1 or 5 is then an extra entry.
    const int count = parentMenu->GetValuesCount() - parentMenu->listExtraValues;
    const bool isExtra = m_curValueIndex < 0 || m_curValueIndex >= count;
    Show(nameText, !isExtra);
    Show(outOfBoundsText, isExtra);
    Show(iconImage, !isExtra);
    if (isExtra) return DrawExtraEntry();
    // The count can be larger than the list, for instance when the menu overrides it. at() then
    // throws, and the slot logs the error instead of reading past the end.
    try {
        const auto index = static_cast<size_t>(m_curValueIndex);
        if (parentMenu->ShowsSkills())
            SetSkillText(*parentMenu->skillDataList.at(index));
        else if (parentMenu->equipCategory == Category::Store_Buy)
            DrawGood(parentMenu->drawnItems().at(index).item);
        else if (parentMenu->equipCategory == Category::BattleResultsDrops)
            DrawDrop(index);
        else
            DrawItem(parentMenu->drawnItems().at(index));
    } catch (const std::out_of_range& error) {
        engine::LogError("ArgumentOutOfRange caught for setValueIndex: " +
                             std::to_string(m_curValueIndex) + ": " + error.what(),
                         this);
    }
}

void InventorySlotUIElement::DrawExtraEntry() {
    // Both front and back entries end up as -1, so the index no longer tells them apart.
    m_curValueIndex = -1;
    Show(mpNumText, false);
    Show(tpNumText, false);
    if (itemCountParent) itemCountParent->SetActive(false);
    if (parentMenu->extraValueElementsDisabled) Dim();
}

void InventorySlotUIElement::DrawItem(const InventoryManager::StoredItem& stored) {
    Show(mpNumText, false);
    Show(tpNumText, false);
    if (itemCountParent) itemCountParent->SetActive(true);
    if (itemCountText) itemCountText->text = std::to_string(stored.numberHeld);
    nameText->text = stored.item->GetItemName();
    iconImage->sprite = stored.item->icon;
    // The icon is switched off when the item has none, so that no empty image is drawn.
    Show(iconImage, stored.item->icon);
    if (!CanBeChosen(*stored.item, parentMenu->equipCategory)) Dim();
}

// With its price in place of how many there are.
void InventorySlotUIElement::DrawGood(const AbstractItem* item) {
    const ShopMenuUIState& shop = *ShopMenuUIState::Instance();
    if (!item) {
        nameText->text = "NULL Item";
        itemCountText->text.clear();
        return Show(iconImage, false);
    }
    // The same index fits both lists, because the menu makes exactly one entry for each good, in
    // the shop's order.
    const auto& good = shop.shopItemData().at(static_cast<size_t>(m_curValueIndex));
    // The price travels as the number held: a good that costs 50 shows 50 where the count would
    // be.
    DrawItem({item, ShopMenuUIState::GetItemCost(*item, good)});
    if (!shop.CanBuyItem(*item, m_curValueIndex)) Dim();
}

// What a battle has brought; the money stands among it.
void InventorySlotUIElement::DrawDrop(size_t index) {
    const auto& results = *BattleSystem::BattleResultsDisplay::Instance();
    const auto& drop = results.finalDropItems().at(index);
    const AbstractItem* item = drop.item.GetAbstractItem();
    Show(mpNumText, false);
    Show(tpNumText, false);
    if (itemCountParent) itemCountParent->SetActive(true);
    if (itemCountText) itemCountText->text = std::to_string(drop.count);
    // A drop without an item is money, so it takes the currency unit for a name and the icon from
    // the results.
    nameText->text =
        item ? item->GetItemName() : TermsDatabase::Instance()->GetCurrencyUnitString();
    iconImage->sprite = item ? item->icon : results.moneyIcon;
    Show(iconImage, iconImage->sprite);
}

void InventorySlotUIElement::SetSkillText(const SkillData& skill) {
    if (itemCountParent) itemCountParent->SetActive(false);
    nameText->text = skill.GetSkillName();
    iconImage->sprite = skill.GetIcon();
    Show(iconImage, iconImage->sprite);
    // At most one of the two costs is shown. A skill that uses TP shows that even at 0, while an
    // MP cost of 0 shows nothing.
    Show(mpNumText, !skill.UsesTp() && skill.mpCost > 0);
    Show(tpNumText, skill.UsesTp());
    if (mpNumText) mpNumText->text = std::to_string(skill.mpCost);
    if (tpNumText) tpNumText->text = std::to_string(skill.tpCost);
    const ActorData* actor = BattleSystem::BattleController::Instance()->curChoosingActor;
    const bool isForBattle = parentMenu->equipCategory == Category::SkillTypeBattleCommands;
    // In the battle list a skill is also dimmed when nobody is choosing at the moment. Other skill
    // lists don't ask who could use it.
    if (isForBattle && !(actor && actor->Usable(&skill))) Dim();
}

void InventorySlotUIElement::OnSubmit() {
    // Only a disabled category is stopped here. A single dimmed entry still passes its submit on
    // to the base class.
    if (parentMenu && parentMenu->curEquipCategoryIsDisabled)
        RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer);
    else
        RPGSlotUIElement::OnSubmit();
}

}  // namespace Plotwright
