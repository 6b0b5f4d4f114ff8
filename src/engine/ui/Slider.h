#pragma once

#include "engine/kernel/Event.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Selectable.h"

namespace engine {

// A control for a number in a range. Its fill reaches from the left of its parent to the value, and
// its handle stands there.
class Slider : public Selectable, public DragHandler {
    ENGINE_CLASS(Slider, Selectable)

public:
    float minValue = 0, maxValue = 1;
    float step = 0.1f;  // of a move to the left or right
    Ref<RectTransform> fill, handle;

    float Value() const { return value; }
    void SetValue(float newValue);  // kept within the range
    Event<float> onValueChanged;

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    // Left and right change the value, unless they lead to another control.
    void OnMove(MoveDirection direction) override;

protected:
    void EnableStep() override { Show(); }

private:
    void Show();
    float value = 0;
};

}  // namespace engine
