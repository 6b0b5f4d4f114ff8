/*
 * Displays the status of one party member. SetStatusMenuActive settles on a valid member and draws
 * them; after that UpdateActiveState waits for BACK or a switch to another member, which redraws.
 */
#include "screens/pause/StatusMenuUIState.h"

#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "screens/menus/MenuSounds.h"
#include "screens/pause/MemberSwitch.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/widgets/CharacterStatusElementCore.h"

namespace Plotwright {

ENGINE_FIELDS(StatusMenuUIState, coreElement, othersHint)

void StatusMenuUIState::OnAwake() { SetStatusMenuActive(false); }

void StatusMenuUIState::SetStatusMenuActive(bool setActive) {
    m_statusMenuActive = setActive;
    canvasGroupFader->SetIsVisible(setActive);
    if (!setActive) return;
    curPartyMemberIndex = MemberToShow(curPartyMemberIndex);
    RefreshDisplay();
    // Takes the focus off the pause menu's buttons, which stay visible while this screen is open.
    UIStaticFunctions::SelectSelectable(this, nullptr,
                                        UIStaticFunctions::SelectSelectableMode::EndOfFrame);
}

void StatusMenuUIState::RefreshDisplay() {
    const auto party = ActorManager::Instance()->curPartyMembers();
    // A negative index turns into a huge one here, so it ends in the error as well.
    const auto index = static_cast<size_t>(curPartyMemberIndex);
    if (index < party.size())
        coreElement->RefreshDisplay(party[index]);
    else
        engine::LogError("The party has no member " + std::to_string(curPartyMemberIndex), this);
}

void StatusMenuUIState::UpdateActiveState() {
    ShowHintOnOthers(*othersHint, true);
    if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) {
        UIStateController::Instance()->SetUIState(PauseMenuUIState::Instance(), false, false);
        PlayMenuSound(SoundEffectKey::Cancel);
    }
    // With three members and the first on show, NEXT_MEMBER gives (0 + 2) % 3, the last in the
    // list.
    if (SwitchMember(curPartyMemberIndex)) {
        RPGAudioPool::Instance()->PlaySelectedSound();
        RefreshDisplay();
    }
}

}  // namespace Plotwright
