/*
 * Switches the frame of a menu button, dims its label and plays its sounds. FrameStep decides in
 * each frame, from the selection and the two holds, whether the frame shows, so a direct call of
 * SetSelectionFrameEnabled lasts only until then. WakeStep has to find the frame's image first;
 * without it the switching does nothing.
 */
#include "screens/menus/MenuButtonElement.h"

#include "engine/data/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/menus/SelectionFrameAnimator.h"

namespace Plotwright {
namespace {

void ReportNoAnimator(MenuButtonElement& element) {
    engine::LogError(
        "MenuButtonElement: Null selectionFrameAnimator. gameObject: " + element.Owner()->Path(),
        &element);
}

}  // namespace

ENGINE_FIELDS(MenuButtonElement, selectionFrame, selectionFrameAnimator, button, associatedText,
              displayTextAsDisabled, disabledTextAlpha, playSelectedSound, playSubmitSound,
              submitSoundKey, muteNextSelectedSoundOnSubmit)

void MenuButtonElement::WakeStep() {
    if (!button) button = Owner()->GetComponent<engine::Button>();
    if (selectionFrame) {
        selectionFrameImage = selectionFrame->GetComponent<engine::Image>();
        if (!selectionFrame->Children().empty())
            selectionFrameBackgroundImage =
                selectionFrame->Children().front()->GetComponent<engine::Image>();
        // The object is active from here on. Showing and hiding goes through the images, whose
        // enabled flag SelectionFrameAnimator reads too.
        selectionFrame->SetActive(true);
        SetSelectionFrameEnabled(false);
    }
    // Read before the next call overwrites the alpha, or the dimmed value would be taken for the
    // normal one.
    if (associatedText) defaultTextAlpha = associatedText->color.a;
    TrySetTextAsDisabled(displayTextAsDisabled);
}

// The holds keep their values, so a held frame comes back with the next FrameStep.
void MenuButtonElement::DisableStep() { SetSelectionFrameEnabled(false); }

void MenuButtonElement::FrameStep() {
    const engine::EventSystem* events = engine::EventSystem::Current();
    const bool isSelected = button && events && events->Selected() == button->Owner();
    SetSelectionFrameEnabled(isSelected || inSelectedHold || inActiveAnimationHold);
}

// --- The frame

void MenuButtonElement::SetSelectionFrameEnabled(bool setEnabled) {
    if (!selectionFrameImage) return;
    // Only a frame that was off starts its glow anew. Without this check the call from each
    // FrameStep would keep the time at 0.
    if (setEnabled && !selectionFrameImage->IsEnabled() && !inSelectedHold) {
        if (selectionFrameAnimator)
            selectionFrameAnimator->time = 0;
        else
            ReportNoAnimator(*this);
    }
    selectionFrameImage->SetEnabled(setEnabled);
    if (selectionFrameBackgroundImage) selectionFrameBackgroundImage->SetEnabled(setEnabled);
}

void MenuButtonElement::SetSelectedHold(bool isHeld) {
    // On an inactive button nothing changes, and that goes for a release as well.
    if (!IsActiveAndEnabled()) return;
    inSelectedHold = isHeld;
    if (selectionFrameAnimator)
        selectionFrameAnimator->selectedHold = isHeld;
    else
        ReportNoAnimator(*this);
    // Shows the change at once. The hold is already set, so a frame that it switches on keeps the
    // animator's time.
    FrameStep();
}

engine::CanvasGroup* MenuButtonElement::selectionFrameCanvasGroup() {
    if (!m_selectionFrameCanvasGroup && selectionFrame)
        m_selectionFrameCanvasGroup = selectionFrame->GetComponent<engine::CanvasGroup>();
    return m_selectionFrameCanvasGroup;
}

// --- The label

bool MenuButtonElement::TrySetTextAsDisabled(bool setDisabled) {
    if (!associatedText) return false;
    displayTextAsDisabled = setDisabled;
    associatedText->color.a = setDisabled ? disabledTextAlpha : defaultTextAlpha;
    return true;
}

bool MenuButtonElement::TrySetText(const std::string& text) {
    if (!associatedText) return false;
    associatedText->text = text;
    return true;
}

// --- Sounds

void MenuButtonElement::OnSelect() {
    if (playSelectedSound) RPGAudioPool::Instance()->PlaySelectedSound();
    Selected.Raise(this);
}

void MenuButtonElement::OnSubmit() {
    // A locked submit doesn't mute either, so the next selection is heard.
    if (lockSubmit) return;
    if (playSubmitSound) RPGAudioPool::Instance()->PlaySoundEffect(submitSoundKey);
    if (muteNextSelectedSoundOnSubmit) RPGAudioPool::Instance()->MuteNextSelectedSound();
}

}  // namespace Plotwright
