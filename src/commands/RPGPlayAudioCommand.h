#pragma once

#include "cutscene/commands/Command.h"
#include "engine/math/Vector.h"
#include "overworld/events/EventId.h"
#include "overworld/rpg/RPGSoundType.h"
#include "services/audio/AudioClipPreset.h"
#include "services/feedback/HapticClip.h"

namespace Plotwright {

class AudioPoolElement;

// Plays music, ambience, a short piece of music or a sound. Music that plays already goes on.
// Graphs may say just what:
//
//     {"RPGPlayAudio": ["BGM", "Audio/BGM/Road.ogg"]}
class RPGPlayAudioCommand : public Command {
    ENGINE_CLASS(RPGPlayAudioCommand, Command)

public:
    RPGSoundType soundType = RPGSoundType::BGM;
    engine::Ref<engine::SoundClip> audioClip;  // none: what plays ends
    float volume = 1;                          // 0 to 1
    float pitch = 1;
    float pan = 0;                 // -1 is left, 1 is right
    std::string presetKey;         // of a place on the map: Near or Far
    EventId targetEventId;         // whose place
    engine::Vector2 targetOffset;  // from there, in cells
    bool overrideHaptics = false;  // it is felt, too, with these modifiers
    HapticClip::SharedModifiers overrideHapticModifiers;
    AudioSourceSpeakerMode speakerMode = AudioSourceSpeakerMode::Normal;
    float gamepadVolumeMultiplier = 1;

    void PropertyDefinition(Properties& properties) const override;
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
    void OnCommandStart(CutsceneContext& context) override;

    // Lets a sound come from an event and follow it. Mistakes are the command's; without one they
    // are only logged.
    static void Setup3DSettings(AudioPoolElement& element, const std::string& presetKey,
                                int targetEventId, engine::Vector2 targetOffset,
                                const CutsceneContext& context, const Command* command);
};

}  // namespace Plotwright
