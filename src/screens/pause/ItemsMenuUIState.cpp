/*
 * Lets the player browse the inventory by tabs and use items on the party. itemMenuNavigationState
 * says whether the tabs, the list or the choice of an actor has the focus, and both the back
 * action and the selection handlers go by it. Selecting a tab fills the list, and submitting an
 * entry stores its position in m_chosenDataIndex. An item for allies then opens the party beside
 * the list, while another is used at once; both ways end in TryUseItem, which redraws and decides
 * whether to stay, step back or close the menu.
 */
#include "screens/pause/ItemsMenuUIState.h"

#include <algorithm>

#include "core/ui_states/UIStateController.h"
#include "database/records/ItemsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "screens/lists/CharacterStatusSlotsMenu.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/pause/PauseMenuUIState.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;
using RefreshMode = VerticalSlotsGenericMenu::RefreshSlotsMode;
using Category = InventorySlotsMenu::EquipCategory;

ENGINE_FIELDS(ItemsMenuUIState, itemMenuNavigationState, itemsTabButton, weaponsTabButton,
              armoursTabButton, keyItemsTabButton, inventorySlotsMenu, descriptionText,
              characterStatusSlotsMenu, characterStatusSlotsMenuWidth)

namespace {

bool IsForTheParty(const ItemData& item) {
    using enum UseScope;
    // Both the scope and the occasion must fit. An item for one ally with some other occasion gets
    // no choice of actor and goes straight to TryUseItem with -1.
    const bool isForThem = item.scope == OneAlly || item.scope == AllAllies ||
                           item.scope == OneAlly_Dead || item.scope == AllAllies_Dead;
    return isForThem &&
           (item.occasion == Occasion::Always || item.occasion == Occasion::MenuScreen);
}

// -1 where no item stands; weapons and armor have ids of their own.
int ItemIdAt(const InventorySlotsMenu& list, int dataIndex) {
    // Without this, a weapon with the id 3 would be taken for the item with the id 3. On those
    // tabs a submit ends in the error branch of OnInventorySubmit.
    if (list.equipCategory != Category::Items && list.equipCategory != Category::KeyItems)
        return -1;
    const AbstractItem* item = list.GetItemDataAtDataIndex(dataIndex);
    return item ? item->id : -1;
}

}  // namespace

void ItemsMenuUIState::OnAwake() {
    for (MenuButtonElement* tab : {itemsTabButton.Get(), weaponsTabButton.Get(),
                                   armoursTabButton.Get(), keyItemsTabButton.Get()}) {
        // One handler serves the four tabs, as the event tells which one was selected. The click
        // handler gets no tab and works on the list that is showing.
        tab->Selected.Subscribe(this, &ItemsMenuUIState::ShowTab);
        engine::Need<engine::Button>(*tab->Owner())
            .onClick.Subscribe(this, &ItemsMenuUIState::ClickTab);
    }
    // An actor id of -1 stands for nobody in particular; the button for the whole party uses it,
    // and so do items that need no choice.
    characterStatusSlotsMenu->allSlotsButton->onClick.Subscribe(this, [this] { TryUseItem(-1); });
    SetItemMenuActive(false);
}

// What is subscribed here is taken back in DisableStep, so the two have to be changed together.
void ItemsMenuUIState::EnableStep() {
    inventorySlotsMenu->OnSelectAction.Subscribe(this, &ItemsMenuUIState::OnInventorySelect);
    inventorySlotsMenu->OnSubmitAction.Subscribe(this, &ItemsMenuUIState::OnInventorySubmit);
    characterStatusSlotsMenu->OnSubmitAction.Subscribe(this,
                                                       &ItemsMenuUIState::OnCharacterSlotSubmit);
    RPGDialogueBoxManager::Instance()->DialogueUIStarted.Subscribe(this, [this] {
        // Dialogue can start while this screen is hidden, and then there is nothing of it to
        // close.
        if (m_itemMenuActive) CloseToGameplay();
    });
}

void ItemsMenuUIState::DisableStep() {
    // The widgets and the manager may be gone before this one, so each is checked before it is
    // touched.
    if (inventorySlotsMenu) {
        inventorySlotsMenu->OnSelectAction.Unsubscribe(this);
        inventorySlotsMenu->OnSubmitAction.Unsubscribe(this);
    }
    if (characterStatusSlotsMenu) characterStatusSlotsMenu->OnSubmitAction.Unsubscribe(this);
    if (RPGDialogueBoxManager::HasInstance())
        RPGDialogueBoxManager::Instance()->DialogueUIStarted.Unsubscribe(this);
}

// --- Coming and going

void ItemsMenuUIState::SetItemMenuActive(bool setActive) {
    // Showing and hiding share the same reset, so a new visit starts at the tabs with no marks
    // left over. The old tab lets go before the reference is cleared. Selecting the first tab then
    // fills the list through ShowTab.
    m_itemMenuActive = setActive;
    canvasGroupFader->SetIsVisible(setActive);
    descriptionText->text.clear();
    characterStatusSlotsMenu->Owner()->SetActive(false);
    inventorySlotsMenu->RemoveAllSelectedHolds();
    itemMenuNavigationState = ItemMenuNavigationState::MenuTabs;
    if (curTabButton) curTabButton->SetSelectedHold(false);
    curTabButton = nullptr;
    if (setActive)
        UIStaticFunctions::SelectSelectable(this, itemsTabButton->button, Mode::EndOfFrame);
}

void ItemsMenuUIState::CloseToGameplay() {
    PauseMenuUIState::Instance()->HidePauseMenu(false);
    UIStateController::Instance()->SetUIState(nullptr, false, true);
}

void ItemsMenuUIState::UpdateActiveState() {
    // Done again each frame, because a slot shows another entry once the list is pushed and the
    // mark has to follow the entry, not the slot.
    if (itemMenuNavigationState == ItemMenuNavigationState::ChooseActor) MarkChosenItem();
    // One press goes back one level: from the actors to the list, from the list to its tab, from
    // the tabs to the pause menu.
    if (!InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) return;
    switch (itemMenuNavigationState) {
        case ItemMenuNavigationState::MenuTabs:
            PlayMenuSound(SoundEffectKey::Cancel);
            UIStateController::Instance()->SetUIState(PauseMenuUIState::Instance(), false, false);
            break;
        case ItemMenuNavigationState::SlotsMenuNavigation:
            LeaveList();
            break;
        case ItemMenuNavigationState::ChooseActor:
            LeaveActors(true);
            break;
    }
}

// --- Tabs

void ItemsMenuUIState::ShowTab(MenuButtonElement* tab) {
    // A tab can be selected from any level, also while an actor is being chosen. So this releases
    // the former tab, resets the state and hides the party.
    if (curTabButton && curTabButton != tab) curTabButton->SetSelectedHold(false);
    curTabButton = tab;
    itemMenuNavigationState = ItemMenuNavigationState::MenuTabs;
    characterStatusSlotsMenu->Owner()->SetActive(false);
    descriptionText->text.clear();
    // The category must be set before the two refreshes below, which work on it. A tab that is
    // none of the first three counts as key items.
    inventorySlotsMenu->equipCategory = tab == itemsTabButton     ? Category::Items
                                        : tab == weaponsTabButton ? Category::AvailableWeapons
                                        : tab == armoursTabButton ? Category::AvailableArmors
                                                                  : Category::KeyItems;
    inventorySlotsMenu->RefreshCurEquipCategoryIsDisabled();
    inventorySlotsMenu->RefreshSlotUIElements(RefreshMode::ResetScrollPos);
}

void ItemsMenuUIState::ClickTab() {
    // An empty category has no entry to focus, so the click buzzes and the player stays on the
    // tab.
    if (inventorySlotsMenu->GetValuesCount() == 0)
        return void(RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer));
    PlayMenuSound(SoundEffectKey::OK);
    inventorySlotsMenu->FocusDataIndex(0, Mode::EndOfFrame);
}

// A mouse gets there without a click on the tab. A finger that only pushes the list beside the
// party leaves the party selected.
void ItemsMenuUIState::OnInventorySelect(int dataIndex, int) {
    if (itemMenuNavigationState == ItemMenuNavigationState::ChooseActor) return FocusActors();
    descriptionText->text = inventorySlotsMenu->GetDescriptionTextAtDataIndex(dataIndex);
    // The first entry selected after a tab changes the level and marks the tab. Moving on through
    // the list only changes the description.
    if (itemMenuNavigationState != ItemMenuNavigationState::MenuTabs) return;
    itemMenuNavigationState = ItemMenuNavigationState::SlotsMenuNavigation;
    if (curTabButton) curTabButton->SetSelectedHold(true);
}

void ItemsMenuUIState::LeaveList() {
    if (!curTabButton) return;
    PlayMenuSound(SoundEffectKey::Cancel);
    // The state isn't set here: it returns to MenuTabs in ShowTab, once the tab is selected again.
    SelectTab();
}

// Needs a current tab. LeaveList checks for one before it calls this.
void ItemsMenuUIState::SelectTab() {
    curTabButton->SetSelectedHold(false);
    UIStaticFunctions::SelectSelectable(this, curTabButton->button, Mode::EndOfFrame);
}

// --- Using something

void ItemsMenuUIState::OnInventorySubmit(int dataIndex, int elementIndex) {
    const int itemId = ItemIdAt(*inventorySlotsMenu, dataIndex);
    const ItemData* item = ItemsDatabase::Instance()->GetElement(itemId);
    if (!item)
        return engine::LogError(
            "OnInventorySubmit. null itemData! itemID: " + std::to_string(itemId) +
                "; menu dataIndex: " + std::to_string(dataIndex) +
                "; menu elementIndex: " + std::to_string(elementIndex),
            this);
    // Stored before either way is taken, because OpenChooseActorMenu and TryUseItem find the item
    // through this index.
    m_chosenDataIndex = dataIndex;
    if (IsForTheParty(*item)) return OpenChooseActorMenu(elementIndex);
    // This may already have left the actors if the last one was used up. The state is then
    // SlotsMenuNavigation, and the check below keeps it from leaving twice.
    TryUseItem(-1);
    // A mouse gets here while somebody is being chosen for something else.
    if (itemMenuNavigationState == ItemMenuNavigationState::ChooseActor) LeaveActors(false);
}

void ItemsMenuUIState::OpenChooseActorMenu(int elementIndex) {
    itemMenuNavigationState = ItemMenuNavigationState::ChooseActor;
    descriptionText->text = inventorySlotsMenu->GetDescriptionTextAtDataIndex(m_chosenDataIndex);
    PlayMenuSound(SoundEffectKey::OK);
    MarkChosenItem();
    // The list has two columns, so an odd element stands in the right one. Element 3 gives 3 % 2
    // == 1 and puts the party at the left; element 2 puts it at the right.
    PlaceChooseActorMenu(elementIndex % 2 == 1);
    characterStatusSlotsMenu->Owner()->SetActive(true);
    characterStatusSlotsMenu->UnselectAllSlotsButton(false);
    FocusActors();
}

// The chosen index must still point at an item, as the result is used without a check. An item for
// one ally focuses the first member, any other the button for the whole party.
void ItemsMenuUIState::FocusActors() {
    const ItemData& item = *ItemsDatabase::Instance()->GetElement(ChosenItemId());
    CharacterStatusSlotsMenu& party = *characterStatusSlotsMenu;
    if (item.scope == UseScope::OneAlly || item.scope == UseScope::OneAlly_Dead)
        return void(party.FocusDataIndex(0, Mode::EndOfFrame));
    party.RefreshSlotUIElements(RefreshMode::ResetScrollPos);
    party.SelectAllSlotsButton();
}

// A finger may still push the list beside the party.
void ItemsMenuUIState::MarkChosenItem() {
    // Unused slots are left out, since the index they hold belongs to no entry. The cast needs the
    // slots of this list to be RPGSlotUIElement.
    for (SlotUIElement* slot : inventorySlotsMenu->slotElements)
        static_cast<RPGSlotUIElement*>(slot)->SetSelectedHold(
            !slot->unused && slot->curValueIndex() == m_chosenDataIndex);
}

// It covers the column that the item isn't in.
void ItemsMenuUIState::PlaceChooseActorMenu(bool atLeft) {
    auto& rect = engine::RectTransform::Of(*characterStatusSlotsMenu->Owner());
    const float free = characterStatusSlotsMenuWidth;
    // The side with 0 reaches the edge and the other keeps the width free. With a width of 400, at
    // the left means 0 on the left and 400 on the right.
    UIStaticFunctions::SetRectTransformLeft(rect, atLeft ? 0 : free);
    UIStaticFunctions::SetRectTransformRight(rect, atLeft ? free : 0);
}

void ItemsMenuUIState::LeaveActors(bool playSound) {
    // The state has to change before an entry is focused. OnInventorySelect would otherwise still
    // see ChooseActor and send the focus back to the party.
    itemMenuNavigationState = ItemMenuNavigationState::SlotsMenuNavigation;
    if (playSound) RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Cancel);
    // The selection that follows is made by the code and not by the player, so its sound is left
    // out.
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    characterStatusSlotsMenu->UnselectAllSlotsButton(false);
    characterStatusSlotsMenu->Owner()->SetActive(false);
    inventorySlotsMenu->RemoveAllSelectedHolds();
    if (inventorySlotsMenu->GetValuesCount() == 0)
        SelectTab();  // that was the last thing in it
    else
        inventorySlotsMenu->FocusDataIndexWithExistingFixedOffset(
            m_chosenDataIndex, inventorySlotsMenu->m_slotValueOffsetY, Mode::EndOfFrame);
}

void ItemsMenuUIState::OnCharacterSlotSubmit(int dataIndex, int) {
    // The position counts in the order with equipped members first, not in the plain party order.
    // What gets passed on is the actorIndex of whoever stands there, which can differ from the
    // position.
    const auto party = ActorManager::Instance()->curPartyMembersEquippedFirst();
    TryUseItem(party.at(static_cast<size_t>(dataIndex))->actorIndex);
}

int ItemsMenuUIState::ChosenItemId() const {
    return ItemIdAt(*inventorySlotsMenu, m_chosenDataIndex);
}

void ItemsMenuUIState::TryUseItem(int actorId) {
    InventoryManager& bag = *InventoryManager::Instance();
    // Kept for the whole method. Once the last one is used up, the same position in the list may
    // hold another item, so asking again further down could give the wrong id.
    const int itemId = ChosenItemId();
    // A refusal buzzes and changes nothing on the screen, so the player can pick another actor or
    // item.
    if (!bag.TryUseItem(itemId, actorId))
        return void(RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer));
    RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::UseItem);
    const bool isChoosingActor = itemMenuNavigationState == ItemMenuNavigationState::ChooseActor;
    // The party is redrawn only while it is showing. Both lists keep their scroll position, so the
    // player doesn't lose their place.
    if (isChoosingActor)
        characterStatusSlotsMenu->RefreshSlotUIElements(RefreshMode::KeepScrollPos);
    inventorySlotsMenu->RefreshSlotUIElements(RefreshMode::KeepScrollPos);

    const ItemData& item = *ItemsDatabase::Instance()->GetElement(itemId);
    // An effect that calls a common event closes the menus, even if more of the item is left. That
    // is why it is tested before the count.
    const bool startsEvent = std::ranges::any_of(item.effectsData, [](const EffectsData& effect) {
        return effect.type == EffectsData::Type::CommonEvent;
    });
    if (startsEvent) return CloseToGameplay();
    // While some are left the player stays and can use the next. Going from 3 to 2 returns here;
    // going from 1 to 0 clears the description and leads back to the list, or to the tab if the
    // list is now empty.
    if (bag.GetItemCountInInventory(itemId) > 0) return;
    descriptionText->text.clear();
    LeaveActors(false);
}

}  // namespace Plotwright
