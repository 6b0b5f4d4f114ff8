#pragma once

#include "ui/slots/SlotUIElement.h"

namespace engine {
class CanvasGroup;
}

namespace Plotwright {

class MenuButtonElement;

// The base of every slot in menus and battles: a button of a menu that shows an entry of a list.
class RPGSlotUIElement : public SlotUIElement {
    ENGINE_CLASS(RPGSlotUIElement, SlotUIElement)

public:
    MenuButtonElement* menuButtonElement() const { return m_menuButtonElement; }
    void SetSelectedHold(bool isHeld);

    void OnAwake() override;
    void RefreshDisplayAsUnused(bool retainInteractable) override;  // it vanishes

protected:
    // The frame stays bright on a dimmed slot.
    void SetDimmed(bool isDimmed, float alpha);
    engine::CanvasGroup* canvasGroup() const { return m_canvasGroup; }

private:
    engine::Ref<MenuButtonElement> m_menuButtonElement;
    engine::Ref<engine::CanvasGroup> m_canvasGroup;
};

}  // namespace Plotwright
