#pragma once

#include "engine/data/Enum.h"
#include "engine/kernel/Component.h"

namespace BattleSystem {

enum class HitResult { Pending, Miss, Poor, Good, Excellent };
ENUM_NAMES(HitResult, Pending, Miss, Poor, Good, Excellent)

// Shows the player when to press for a timed hit.
class TimedHitsAnimator : public engine::Component {
    ENGINE_CLASS(TimedHitsAnimator, engine::Component)

public:
    virtual void StartAnimating() = 0;
    virtual void UpdateProgress(float progress) = 0;  // 1 is the right moment; it goes on to 1.25
    virtual float UpdateHitResult(HitResult hitResult) = 0;  // gives how many seconds that takes
    virtual void Reset() = 0;                                // nothing is seen
};

}  // namespace BattleSystem
