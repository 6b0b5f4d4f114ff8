#pragma once

#include "engine/kernel/Component.h"

namespace engine {
class Button;
}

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

    engine::Button* button() const;
    // None leaves the place empty. `isChoosing`: it is they who get a command.
    void Refresh(const Plotwright::ActorData* actor, bool isChoosing);
};

}  // namespace BattleSystem
