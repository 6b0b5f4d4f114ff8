/*
 * Shows an animation over an event on the map, with its sound, haptics, material and speed.
 * RunCommand gives up with a warning if there is no animation and with an error if there is no
 * target; otherwise it packs its fields into an OverlayAnimation and hands that to the target,
 * which runs the routine.
 */
#include "commands/ShowAnimationCommand.h"

#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "overworld/events/EventBehaviour.h"
#include "overworld/rpg/RPG3DAudioPresets.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

COMMAND_FIELDS(ShowAnimationCommand, animationColor, animation, targetEventId, waitForCompletion,
               speedMultiplier, playHaptics, animationMaterialOverride, audio3dPresetKey,
               audio3dPosOffset)

void ShowAnimationCommand::PropertyDefinition(Properties& properties) const {
    properties.infoString = animation ? animation->name : "Null";
}

void ShowAnimationCommand::OnValidateData(const CutsceneScheme&, int) {
    AddEditorError(RPG3DAudioPresets::ProblemOf(audio3dPresetKey));
}

engine::Routine ShowAnimationCommand::RunCommand(CutsceneContext& context) {
    if (!animation) {
        AddRuntimeWarning(context, "Cannot ShowAnimation. AnimationData reference is null");
        co_return;
    }
    EventBehaviour* target = RURUrezaUtils::GetEventBehaviourById(targetEventId, context);
    if (!target) {
        AddRuntimeError(context, "Cannot ShowAnimation. Target eventBehaviour is null");
        co_return;
    }
    EventBehaviour::OverlayAnimation overlay;
    overlay.animation = animation;
    overlay.playHaptics = playHaptics;
    overlay.audio3dPresetKey = audio3dPresetKey;
    overlay.audio3dPosOffset = audio3dPosOffset;
    overlay.materialOverride = animationMaterialOverride;
    overlay.speedMultiplier = speedMultiplier;
    // The routine is started on the target, so it doesn't depend on this command: with
    // waitForCompletion off, the command ends right away while the animation plays on.
    const engine::Routine playing =
        target->StartRoutine(target->ShowOverlayAnimationRoutine(std::move(overlay)));
    if (waitForCompletion) co_await playing;
}

}  // namespace Plotwright
