#include "battle/screen/BattleCommandsMenu.h"

#include "battle/BattleController.h"
#include "battlers/ActorData.h"
#include "database/records/SkillData.h"
#include "engine/data/Fields.h"
#include "engine/ui/Label.h"
#include "screens/lists/RPGSlotUIElement.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleCommandsMenu)

int BattleCommandsMenu::GetValuesCount() const {
    return static_cast<int>(BattleController::Instance()->curCharacterBattleCommands.size());
}

class BattleCommandUIElement : public RPGSlotUIElement {
    ENGINE_CLASS(BattleCommandUIElement, RPGSlotUIElement)

public:
    engine::Ref<engine::Label> buttonText;
    float disabledAlpha = 0.5f;

    void RefreshDisplay(int setValueIndex) override {
        RPGSlotUIElement::RefreshDisplay(setValueIndex);
        const BattleController& battle = *BattleController::Instance();
        const BattleCommand& command =
            battle.curCharacterBattleCommands[static_cast<size_t>(setValueIndex)];
        buttonText->text = command.GetDisplayString();
        const SkillData* skill = command.skill();
        const bool isDimmed = skill && !battle.curChoosingActor->Usable(skill);
        SetDimmed(isDimmed, isDimmed ? disabledAlpha : 1);
    }
};
ENGINE_FIELDS(BattleCommandUIElement, buttonText, disabledAlpha)

}  // namespace BattleSystem
