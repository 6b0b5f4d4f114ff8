// What the shop takes, by its kind.

#include "battlers/InventoryManager.h"
#include "engine/kernel/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "screens/shop/ShopMenuUIState.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;
using Category = InventorySlotsMenu::EquipCategory;

// A shop set to purchaseOnly answers with the buzzer and stays on the tabs. Otherwise the focus
// goes to the category last used, which is 0 when the shop opens; selecting that button runs
// OnSelect_SellCategoryButton, which fills the list.
void ShopMenuUIState::OnClick_SellButton() {
    if (purchaseOnly)
        return void(RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer));
    PlayMenuSound(SoundEffectKey::OK);
    ShowState(State::Sell_ChooseCategory);
    UIStaticFunctions::SelectSelectable(this, categoryButtonElements[curSellCategory]->button,
                                        Mode::EndOfFrame);
}

// A mouse gets here from the list, too.
void ShopMenuUIState::OnSelect_SellCategoryButton(size_t category) {
    // In the order of categoryButtonElements, so that button 1 lists the weapons.
    constexpr Category categories[] = {Category::Store_SellItems, Category::Store_SellWeapons,
                                       Category::Store_SellArmours, Category::Store_SellKeyItems};
    // Has to run before curSellCategory changes, for ShowState lets go of the button at that
    // index. Going by mouse from the list of category 0 to category 2 releases button 0 here; with
    // the index set first, 2 would be released and 0 would stay held.
    ShowState(State::Sell_ChooseCategory);
    curSellCategory = category;
    sellInventoryMenu->equipCategory = categories[category];
    sellInventoryMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::ResetScrollPos);
}

void ShopMenuUIState::OnClick_SellCategoryButton() {
    // An empty category keeps the focus on its button, as there is no row 0 to go to.
    if (sellInventoryMenu->GetValuesCount() == 0)
        return void(RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer));
    PlayMenuSound(SoundEffectKey::OK);
    ShowState(State::SellMenu);
    sellInventoryMenu->FocusDataIndex(0, Mode::EndOfFrame);
}

void ShopMenuUIState::OnSellInventoryMenuSelect(int dataIndex, int) {
    if (shopMenuState != State::SellMenu) ShowState(State::SellMenu);
    descriptionText->text = sellInventoryMenu->GetDescriptionTextAtDataIndex(dataIndex);
}

void ShopMenuUIState::OnSellInventoryMenuSubmit(int dataIndex, int) {
    const auto& items = sellInventoryMenu->drawnItems();
    // A negative index turns into a huge one here, so the one comparison below catches both ends.
    const auto index = static_cast<size_t>(dataIndex);
    if (index >= items.size() || !items[index].item->CanBeSold())
        return void(RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer));
    const AbstractItem& item = *items[index].item;
    AskHowMany(State::SellConfirm, item, item.sellPrice(), items[index].numberHeld);
}

// The total is worked out from the stored unit price: 3 at 50 bring 150.
void ShopMenuUIState::Sell() {
    InventoryManager::Instance()->SellItem(itemToExchange, countToExchange,
                                           unitPrice * countToExchange,
                                           moneyGameVarRef.gameVariable());
    engine::Log("Sell item: " + itemToExchange->name);
}

}  // namespace Plotwright
