#include "battle/screen/CharacterBattleStatusElement.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Button.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/widgets/CharacterStatusElementCore.h"

namespace BattleSystem {

ENGINE_FIELDS(CharacterBattleStatusElement, coreElement, menuButtonElement)

engine::Button* CharacterBattleStatusElement::button() const {
    return Owner()->GetComponent<engine::Button>();
}

void CharacterBattleStatusElement::Refresh(const Plotwright::ActorData* actor, bool isChoosing) {
    Owner()->SetActive(actor);
    if (!actor) return;
    coreElement->RefreshDisplay(actor);
    menuButtonElement->SetSelectedHold(isChoosing);
}

}  // namespace BattleSystem
