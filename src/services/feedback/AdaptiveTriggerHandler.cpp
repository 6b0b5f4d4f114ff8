/*
 * Writes trigger effects into the feedback record of the current gamepad, and reads them back as
 * text for play scripts. Without a gamepad a command does nothing and the text is "none".
 */
#include "services/feedback/AdaptiveTriggerHandler.h"

#include "engine/input/Input.h"
#include "engine/kernel/PlayScript.h"

namespace Plotwright {
namespace {

// "FeedbackTrigger 4 8"
std::string EffectOf(engine::TriggerEffect engine::Feedback::*trigger) {
    const engine::InputDevice* gamepad = engine::Input::Current().currentGamepad;
    if (!gamepad) return "none";
    const engine::TriggerEffect& effect = gamepad->feedback.*trigger;
    std::string text =
        engine::EnumName(static_cast<AdaptiveTriggerHandler::TriggerEffectType>(effect.type));
    for (int parameter : effect.parameters) text += " " + std::to_string(parameter);
    return text;
}

// Registers both states while the program's statics are set up; the variable exists only to make
// that call happen.
[[maybe_unused]] const bool added =
    engine::PlayScript::AddState("leftTrigger",
                                 [] { return EffectOf(&engine::Feedback::leftTrigger); }) &&
    engine::PlayScript::AddState("rightTrigger",
                                 [] { return EffectOf(&engine::Feedback::rightTrigger); });

}  // namespace

bool AdaptiveTriggerHandler::ProcessAdaptiveTriggerCmd(const TriggerData& data) {
    engine::InputDevice* gamepad = engine::Input::Current().currentGamepad;
    if (!gamepad) return false;
    const engine::TriggerEffect effect{static_cast<int>(data.type), data.slotIndex,
                                       data.parameters};
    // Each test excludes just the opposite side, so Both passes the two of them.
    if (data.target != TriggerEffectTarget::Right) gamepad->feedback.leftTrigger = effect;
    if (data.target != TriggerEffectTarget::Left) gamepad->feedback.rightTrigger = effect;
    return false;
}

void AdaptiveTriggerHandler::ResetAllTriggers(TriggerEffectTarget triggerEffectTarget) {
    // The gamepad's record keeps one effect for each trigger, so each slot's reset replaces the
    // one before and the last slot's remains.
    for (int slot = 0; slot < SLOT_COUNT; ++slot)
        ProcessAdaptiveTriggerCmd({triggerEffectTarget, TriggerEffectType::ResetTrigger, slot, {}});
}

}  // namespace Plotwright
