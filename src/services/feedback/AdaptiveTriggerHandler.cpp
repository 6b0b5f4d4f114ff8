#include "services/feedback/AdaptiveTriggerHandler.h"

#include "engine/input/Input.h"

namespace Plotwright {

bool AdaptiveTriggerHandler::ProcessAdaptiveTriggerCmd(const TriggerData& data) {
    engine::InputDevice* gamepad = engine::Input::Current().currentGamepad;
    if (!gamepad) return false;
    const engine::TriggerEffect effect{static_cast<int>(data.type), data.slotIndex,
                                       data.parameters};
    if (data.target != TriggerEffectTarget::Right) gamepad->feedback.leftTrigger = effect;
    if (data.target != TriggerEffectTarget::Left) gamepad->feedback.rightTrigger = effect;
    return false;
}

void AdaptiveTriggerHandler::ResetAllTriggers(TriggerEffectTarget triggerEffectTarget) {
    for (int slot = 0; slot < SLOT_COUNT; ++slot)
        ProcessAdaptiveTriggerCmd({triggerEffectTarget, TriggerEffectType::ResetTrigger, slot, {}});
}

}  // namespace Plotwright
