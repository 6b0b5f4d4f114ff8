// The part of the EventBehaviour that lets animations play over it.

#include "battlers/InBattle.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/SpriteRenderer.h"
#include "overworld/animations/RPGAnimator.h"
#include "overworld/events/EventBehaviour.h"
#include "screens/flashes/SpriteImageFlash.h"

namespace Plotwright {

void EventBehaviour::ShowOverlayAnimation(AnimationData* animation, bool playHaptics) {
    // A null animation is logged and nothing starts, so the one that plays now goes on.
    if (!animation) return engine::LogError("ShowAnimation; null animation parameter", this);
    OverlayAnimation overlay;
    overlay.animation = animation;
    overlay.playHaptics = playHaptics;
    // The routine takes the overlay by value: its copy lives in the coroutine and outlasts this
    // method.
    StartRoutine(ShowOverlayAnimationRoutine(std::move(overlay)));
}

void EventBehaviour::SetupAnimationComponents() {
    // The animator stands on a child object, made once and used again by later animations.
    if (m_overlayAnimator) return;
    auto* object = engine::SceneObject::Create("OverlayAnimator", Owner());
    m_overlayAnimator = object->AddComponent<RPGAnimator>();
}

// None when there is nothing to light up.
SpriteImageFlash* EventBehaviour::PrepareFlash() {
    // A flash needs a picture to work on, so without a renderer the animation plays without one.
    auto* renderer = Owner()->GetComponent<engine::SpriteRenderer>();
    if (!renderer) return nullptr;
    // The lack of a flash shows that the material hasn't been copied yet. This must therefore come
    // before the flash is added below, or the copy would never be made. In a battle, or without an
    // animationMaterial, the renderer keeps the material it has.
    if (!BattleSystem::InBattle() && animationMaterial &&
        !Owner()->GetComponent<SpriteImageFlash>()) {
        // One of its own, or everybody would flash.
        renderer->material = engine::Copy(animationMaterial.Get());
        renderer->material->GoWithLastRef();
    }
    if (auto* flash = Owner()->GetComponent<SpriteImageFlash>()) return flash;
    auto* flash = Owner()->AddComponent<SpriteImageFlash>();
    flash->setColorMode = SpriteImageFlash::SetColorMode::MaterialColorProperty;
    flash->endColor = engine::Color::White();
    return flash;
}

engine::Routine EventBehaviour::ShowOverlayAnimationRoutine(OverlayAnimation overlay) {
    SetupAnimationComponents();
    m_overlayAnimator->baseMaterial =
        overlay.materialOverride ? overlay.materialOverride : animationMaterial;
    // One animator serves all overlays, so the one before is stopped before the new settings go
    // in.
    if (m_overlayAnimator->isPlaying()) m_overlayAnimator->StopAnimation();
    m_overlayAnimator->audio3dPresetKey = overlay.audio3dPresetKey;
    m_overlayAnimator->audio3dPosOffset = overlay.audio3dPosOffset;

    AnimationSettings settings;
    if (SpriteImageFlash* flash = PrepareFlash()) settings.context.flashTargets = {flash};
    if (auto* renderer = Owner()->GetComponent<engine::SpriteRenderer>())
        settings.positionedOn = renderer->sprite;
    settings.speedMultiplier = overlay.speedMultiplier;
    settings.playHaptics = overlay.playHaptics;
    // The animation runs as a routine of the animator, and this one waits until it is over, so
    // whoever awaits this waits for the animation too.
    const engine::Routine playing = m_overlayAnimator->StartRoutine(
        m_overlayAnimator->PlayAnimationRoutine(overlay.animation, settings));
    co_await playing;
}

}  // namespace Plotwright
