#pragma once

#include <array>

#include "battle/TimedHitsAnimator.h"
#include "core/managers/GameManagementBehaviour.h"
#include "database/records/TimedHitConfig.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/Template.h"
#include "engine/math/Vector.h"

namespace BattleSystem {

using namespace Plotwright;

// While some skills play, the player can press a button in the right moment. This measures the
// press: one for each skill.
class TimedHitsHandler : public GameManagementBehaviour<TimedHitsHandler> {
    ENGINE_CLASS(TimedHitsHandler, engine::Component)

public:
    static constexpr float BASE_GAME_FRAMES_PER_SECOND = 60;  // of the frames that skills count in
    enum class SequenceState { Dormant, StartDelay, WaitingForHit, ProcessingHitResult };
    using HitResult = BattleSystem::HitResult;

    float defaultHitTimingWindowFrames = 3;  // how long the right moment lasts
    float targetYOffset = 50;                // how far above the target the indicator is
    engine::Ref<engine::Template> timedHitsAnimatorPrefab;  // may be none: nothing shows then

    // --- Better and worse hits, in place of hit or miss
    struct GradedTimingConfig {
        ENGINE_RECORD(GradedTimingConfig)
        // Shares of the window, and factors on what the skill does
        float poorHitTimingWindowMult = 1, poorHitDmgMult = 1;
        float goodHitTimingWindowMult = 1, goodHitDmgMult = 1;
        float excellentHitTimingWindowMult = 1, excellentHitDmgMult = 1;
    };
    bool useGradedTiming = false;
    GradedTimingConfig gradedTimingConfig;

    // --- One press
    void InitiateTimedHitSequence(const TimedHitConfig& config, engine::Vector3 targetPosition);
    void TerminateTimedHitSequence();
    SequenceState sequenceState() const { return m_sequenceState; }
    bool IsDormant() const { return m_sequenceState == SequenceState::Dormant; }
    bool IsResolved() const { return m_isResolved; }
    engine::Event<HitResult> OnHitResolved;  // a miss a moment after it is seen

    // --- Its result, which stays until the next one begins
    HitResult LastHitResult = HitResult::Pending;
    bool HitWasSuccessful() const { return LastHitResult >= HitResult::Poor; }
    float HitResultBasedDmgMult() const;
    HitResult DetermineHitResult(float hitTargetTimingInSeconds, float playerTimingInSeconds,
                                 float baseGameTimingWindow) const;

private:
    void OnAwake() override;
    void FrameStep() override;
    engine::Routine AnimateIndicator(float startDelay, float hitTiming, float overshootAllowance);
    void HandleTimedHitAttempt();
    void ProcessHitResult(HitResult result);
    engine::Routine BroadcastMiss(float delay);
    void BroadcastHitResult();

    SequenceState m_sequenceState = SequenceState::Dormant;
    bool m_isResolved = false;
    TimedHitConfig curTimedHitConfig;
    float timeSinceStartOfSequence = 0;
    engine::Ref<TimedHitsAnimator> timedHitsAnimator;
    engine::Routine animateIndicatorCoroutine;
};

}  // namespace BattleSystem
