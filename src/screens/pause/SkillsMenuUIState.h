#pragma once

#include "screens/menus/MenuScreen.h"

namespace engine {
class Label;
}

namespace Plotwright {

class CharacterStatusUIElement;
class InventorySlotsMenu;
class RPGSlotUIElement;
class SkillTypesListMenu;

// What one of the party can do, by type. Nothing is used here.
class SkillsMenuUIState : public MenuScreen<SkillsMenuUIState> {
    ENGINE_CLASS(SkillsMenuUIState, engine::Component)

public:
    engine::Ref<CharacterStatusUIElement> characterStatusUIElement;
    engine::Ref<SkillTypesListMenu> skillTypesMenu;
    engine::Ref<InventorySlotsMenu> inventorySlotsMenu;
    engine::Ref<engine::Label> descriptionText;
    engine::Ref<engine::SceneObject> acceptHint, othersHint;
    int curPartyMemberIndex = 0;         // whoever opens the screen sets it
    bool inSlotsMenuNavigation = false;  // among the skills of a type
    bool skillsMenuActive() const { return m_skillsMenuActive; }

    void OnAwake() override;
    void EnterState(engine::Component*) override { SetSkillsMenuActive(true); }
    void ExitState(engine::Component*) override { SetSkillsMenuActive(false); }
    void UpdateActiveState() override;

private:
    void SetSkillsMenuActive(bool setActive);
    void SetInSkills(bool isIn);
    void ListSkills(int dataIndex, int elementIndex);

    bool m_skillsMenuActive = false;
    engine::Ref<RPGSlotUIElement> m_openType;  // whose skills are listed
};

}  // namespace Plotwright
