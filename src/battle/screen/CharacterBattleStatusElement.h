#pragma once

#include <vector>

#include "database/records/RecordId.h"
#include "engine/kernel/Component.h"

namespace engine {
class Button;
class Image;
class SceneObject;
class Sprite;
}  // namespace engine

namespace Plotwright {
class ActorData;
class CharacterStatusElementCore;
class MenuButtonElement;
}  // namespace Plotwright

namespace BattleSystem {

// The panel of somebody of the party on the battle screen. They can be chosen as a target there.
class CharacterBattleStatusElement : public engine::Component {
    ENGINE_CLASS(CharacterBattleStatusElement, engine::Component)

public:
    engine::Ref<Plotwright::CharacterStatusElementCore> coreElement;
    engine::Ref<Plotwright::MenuButtonElement> menuButtonElement;
    engine::Ref<engine::SceneObject> skillBadge;       // tells what they are about to do
    engine::Ref<engine::Image> skillIcon;              // on it
    std::vector<engine::Ref<engine::Image>> iconList;  // of their states, in order
    std::vector<Plotwright::RecordId<Plotwright::Table::States>>
        statesWithLargeIcons;  // to be drawn smaller

    engine::Button* button() const;
    // None leaves the place empty. `isMarked`: it is they who get a command. `skill`: the icon of
    // the one that they have.
    void Refresh(const Plotwright::ActorData* actor, bool isMarked, engine::Sprite* skill);
    void SetSkillIcon(engine::Sprite* icon);  // none hides it

private:
    void RefreshIcons(const Plotwright::ActorData& actor);
};

}  // namespace BattleSystem
