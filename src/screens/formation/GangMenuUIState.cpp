#include "screens/formation/GangMenuUIState.h"

#include <algorithm>

#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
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
    return element.Owner()->GetComponent<engine::Button>()->onClick;
}

}  // namespace

void GangMenuUIState::OnAwake() {
    OnClick(*changeButton).Subscribe(this, [this] {
        Begin(SelectionState::ChangePartyMember, *changeButton);
    });
    OnClick(*removeButton).Subscribe(this, [this] {
        Begin(SelectionState::RemovePartyMember, *removeButton);
    });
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
    m_revertBackupData = ActorManager::Instance()->equippedPartyMembers;
    selectionState = SelectionState::TopLevelOptions;
    curSelectedSlot = curChoosingPartyMemberEquipSlot = 0;
    for (MenuButtonElement* command : {changeButton.Get(), removeButton.Get()})
        command->SetSelectedHold(false);
    for (size_t slot = 0; slot < curPartyMemberElements.size(); ++slot)
        curPartyMemberElements[slot].buttonElement->SetSelectedHold(slot == 0);
    RefreshCurPartyMemberElements();
    RefreshStatPanel(ActorManager::Instance()->equippedPartyMembers[0]);
    partyMemberListMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::ResetScrollPos);
    Select(*changeButton);
}

void GangMenuUIState::Select(const MenuButtonElement& element) {
    UIStaticFunctions::SelectSelectable(this, element.button, Mode::EndOfFrame);
}

// --- Drawing

void GangMenuUIState::RefreshCurPartyMemberElements() {
    for (size_t slot = 0; slot < curPartyMemberElements.size(); ++slot)
        RefreshCurPartyMemberElement(slot);
}

void GangMenuUIState::RefreshCurPartyMemberElement(size_t slot) {
    const CurPartyMemberElement& element = curPartyMemberElements[slot];
    const ActorData* member = ActorManager::Instance()->equippedPartyMembers[slot];
    element.emptyText->SetEnabled(!member);
    if (!member) return element.coreElement->RefreshDisplayAsEmpty();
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

void GangMenuUIState::Begin(SelectionState state, MenuButtonElement& command) {
    PlayMenuSound(SoundEffectKey::OK);
    selectionState = state;
    changeButton->SetSelectedHold(false);
    removeButton->SetSelectedHold(false);
    command.SetSelectedHold(true);
    MenuButtonElement& slot = *curPartyMemberElements[curSelectedSlot].buttonElement;
    slot.SetSelectedHold(false);
    Select(slot);
}

void GangMenuUIState::Revert() {
    PlayMenuSound(SoundEffectKey::OK);
    ActorManager::Slots& slots = ActorManager::Instance()->equippedPartyMembers;
    std::copy(m_revertBackupData.begin() + 1, m_revertBackupData.end(), slots.begin() + 1);
    RefreshCurPartyMemberElements();
    RefreshStatPanel(slots[curSelectedSlot]);
    partyMemberListMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPos);
}

void GangMenuUIState::OnSelectPartyMemberElement(size_t slot) {
    curSelectedSlot = slot;
    RefreshStatPanel(ActorManager::Instance()->equippedPartyMembers[slot]);
}

void GangMenuUIState::OnClickPartyMemberElement(size_t slot) {
    if (selectionState == SelectionState::TopLevelOptions) return;
    const bool isRemoving = selectionState == SelectionState::RemovePartyMember;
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
    // A mouse can go from place to place while somebody is chosen for one.
    if (curChoosingPartyMemberEquipSlot > 0)
        curPartyMemberElements[curChoosingPartyMemberEquipSlot].buttonElement->SetSelectedHold(
            false);
    selectionState = SelectionState::InChangeList;
    curChoosingPartyMemberEquipSlot = slot;
    curPartyMemberElements[slot].buttonElement->SetSelectedHold(true);
    partyMemberListMenu->FocusSlotElementIndex(0, false, 0, Mode::EndOfFrame);
    PlayMenuSound(SoundEffectKey::OK);
}

// Whoever stands in another place already changes places.
void GangMenuUIState::OnPartyMemberSubmitted(ActorData* member) {
    const size_t slot = curChoosingPartyMemberEquipSlot;
    if (slot == 0) return;
    ActorManager::Slots& slots = ActorManager::Instance()->equippedPartyMembers;
    const auto other = std::find(slots.begin() + 1, slots.end(), member);
    if (member && other != slots.end()) *other = slots[slot];
    slots[slot] = member;
    RefreshCurPartyMemberElements();
    partyMemberListMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPos);
}

void GangMenuUIState::UpdateActiveState() {
    // Nobody can be chosen for nothing.
    partyMemberListMenu->Owner()->GetComponent<engine::CanvasGroup>()->interactable =
        selectionState == SelectionState::InChangeList;
    if (!InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) return;
    PlayMenuSound(SoundEffectKey::Cancel);
    if (selectionState == SelectionState::TopLevelOptions)
        return void(UIStateController::Instance()->SetUIState(nullptr, false, false));

    MenuButtonElement& slot = *curPartyMemberElements[curSelectedSlot].buttonElement;
    if (selectionState == SelectionState::InChangeList) {
        selectionState = SelectionState::ChangePartyMember;
        curChoosingPartyMemberEquipSlot = 0;
        slot.SetSelectedHold(false);
        return Select(slot);
    }
    const bool isRemoving = selectionState == SelectionState::RemovePartyMember;
    MenuButtonElement& command = isRemoving ? *removeButton : *changeButton;
    selectionState = SelectionState::TopLevelOptions;
    command.SetSelectedHold(false);
    slot.SetSelectedHold(true);
    Select(command);
}

}  // namespace Plotwright
