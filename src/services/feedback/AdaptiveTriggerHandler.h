#pragma once

#include <cstdint>
#include <vector>

#include "engine/data/Enum.h"

namespace Plotwright::AdaptiveTriggerHandler {

enum class TriggerEffectTarget { Left, Right, Both };
ENUM_NAMES(TriggerEffectTarget, Left, Right, Both)

enum class TriggerEffectType {
    ResetTrigger,
    FeedbackTrigger,
    WeaponTrigger,
    VibrationTrigger,
    MultiPositionFeedback,
    SlopeFeedbackTrigger,
    MultiPositionVibration
};
ENUM_NAMES(TriggerEffectType, ResetTrigger, FeedbackTrigger, WeaponTrigger, VibrationTrigger,
           MultiPositionFeedback, SlopeFeedbackTrigger, MultiPositionVibration)

inline constexpr int SLOT_COUNT = 4;  // effects that a trigger holds

// An effect as a controller gets it.
struct TriggerData {
    TriggerEffectTarget target = TriggerEffectTarget::Both;
    TriggerEffectType type = TriggerEffectType::ResetTrigger;
    int slotIndex = 0;
    std::vector<uint8_t> parameters;  // in the order of the clip's record for this type
};

// No library of ours can send an effect to a trigger. It is noted at the gamepad that was used
// last, where tests can read it, and the result is false.
bool ProcessAdaptiveTriggerCmd(const TriggerData& data);
void ResetAllTriggers(TriggerEffectTarget triggerEffectTarget);

}  // namespace Plotwright::AdaptiveTriggerHandler
