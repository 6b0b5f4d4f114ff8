/*
 * Picks the party member that the skills, equipment or status screen opens on. A command button is
 * held while the character list has the focus; submitting a slot reads that button to tell which
 * screen to enter, and backing out returns to it. Each selection is remembered both by place and
 * by actor, so the same person can be found again after the order of the list has changed.
 */
#include <algorithm>

#include "battlers/ActorManager.h"
#include "core/ui_states/UIStateController.h"
#include "screens/lists/CharacterStatusSlotsMenu.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/menus/MenuSounds.h"
#include "screens/pause/EquipmentMenuUIState.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/pause/SkillsMenuUIState.h"
#include "screens/pause/StatusMenuUIState.h"

namespace Plotwright {

void PauseMenuUIState::ChooseCharacterFor(MenuButtonElement* button) {
    curChoosenButton = button;
    FocusCharacterStatusSlotsMenu();
    button->SetSelectedHold(true);
}

void PauseMenuUIState::LeaveCharacterSlots() {
    // Comes before the release, which clears the reference read here.
    Select(curChoosenButton, Mode::NextFrame);
    ReleaseChoosenButton();
    PlayMenuSound(SoundEffectKey::Cancel);
}

void PauseMenuUIState::ReleaseChoosenButton() {
    if (curChoosenButton) curChoosenButton->SetSelectedHold(false);
    curChoosenButton = nullptr;
}

void PauseMenuUIState::UpdateLastChosenCharacter(int dataIndex) {
    const auto party = ActorManager::Instance()->curPartyMembersEquippedFirst();
    // A place outside the party leaves the last choice as it was.
    if (dataIndex < 0 || dataIndex >= static_cast<int>(party.size())) return;
    lastChosenCharacterEquippedFirstListIndex = dataIndex;
    lastChosenCharacterDataId = party[static_cast<size_t>(dataIndex)]->actorIndex;
}

void PauseMenuUIState::OnClick_CharacterSlot(int dataIndex, int) {
    UpdateLastChosenCharacter(dataIndex);
    // The list has its own order, equipped first, while the screens count in the order of
    // curPartyMembers.
    const int index =
        ActorManager::Instance()->ConvertEquippedFirstIndexToCurPartyMemberIndex(dataIndex);
    UIStateController& states = *UIStateController::Instance();
    if (curChoosenButton == skillsButton) {
        SkillsMenuUIState::Instance()->curPartyMemberIndex = index;
        states.SetUIState(SkillsMenuUIState::Instance(), false, false);
    } else if (curChoosenButton == equipmentButton) {
        EquipmentMenuUIState::Instance()->curPartyMemberIndex = index;
        states.SetUIState(EquipmentMenuUIState::Instance(), false, false);
    } else if (curChoosenButton == statusButton) {
        StatusMenuUIState::Instance()->curPartyMemberIndex = index;
        states.SetUIState(StatusMenuUIState::Instance(), false, false);
    }
}

// On whoever was chosen last, wherever they stand by now.
void PauseMenuUIState::FocusCharacterStatusSlotsMenu() {
    CharacterStatusSlotsMenu& slots = *characterStatusSlotsMenu;
    const auto party = ActorManager::Instance()->curPartyMembersEquippedFirst();
    const auto place =
        std::ranges::find(party, lastChosenCharacterDataId, &ActorData::actorIndex) - party.begin();
    const int index = static_cast<int>(place);
    // Three cases: the remembered actor is not in the party (find gives the end, such as 4 of 4),
    // so the first slot is taken; they stand elsewhere now, say at 0 after 2, so the list goes to
    // the new place; or nothing has moved, and the last display is restored if it can be.
    if (place == std::ssize(party))
        slots.FocusDataIndex(0, Mode::EndOfFrame);
    else if (index != lastChosenCharacterEquippedFirstListIndex)
        slots.FocusDataIndexWithExistingFixedOffset(index, 0, Mode::EndOfFrame);
    else if (!slots.FocusLastSessionDisplay(Mode::EndOfFrame))
        slots.FocusDataIndex(0, Mode::EndOfFrame);
}

}  // namespace Plotwright
