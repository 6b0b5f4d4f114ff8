/*
 * Runs the combo box through one round: InitializeDisplay fills it from the opening skill,
 * AddInput lights a place for a press, SetFinalAttackText names the result and Hide puts it away.
 * There are no counters or flags: the alpha of the group tells whether the box is shown, and the
 * enabled icons tell how many presses there were. So InitializeDisplay must come before the first
 * AddInput of a combo, or old presses would still take up places.
 */
#include "battle/screen/ComboUI.h"

#include <algorithm>

#include "database/records/SkillData.h"
#include "database/records/SkillsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace BattleSystem {

ENGINE_FIELDS(ComboUI::AttackIconElement, elementParent, attackControlIcon, attackNameText,
              buttonInput)
ENGINE_FIELDS(ComboUI, attackIconElements, chosenAttackControlIcons, finalAttackIcon,
              finalAttackText)

engine::CanvasGroup* ComboUI::canvasGroup() const {
    return &engine::Need<engine::CanvasGroup>(*Owner());
}

void ComboUI::InitializeDisplay(const Plotwright::SkillData& opener) {
    canvasGroup()->alpha = 1;
    canvasGroup()->blocksTouches = true;
    for (const AttackIconElement& element : attackIconElements) {
        // A button without an entry in the opener's singleButtonSkills leads nowhere, and its
        // element is hidden.
        const auto* skillId = opener.comboData.singleButtonSkills.TryGetValue(element.buttonInput);
        const Plotwright::SkillData* skill =
            skillId ? Plotwright::SkillsDatabase::Instance()->GetElement(*skillId) : nullptr;
        element.elementParent->SetActive(skill);
        if (skill) element.attackNameText->text = skill->GetSkillName();
    }
    for (size_t i = 0; i < chosenAttackControlIcons.size(); ++i) {
        // The icon and its place are switched apart: the icon is disabled until a press fills it,
        // the place is its parent. With a comboMax of 3 the places 0 to 2 are seen empty and the
        // rest are hidden.
        chosenAttackControlIcons[i]->SetEnabled(false);
        const bool isOpen = i < static_cast<size_t>(opener.comboMax);
        chosenAttackControlIcons[i]->Owner()->Parent()->SetActive(isOpen);
    }
    finalAttackIcon->Owner()->SetActive(false);
    finalAttackText->Owner()->SetActive(false);
}

void ComboUI::AddInput(ButtonInput newInput) {
    // The first icon that is still disabled is the next place, so presses fill the row from the
    // left.
    const auto free = std::ranges::find_if(chosenAttackControlIcons,
                                           [](engine::Image* icon) { return !icon->IsEnabled(); });
    const auto pressed =
        std::ranges::find(attackIconElements, newInput, &AttackIconElement::buttonInput);
    // A press is dropped if the row is full or no element stands for that button.
    if (free == chosenAttackControlIcons.end() || pressed == attackIconElements.end()) return;
    (*free)->SetEnabled(true);
    (*free)->sprite = pressed->attackControlIcon->sprite;
}

void ComboUI::SetFinalAttackText(const Plotwright::SkillData& skill) {
    finalAttackIcon->Owner()->SetActive(true);
    finalAttackIcon->sprite = skill.GetIcon();
    finalAttackText->Owner()->SetActive(true);
    finalAttackText->text = skill.GetSkillName();
}

void ComboUI::Hide() {
    // Without the second line the box would be unseen but could still hold back touches.
    canvasGroup()->alpha = 0;
    canvasGroup()->blocksTouches = false;
}

bool ComboUI::IsShown() const { return canvasGroup()->alpha > 0; }

}  // namespace BattleSystem
