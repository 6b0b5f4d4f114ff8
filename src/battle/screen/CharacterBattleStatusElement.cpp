/*
 * Fills the panel of one party member: portrait, mark, icons of states and the badge with a
 * skill's icon. Refresh does it all from the actor, while SetSkillIcon can also be called alone to
 * change just the badge. Nothing is kept between calls but what the widgets themselves hold.
 */
#include "battle/screen/CharacterBattleStatusElement.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/widgets/CharacterStatusElementCore.h"

namespace BattleSystem {

ENGINE_FIELDS(CharacterBattleStatusElement, coreElement, menuButtonElement, skillBadge, skillIcon,
              iconList, statesWithLargeIcons)

engine::Button* CharacterBattleStatusElement::button() const {
    return &engine::Need<engine::Button>(*Owner());
}

void CharacterBattleStatusElement::Refresh(const Plotwright::ActorData* actor, bool isMarked,
                                           engine::Sprite* skill) {
    Owner()->SetActive(actor);
    // The whole panel is off by now, so what it still holds of somebody else isn't seen.
    if (!actor) return;
    constexpr engine::Color gone{0.3f, 0.3f, 0.4f};
    coreElement->RefreshDisplay(actor);
    // Set after RefreshDisplay, and both ways, so that a revived actor gets the full colour back.
    coreElement->characterImage->color = actor->Dead() ? gone : engine::Color::White();
    menuButtonElement->SetSelectedHold(isMarked);
    RefreshIcons(*actor);
    SetSkillIcon(skill);
}

void CharacterBattleStatusElement::RefreshIcons(const Plotwright::ActorData& actor) {
    const auto& states = actor.activeStates();
    for (size_t i = 0; i < iconList.size(); ++i) {
        // Places beyond the last state are switched off, and states beyond the last place aren't
        // shown. A state without an icon leaves a gap.
        const Plotwright::StateData* state = i < states.size() ? states[i].stateData() : nullptr;
        iconList[i]->Owner()->SetActive(state && state->icon);
        if (!state) continue;
        // The projection turns each RecordId into its int, so that it can be compared with the id
        // of the state.
        const float size =
            std::ranges::find(statesWithLargeIcons, state->id, [](int id) { return id; }) !=
                    statesWithLargeIcons.end()
                ? 16
                : 24;
        iconList[i]->sprite = state->icon;
        iconList[i]->Rectangle().SetSize({size, size});
    }
}

void CharacterBattleStatusElement::SetSkillIcon(engine::Sprite* icon) {
    skillBadge->SetActive(icon);
    skillIcon->sprite = icon;
}

}  // namespace BattleSystem
