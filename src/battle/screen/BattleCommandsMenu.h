#pragma once

#include "ui/slots/VerticalSlotsGenericMenu.h"

namespace BattleSystem {

// What somebody of the party can do in this turn. Slots of the class BattleCommandUIElement show
// it.
class BattleCommandsMenu : public Plotwright::VerticalSlotsGenericMenu {
    ENGINE_CLASS(BattleCommandsMenu, Plotwright::VerticalSlotsGenericMenu)

public:
    int GetValuesCount() const override;
    void SetMenuCommandsActive(bool setActive);
};

}  // namespace BattleSystem
