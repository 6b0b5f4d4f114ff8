/*
 * Takes a dialogue box through its four states, lays out and types its text, and moves the
 * selection among its choice rows. Appear and Disappear hand a change over time to Transition,
 * which runs as a routine of the box and ends in Settle, where state, touch blocking and alpha are
 * brought in line. Text goes in through SetInitialContents or TypeText, and both leave writing it
 * to the typer. StayIfLeaving calls off an exit by stopping the box's routines.
 */
#include "ui/text/DialogueContainer.h"

#include <algorithm>
#include <cmath>

#include "core/utilities/TextForm.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/SizeFitter.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "ui/text/DialogueChoiceSubcontainer.h"
#include "ui/text/DialogueData.h"
#include "ui/text/TextTyper.h"
#include "ui/text/TextTyperArrow.h"

namespace Plotwright {

using engine::VerticalAlignment;

ENGINE_FIELDS(DialogueContainer::TransitionSettings, fadeInTransitionType, fadeInTransitionLength,
              fadeOutTransitionType, fadeOutTransitionLength)
ENGINE_FIELDS(DialogueContainer, typer, textTyperArrow, transitionSettings,
              topVerticalAlignmentSetting, middleVerticalAlignmentSetting,
              bottomVerticalAlignmentSetting, dialogueChoiceSubcontainerTemplate, typeChoices,
              delayBetweenTypedChoices, containerRectTransform)

void DialogueContainer::WakeStep() {
    if (!containerRectTransform) containerRectTransform = &engine::RectTransform::Of(*Owner());
    contentSizeFitter = Owner()->GetComponent<engine::SizeFitter>();
    canvasGroup = Owner()->GetComponent<engine::CanvasGroup>();
    // SetState and Settle use canvasGroup without a check, so a box that has none gets one before
    // the first Settle.
    if (!canvasGroup) canvasGroup = Owner()->AddComponent<engine::CanvasGroup>();
    Settle(State::Hidden);
    if (!textTyperArrow) return;
    textTyperArrow->SetVisible(false, false);
    if (typer)
        typer->inputWaitChanged.Subscribe(
            this, [this](bool isWaiting) { textTyperArrow->SetVisible(isWaiting, true); });
}

// In a box that folds away, a click would select what is about to be gone.
void DialogueContainer::SetState(State newState) {
    state = newState;
    canvasGroup->blocksTouches = state == State::Visible;
}

// Alpha becomes 1 for Visible and 0 for any other state, so only the two resting states belong
// here; Transition sets the values in between.
void DialogueContainer::Settle(State newState) {
    SetState(newState);
    canvasGroup->alpha = state == State::Visible ? 1 : 0;
}

// --- Coming and going

engine::Routine DialogueContainer::AppearIfHidden(bool useTransition,
                                                  bool waitForTransitionComplete) {
    if (state != State::Hidden) co_return;
    if (useTransition) SetState(State::Appearing);
    co_await Appear(useTransition, waitForTransitionComplete);
}

engine::Routine DialogueContainer::Appear(bool useTransition, bool waitForTransitionComplete) {
    if (textTyperArrow) textTyperArrow->SetVisible(false, false);
    // A length of zero or less never reaches Transition, which would log an error for any type but
    // Instant.
    if (!useTransition || transitionSettings.fadeInTransitionLength <= 0) {
        Settle(State::Visible);
        co_return;
    }
    // Without the wait the caller goes on while the box is still changing; the routine then runs
    // by itself until it ends or the box's routines are stopped.
    const engine::Routine transition = StartRoutine(Transition(true));
    if (waitForTransitionComplete) co_await transition;
}

engine::Routine DialogueContainer::DisappearIfVisible(bool useTransition,
                                                      bool waitForTransitionComplete) {
    if (state != State::Visible) co_return;
    // Disappear lets a frame pass first. Setting the state now closes the box to touches and to
    // StayIfLeaving in that frame too.
    if (useTransition) SetState(State::Disappearing);
    co_await Disappear(useTransition, waitForTransitionComplete, true);
}

engine::Routine DialogueContainer::Disappear(bool useTransition, bool waitForTransitionComplete,
                                             bool clearText) {
    co_await engine::NextFrame();
    if (typer) typer->Reset(clearText);
    if (textTyperArrow) textTyperArrow->SetVisible(false, false);
    if (!useTransition) {
        Settle(State::Hidden);
        co_return;
    }
    const engine::Routine transition = StartRoutine(Transition(false));
    if (waitForTransitionComplete) co_await transition;
}

engine::Routine DialogueContainer::Leave() {
    co_await engine::NextFrame();
    co_await Disappear(true, false, true);
}

// Works in the two frames that Leave lets pass, one of its own and one in Disappear, while the
// state is still Visible. Stopping the routines there drops the exit before the typer is reset, so
// the text stays. Once the state is Disappearing the answer is false.
bool DialogueContainer::StayIfLeaving() {
    if (inUse || state != State::Visible) return false;
    StopAllRoutines();
    if (textTyperArrow) textTyperArrow->SetVisible(false, false);
    return inUse = true;
}

engine::Routine DialogueContainer::Transition(bool transitionIn) {
    using enum TransitionType;
    SetState(transitionIn ? State::Appearing : State::Disappearing);
    const float startAlpha = transitionIn ? 0 : 1, endAlpha = 1 - startAlpha;
    const float length = transitionIn ? transitionSettings.fadeInTransitionLength
                                      : transitionSettings.fadeOutTransitionLength;
    const TransitionType type = transitionIn ? transitionSettings.fadeInTransitionType
                                             : transitionSettings.fadeOutTransitionType;
    // Instant still takes its length: the box holds the starting alpha that long, or for one frame
    // if there is no length, and then jumps to its end state in Settle.
    if (type == Instant) {
        canvasGroup->alpha = startAlpha;
        if (length > 0)
            co_await engine::WaitSeconds(length);
        else
            co_await engine::NextFrame();
    } else if (length <= 0) {
        engine::LogError(
            "A non-instant transition cannot run with a transition length of 0 or "
            "less [" +
                TextForm(length) + "]. DialogueContainer: " + Name(),
            this);
    } else {
        const bool stretches = type != Fade, fades = type != VerticalStretch;
        const engine::Vector2 fullSize = containerRectTransform->Size();
        // The size fitter would work against the heights set below, so it stays off until the full
        // size is back.
        if (stretches && contentSizeFitter) contentSizeFitter->SetEnabled(false);
        // The loop leaves alpha alone in a pure stretch, so a box that comes from Hidden has to be
        // made opaque first.
        if (!fades) canvasGroup->alpha = 1;
        for (float elapsed = 0; elapsed < length; co_await engine::NextFrame()) {
            elapsed += engine::Time::UnscaledDelta();
            // One formula serves both directions. With a length of 0.5 and 0.2 elapsed the share
            // is 0.4: on the way in visible is 0.4, on the way out 0.6, and a box 200 high is then
            // 80 or 120. The cap keeps a long last frame from going past the end.
            const float share = std::min(elapsed / length, 1.0f);
            const float visible = startAlpha + (endAlpha - startAlpha) * share;
            if (fades) canvasGroup->alpha = visible;
            if (stretches) containerRectTransform->SetSize({fullSize.x, fullSize.y * visible});
        }
        // A stretch out ends at height 0. The full size is put back so that the next Transition
        // measures the right one, and Settle hides the box before another frame passes.
        if (stretches) containerRectTransform->SetSize(fullSize);
        if (stretches && contentSizeFitter) contentSizeFitter->SetEnabled(true);
    }
    Settle(transitionIn ? State::Visible : State::Hidden);
}

void DialogueContainer::PlaceAt(engine::Vector2 anchoredPosition) {
    engine::RectTransform& rect = *containerRectTransform;
    rect.SetAnchoredPosition(anchoredPosition);
    // The corner is read after the first placing, since it depends on it. The box then moves by
    // what is missing to the nearest whole pixel: a corner at 10.4, 20.7 gives a shift of -0.4,
    // 0.3.
    const engine::Vector2 corner =
        engine::Vector2(rect.Owner()->local.position) + rect.Area().Position();
    const engine::Vector2 pixel{std::round(corner.x), std::round(corner.y)};
    rect.SetAnchoredPosition(anchoredPosition + pixel - corner);
}

// --- Speaking

void DialogueContainer::SetInitialContents(const std::string& mainTyperInitialContents,
                                           bool initialContentsVisible) {
    if (typer) typer->SetContents(mainTyperInitialContents, initialContentsVisible);
    if (contentSizeFitter) contentSizeFitter->SetEnabled(true);
    engine::UpdateLayout();
}

engine::Routine DialogueContainer::TypeText(const DialogueData& dialogueData,
                                            bool showTextTyperArrow,
                                            std::shared_ptr<CutsceneContext> context,
                                            bool forceInstant) {
    if (!typer) {
        Command::TryAddRuntimeWarning(
            context.get(),
            Name() + " cannot type text. It does not have a TextTyper reference assigned");
        co_return;
    }
    SetAlignment(dialogueData.horizontalAlignment, dialogueData.verticalAlignment, true);
    if (forceInstant || RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().instantText) {
        // Instant text goes around the typer's routine, so its tags neither wait nor change the
        // speed, and a single blip is played for all of it.
        typer->SetContents(typer->PrepareTextToType(dialogueData.GetFinalDialogueString()), true);
        typer->PlayTalkBlipSound();
    } else {
        // With no string given, the typer takes what PrepareTextToType last left in it, so the
        // text has to be prepared before this call.
        co_await typer->TypeText(std::nullopt, context);
    }
    if (dialogueData.endWithPlayerInput && showTextTyperArrow && textTyperArrow)
        textTyperArrow->SetVisible(true, true);
}

void DialogueContainer::SetAlignment(engine::HorizontalAlignment horizontal,
                                     VerticalAlignment vertical, bool useOverrideSettings) {
    if (!typer || !typer->targetText) return;
    typer->targetText->horizontalAlignment = horizontal;
    typer->targetText->verticalAlignment = useOverrideSettings ? Overridden(vertical) : vertical;
}

VerticalAlignment DialogueContainer::Overridden(VerticalAlignment requested) const {
    using enum VerticalAlignment;
    // The setting's value is used as an index, so all three enums must keep their order: as
    // specified, first, second. Top requested under AlwaysBaseline has index 2 and gives Baseline.
    auto choose = [&](auto setting, VerticalAlignment first, VerticalAlignment second) {
        const VerticalAlignment options[]{requested, first, second};
        return options[static_cast<int>(setting)];
    };
    switch (requested) {
        case Top:
        case Baseline:
            return choose(topVerticalAlignmentSetting, Top, Baseline);
        case Middle:
        case Midline:
            return choose(middleVerticalAlignmentSetting, Middle, Midline);
        case Bottom:
        case Capline:
            return choose(bottomVerticalAlignmentSetting, Bottom, Capline);
    }
    // Alignments outside the three pairs stay as requested.
    return requested;
}

// --- Choices

void DialogueContainer::SelectChoiceInEventSystem(int choiceIndex) {
    if (choiceIndex < 0 || choiceIndex >= static_cast<int>(choiceSubcontainers.size())) return;
    engine::SceneObject* row = choiceSubcontainers[static_cast<size_t>(choiceIndex)]->Owner();
    auto* events = engine::EventSystem::Current();
    if (!row->IsActive() || !events) return;
    // Selecting nothing first makes the row a new selection even if it was the selected one
    // already.
    events->Select(nullptr);
    events->Select(row);
}

}  // namespace Plotwright
