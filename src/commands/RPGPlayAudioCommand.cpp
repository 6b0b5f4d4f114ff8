/*
 * Plays a clip through the audio pool and, if a preset is named, ties the sound to an event on the
 * map. OnCommandStart first gets an element from the pool, then passes it to Setup3DSettings, and
 * tries the haptics last. Setup3DSettings is static and takes all it needs as arguments, so other
 * code can place a pool element in the same way, with or without a command to report to.
 */
#include "commands/RPGPlayAudioCommand.h"

#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/events/EventBehaviour.h"
#include "overworld/rpg/RPG3DAudioPresets.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGHapticsWrapper.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

COMMAND_FIELDS(RPGPlayAudioCommand, audioColor, soundType, audioClip, volume, pitch, pan, presetKey,
               targetEventId, targetOffset, overrideHaptics, overrideHapticModifiers, speakerMode,
               gamepadVolumeMultiplier)

void RPGPlayAudioCommand::PropertyDefinition(Properties& properties) const {
    properties.commandName = "Play " + engine::EnumName(soundType);
    properties.infoString = audioClip ? "'" + audioClip->Name() + "'" : "None";
}

void RPGPlayAudioCommand::OnValidateData(const CutsceneScheme&, int) {
    // Both ends are allowed: 0 and 1 pass, 1.2 is reported.
    if (volume < 0 || volume > 1) AddEditorError("volume goes from 0 to 1");
    AddEditorError(RPG3DAudioPresets::ProblemOf(presetKey));
}

void RPGPlayAudioCommand::OnCommandStart(CutsceneContext& context) {
    AudioPoolElement* element =
        RPGAudioPool::Instance()->Play(audioClip, soundType, volume, pitch, pan, 0, 0, false,
                                       speakerMode, gamepadVolumeMultiplier);
    // Without an element there is nothing to tag or to place, and the haptics are left out as
    // well.
    if (!element) return;
    // The linked element gets only the tag. The 3D settings below go to the main element alone.
    if (AudioPoolElement* linked = element->linkedNormalAndGamepadAudioPoolElement)
        linked->stringTag = element->stringTag;
    // With no preset the sound gets no place on the map, and targetEventId and targetOffset are
    // ignored.
    if (!presetKey.empty())
        Setup3DSettings(*element, presetKey, targetEventId, targetOffset, context, this);
    RPGHapticsWrapper::Instance()->TryPlayAudioCommandHaptics(audioClip, soundType, overrideHaptics,
                                                              overrideHapticModifiers);
}

void RPGPlayAudioCommand::Setup3DSettings(AudioPoolElement& element, const std::string& presetKey,
                                          int targetEventId, engine::Vector2 targetOffset,
                                          const CutsceneContext& context, const Command* command) {
    auto report = [&](const std::string& message) {
        command ? command->AddRuntimeError(context, message) : engine::LogError(message);
    };
    // The preset is looked up before anything is changed, so an unknown key leaves the element as
    // it was, playing without a place.
    const auto* preset = RPG3DAudioPresets::Instance()->presets.TryGetValue(presetKey);
    if (!preset)
        return report("RPGPlayAudioCommand; 3d presetKey \"" + presetKey +
                      "\" could not be found in RPG3DAudioPresets.Instance.presets");
    AudioExt::Set3DSettings(*element.audioSource, *preset);
    // The preset is already applied here. If the event isn't found, the element keeps those
    // settings but gets no transform to follow.
    EventBehaviour* target = RURUrezaUtils::GetEventBehaviourById(targetEventId, context);
    if (!target)
        return report(
            "RPGPlayAudioCommand.Setup3DSettings: Could not find targetEvent for eventId " +
            std::to_string(targetEventId));
    // The element gets the event's transform, not a position read once, which is what lets the
    // sound follow a moving event. The offset stays in the plane of the map: {2, -1} becomes {2,
    // -1, 0}.
    element.worldTransform = target->Owner();
    element.worldTransformOffset = {targetOffset.x, targetOffset.y, 0};
}

}  // namespace Plotwright
