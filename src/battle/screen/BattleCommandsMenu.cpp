/*
 * Fills the command list of whoever is choosing in battle. Both the menu's count and each slot's
 * text come straight from the BattleController's current command list, so nothing is stored here
 * that could fall behind it. The slots have to be refreshed when that list or the choosing actor
 * changes.
 */
#include "battle/screen/BattleCommandsMenu.h"

#include "battle/BattleController.h"
#include "battlers/ActorData.h"
#include "battlers/InventoryManager.h"
#include "database/records/SkillData.h"
#include "engine/data/Fields.h"
#include "engine/ui/Label.h"
#include "screens/lists/RPGSlotUIElement.h"
#include "ui/CanvasGroupFader.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleCommandsMenu)

int BattleCommandsMenu::GetValuesCount() const {
    return static_cast<int>(BattleController::Instance()->curCharacterBattleCommands.size());
}

void BattleCommandsMenu::SetMenuCommandsActive(bool setActive) {
    for (SlotUIElement* slot : slotElements) slot->Owner()->SetActive(setActive);
    if (setActive) return;
    // Only hiding deals with the arrows, and without a fade, so that they don't outlast the slots.
    upArrow->SetIsVisibleInstant(false);
    downArrow->SetIsVisibleInstant(false);
}

class BattleCommandUIElement : public RPGSlotUIElement {
    ENGINE_CLASS(BattleCommandUIElement, RPGSlotUIElement)

public:
    engine::Ref<engine::Label> buttonText;
    float disabledAlpha = 0.5f;

    // The index must lie within the current command list, as it isn't checked here.
    void RefreshDisplay(int setValueIndex) override {
        RPGSlotUIElement::RefreshDisplay(setValueIndex);
        const BattleController& battle = *BattleController::Instance();
        const BattleCommand& command =
            battle.curCharacterBattleCommands[static_cast<size_t>(setValueIndex)];
        buttonText->text = command.GetDisplayString();
        const SkillData* skill = command.skill();
        // The items command is dimmed when nothing in the inventory can be used in battle. Other
        // commands depend on their skill, and one without a skill stays bright.
        const bool isDimmed =
            command.battleCommandType == BattleCommand::BattleCommandType::ItemsMenu
                ? InventoryManager::Instance()->availableItemsInBattleList().empty()
                : skill && !battle.curChoosingActor->Usable(skill);
        SetDimmed(isDimmed, isDimmed ? disabledAlpha : 1);
    }
};
ENGINE_FIELDS(BattleCommandUIElement, buttonText, disabledAlpha)

}  // namespace BattleSystem
