/*
 * Lists the skill types that one party member has unlocked. SetCurPartyMember fills a cache that
 * both the count and the slots read, so it has to run again, and the slots be refreshed, when the
 * party or the unlocked types change.
 */
#include "screens/lists/SkillTypesListMenu.h"

#include "battlers/ActorManager.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"

namespace Plotwright {

ENGINE_FIELDS(SkillTypesListMenu)
ENGINE_FIELDS(SkillsTypesListUIElement, skillTypeText)

void SkillTypesListMenu::SetCurPartyMember(int partyMemberIndex) {
    m_curPartyMemberIndex = partyMemberIndex;
    const auto party = ActorManager::Instance()->curPartyMembers();
    const auto index = static_cast<size_t>(partyMemberIndex);
    // Cleared first, so that an index outside the party, a negative one included, leaves an empty
    // list.
    m_cachedSkillTypes.clear();
    if (index < party.size()) m_cachedSkillTypes = party[index]->GetSkillTypesUnlocked(false);
}

void SkillsTypesListUIElement::OnAwake() {
    RPGSlotUIElement::OnAwake();
    parentMenu = Owner()->GetComponentInParents<SkillTypesListMenu>();
}

void SkillsTypesListUIElement::RefreshDisplay(int setValueIndex) {
    RPGSlotUIElement::RefreshDisplay(setValueIndex);
    const TermsDatabase& terms = *TermsDatabase::Instance();
    const int type = parentMenu->cachedSkillTypes()[static_cast<size_t>(setValueIndex)];
    // A type that the terms don't know keeps its entry but is drawn as unused.
    if (type < 0 || type >= static_cast<int>(terms.skillTypes.size()))
        return RefreshDisplayAsUnused(parentMenu->allowEmptySlotSelection);
    SetDimmed(false, 1);
    skillTypeText->text = terms.GetSkillTypeString(type);
}

}  // namespace Plotwright
