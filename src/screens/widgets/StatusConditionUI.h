#pragma once

#include <vector>

#include "battlers/Battler.h"
#include "engine/kernel/Component.h"
#include "engine/math/Color.h"

namespace engine {
class Image;
class Label;
class RectTransform;
}  // namespace engine

namespace Plotwright {

// The panel that tells what a battler's states do, and which parameters are higher or lower now.
class StatusConditionUI : public engine::Component {
    ENGINE_CLASS(StatusConditionUI, engine::Component)

public:
    struct StatusElement {  // a row
        ENGINE_RECORD(StatusElement)
        engine::Ref<engine::SceneObject> row;
        engine::Ref<engine::Label> statusNameText, statusInfoText;
        engine::Ref<engine::Image> statusIconImage;
    };

    engine::Color positiveEffectColor, negativeEffectColor;  // of texts
    engine::Color positiveIconColor, negativeIconColor;      // of the icons between them

    engine::Ref<engine::SceneObject> statusUITitle;
    engine::Ref<engine::Label> statusTitleText;
    TermReference statusReference;
    std::vector<StatusElement> statusElements;
    engine::Ref<engine::SceneObject>
        noneStatusElement;  // for someone of the party who is well; may be none
    engine::Ref<engine::Label> noneText;
    TermReference noneReference;
    engine::Ref<engine::SceneObject> overflowText;  // there are more states than rows

    engine::Ref<engine::SceneObject> buffElement;
    engine::Ref<engine::Label> buffText;
    engine::Ref<engine::Sprite> positiveBuffSprite, negativeBuffSprite;
    float singleBuffFontSize = 12, multiBuffFontSize = 10;

    void RefreshStatusList(const BattleSystem::Battler* battler);  // none hides the panel
    void DisableStatusList();

private:
    // Gives how many rows are filled.
    size_t ListStates(const BattleSystem::Battler& battler, bool& isOverfull);
    bool ListState(const StateData& state, const StatusElement& row) const;
    int ListBuffs(const BattleSystem::Battler& battler);
    std::string IconTag(const engine::Sprite* icon, bool positive) const;
};

}  // namespace Plotwright
