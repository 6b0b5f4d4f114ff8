/*
 * Moves a canvas group's alpha frame by frame towards the one that isVisible picks, and derives
 * from it whether the group takes input. SetIsVisible only sets the flag unless it is told to
 * jump; FrameStep notices the difference and does the fading. A jump raises no event, while a fade
 * reports each step and its end.
 */
#include "ui/CanvasGroupFader.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/CanvasGroup.h"

namespace Plotwright {

ENGINE_FIELDS(CanvasGroupFader, m_canvasGroup, isVisible, visibleAlpha, hiddenAlpha, fadeInSpeed,
              fadeOutSpeed, fadingEnabled, useUnscaledTime, updateInteractable,
              interactableThreshold, updateBlocksRaycast, blocksRaycastThreshold)

engine::CanvasGroup* CanvasGroupFader::canvasGroup() const {
    if (!m_canvasGroup) m_canvasGroup = Owner()->GetComponent<engine::CanvasGroup>();
    return m_canvasGroup;
}

void CanvasGroupFader::SetIsVisible(bool setVisible, bool instant) {
    isVisible = setVisible;
    if (instant) MoveToTargetAlphaInstant();
}

void CanvasGroupFader::MoveToTargetAlphaInstant() {
    if (canvasGroup()) canvasGroup()->alpha = TargetAlpha();
    UpdateInteractionSettings();
}

void CanvasGroupFader::UpdateInteractionSettings() {
    engine::CanvasGroup* group = canvasGroup();
    if (!group) return;
    if (updateInteractable) group->interactable = group->alpha >= interactableThreshold;
    if (updateBlocksRaycast) group->blocksTouches = group->alpha >= blocksRaycastThreshold;
}

bool CanvasGroupFader::IsFading() const {
    return fadingEnabled && canvasGroup() && canvasGroup()->alpha != TargetAlpha();
}

void CanvasGroupFader::EnableStep() {
    // Only the first enabling jumps; a later one goes on from the alpha at hand.
    if (!std::exchange(m_wasEnabled, true)) MoveToTargetAlphaInstant();
}

void CanvasGroupFader::FrameStep() {
    engine::CanvasGroup* group = canvasGroup();
    if (!group || group->alpha == TargetAlpha()) return;
    // At a speed of 0 the target would never be reached, so the alpha is set at once.
    if (!fadingEnabled || FadeSpeed() <= 0) return MoveToTargetAlphaInstant();
    const float delta = useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
    group->alpha = engine::MoveTowards(group->alpha, TargetAlpha(), FadeSpeed() * delta);
    alphaChangeCallback.Raise(group->alpha);
    // MoveTowards ends exactly on the target, so == holds: from 0.95 with a step of 0.1 it gives
    // 1, not 1.05.
    if (group->alpha == TargetAlpha()) (isVisible ? OnFadeInComplete : OnFadeOutComplete).Raise();
    UpdateInteractionSettings();
}

}  // namespace Plotwright
