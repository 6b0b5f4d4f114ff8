#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "overworld/events/EventBehaviour.h"
#include "overworld/events/EventId.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

// Plays an animation over somebody on the map.
class ShowAnimationCommand : public Command {
    ENGINE_CLASS(ShowAnimationCommand, Command)

public:
    engine::Ref<AnimationData> animation;
    EventId targetEventId;
    bool waitForCompletion = false;
    float speedMultiplier = 1;
    bool playHaptics = true;
    engine::Ref<engine::Material> animationMaterialOverride;
    std::string audio3dPresetKey;  // how far its sounds are heard; empty: everywhere
    engine::Vector2 audio3dPosOffset;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = animation ? animation->name : "Null";
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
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
        const engine::Routine playing =
            target->StartRoutine(target->ShowOverlayAnimationRoutine(std::move(overlay)));
        if (waitForCompletion) co_await playing;
    }
};
COMMAND_FIELDS(ShowAnimationCommand, animationColor, animation, targetEventId, waitForCompletion,
               speedMultiplier, playHaptics, animationMaterialOverride, audio3dPresetKey,
               audio3dPosOffset)

}  // namespace Plotwright
