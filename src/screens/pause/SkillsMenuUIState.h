#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"

namespace engine {
class Label;
}

namespace Plotwright {

class CanvasGroupFader;
class CharacterStatusUIElement;
class InventorySlotsMenu;
class SkillTypesListMenu;

// What one of the party can do, by type. Nothing is used here.
class SkillsMenuUIState : public GameManagementBehaviour<SkillsMenuUIState>,
                          public IUserInterfaceState {
    ENGINE_CLASS(SkillsMenuUIState, engine::Component)

public:
    engine::Ref<CanvasGroupFader> canvasGroupFader;
    engine::Ref<CharacterStatusUIElement> characterStatusUIElement;
    engine::Ref<SkillTypesListMenu> skillTypesMenu;
    engine::Ref<InventorySlotsMenu> inventorySlotsMenu;
    engine::Ref<engine::Label> descriptionText;
    int curPartyMemberIndex = 0;         // whoever opens the screen sets it
    bool inSlotsMenuNavigation = false;  // among the skills of a type
    bool skillsMenuActive() const { return m_skillsMenuActive; }

    void OnAwake() override;
    void EnterState(engine::Component*) override { SetSkillsMenuActive(true); }
    void ExitState(engine::Component*) override { SetSkillsMenuActive(false); }
    void UpdateActiveState() override;
    bool CanTransitionToState(engine::Component*) override { return true; }

private:
    void SetSkillsMenuActive(bool setActive);
    void ListSkills(int dataIndex);
    void EnterSkills(int elementIndex);
    void LeaveSkills();

    bool m_skillsMenuActive = false;
};

}  // namespace Plotwright
