/*
 * Turns an authored trigger effect into the plain numbers that a controller command carries, for
 * one moment of the clip's time. The effect type picks one of the records, and the others are
 * ignored. Each number source of that record is evaluated at the same time, and the results are
 * lined up in a fixed order, which is all that tells the receiver what a number means.
 */
#include "services/feedback/AdaptiveTriggerClip.h"

#include <stdexcept>

#include "engine/data/Fields.h"

namespace Plotwright {

using enum AdaptiveTriggerHandler::TriggerEffectType;

ENGINE_FIELDS(AdaptiveTriggerClip::TriggerClipData, target, slotIndex)
ENGINE_FIELDS(AdaptiveTriggerClip::FeedbackTriggerClipData, position, strength)
ENGINE_FIELDS(AdaptiveTriggerClip::WeaponTriggerClipData, startPosition, endPosition, strength)
ENGINE_FIELDS(AdaptiveTriggerClip::VibrationTriggerClipData, position, frequency, amplitude)
ENGINE_FIELDS(AdaptiveTriggerClip::MultiPositionFeedbackTriggerClipData, strengthData)
ENGINE_FIELDS(AdaptiveTriggerClip::SlopeFeedbackTriggerClipData, startPosition, endPosition,
              startStrength, endStrength)
ENGINE_FIELDS(AdaptiveTriggerClip::MultiPositionVibrationTriggerClipData, frequency, amplitudeData)
ENGINE_FIELDS(AdaptiveTriggerClip, priority, useUnscaledTime, loop, loopTime, playCount, pingPong,
              lifetime, speedMultiplier, triggerEffectType, resetTriggerData, feedbackTriggerData,
              weaponTriggerData, vibrationTriggerData, multiPositionFeedbackTriggerData,
              slopeFeedbackTriggerData, multiPositionVibrationTriggerData)

AdaptiveTriggerClip::Zones AdaptiveTriggerClip::DefaultZones() {
    Zones zones;
    const int strengths[] = {8, 7, 6, 5, 0, 0, 5, 6, 7, 8};
    // Strong at both ends of the way and slack in the two middle zones. Each zone gets its value
    // with the limits 0 and 8; the table needs an entry for each zone, since the loop counts by
    // zones.
    for (size_t i = 0; i < zones.size(); ++i) zones[i] = {strengths[i], 0, 8};
    return zones;
}

AdaptiveTriggerHandler::TriggerData AdaptiveTriggerClip::GetTriggerData(float time) const {
    // Target and slot come from the record, and the parameters follow in the order of the
    // arguments. A weapon record whose values stay at their defaults gives 4, 6, 8; a reset passes
    // none and gives an empty list.
    auto effect = [&](const TriggerClipData& data, const auto&... parameters) {
        return AdaptiveTriggerHandler::TriggerData{
            data.target, triggerEffectType, data.slotIndex, {parameters.Evaluate(time)...}};
    };
    // Appends to what effect() has already put in, so for a vibration over zones the frequency
    // comes first and the ten amplitudes after it, eleven parameters in all.
    auto addZones = [&](AdaptiveTriggerHandler::TriggerData data, const Zones& zones) {
        for (const NumValueSource& zone : zones) data.parameters.push_back(zone.Evaluate(time));
        return data;
    };
    switch (triggerEffectType) {
        case ResetTrigger:
            return effect(resetTriggerData);
        case FeedbackTrigger: {
            const auto& data = feedbackTriggerData;
            return effect(data, data.position, data.strength);
        }
        case WeaponTrigger: {
            const auto& data = weaponTriggerData;
            return effect(data, data.startPosition, data.endPosition, data.strength);
        }
        case VibrationTrigger: {
            const auto& data = vibrationTriggerData;
            return effect(data, data.position, data.frequency, data.amplitude);
        }
        case MultiPositionFeedback: {
            const auto& data = multiPositionFeedbackTriggerData;
            return addZones(effect(data), data.strengthData);
        }
        case SlopeFeedbackTrigger: {
            const auto& data = slopeFeedbackTriggerData;
            return effect(data, data.startPosition, data.endPosition, data.startStrength,
                          data.endStrength);
        }
        case MultiPositionVibration: {
            const auto& data = multiPositionVibrationTriggerData;
            return addZones(effect(data, data.frequency), data.amplitudeData);
        }
    }
    // Reached when the type holds a number that is none of the enumerators, since each of those
    // returns above.
    throw std::invalid_argument("AdaptiveTriggerClip: Invalid TriggerEffectType: " +
                                engine::EnumName(triggerEffectType) + "; Clip: " + Name());
}

}  // namespace Plotwright
