/*
 * Lets the player change the gear of one party member and shows what a change would do to their
 * stats. Getting selected is what moves the player between commands, places and list: the handlers
 * set the two navigation flags and the category of the list, and going back merely selects
 * something one level up. Changes to gear go to curActorData and then through
 * EquipChangeRefreshDisplay, which renews the actor, the cached lists and the slots in that order.
 * A member has to be set before the screen is activated, since drawing reads curActorData.
 */
#include "screens/pause/EquipmentMenuUIState.h"

#include <algorithm>

#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "screens/lists/InventorySlotUIElement.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "screens/pause/MemberSwitch.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/widgets/CharacterStatusElementCore.h"
#include "ui/navigation/LayoutGroupNavigationHelper.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;
using Category = InventorySlotsMenu::EquipCategory;

ENGINE_FIELDS(EquipmentMenuUIState::StatChangeElement, battleParameter, newStatText)
ENGINE_FIELDS(EquipmentMenuUIState, tabButtons, curEquippedPanelNavHelper, equipCategoryButtons,
              inventorySlotsMenu, descriptionText, othersHint, coreElement, statChangeElements,
              statDefaultColor, statIncreaseColor, statDecreaseColor,
              includeRemoveButtonAtBeginning, includeRemoveButtonAtEnd,
              disableRemoveButtonForEmptyEquips)

namespace {

// What a list of gear is for.
struct Place {
    Category category;
    EquipType type;
    size_t slot;
    // Index into cachedAvailEquips. It differs from the slot just for Weapon2, which is worn in
    // slot 1 but reads list 0.
    size_t list;  // both hands choose from the same weapons
};
// The order matters. The first five stand by slot and by list, so places[3] is both the body slot
// and the type that fills list 3. The sixth is outside that numbering and is reached by its
// category or as places[5].
constexpr Place places[] = {
    {Category::AvailableWeapons_ForActor, EquipType::Weapon, 0, 0},
    {Category::AvailableArmors_Shield_ForActor, EquipType::Shield, 1, 1},
    {Category::AvailableArmors_Head_ForActor, EquipType::Head, 2, 2},
    {Category::AvailableArmors_Body_ForActor, EquipType::Body, 3, 3},
    {Category::AvailableArmors_Accessory_ForActor, EquipType::Accessory, 4, 4},
    {Category::AvailableWeapons2_ForActor, EquipType::Weapon2, 1, 0},
};

// None for a list of something else.
const Place* PlaceOf(Category category) {
    // The search compares the category field alone. Category::None has no entry, so callers get
    // null while no place is open.
    const auto* found = std::ranges::find(places, category, &Place::category);
    return found == std::end(places) ? nullptr : found;
}

// Slot 1 holds a shield, or a second weapon for an actor with DualWield. For such an actor slot 1
// gives places[5], so the list offers weapons and the choice is equipped as Weapon2.
const Place& PlaceOf(const ActorData& actor, size_t slot) {
    return slot == 1 && actor.DualWield() ? places[5] : places[slot];
}

void Select(MenuButtonElement* button) {
    UIStaticFunctions::SelectSelectable(button, button->Owner()->GetComponent<engine::Button>(),
                                        Mode::EndOfFrame);
}

}  // namespace

// --- Coming and going

void EquipmentMenuUIState::OnAwake() {
    InventorySlotsMenu& list = *inventorySlotsMenu;
    list.shouldOverrideValuesCount = true;
    // The two flags add up as numbers: with both set the list has 2 extra entries, with one set 1.
    list.listExtraValues = includeRemoveButtonAtBeginning + includeRemoveButtonAtEnd;
    // Only an entry at the beginning shifts the gear, by one. One at the end leaves the indexes as
    // they are.
    for (auto* slot : list.Owner()->GetComponentsInChildren<InventorySlotUIElement>())
        slot->listExtraValues_beginningOffset = includeRemoveButtonAtBeginning;
    list.OnSelectAction.Subscribe(this, &EquipmentMenuUIState::OnInventorySelect);
    list.OnSubmitAction.Subscribe(this, &EquipmentMenuUIState::OnInventorySubmit);
    ListenToButtons();
    // Hiding returns before RefreshMember, which matters here because curActorData is still null
    // until the screen is entered.
    SetEquipmentMenuActive(false);
}

// A mouse and a finger can go anywhere at any time. So the level that the player is on follows from
// what gets selected.
void EquipmentMenuUIState::ListenToButtons() {
    using Handler = void (EquipmentMenuUIState::*)();
    // These stand in the order of tabButtons. The loop stops at the shorter of the two, so a
    // missing button or an additional one does no harm.
    const Handler commands[] = {&EquipmentMenuUIState::OnClick_ChangeButton,
                                &EquipmentMenuUIState::OnClick_OptimizeButton,
                                &EquipmentMenuUIState::OnClick_Clear};
    for (size_t i = 0; i < std::min(tabButtons.size(), std::size(commands)); ++i) {
        // Selecting a command from anywhere, also straight from the list, closes the open place
        // and brings the flags back to the top level.
        tabButtons[i]->Selected.Subscribe(this, [this](MenuButtonElement*) { CloseCategories(); });
        engine::Need<engine::Button>(*tabButtons[i]->Owner()).onClick.Subscribe(this, commands[i]);
    }
    for (size_t slot = 0; slot < equipCategoryButtons.size(); ++slot) {
        MenuButtonElement& button = *equipCategoryButtons[slot];
        button.Selected.Subscribe(
            this, [this, slot](MenuButtonElement*) { OnSelect_EquipCategoryButton(slot); });
        engine::Need<engine::Button>(*button.Owner()).onClick.Subscribe(this, [this, slot] {
            OnClick_EquipCategoryButton(slot);
        });
    }
}

// The index that is kept is the one MemberToShow answers with, not the one asked for. curActorData
// has to change along with it, because the rest of the screen reads the actor and not the index.
void EquipmentMenuUIState::SetPartyMemberIndex(int index) {
    curPartyMemberIndex = MemberToShow(index);
    curActorData =
        ActorManager::Instance()->curPartyMembers().at(static_cast<size_t>(curPartyMemberIndex));
}

void EquipmentMenuUIState::SetEquipmentMenuActive(bool setActive) {
    m_equipmentMenuActive = setActive;
    canvasGroupFader->SetIsVisible(setActive);
    descriptionText->text.clear();
    if (!setActive) return;
    // Leftovers of the last visit are cleared here and not on hiding. The category goes back to
    // None before the member is drawn.
    CloseCategories();
    RefreshMember();
    Select(tabButtons.front());
}

void EquipmentMenuUIState::UpdateActiveState() {
    // Members can be switched at the top level only. There the category is None, so RefreshMember
    // is enough and no open list has to be rebuilt for the new actor.
    const bool isAtTop = !inSlotsMenuNavigation && !inChangeOptionsNavigation;
    ShowHintOnOthers(*othersHint, isAtTop);
    if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) return GoBack();
    if (!isAtTop) return;
    int index = curPartyMemberIndex;
    if (!SwitchMember(index)) return;
    SetPartyMemberIndex(index);
    RPGAudioPool::Instance()->PlaySelectedSound();
    RefreshMember();
}

// No flag changes here. From the list it selects the held place, whose handler sets the flags for
// the places; from there it selects the first command, whose handler closes the place.
void EquipmentMenuUIState::GoBack() {
    PlayMenuSound(SoundEffectKey::Cancel);
    if (inSlotsMenuNavigation)
        Select(curEquipCategoryButton);
    else if (inChangeOptionsNavigation)
        Select(tabButtons.front());
    else
        UIStateController::Instance()->SetUIState(PauseMenuUIState::Instance(), false, false);
}

void EquipmentMenuUIState::CloseCategories() {
    if (curEquipCategoryButton) curEquipCategoryButton->SetSelectedHold(false);
    curEquipCategoryButton = nullptr;
    tabButtons.front()->SetSelectedHold(false);
    inChangeOptionsNavigation = inSlotsMenuNavigation = false;
    // This has to come before RefreshList, which reads the category. With None it leaves the count
    // alone and just redraws the slots.
    inventorySlotsMenu->equipCategory = Category::None;
    RefreshList(RefreshSlotsMode::ResetScrollPos);
    descriptionText->text.clear();
    HideAdditiveStats();
}

// --- Commands

void EquipmentMenuUIState::OnClick_ChangeButton() {
    PlayMenuSound(SoundEffectKey::OK);
    curEquippedPanelNavHelper->SetSelectedUIElementToFirst(Mode::EndOfFrame);
}

void EquipmentMenuUIState::OnClick_OptimizeButton() {
    RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Equip);
    // The sound plays either way, but the display is renewed only if the call reports a change.
    if (curActorData->OptimizeEquipmentFromAvailableEquipment()) EquipChangeRefreshDisplay();
}

void EquipmentMenuUIState::OnClick_Clear() {
    RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Equip);
    curActorData->ClearEquippedItems();
    EquipChangeRefreshDisplay();
}

// --- Places

void EquipmentMenuUIState::OnSelect_EquipCategoryButton(size_t slot) {
    // The old button lets go before the reference moves on, or it would stay marked with nothing
    // left to release it.
    if (curEquipCategoryButton) curEquipCategoryButton->SetSelectedHold(false);
    curEquipCategoryButton = equipCategoryButtons[slot];
    tabButtons.front()->SetSelectedHold(true);
    inChangeOptionsNavigation = true;
    inSlotsMenuNavigation = false;

    // The category and curEquipCategoryButton are set together here and cleared together in
    // CloseCategories. The list handlers count on that: a category with a place means there is a
    // button to hold.
    inventorySlotsMenu->equipCategory = PlaceOf(*curActorData, slot).category;
    inventorySlotsMenu->curEquipCategoryIsDisabled = m_disabledCategories[slot];
    RefreshList(RefreshSlotsMode::ResetScrollPos);
    HideAdditiveStats();
    const AbstractItem* worn = curActorData->equips()[slot];
    descriptionText->text = worn ? worn->GetFinalDescription() : "";
}

void EquipmentMenuUIState::OnClick_EquipCategoryButton(size_t slot) {
    // The count is that of the list now showing, which selecting this place has filled. A sealed
    // place or an empty list buzzes and the focus stays.
    if (m_disabledCategories[slot] || inventorySlotsMenu->GetValuesCount() == 0) {
        RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer);
        return;
    }
    PlayMenuSound(SoundEffectKey::OK);
    inventorySlotsMenu->FocusDataIndex(0, Mode::EndOfFrame);
}

// --- The list. The entry that takes something off has the index -1.

int EquipmentMenuUIState::ItemIdAt(int dataIndex) const {
    // No item gives the id -1, which the preview and SetEquippedItem receive for taking something
    // off.
    const AbstractItem* item = inventorySlotsMenu->GetItemDataAtDataIndex(dataIndex);
    return item ? item->id : -1;
}

void EquipmentMenuUIState::OnInventorySelect(int dataIndex, int) {
    const Place* place = PlaceOf(inventorySlotsMenu->equipCategory);
    // With no place open there is neither a button to hold nor a type to preview, so the event is
    // dropped.
    if (!place) return;
    curEquipCategoryButton->SetSelectedHold(true);
    inChangeOptionsNavigation = false;
    inSlotsMenuNavigation = true;
    descriptionText->text = inventorySlotsMenu->GetDescriptionTextAtDataIndex(dataIndex);
    UpdateNewStats(
        curActorData->GetCurCharacterBattleStats(),
        curActorData->GetPreviewStatsFromEquipmentChange(place->type, ItemIdAt(dataIndex)));
}

void EquipmentMenuUIState::OnInventorySubmit(int dataIndex, int) {
    const Place* place = PlaceOf(inventorySlotsMenu->equipCategory);
    if (!place) return;
    if (dataIndex == -1 && inventorySlotsMenu->extraValueElementsDisabled) {
        RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer);
        return;
    }
    // The type comes from the category, not from the slot: a second weapon in slot 1 goes in as
    // Weapon2 and not as Shield.
    curActorData->SetEquippedItem(place->type, ItemIdAt(dataIndex));
    PlayMenuSound(SoundEffectKey::Equip);
    EquipChangeRefreshDisplay();
    // This leads back to the place. Its handler then shows the description of the new gear and
    // hides the previewed stats.
    Select(curEquipCategoryButton);
}

// --- Drawing

void EquipmentMenuUIState::EquipChangeRefreshDisplay() {
    curActorData->Refresh();  // they may have lost HP with a coat
    // The member comes before the list, because this rebuilds the cached gear that RefreshList
    // counts. The other way round the list would show the count from before the change.
    RefreshMember();
    RefreshList(RefreshSlotsMode::KeepScrollPos);
}

void EquipmentMenuUIState::RefreshMember() {
    RefreshCachedAvailEquips();
    coreElement->RefreshDisplay(curActorData);
    m_disabledCategories = curActorData->GetFixedOrSealedEquipTypes(true, true);
    for (size_t slot = 0; slot < equipCategoryButtons.size(); ++slot)
        equipCategoryButtons[slot]->TrySetTextAsDisabled(m_disabledCategories[slot]);
}

// Fills lists 0 to 4 from the first five places. Weapon2 needs none, as it reads list 0. The
// result holds for the current actor alone, so it has to be renewed when the member or the gear
// changes.
void EquipmentMenuUIState::RefreshCachedAvailEquips() {
    for (size_t i = 0; i < cachedAvailEquips.size(); ++i) {
        cachedAvailEquips[i] = InventoryManager::Instance()->FreeEquipment(places[i].type);
        std::erase_if(cachedAvailEquips[i], [this](const InventoryManager::StoredItem& stored) {
            return !curActorData->CanEquipItem(*stored.item);
        });
    }
}

// Gives a reference into the cache, whose content changes with the next RefreshMember. A category
// without a place gets a shared empty list.
const InventoryManager::List& EquipmentMenuUIState::AvailableEquips(Category category) const {
    static const InventoryManager::List none;
    const Place* place = PlaceOf(category);
    return place ? cachedAvailEquips[place->list] : none;
}

void EquipmentMenuUIState::RefreshList(RefreshSlotsMode mode) {
    InventorySlotsMenu& list = *inventorySlotsMenu;
    if (const Place* place = PlaceOf(list.equipCategory)) {
        // The list takes its length from here, as OnAwake told it to. Three fitting swords give 3;
        // the entries for taking off are counted apart in listExtraValues.
        list.overrideValuesCount = static_cast<int>(AvailableEquips(list.equipCategory).size());
        // Taking off is barred where nothing is worn, if the setting asks for it.
        // OnInventorySubmit buzzes on this flag.
        list.extraValueElementsDisabled =
            disableRemoveButtonForEmptyEquips && !curActorData->equips()[place->slot];
    }
    list.RefreshSlotUIElements(mode);
}

void EquipmentMenuUIState::UpdateNewStats(const CharacterBattleStats& old,
                                          const CharacterBattleStats& changed) {
    // The position in the vector is the number of the parameter; battleParameter isn't read here.
    // Labels in another order would show the wrong stats. Going from 12 to 15 writes 15 in the
    // color for an increase, and an equal value gets the default one.
    for (size_t i = 0; i < statChangeElements.size(); ++i) {
        engine::Label& label = *statChangeElements[i].newStatText;
        const int before = old.GetStat(static_cast<int>(i));
        const int after = changed.GetStat(static_cast<int>(i));
        label.Owner()->SetActive(true);
        label.text = std::to_string(after);
        label.color = after > before   ? statIncreaseColor
                      : after < before ? statDecreaseColor
                                       : statDefaultColor;
    }
}

void EquipmentMenuUIState::HideAdditiveStats() {
    for (const StatChangeElement& element : statChangeElements)
        element.newStatText->Owner()->SetActive(false);
}

}  // namespace Plotwright
