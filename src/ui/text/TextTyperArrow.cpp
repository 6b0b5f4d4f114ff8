/*
 * Shows or hides a sign through its canvas group's alpha. SetVisible sets the goal, and jumps
 * there when no fade is wanted, while FrameStep carries the alpha towards it frame by frame.
 */
#include "ui/text/TextTyperArrow.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Plotwright {

ENGINE_FIELDS(TextTyperArrow, fadeInTime, fadeOutTime)

void TextTyperArrow::WakeStep() {
    canvasGroup = Owner()->GetComponent<engine::CanvasGroup>();
    image = Owner()->GetComponent<engine::Image>();
}

void TextTyperArrow::SetVisible(bool setVisible, bool useFade) {
    visible = setVisible;
    if (visible) {  // whatever moves on it begins anew
        Owner()->SetActive(false);
        Owner()->SetActive(true);
    }
    if (!useFade && canvasGroup) canvasGroup->alpha = visible ? 1 : 0;
}

void TextTyperArrow::FrameStep() {
    if (!canvasGroup) return;
    const float target = visible ? 1 : 0, time = visible ? fadeInTime : fadeOutTime;
    // With a fade of 0.5 seconds, a frame of 0.1 moves the alpha by 0.2. A time of 0 jumps to the
    // goal and spares the division.
    canvasGroup->alpha =
        time > 0 ? engine::MoveTowards(canvasGroup->alpha, target, engine::Time::Delta() / time)
                 : target;
}

}  // namespace Plotwright
