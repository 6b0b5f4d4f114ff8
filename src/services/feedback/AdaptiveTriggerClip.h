#pragma once

#include <array>

#include "engine/kernel/Asset.h"
#include "services/feedback/AdaptiveTriggerHandler.h"
#include "services/feedback/ClipClock.h"
#include "services/feedback/NumValueSource.h"

namespace Plotwright {

// An authored effect on a gamepad's triggers, such as the pull of a bow. Its numbers may change
// over the clip's time, in seconds. Positions go from 0 to 9, strengths and amplitudes from 0 to 8.
class AdaptiveTriggerClip : public engine::Asset {
    ENGINE_CLASS(AdaptiveTriggerClip, engine::Asset)

public:
    int priority = 128;  // each trigger has the clip with the lowest one
    float lifetime = 1;  // in seconds; 0 or less ends it at once
    float speedMultiplier = 1;
    bool loop = true;              // it never ends by itself
    float loopTime = 0;            // where a further play begins, unless it runs the other way
    int playCount = 0;             // plays of one that doesn't loop
    bool pingPong = false;         // each play runs the other way
    bool useUnscaledTime = false;  // runs on while the game is slowed down
    ClipTiming timing() const { return {lifetime, speedMultiplier, loop, pingPong, loopTime}; }

    AdaptiveTriggerHandler::TriggerEffectType triggerEffectType{};

    // --- What the effect is like: the record of its type counts.
    struct TriggerClipData {
        ENGINE_RECORD(TriggerClipData)
        AdaptiveTriggerHandler::TriggerEffectTarget target =
            AdaptiveTriggerHandler::TriggerEffectTarget::Both;
        int slotIndex = 0;
    };
    TriggerClipData resetTriggerData;

    struct FeedbackTriggerClipData : TriggerClipData {
        ENGINE_RECORD(FeedbackTriggerClipData, TriggerClipData)
        NumValueSource position{0, 0, 9}, strength{8, 0, 8};
    };
    FeedbackTriggerClipData feedbackTriggerData;

    struct WeaponTriggerClipData : TriggerClipData {
        ENGINE_RECORD(WeaponTriggerClipData, TriggerClipData)
        NumValueSource startPosition{4, 0, 9}, endPosition{6, 0, 9}, strength{8, 0, 8};
    };
    WeaponTriggerClipData weaponTriggerData;

    struct VibrationTriggerClipData : TriggerClipData {
        ENGINE_RECORD(VibrationTriggerClipData, TriggerClipData)
        NumValueSource position{4, 0, 9}, frequency{8, 0, 255}, amplitude{8, 0, 8};
    };
    VibrationTriggerClipData vibrationTriggerData;

    using Zones = std::array<NumValueSource, 10>;  // along the trigger's way
    static Zones DefaultZones();

    struct MultiPositionFeedbackTriggerClipData : TriggerClipData {
        ENGINE_RECORD(MultiPositionFeedbackTriggerClipData, TriggerClipData)
        Zones strengthData = DefaultZones();
    };
    MultiPositionFeedbackTriggerClipData multiPositionFeedbackTriggerData;

    struct SlopeFeedbackTriggerClipData : TriggerClipData {
        ENGINE_RECORD(SlopeFeedbackTriggerClipData, TriggerClipData)
        NumValueSource startPosition{0, 0, 9}, endPosition{8, 0, 9};
        NumValueSource startStrength{8, 0, 8}, endStrength{2, 0, 8};
    };
    SlopeFeedbackTriggerClipData slopeFeedbackTriggerData;

    struct MultiPositionVibrationTriggerClipData : TriggerClipData {
        ENGINE_RECORD(MultiPositionVibrationTriggerClipData, TriggerClipData)
        NumValueSource frequency{8, 0, 255};
        Zones amplitudeData = DefaultZones();
    };
    MultiPositionVibrationTriggerClipData multiPositionVibrationTriggerData;

    // The effect at this time.
    AdaptiveTriggerHandler::TriggerData GetTriggerData(float time) const;
};

}  // namespace Plotwright
