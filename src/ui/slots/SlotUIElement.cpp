/*
 * Keeps which value a slot shows and whether it is in use, and sets its selectable to match:
 * interactable with a value, and without one only where the menu allows it.
 */
#include "ui/slots/SlotUIElement.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/UserInterface.h"

namespace Plotwright {

ENGINE_FIELDS(SlotUIElement)

void SlotUIElement::OnAwake() {
    m_selectable = Owner()->GetComponent<engine::Selectable>();
    m_button = Owner()->GetComponent<engine::Button>();
}

void SlotUIElement::RefreshDisplay(int setValueIndex) {
    unused = false;
    engine::InputModule* input = engine::Game::Current().ui->inputModule;
    // The new index is stored even without an input module. Drawing the same value again leaves
    // presses alone; only a change of value drops them.
    if (std::exchange(m_curValueIndex, setValueIndex) != setValueIndex && input)
        input->ForgetPressesOn(*Owner());
    if (m_selectable) m_selectable->SetInteractable(true);
}

void SlotUIElement::RefreshDisplayAsUnused(bool retainInteractable) {
    unused = true;
    if (m_selectable) m_selectable->SetInteractable(retainInteractable);
}

bool SlotUIElement::IsSelectedInEventSystem() const {
    const engine::EventSystem* events = engine::EventSystem::Current();
    return events && events->Selected() == Owner();
}

}  // namespace Plotwright
