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
#include "ui/CanvasGroupFader.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;

ENGINE_FIELDS(SkillsMenuUIState, characterStatusUIElement, skillTypesMenu, inventorySlotsMenu,
              descriptionText)

void SkillsMenuUIState::OnAwake() {
    canvasGroupFader = Owner()->GetComponent<CanvasGroupFader>();
    characterStatusUIElement->OnAwake();
    inventorySlotsMenu->equipCategory = InventorySlotsMenu::EquipCategory::Skills;
    inventorySlotsMenu->RefreshCurEquipCategoryIsDisabled();
    skillTypesMenu->OnSelectAction.Subscribe(this,
                                             [this](int dataIndex, int) { ListSkills(dataIndex); });
    skillTypesMenu->OnSubmitAction.Subscribe(
        this, [this](int, int elementIndex) { EnterSkills(elementIndex); });
    inventorySlotsMenu->OnSelectAction.Subscribe(this, [this](int dataIndex, int) {
        descriptionText->text = inventorySlotsMenu->GetDescriptionTextAtDataIndex(dataIndex);
    });
    SetSkillsMenuActive(false);
}

void SkillsMenuUIState::SetSkillsMenuActive(bool setActive) {
    m_skillsMenuActive = setActive;
    canvasGroupFader->SetIsVisible(setActive);
    if (!setActive) return;
    characterStatusUIElement->RefreshDisplay(curPartyMemberIndex);
    skillTypesMenu->SetCurPartyMember(curPartyMemberIndex);
    descriptionText->text.clear();
    inventorySlotsMenu->skillDataList.clear();
    inventorySlotsMenu->RefreshSlotUIElements(
        VerticalSlotsGenericMenu::RefreshSlotsMode::ResetScrollPos);
    if (!skillTypesMenu->FocusDataIndex(0, Mode::EndOfFrame))
        UIStaticFunctions::SelectSelectable(this, nullptr, Mode::Instant);
}

void SkillsMenuUIState::UpdateActiveState() {
    if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) {
        PlayMenuSound(SoundEffectKey::Cancel);
        if (inSlotsMenuNavigation)
            LeaveSkills();
        else
            UIStateController::Instance()->SetUIState(PauseMenuUIState::Instance(), false, false);
    }
    if (!inSlotsMenuNavigation && SwitchMember(curPartyMemberIndex)) SetSkillsMenuActive(true);
}

void SkillsMenuUIState::ListSkills(int dataIndex) {
    const auto party = ActorManager::Instance()->curPartyMembers();
    const int type = skillTypesMenu->cachedSkillTypes().at(static_cast<size_t>(dataIndex));
    std::vector<SkillData*>& skills = inventorySlotsMenu->skillDataList;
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

void SkillsMenuUIState::EnterSkills(int elementIndex) {
    auto* type = static_cast<RPGSlotUIElement*>(
        skillTypesMenu->slotElements[static_cast<size_t>(elementIndex)].Get());
    type->SetSelectedHold(true);
    inSlotsMenuNavigation = true;
    PlayMenuSound(SoundEffectKey::OK);
    inventorySlotsMenu->FocusDataIndex(0, Mode::EndOfFrame);
}

void SkillsMenuUIState::LeaveSkills() {
    auto* type = static_cast<RPGSlotUIElement*>(skillTypesMenu->lastSessionSelectedSlotUIElement());
    if (!type) return;
    type->SetSelectedHold(false);
    UIStaticFunctions::SelectSelectable(this, type->selectable(), Mode::EndOfFrame);
    descriptionText->text.clear();
    inSlotsMenuNavigation = false;
}

}  // namespace Plotwright
