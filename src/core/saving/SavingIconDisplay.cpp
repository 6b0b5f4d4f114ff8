/*
 * Fades the saving icon in and out through a CanvasGroupFader, which is added if the object lacks
 * one. Both fades are routines that last until the fader has finished, and the objects that make
 * room for the icon are off from the start of FadeIn to the end of FadeOut.
 */
#include "core/saving/SavingIconDisplay.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {

ENGINE_FIELDS(SavingIconDisplay, useSaveIcon, disableObjectsOnPlay, holdTime, failureHoldTime,
              savingObject, failureObject)

void SavingIconDisplay::WakeStep() {
    if (!Owner()->GetComponent<CanvasGroupFader>()) Owner()->AddComponent<CanvasGroupFader>();
    fader().useUnscaledTime = true;
}

CanvasGroupFader& SavingIconDisplay::fader() const {
    return engine::Need<CanvasGroupFader>(*Owner());
}

engine::Routine SavingIconDisplay::FadeIn() {
    // Hidden first, so that the fade starts from nothing.
    fader().SetIsVisible(false, true);
    UpdateDisableObjects(false);
    fader().isVisible = true;
    while (fader().IsFading()) co_await engine::NextFrame();
}

engine::Routine SavingIconDisplay::FadeOut() {
    fader().isVisible = false;
    while (fader().IsFading()) co_await engine::NextFrame();
    // Only after the fade, while the icon no longer needs their room.
    UpdateDisableObjects(true);
}

void SavingIconDisplay::SetHasFailed(bool hasFailed) {
    if (savingObject) savingObject->SetActive(!hasFailed);
    if (failureObject) failureObject->SetActive(hasFailed);
}

void SavingIconDisplay::UpdateDisableObjects(bool setActive) {
    for (engine::SceneObject* object : disableObjectsOnPlay)
        if (object) object->SetActive(setActive);
}

}  // namespace Plotwright
