/*
 * Shifts the text's object by an offset while the pointer is down and puts it back when the
 * pointer is released. Both moves start from the position read on the first frame.
 */
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Handlers.h"
#include "engine/ui/RectTransform.h"

namespace Plotwright {

// Moves a button's text while the button is pressed.
class TranslateTextPressEffect : public engine::Component,
                                 public engine::PointerDownHandler,
                                 public engine::PointerUpHandler {
    ENGINE_CLASS(TranslateTextPressEffect, engine::Component)

public:
    engine::Ref<engine::RectTransform> textRT;
    engine::Vector3 pressedPosOffset;

    void OnPointerDown(engine::PointerEvent&) override { Move(pressedPosOffset); }
    void OnPointerUp(engine::PointerEvent&) override { Move({}); }

protected:
    void FirstFrameStep() override {
        if (textRT) m_startingPosition = textRT->Owner()->local.position;
    }

private:
    void Move(engine::Vector3 offset) {
        // Sets the position from the stored start instead of adding to the current one, so
        // repeated presses can't pile up: y 10 with offset -4 gives 6, and release gives 10 again.
        if (textRT) textRT->Owner()->local.position = m_startingPosition + offset;
    }

    engine::Vector3 m_startingPosition;
};
ENGINE_FIELDS(TranslateTextPressEffect, textRT, pressedPosOffset)

}  // namespace Plotwright
