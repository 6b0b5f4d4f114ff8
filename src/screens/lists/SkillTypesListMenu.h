/*
 * Declares a list backed by a cached vector of type numbers, and the slot that finds the list
 * among its parents and draws from that cache.
 */
#pragma once

#include "screens/lists/RPGSlotUIElement.h"
#include "ui/slots/VerticalSlotsGenericMenu.h"

namespace engine {
class Label;
}

namespace Plotwright {

// The types of skills that one of the party knows.
class SkillTypesListMenu : public VerticalSlotsGenericMenu {
    ENGINE_CLASS(SkillTypesListMenu, VerticalSlotsGenericMenu)

public:
    // The list is empty until this is called. It doesn't redraw the slots.
    void SetCurPartyMember(int partyMemberIndex);
    int curPartyMemberIndex() const { return m_curPartyMemberIndex; }
    const std::vector<int>& cachedSkillTypes() const { return m_cachedSkillTypes; }
    int GetValuesCount() const override { return static_cast<int>(m_cachedSkillTypes.size()); }

private:
    // Kept as given, even when it lies outside the party.
    int m_curPartyMemberIndex = 0;
    std::vector<int> m_cachedSkillTypes;
};

class SkillsTypesListUIElement : public RPGSlotUIElement {
    ENGINE_CLASS(SkillsTypesListUIElement, RPGSlotUIElement)

public:
    engine::Ref<engine::Label> skillTypeText;

    void OnAwake() override;
    void RefreshDisplay(int setValueIndex) override;

private:
    engine::Ref<SkillTypesListMenu> parentMenu;
};

}  // namespace Plotwright
