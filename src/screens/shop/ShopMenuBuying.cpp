// What the shop has, and what the party can afford of it.

#include <algorithm>

#include "battlers/InventoryManager.h"
#include "engine/kernel/Log.h"
#include "engine/math/Truncate.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuSounds.h"
#include "screens/shop/ShopMenuUIState.h"

namespace Plotwright {
namespace {

// Null means that no stock limits the good, either because it isn't counted or because no variable
// is assigned.
GameVariable* StockOf(const ShopItemData& good) {
    return good.useItemCount ? good.itemCountGVRef.gameVariable() : nullptr;
}

}  // namespace

int ShopMenuUIState::GetItemCost(const AbstractItem& item, const ShopItemData& good) {
    return good.standardPrice ? item.price : good.specifiedPrice;
}

bool ShopMenuUIState::CanBuyItem(const AbstractItem& item, int shopItemIndex) const {
    // This has to come first, as MostToBuy reads the money variable without checking it.
    if (!moneyGameVarRef.gameVariable()) {
        engine::LogError("CanBuyItem check failed. Money game variable assignment is null", this);
        return false;
    }
    return MostToBuy(item, m_shopItemData.at(static_cast<size_t>(shopItemIndex))) > 0;
}

// As many as the shop has, the bag holds and the money lasts for.
int ShopMenuUIState::MostToBuy(const AbstractItem& item, const ShopItemData& good) const {
    const InventoryManager& bag = *InventoryManager::Instance();
    // The cap is the starting point even if it isn't enforced, so free goods without stock have a
    // limit too. With a cap of 99, 97 held, a stock of 5, money 1000 and a cost of 300, the number
    // goes from 99 to 5, then to 2, and stays there because the money would last for 3.
    int most = bag.maxItemCap;
    if (const GameVariable* stock = StockOf(good))
        most = std::min(most, engine::Truncate(stock->numValue()));
    if (bag.enforceItemCap) most = std::min(most, bag.maxItemCap - bag.CountHeld(item));
    const int money = engine::Truncate(moneyGameVarRef.gameVariable()->numValue());
    const int cost = GetItemCost(item, good);
    // A cost of zero or less puts no limit on the number, and there is no division by it.
    return cost > 0 ? std::min(most, money / cost) : most;
}

void ShopMenuUIState::OnClick_BuyButton() {
    PlayMenuSound(SoundEffectKey::OK);
    ShowState(State::BuyMenu);
    buyInventoryMenu->equipCategory = InventorySlotsMenu::EquipCategory::Store_Buy;
    buyInventoryMenu->FocusDataIndex(0, UIStaticFunctions::SelectSelectableMode::Instant);
}

void ShopMenuUIState::OnBuyInventoryMenuSelect(int dataIndex, int) {
    descriptionText->text = buyInventoryMenu->GetDescriptionTextAtDataIndex(dataIndex);
    if (const AbstractItem* item = buyInventoryMenu->GetItemDataAtDataIndex(dataIndex))
        return RefreshEquipStatsPanel(*item);
    // The focused row has no item to compare, so the header of the comparison is hidden.
    engine::LogError("Null Item for purchase", this);
    statsHeaderCanvasGroup->alpha = 0;
}

void ShopMenuUIState::OnBuyInventoryMenuSubmit(int dataIndex, int) {
    const AbstractItem* item = buyInventoryMenu->GetItemDataAtDataIndex(dataIndex);
    // Passing this check also means that the money variable exists and at least one can be bought,
    // which the question below relies on. The row's index is used for m_shopItemData as well, so
    // list and goods must keep the same order.
    if (!item || !CanBuyItem(*item, dataIndex))
        return void(RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer));
    // Kept for Buy, which finds the good's stock by it once the player has confirmed.
    itemToBuyIndex = static_cast<size_t>(dataIndex);
    const ShopItemData& good = m_shopItemData[itemToBuyIndex];
    AskHowMany(State::BuyConfirm, *item, GetItemCost(*item, good), MostToBuy(*item, good));
}

bool ShopMenuUIState::Buy() {
    const bool isBought = InventoryManager::Instance()->PurchaseItem(
        itemToExchange, countToExchange, unitPrice * countToExchange,
        moneyGameVarRef.gameVariable());
    GameVariable* stock = StockOf(m_shopItemData[itemToBuyIndex]);
    // The stock goes down only after a purchase that succeeded; otherwise goods would vanish from
    // the shop without being paid for.
    if (isBought && stock) stock->AddToNumValue(static_cast<float>(-countToExchange), true);
    return isBought;
}

}  // namespace Plotwright
