/*
 * Runs the shop screen as a small state machine: ShowState sets the panels and held buttons for a
 * State, and the handlers pair it with a move of the focus. SetData fills in the goods before the
 * screen is entered, and OnAwake subscribes the handlers. Buying and selling both pass through
 * AskHowMany, which stores the item, unit price and limit that SetQuantity and
 * OnClick_ConfirmPurchase then work from. GoBack walks the same states the other way, one step for
 * each press.
 */
#include "screens/shop/ShopMenuUIState.h"

#include <algorithm>

#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "services/input/InputWrapper.h"
#include "ui/UIStaticFunctions.h"
#include "ui/behaviours/SetTextFromGameVariable.h"
#include "ui/navigation/OnSelectableSelectListener.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;

ENGINE_FIELDS(ShopMenuUIState::BuyEquipmentStatElement, canvasGroup, nameText, itemImage, itemName,
              statTexts)
ENGINE_FIELDS(ShopMenuUIState, shopMenuState, descriptionText, buyButtonElement, sellButtonElement,
              cancelButtonElement, categoryButtonElements, buyInventoryPanelParent, sellParent,
              buyInventoryMenu, sellInventoryMenu, moneyGameVarRef, moneyTextSetter,
              buyConfirmPanelParent, buyConfirmButtonElement, mostButton, oneButton, moreButton,
              lessButton, buyConfirmItemImage, buyConfirmItemNameText, buyConfirmUnitPriceText,
              buyConfirmCountText, buyConfirmTotalPriceText, possessionPanelParent,
              possessionCountText, stockLabelText, stockCountText, statsHeaderCanvasGroup,
              buyEquipmentStatElements, statNormalColor, statIncreaseColor, statDecreaseColor,
              invalidOptionAlpha)

namespace {

using CommandTerm = TermsDatabase::CommandTerm;

void Select(MenuButtonElement* element) {
    UIStaticFunctions::SelectSelectable(element, element->button, Mode::EndOfFrame);
}

}  // namespace

// --- Opening and closing

void ShopMenuUIState::SetData(std::vector<ShopItemData> shopItemData, bool onlyForPurchase) {
    m_shopItemData = std::move(shopItemData);
    // Read as the shop opens, to show the sell button as disabled, so SetData has to come before
    // EnterState.
    purchaseOnly = onlyForPurchase;
}

void ShopMenuUIState::OnAwake() {
    ListenToButtons();
    SetShopMenuActive(false);
}

void ShopMenuUIState::ListenToButtons() {
    auto onClick = [this](const MenuButtonElement* element, auto handler) {
        engine::Need<engine::Button>(*element->Owner()).onClick.Subscribe(this, handler);
    };
    onClick(buyButtonElement, &ShopMenuUIState::OnClick_BuyButton);
    onClick(sellButtonElement, &ShopMenuUIState::OnClick_SellButton);
    onClick(cancelButtonElement, [this] {
        PlayMenuSound(SoundEffectKey::OK);
        UIStateController::Instance()->SetUIState(nullptr, false, false);
    });
    onClick(buyConfirmButtonElement, &ShopMenuUIState::OnClick_ConfirmPurchase);
    for (size_t i = 0; i < categoryButtonElements.size(); ++i) {
        // i is captured by value, as the handler outlives the loop.
        categoryButtonElements[i]->Selected.Subscribe(
            this, [this, i](MenuButtonElement*) { OnSelect_SellCategoryButton(i); });
        onClick(categoryButtonElements[i], &ShopMenuUIState::OnClick_SellCategoryButton);
    }
    // These four listeners stand for moves away from the confirm button. SetQuantity gives the
    // focus back to it, so the same move can be made again and again.
    mostButton->OnSelectAction.Subscribe(this, [this] { SetQuantity(maxCountCanExchange); });
    oneButton->OnSelectAction.Subscribe(this, [this] { SetQuantity(1); });
    moreButton->OnSelectAction.Subscribe(this, [this] { SetQuantity(countToExchange + 1); });
    lessButton->OnSelectAction.Subscribe(this, [this] { SetQuantity(countToExchange - 1); });

    buyInventoryMenu->OnSelectAction.Subscribe(this, &ShopMenuUIState::OnBuyInventoryMenuSelect);
    buyInventoryMenu->OnSubmitAction.Subscribe(this, &ShopMenuUIState::OnBuyInventoryMenuSubmit);
    sellInventoryMenu->OnSelectAction.Subscribe(this, &ShopMenuUIState::OnSellInventoryMenuSelect);
    sellInventoryMenu->OnSubmitAction.Subscribe(this, &ShopMenuUIState::OnSellInventoryMenuSubmit);
}

void ShopMenuUIState::SetShopMenuActive(bool active) {
    canvasGroupFader->SetIsVisible(active);
    if (!active) {
        GameManager::Instance()->RemovePauseSource(this);
        return ShowState(State::Inactive);
    }
    GameManager::Instance()->AddPauseSource(this);
    sellButtonElement->TrySetTextAsDisabled(purchaseOnly);
    // Each visit starts at the first category. The button held in the last visit was let go when
    // the shop closed, while the index still pointed at it.
    curSellCategory = 0;
    moneyTextSetter->RefreshText();
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    ShowState(State::ChooseTab);
    Select(buyButtonElement);
}

// The >= checks rest on the order of State, where the three selling states come last. SellConfirm,
// for one, holds the sell and category buttons and keeps sellParent up along with the confirm
// panel, while BuyConfirm takes the goods list away. A new State must be placed with this in mind.
void ShopMenuUIState::ShowState(State state) {
    using enum State;
    shopMenuState = state;
    const bool isBuying = state == BuyMenu || state == BuyConfirm;
    const bool isConfirming = state == BuyConfirm || state == SellConfirm;
    // Before the panels: what is hidden can't let go.
    buyButtonElement->SetSelectedHold(isBuying);
    sellButtonElement->SetSelectedHold(state >= Sell_ChooseCategory);
    categoryButtonElements[curSellCategory]->SetSelectedHold(state >= SellMenu);

    buyInventoryPanelParent->SetActive(state == BuyMenu);
    sellParent->SetActive(state >= Sell_ChooseCategory);
    buyConfirmPanelParent->SetActive(isConfirming);
    possessionPanelParent->SetActive(isBuying || isConfirming);
    // OnSellInventoryMenuSelect writes this text for a row; with the focus back on a tab or a
    // category there is no row to describe.
    if (state == ChooseTab || state == Sell_ChooseCategory) descriptionText->text.clear();
}

void ShopMenuUIState::UpdateActiveState() {
    if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) GoBack();
}

// Where a step has both, ShowState comes before the focus, since the target may sit in a panel
// that was hidden, as the goods list is during BuyConfirm.
void ShopMenuUIState::GoBack() {
    using enum State;
    PlayMenuSound(SoundEffectKey::Cancel);
    switch (shopMenuState) {
        case Inactive:
            break;
        case ChooseTab:
            UIStateController::Instance()->SetUIState(nullptr, false, false);
            break;
        case BuyMenu:
            ShowState(ChooseTab);
            Select(buyButtonElement);
            break;
        case BuyConfirm:
            ShowState(BuyMenu);
            buyInventoryMenu->FocusLastSessionDisplay(Mode::EndOfFrame);
            break;
        case Sell_ChooseCategory:
            ShowState(ChooseTab);
            Select(sellButtonElement);
            break;
        case SellMenu:
            ShowState(Sell_ChooseCategory);
            Select(categoryButtonElements[curSellCategory]);
            break;
        case SellConfirm:
            ShowState(SellMenu);
            sellInventoryMenu->FocusLastSessionDisplay(Mode::EndOfFrame);
            break;
    }
}

// --- How many

void ShopMenuUIState::AskHowMany(State state, const AbstractItem& item, int price, int most) {
    // state must be BuyConfirm or SellConfirm, as OnClick_ConfirmPurchase tells a purchase from a
    // sale by it. Only the address of item is kept, so the item has to live until the exchange is
    // done. most must be 1 or more, for std::clamp needs its bounds in order.
    PlayMenuSound(SoundEffectKey::OK);
    UIStateController::Instance()->OnQuestionOpened();
    itemToExchange = &item;
    unitPrice = price;
    // Already 1 before SetQuantity(1) below, which then finds no change and plays no Cursor sound
    // over the OK.
    countToExchange = 1;
    maxCountCanExchange = most;
    ShowState(state);
    RefreshEquipStatsPanel(item);

    buyConfirmItemImage->sprite = item.icon;
    buyConfirmItemImage->SetEnabled(item.icon);
    buyConfirmItemNameText->text = item.GetItemName();
    buyConfirmUnitPriceText->text = std::to_string(price);
    buyConfirmButtonElement->TrySetText(TermsDatabase::Instance()->GetCommandTermString(
        state == State::BuyConfirm ? CommandTerm::Buy : CommandTerm::Sell));
    SetQuantity(1);
}

void ShopMenuUIState::SetQuantity(int count) {
    // With a limit of 5, a step up from 5 gives 6 and is cut back to 5; a step down from 1 gives 0
    // and is raised to 1. std::exchange returns the old count, so such a step makes no sound.
    count = std::clamp(count, 1, maxCountCanExchange);
    if (std::exchange(countToExchange, count) != count)
        RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Cursor);
    buyConfirmCountText->text = std::to_string(count);
    buyConfirmTotalPriceText->text = std::to_string(unitPrice * count);
    Select(buyConfirmButtonElement);
}

void ShopMenuUIState::OnClick_ConfirmPurchase() {
    const bool isBuying = shopMenuState == State::BuyConfirm;
    // A purchase that fails leaves the panel open, so that the player can change the number or go
    // back.
    if (isBuying && !Buy())
        return void(RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer));
    if (!isBuying) Sell();
    PlayMenuSound(SoundEffectKey::Shop);
    moneyTextSetter->RefreshText();
    ShowState(isBuying ? State::BuyMenu : State::SellMenu);
    InventorySlotsMenu& list = isBuying ? *buyInventoryMenu : *sellInventoryMenu;
    // Needs the ShowState above, which for a purchase brings the panel of the list back.
    if (list.FocusLastSessionDisplay(Mode::EndOfFrame)) return;
    ShowState(State::Sell_ChooseCategory);  // that was the last one of its kind
    Select(categoryButtonElements[curSellCategory]);
}

}  // namespace Plotwright
