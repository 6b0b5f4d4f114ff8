#pragma once

#include "engine/kernel/Event.h"
#include "engine/ui/Handlers.h"

namespace engine {
class Button;
class Selectable;
}  // namespace engine

namespace Plotwright {

// One slot of a VerticalSlotsGenericMenu, with a selectable beside it. A derived slot draws the
// value that the menu gives it, after calling what it overrides.
class SlotUIElement : public engine::Component,
                      public engine::SelectHandler,
                      public engine::DeselectHandler,
                      public engine::SubmitHandler {
    ENGINE_CLASS(SlotUIElement, engine::Component)

public:
    int m_curValueIndex = 0;    // which value it shows; an unused slot keeps its last one
    bool unused = false;        // it shows no value
    int slotElementIndex = -1;  // its place in the menu's pool

    engine::Selectable* selectable() const { return m_selectable; }
    engine::Button* button() const { return m_button; }  // may be none
    int curValueIndex() const { return m_curValueIndex; }

    // With the value's index and the slot's own.
    engine::Event<int, int> OnSubmitAction, OnSelectAction, OnDeselectAction;

    void OnSelect() override { OnSelectAction.Raise(m_curValueIndex, slotElementIndex); }
    void OnSubmit() override { OnSubmitAction.Raise(m_curValueIndex, slotElementIndex); }
    void OnDeselect() override { OnDeselectAction.Raise(m_curValueIndex, slotElementIndex); }

    virtual void OnAwake();  // the menu calls it once, when it is made
    virtual void RefreshDisplay(int setValueIndex);
    virtual void RefreshDisplayAsUnused(bool retainInteractable);
    virtual bool IsSelectedInEventSystem() const;

private:
    engine::Ref<engine::Selectable> m_selectable;
    engine::Ref<engine::Button> m_button;
};

}  // namespace Plotwright
