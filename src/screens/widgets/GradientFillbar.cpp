/*
 * Sets how full a bar's picture is and keeps an optional second picture at the same amount.
 */
#include "screens/widgets/GradientFillbar.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Image.h"

namespace Plotwright {

ENGINE_FIELDS(GradientFillbar, targetImage, subFillbar)

void GradientFillbar::FirstFrameStep() {
    if (!targetImage) targetImage = Owner()->GetComponentInChildren<engine::Image>();
    // Sends the picture its own amount, which brings subFillbar level with it.
    if (targetImage) SetFillAmount(targetImage->fillAmount);
}

void GradientFillbar::SetFillAmount(float fillAmount) {
    if (targetImage) targetImage->fillAmount = fillAmount;
    if (subFillbar) subFillbar->fillAmount = fillAmount;
}

}  // namespace Plotwright
