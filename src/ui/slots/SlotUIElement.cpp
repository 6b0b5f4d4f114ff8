#include "ui/slots/SlotUIElement.h"

#include "engine/data/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"

namespace Plotwright {

ENGINE_FIELDS(SlotUIElement)

void SlotUIElement::OnAwake() {
    m_selectable = Owner()->GetComponent<engine::Selectable>();
    m_button = Owner()->GetComponent<engine::Button>();
}

void SlotUIElement::RefreshDisplay(int setValueIndex) {
    unused = false;
    m_curValueIndex = setValueIndex;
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
