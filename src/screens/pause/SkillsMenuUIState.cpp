/*
 * Lists one party member's skills on two levels, the types and the skills of the open type.
 * Selecting a type fills the skill list through ListSkills, submitting it moves the focus there,
 * and selecting a skill shows its description. These selection events also set
 * inSlotsMenuNavigation, which decides where BACK leads and whether another member can be switched
 * to.
 */
#include "screens/pause/SkillsMenuUIState.h"

#include "core/ui_states/UIStateController.h"
#include "database/records/SkillsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "screens/lists/CharacterStatusSlotsMenu.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/lists/SkillTypesListMenu.h"
#include "screens/menus/MenuSounds.h"
#include "screens/pause/MemberSwitch.h"
#include "screens/pause/PauseMenuUIState.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;

ENGINE_FIELDS(SkillsMenuUIState, characterStatusUIElement, skillTypesMenu, inventorySlotsMenu,
              descriptionText, acceptHint, othersHint)

void SkillsMenuUIState::OnAwake() {
    characterStatusUIElement->OnAwake();
    inventorySlotsMenu->equipCategory = InventorySlotsMenu::EquipCategory::Skills;
    inventorySlotsMenu->RefreshCurEquipCategoryIsDisabled();
    skillTypesMenu->OnSelectAction.Subscribe(this, &SkillsMenuUIState::ListSkills);
    skillTypesMenu->OnSubmitAction.Subscribe(this, [this](int, int) {
        PlayMenuSound(SoundEffectKey::OK);
        inventorySlotsMenu->FocusDataIndex(0, Mode::EndOfFrame);
    });
    inventorySlotsMenu->OnSelectAction.Subscribe(this, [this](int dataIndex, int) {
        descriptionText->text = inventorySlotsMenu->GetDescriptionTextAtDataIndex(dataIndex);
        SetInSkills(true);
    });
    SetSkillsMenuActive(false);
}

// Called with true also while the screen is open, to rebuild everything for another member.
void SkillsMenuUIState::SetSkillsMenuActive(bool setActive) {
    m_skillsMenuActive = setActive;
    canvasGroupFader->SetIsVisible(setActive);
    if (!setActive) return;
    // Someone may have left: index 3 in a party of three becomes 0. ListSkills relies on this, as
    // its at() throws beyond the party.
    curPartyMemberIndex = MemberToShow(curPartyMemberIndex);
    characterStatusUIElement->RefreshDisplay(curPartyMemberIndex);
    skillTypesMenu->SetCurPartyMember(curPartyMemberIndex);
    descriptionText->text.clear();
    // Emptied before a type gets the focus, so a member without types doesn't show the skills of
    // the one before.
    inventorySlotsMenu->skillDataList.clear();
    inventorySlotsMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::ResetScrollPos);
    if (!skillTypesMenu->FocusDataIndex(0, Mode::EndOfFrame))
        UIStaticFunctions::SelectSelectable(this, nullptr, Mode::Instant);
}

void SkillsMenuUIState::UpdateActiveState() {
    acceptHint->SetActive(!inSlotsMenuNavigation);
    ShowHintOnOthers(*othersHint, !inSlotsMenuNavigation);
    if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) {
        PlayMenuSound(SoundEffectKey::Cancel);
        if (inSlotsMenuNavigation)
            UIStaticFunctions::SelectSelectable(this, m_openType->selectable(), Mode::EndOfFrame);
        else
            UIStateController::Instance()->SetUIState(PauseMenuUIState::Instance(), false, false);
    }
    // SwitchMember has already written the new index when it returns true, so the rebuild reads
    // the new member.
    if (!inSlotsMenuNavigation && SwitchMember(curPartyMemberIndex)) SetSkillsMenuActive(true);
}

// A mouse can go from a type to its skills, and to another type, at any time. So the level that the
// player is on follows from what gets selected.
void SkillsMenuUIState::SetInSkills(bool isIn) {
    inSlotsMenuNavigation = isIn;
    if (m_openType) m_openType->SetSelectedHold(isIn);
}

void SkillsMenuUIState::ListSkills(int dataIndex, int elementIndex) {
    // Has to come before m_openType is replaced: it takes the hold off the type that was open
    // until now.
    SetInSkills(false);
    // elementIndex counts the slot elements, dataIndex the entries behind them; in a scrolled list
    // the two can differ.
    m_openType = static_cast<RPGSlotUIElement*>(
        skillTypesMenu->slotElements[static_cast<size_t>(elementIndex)].Get());
    descriptionText->text.clear();
    const auto party = ActorManager::Instance()->curPartyMembers();
    const int type = skillTypesMenu->cachedSkillTypes().at(static_cast<size_t>(dataIndex));
    // A reference, so both branches below write straight into the menu's own list, which the
    // refresh then displays.
    std::vector<SkillData*>& skills = inventorySlotsMenu->skillDataList;
    // The debug switch ignores the type and the member: it takes the ids from 1 up to the first
    // invalid one, leaving out empty records.
    if (RPGDebugManager::Instance()->allSkillsAvailableOn) {
        skills.clear();
        for (int id = 1; SkillsDatabase::Instance()->ValidId(id); ++id)
            if (SkillData* skill = SkillsDatabase::Instance()->GetElement(id))
                skills.push_back(skill);
    } else {
        skills =
            party.at(static_cast<size_t>(curPartyMemberIndex))->GetAvailableSkillsOfSkillType(type);
    }
    inventorySlotsMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::ResetScrollPos);
}

}  // namespace Plotwright
