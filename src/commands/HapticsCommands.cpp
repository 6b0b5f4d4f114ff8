// What the player feels in his hands beside the sounds.

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "database/assets/HapticsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/events/EventBehaviour.h"
#include "overworld/events/EventId.h"
#include "overworld/rpg/RPGHapticsWrapper.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "services/feedback/HapticSource3D.h"

namespace Plotwright {

// Lets a rumble come from somebody on the map: the nearer the player, the stronger it is.
class HapticSource3DCommand : public Command {
    ENGINE_CLASS(HapticSource3DCommand, Command)

public:
    // OnValidateData doesn't look at this id; GetEventBehaviourById resolves it with the context
    // when the command starts, and an id that leads nowhere ends in a runtime error.
    EventId targetEventId;
    engine::Ref<HapticClip> hapticClip;
    bool loop = false;
    std::string hapticSource3DPresetKey;  // one of Haptics.json: how far it is felt

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Haptic Source 3D";
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (!hapticClip) AddEditorError("it lacks hapticClip");
        // Without a database instance the key can't be looked up, so this check is left out then.
        // OnCommandStart looks it up again in any case.
        if (HapticsDatabase::HasInstance() &&
            !HapticsDatabase::Instance()->hapticSource3DPresets.ContainsKey(
                hapticSource3DPresetKey))
            AddEditorError("hapticSource3DPresetKey has to be one of database/Haptics.json");
    }
    // Clip, preset and target are checked before any component is touched. A command that fails
    // here therefore leaves a rumble that is already playing as it was.
    void OnCommandStart(CutsceneContext& context) override {
        if (!hapticClip)
            return AddRuntimeError(context, "HapticSource3DCommand: hapticClip is null");
        const HapticSource3D::Settings* preset =
            HapticsDatabase::Instance()->hapticSource3DPresets.TryGetValue(hapticSource3DPresetKey);
        if (!preset)
            return AddRuntimeError(context, "HapticSource3DCommand: \"" + hapticSource3DPresetKey +
                                                "\" isn't one of the haptics database's "
                                                "hapticSource3DPresets");
        EventBehaviour* target = RURUrezaUtils::GetEventBehaviourById(targetEventId, context);
        if (!target)
            return AddRuntimeError(
                context, "HapticSource3DCommand: Could not find targetEvent for eventId " +
                             std::to_string(targetEventId));
        // The source sits on the object that owns the event's behaviour, and one that is there
        // already is used again. A second command for the same event thus stops the first rumble
        // and replaces its clip, settings and loop, instead of adding another source beside it.
        auto* source = target->Owner()->GetComponent<HapticSource3D>();
        if (source)
            source->Stop();
        else
            source = target->Owner()->AddComponent<HapticSource3D>();
        source->hapticClip = ObjectRuntimeClone<HapticClip>(hapticClip);
        // The preset is copied into the source, so a later change to the source's settings doesn't
        // reach the database's entry.
        source->settings = *preset;
        source->loop = loop;
        // Playing is requested last, one frame delayed, when clip, settings and loop are all in
        // place.
        source->PlayDelayed_Frames(1);
    }
};
COMMAND_FIELDS(HapticSource3DCommand, audioColor, targetEventId, hapticClip, loop,
               hapticSource3DPresetKey)

// Ends the rumble that comes from somebody on the map.
class StopHapticSource3DCommand : public Command {
    ENGINE_CLASS(StopHapticSource3DCommand, Command)

public:
    EventId targetEventId;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Stop Haptic Source 3D";
    }
    void OnCommandStart(CutsceneContext& context) override {
        EventBehaviour* target = RURUrezaUtils::GetEventBehaviourById(targetEventId, context);
        if (!target)
            return AddRuntimeError(
                context, "StopHapticSource3DCommand: Could not find targetEvent for eventId " +
                             std::to_string(targetEventId));
        auto* source = target->Owner()->GetComponent<HapticSource3D>();
        engine::Log(source ? "Stop" : "Null");
        // An event without a source is no error: there is nothing to stop. The component stays on
        // its object after Stop, where the next HapticSource3DCommand finds it again.
        if (source) source->Stop();
    }
};
COMMAND_FIELDS(StopHapticSource3DCommand, audioColor, targetEventId)

// Lets the player feel the music, by its frequencies, or ends that.
class SpectrumVibrationCommand : public Command {
    ENGINE_CLASS(SpectrumVibrationCommand, Command)

public:
    // The mode decides which fields count: StartSpectrumVibration reads audioClipName and
    // presetKey, StartSpectrumVibrationAll just presetKey, SetSpectrumSharedMultiplier just
    // sharedMultiplier, and StopSpectrumVibration none of them. A new mode also needs its name in
    // MEMBER_ENUM_NAMES and a case in OnCommandStart.
    enum class Mode {
        StartSpectrumVibration,     // of the sound with that name
        StartSpectrumVibrationAll,  // of all that is heard
        StopSpectrumVibration,
        SetSpectrumSharedMultiplier
    };
    MEMBER_ENUM_NAMES(Mode, StartSpectrumVibration, StartSpectrumVibrationAll,
                      StopSpectrumVibration, SetSpectrumSharedMultiplier)

    Mode mode = Mode::StartSpectrumVibration;
    std::string audioClipName;
    std::string presetKey;  // one of the spectrumOutputPresets of Haptics.json
    // Handed on by SetSpectrumSharedMultiplier alone; the two starting modes don't pass it along,
    // so setting it there has no effect.
    float sharedMultiplier = 1;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = engine::EnumName(mode);
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        // Only the starting modes use a preset, so a command that stops the vibration or sets the
        // multiplier may leave presetKey empty without an editor error.
        const bool starts =
            mode == Mode::StartSpectrumVibration || mode == Mode::StartSpectrumVibrationAll;
        if (starts && HapticsDatabase::HasInstance() &&
            !HapticsDatabase::Instance()->spectrumOutputPresets.ContainsKey(presetKey))
            AddEditorError("presetKey has to be one of database/Haptics.json");
    }
    void OnCommandStart(CutsceneContext&) override {
        RPGHapticsWrapper& haptics = *RPGHapticsWrapper::Instance();
        // There is no default case: a mode without a case of its own would do nothing.
        switch (mode) {
            case Mode::StartSpectrumVibration:
                return haptics.StartSpectrumVibration(audioClipName, presetKey);
            case Mode::StartSpectrumVibrationAll:
                return haptics.StartSpectrumVibrationAll(presetKey);
            case Mode::StopSpectrumVibration:
                return haptics.StopSpectrumVibration();
            case Mode::SetSpectrumSharedMultiplier:
                return haptics.SetOuputIntensityMultiplier(sharedMultiplier);
        }
    }
};
COMMAND_FIELDS(SpectrumVibrationCommand, audioColor, mode, audioClipName, presetKey,
               sharedMultiplier)

}  // namespace Plotwright
