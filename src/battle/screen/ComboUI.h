#pragma once

#include <vector>

#include "database/records/SkillComboDataCollection.h"
#include "engine/kernel/SceneObject.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace Plotwright {
class SkillData;
}

namespace BattleSystem {

// The box that shows a combo while the player enters it: what each button adds, what was pressed,
// and the skill that a whole sequence gave.
class ComboUI : public engine::Component {
    ENGINE_CLASS(ComboUI, engine::Component)

public:
    using ButtonInput = Plotwright::SkillComboDataCollection::ButtonInput;

    struct AttackIconElement {
        ENGINE_RECORD(AttackIconElement)
        engine::Ref<engine::SceneObject> elementParent;  // hidden for a button that adds nothing
        engine::Ref<engine::Image> attackControlIcon;
        engine::Ref<engine::Label> attackNameText;
        ButtonInput buttonInput = ButtonInput::Up;
    };
    std::vector<AttackIconElement> attackIconElements;
    // What was pressed, from the left. Each lies on a place that is seen as long as it is empty.
    std::vector<engine::Ref<engine::Image>> chosenAttackControlIcons;
    engine::Ref<engine::Image> finalAttackIcon;
    engine::Ref<engine::Label> finalAttackText;

    void InitializeDisplay(const Plotwright::SkillData& opener);
    void AddInput(ButtonInput newInput);
    void SetFinalAttackText(const Plotwright::SkillData& skill);
    void Hide();
    bool IsShown() const;

protected:
    void WakeStep() override { Hide(); }

private:
    engine::CanvasGroup* canvasGroup() const;
};

}  // namespace BattleSystem
