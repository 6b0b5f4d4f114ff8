#pragma once

#include "engine/kernel/Event.h"
#include "engine/kernel/Component.h"

namespace engine {
class CanvasGroup;
}

namespace Plotwright {

// Fades the canvas group beside it to and fro between a visible and a hidden alpha.
class CanvasGroupFader : public engine::Component {
    ENGINE_CLASS(CanvasGroupFader, engine::Component)

public:
    bool isVisible = false;  // what it fades to
    float visibleAlpha = 1, hiddenAlpha = 0;
    float fadeInSpeed = 1, fadeOutSpeed = 1;  // alpha per second
    bool fadingEnabled = true;                // false: it jumps
    bool useUnscaledTime = true;              // fades also while the game is paused

    // The group can be used, and catches pointers, from these alphas on.
    bool updateInteractable = false, updateBlocksRaycast = false;
    float interactableThreshold = 0.5f, blocksRaycastThreshold = 0.5f;

    engine::Event<float> alphaChangeCallback;  // with each new alpha during a fade
    engine::Event<> OnFadeInComplete, OnFadeOutComplete;

    void SetIsVisible(bool setVisible, bool instant = false);
    void SetIsVisibleInstant(bool setVisible) { SetIsVisible(setVisible, true); }
    void MoveToTargetAlphaInstant();
    void UpdateInteractionSettings();
    bool IsFading() const;

    float TargetAlpha() const { return isVisible ? visibleAlpha : hiddenAlpha; }
    float FadeSpeed() const { return isVisible ? fadeInSpeed : fadeOutSpeed; }
    engine::CanvasGroup* canvasGroup() const;

protected:
    void EnableStep() override;
    void FrameStep() override;

private:
    mutable engine::Ref<engine::CanvasGroup> m_canvasGroup;
    bool m_wasEnabled = false;
};

}  // namespace Plotwright
