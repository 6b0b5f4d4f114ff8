/*
 * Passes dimming, hiding and the held selection of a slot on to the menu button and the canvas
 * group beside it. OnAwake looks both up; where one is absent, its part is skipped.
 */
#include "screens/lists/RPGSlotUIElement.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "screens/menus/MenuButtonElement.h"

namespace Plotwright {

ENGINE_FIELDS(RPGSlotUIElement)

void RPGSlotUIElement::OnAwake() {
    SlotUIElement::OnAwake();
    m_menuButtonElement = Owner()->GetComponent<MenuButtonElement>();
    m_canvasGroup = Owner()->GetComponent<engine::CanvasGroup>();
}

void RPGSlotUIElement::RefreshDisplayAsUnused(bool retainInteractable) {
    SlotUIElement::RefreshDisplayAsUnused(retainInteractable);
    // Nothing here raises the alpha again: a derived RefreshDisplay has to, as with
    // SetDimmed(false, 1).
    if (m_canvasGroup) m_canvasGroup->alpha = 0;
}

void RPGSlotUIElement::SetSelectedHold(bool isHeld) {
    if (m_menuButtonElement) m_menuButtonElement->SetSelectedHold(isHeld);
}

void RPGSlotUIElement::SetDimmed(bool isDimmed, float alpha) {
    if (m_canvasGroup) m_canvasGroup->alpha = alpha;
    if (!m_menuButtonElement) return;
    if (auto* frame = m_menuButtonElement->selectionFrameCanvasGroup())
        frame->ignoresParentGroups = isDimmed;
}

}  // namespace Plotwright
