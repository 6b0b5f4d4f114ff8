/*
 * Times one button press against the hit frame of a skill and gives it a result. A sequence goes
 * from its start delay to waiting for the hit and then to processing the result, while one routine
 * moves both the clock and the indicator. A press, or the end of that routine without one, leads
 * to ProcessHitResult, which reports through OnHitResolved. The caller must then terminate the
 * sequence, since nothing else here makes the handler dormant again.
 */
#include "battle/TimedHitsHandler.h"

#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "services/input/InputWrapper.h"

namespace BattleSystem {

ENGINE_FIELDS(TimedHitsAnimator)
ENGINE_FIELDS(TimedHitsHandler, defaultHitTimingWindowFrames, targetYOffset,
              timedHitsAnimatorPrefab, useGradedTiming, gradedTimingConfig)
ENGINE_FIELDS(TimedHitsHandler::GradedTimingConfig, poorHitTimingWindowMult, poorHitDmgMult,
              goodHitTimingWindowMult, goodHitDmgMult, excellentHitTimingWindowMult,
              excellentHitDmgMult)

void TimedHitsHandler::OnAwake() {
    // Without a prefab timedHitsAnimator stays null. The press is still measured, which is why
    // each use of the animator is checked.
    if (!timedHitsAnimatorPrefab) return;
    engine::SceneObject* indicator = timedHitsAnimatorPrefab->Create(Owner());
    timedHitsAnimator = indicator->GetComponentInChildren<TimedHitsAnimator>(true);
}

void TimedHitsHandler::InitiateTimedHitSequence(const TimedHitConfig& config,
                                                engine::Vector3 targetPosition) {
    if (!IsDormant())
        return engine::LogError(
            "TimedHitsHandler: Unhandled case of attempting to initiate timed hit sequence while "
            "another sequence is already in progress",
            this);
    LastHitResult = HitResult::Pending;
    m_isResolved = false;
    curTimedHitConfig = config;
    Owner()->SetPosition(targetPosition + engine::Vector3(0, targetYOffset));
    m_sequenceState = SequenceState::StartDelay;
    timeSinceStartOfSequence = 0;
    // Frames become seconds here. A start at frame 30 and a hit at frame 60 give 0.5 and 1 second,
    // and an allowance of 0.125, so the indicator runs until 1.125 seconds, where the progress is
    // 1.25.
    float startDelay = config.startFrameTiming / BASE_GAME_FRAMES_PER_SECOND;
    float hitTiming = config.hitFrameTiming / BASE_GAME_FRAMES_PER_SECOND;
    animateIndicatorCoroutine =
        AnimateIndicator(startDelay, hitTiming, (hitTiming - startDelay) * 0.25f);
    StartRoutine(animateIndicatorCoroutine);
}

engine::Routine TimedHitsHandler::AnimateIndicator(float startDelay, float hitTiming,
                                                   float overshootAllowance) {
    if (timedHitsAnimator) timedHitsAnimator->Reset();
    co_await engine::WaitSeconds(startDelay);
    m_sequenceState = SequenceState::WaitingForHit;
    // The clock adds the planned delay and not the time that really passed, so a wait that ends a
    // little late does not shift the hit.
    timeSinceStartOfSequence += startDelay;
    if (timedHitsAnimator) timedHitsAnimator->StartAnimating();
    while (timeSinceStartOfSequence < hitTiming + overshootAllowance) {
        // If both timings are equal the allowance is 0 and the loop is not entered, so this never
        // divides by zero; the sequence then ends as a miss.
        float progress = (timeSinceStartOfSequence - startDelay) / (hitTiming - startDelay);
        if (timedHitsAnimator) timedHitsAnimator->UpdateProgress(progress);
        co_await engine::NextFrame();
        timeSinceStartOfSequence += engine::Time::Delta();
    }
    if (m_sequenceState == SequenceState::WaitingForHit) ProcessHitResult(HitResult::Miss);
}

void TimedHitsHandler::FrameStep() {
    if (m_sequenceState == SequenceState::WaitingForHit &&
        InputWrapper::IsActionPressed(InputWrapperAction::ACCEPT, true))
        HandleTimedHitAttempt();
}

void TimedHitsHandler::HandleTimedHitAttempt() {
    // The window lies around the hit, half before and half after. 3 frames and a buffer of 3 make
    // 0.1 seconds, so a press may be up to 0.05 seconds off.
    float window = (defaultHitTimingWindowFrames +
                    static_cast<float>(curTimedHitConfig.hitTimingWindowBuffer)) /
                   BASE_GAME_FRAMES_PER_SECOND;
    float target = curTimedHitConfig.hitFrameTiming / BASE_GAME_FRAMES_PER_SECOND;
    ProcessHitResult(DetermineHitResult(target, timeSinceStartOfSequence, window));
}

HitResult TimedHitsHandler::DetermineHitResult(float hitTargetTimingInSeconds,
                                               float playerTimingInSeconds,
                                               float baseGameTimingWindow) const {
    const float error = std::abs(hitTargetTimingInSeconds - playerTimingInSeconds);
    const float halfWindow = baseGameTimingWindow * 0.5f;
    if (!useGradedTiming) return error <= halfWindow ? HitResult::Good : HitResult::Miss;
    const GradedTimingConfig& grades = gradedTimingConfig;
    // The strictest grade is asked first, so the shares should grow from excellent to poor. With
    // all of them at 1, each press within the window is excellent and the other two grades are not
    // reached.
    if (error <= halfWindow * grades.excellentHitTimingWindowMult) return HitResult::Excellent;
    if (error <= halfWindow * grades.goodHitTimingWindowMult) return HitResult::Good;
    if (error <= halfWindow * grades.poorHitTimingWindowMult) return HitResult::Poor;
    return HitResult::Miss;
}

void TimedHitsHandler::ProcessHitResult(HitResult result) {
    // Leaving WaitingForHit first means that another press is no longer judged.
    m_sequenceState = SequenceState::ProcessingHitResult;
    LastHitResult = result;
    animateIndicatorCoroutine.Stop();
    float delay = timedHitsAnimator ? timedHitsAnimator->UpdateHitResult(result) : 0;
    if (result == HitResult::Miss)
        StartRoutine(BroadcastMiss(delay));
    else
        BroadcastHitResult();
}

engine::Routine TimedHitsHandler::BroadcastMiss(float delay) {
    co_await engine::WaitSeconds(delay);
    BroadcastHitResult();
}

void TimedHitsHandler::BroadcastHitResult() {
    // Set before the event, so that listeners who ask IsResolved already get true.
    m_isResolved = true;
    OnHitResolved.Raise(LastHitResult);
}

void TimedHitsHandler::TerminateTimedHitSequence() {
    // This also stops a miss that still waits to be broadcast; OnHitResolved is then not raised
    // for it.
    StopAllRoutines();
    if (timedHitsAnimator) timedHitsAnimator->Reset();
    timeSinceStartOfSequence = 0;
    m_sequenceState = SequenceState::Dormant;
}

float TimedHitsHandler::HitResultBasedDmgMult() const {
    // A miss gives 1 as well, with grades or without, so the factor alone does not tell a miss
    // from a hit.
    if (!useGradedTiming) return 1;
    switch (LastHitResult) {
        case HitResult::Poor:
            return gradedTimingConfig.poorHitDmgMult;
        case HitResult::Good:
            return gradedTimingConfig.goodHitDmgMult;
        case HitResult::Excellent:
            return gradedTimingConfig.excellentHitDmgMult;
        default:
            return 1;
    }
}

}  // namespace BattleSystem
