/*
 * Lets the player fill the party's places from a list, with a state that says which level he is
 * on: the commands, the places or the list. Commands lead to the places through Begin, a click on
 * a place removes its member or opens the list, and a choice there goes to OnPartyMemberSubmitted.
 * Changes go straight into ActorManager's equippedPartyMembers, so leaving keeps them, and Revert
 * copies back what was there on opening. What is drawn doesn't follow by itself: each change has
 * to refresh the places and the list.
 */
#include "screens/formation/GangMenuUIState.h"

#include <algorithm>

#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "screens/lists/PartyMemberListMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "screens/widgets/CharacterStatusElementCore.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;

ENGINE_FIELDS(GangMenuUIState::CurPartyMemberElement, buttonElement, coreElement, emptyText)
ENGINE_FIELDS(GangMenuUIState, changeButton, removeButton, revertButton, finishButton,
              curPartyMemberElements, partyMemberListMenu, normalNameColor, equippedNameColor,
              coreElement, noDataText, statContentCanvasGroup)

namespace {

engine::Event<>& OnClick(const MenuButtonElement& element) {
    return engine::Need<engine::Button>(*element.Owner()).onClick;
}

}  // namespace

void GangMenuUIState::OnAwake() {
    OnClick(*changeButton).Subscribe(this, [this] { Begin(SelectionState::ChangePartyMember); });
    OnClick(*removeButton).Subscribe(this, [this] { Begin(SelectionState::RemovePartyMember); });
    OnClick(*revertButton).Subscribe(this, &GangMenuUIState::Revert);
    OnClick(*finishButton).Subscribe(this, [] {
        UIStateController::Instance()->SetUIState(nullptr, false, false);
        PlayMenuSound(SoundEffectKey::OK);
    });
    for (size_t slot = 0; slot < curPartyMemberElements.size(); ++slot) {
        MenuButtonElement& element = *curPartyMemberElements[slot].buttonElement;
        element.Selected.Subscribe(
            this, [this, slot](MenuButtonElement*) { OnSelectPartyMemberElement(slot); });
        OnClick(element).Subscribe(this, [this, slot] { OnClickPartyMemberElement(slot); });
    }
    partyMemberListMenu->PartyMemberSelected.Subscribe(
        this, [this](ActorData* member) { RefreshStatPanel(member); });
    partyMemberListMenu->PartyMemberSubmitted.Subscribe(this,
                                                        &GangMenuUIState::OnPartyMemberSubmitted);
    // The menu starts hidden; this takes the early way out, before party data is touched.
    SetGangMenuActive(false);
}

void GangMenuUIState::EnterState(engine::Component*) {
    GameManager::Instance()->AddPauseSource(this);
    SetGangMenuActive(true);
}

void GangMenuUIState::ExitState(engine::Component*) {
    GameManager::Instance()->RemovePauseSource(this);
    SetGangMenuActive(false);
}

void GangMenuUIState::SetGangMenuActive(bool setActive) {
    m_gangMenuActive = setActive;
    canvasGroupFader->SetIsVisible(setActive);
    if (!setActive) return;
    // Taken anew at each opening, so Revert goes back to this visit's beginning and no further.
    m_revertBackupData = ActorManager::Instance()->equippedPartyMembers;
    // The state and both places are reset before HoldFrames, which reads them to decide what is
    // framed.
    selectionState = SelectionState::TopLevelOptions;
    curSelectedSlot = curChoosingPartyMemberEquipSlot = 0;
    HoldFrames();
    RefreshCurPartyMemberElements();
    RefreshStatPanel(ActorManager::Instance()->equippedPartyMembers[0]);
    partyMemberListMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::ResetScrollPos);
    Select(*changeButton);
}

void GangMenuUIState::Select(const MenuButtonElement& element) {
    UIStaticFunctions::SelectSelectable(this, element.button, Mode::EndOfFrame);
}

// A mouse goes from any level to any other, so what is framed follows from where the player is.
void GangMenuUIState::HoldFrames() {
    using enum SelectionState;
    const bool isChanging = selectionState == ChangePartyMember || selectionState == InChangeList;
    changeButton->SetSelectedHold(isChanging);
    removeButton->SetSelectedHold(selectionState == RemovePartyMember);
    // At the top level the place last selected is framed, in the list the one being filled. While
    // a place is being picked, none is held.
    for (size_t slot = 0; slot < curPartyMemberElements.size(); ++slot)
        curPartyMemberElements[slot].buttonElement->SetSelectedHold(
            (selectionState == TopLevelOptions && slot == curSelectedSlot) ||
            (selectionState == InChangeList && slot == curChoosingPartyMemberEquipSlot));
}

// --- Drawing

void GangMenuUIState::RefreshCurPartyMemberElements() {
    for (size_t slot = 0; slot < curPartyMemberElements.size(); ++slot)
        RefreshCurPartyMemberElement(slot);
}

void GangMenuUIState::RefreshCurPartyMemberElement(size_t slot) {
    const CurPartyMemberElement& element = curPartyMemberElements[slot];
    // The places are matched by index, so there must not be more elements than ActorManager has
    // slots.
    const ActorData* member = ActorManager::Instance()->equippedPartyMembers[slot];
    element.emptyText->SetEnabled(!member);
    if (!member) return element.coreElement->RefreshDisplayAsEmpty();
    // Only reported: the member is drawn all the same.
    if (!member->baseData())
        engine::LogError("Refreshing element at index " + std::to_string(slot) +
                             " with ActorData that does not have ActorBaseData from the "
                             "ActorsDatabase; ActorData base actorIndex: " +
                             std::to_string(member->actorIndex),
                         this);
    element.coreElement->RefreshDisplay(member);
}

void GangMenuUIState::RefreshStatPanel(const ActorData* actor) {
    noDataText->SetEnabled(!actor);
    statContentCanvasGroup->alpha = actor ? 1 : 0;
    if (actor) coreElement->RefreshDisplay(actor);
}

// --- Commands

void GangMenuUIState::Begin(SelectionState state) {
    PlayMenuSound(SoundEffectKey::OK);
    // Must change before the place is selected: at the top level, OnSelectPartyMemberElement would
    // send the selection straight back to the change button.
    selectionState = state;
    HoldFrames();
    Select(*curPartyMemberElements[curSelectedSlot].buttonElement);
}

void GangMenuUIState::Revert() {
    PlayMenuSound(SoundEffectKey::OK);
    ActorManager::Slots& slots = ActorManager::Instance()->equippedPartyMembers;
    // Place 0 is left out, as nothing in this menu changes it.
    std::copy(m_revertBackupData.begin() + 1, m_revertBackupData.end(), slots.begin() + 1);
    RefreshCurPartyMemberElements();
    RefreshStatPanel(slots[curSelectedSlot]);
    partyMemberListMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPos);
}

void GangMenuUIState::OnSelectPartyMemberElement(size_t slot) {
    curSelectedSlot = slot;
    HoldFrames();
    // An empty place passes null, which shows the text for no data.
    RefreshStatPanel(ActorManager::Instance()->equippedPartyMembers[slot]);
    if (selectionState != SelectionState::TopLevelOptions) return;
    // A mouse gets here without a command, and keys would lead only to the other places.
    RPGAudioPool::Instance()->MuteNextSelectedSound();
    Select(*changeButton);
}

void GangMenuUIState::OnClickPartyMemberElement(size_t slot) {
    // Without a command a click on a place has no meaning.
    if (selectionState == SelectionState::TopLevelOptions) return;
    const bool isRemoving = selectionState == SelectionState::RemovePartyMember;
    // The first member can be neither removed nor replaced, so the buzzer sounds and the state
    // stays as it is.
    if (slot == 0) return void(RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Buzzer));
    if (isRemoving) {
        ActorManager::Instance()->equippedPartyMembers[slot] = nullptr;
        RefreshStatPanel(nullptr);
        RefreshCurPartyMemberElement(slot);
        partyMemberListMenu->RefreshSlotUIElements(
            VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPos);
        RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Equip);
        return;
    }
    selectionState = SelectionState::InChangeList;
    // Kept apart from curSelectedSlot, since this is the place that the list's choice will fill.
    curChoosingPartyMemberEquipSlot = slot;
    HoldFrames();
    partyMemberListMenu->FocusSlotElementIndex(0, false, 0, Mode::EndOfFrame);
    PlayMenuSound(SoundEffectKey::OK);
}

// Whoever stands in another place already changes places.
void GangMenuUIState::OnPartyMemberSubmitted(ActorData* member) {
    // The state isn't left after a choice, so the next one goes into the same place until the
    // player goes back.
    if (selectionState != SelectionState::InChangeList) return;
    const size_t slot = curChoosingPartyMemberEquipSlot;
    ActorManager::Slots& slots = ActorManager::Instance()->equippedPartyMembers;
    // With A, B, C, D and place 1 to be filled, choosing D puts B into place 3 and gives A, D, C,
    // B. Choosing B again changes nothing.
    const auto other = std::find(slots.begin() + 1, slots.end(), member);
    // Without the check for a member, choosing nobody would find an empty place and move the old
    // member there instead of taking him out.
    if (member && other != slots.end()) *other = slots[slot];
    slots[slot] = member;
    RefreshCurPartyMemberElements();
    partyMemberListMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPos);
}

// BACK climbs one level at a time: from the list to the places, from there to the commands, and
// from the commands out of the menu. The list can be used only on its own level, which is settled
// here each time before the input is read.
void GangMenuUIState::UpdateActiveState() {
    // Nobody can be chosen for nothing.
    engine::Need<engine::CanvasGroup>(*partyMemberListMenu->Owner()).interactable =
        selectionState == SelectionState::InChangeList;
    if (!InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) return;
    PlayMenuSound(SoundEffectKey::Cancel);
    if (selectionState == SelectionState::TopLevelOptions)
        return void(UIStateController::Instance()->SetUIState(nullptr, false, false));

    // Kept because the command to return to depends on the level that is being left.
    const SelectionState before = selectionState;
    const bool wasInList = before == SelectionState::InChangeList;
    selectionState =
        wasInList ? SelectionState::ChangePartyMember : SelectionState::TopLevelOptions;
    // Has to follow the new state, and the selection comes after it for the same reason as in
    // Begin.
    HoldFrames();
    // From the list the player returns to the place he selected last, still under the change
    // command.
    if (wasInList) return Select(*curPartyMemberElements[curSelectedSlot].buttonElement);
    Select(before == SelectionState::RemovePartyMember ? *removeButton : *changeButton);
}

}  // namespace Plotwright
