#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "services/audio/AudioLibrary.h"
#include "services/audio/AudioPool.h"

namespace Plotwright {

// Plays a sound, and waits for its end if it is to.
class Audio2DPlayCommand : public Command {
    ENGINE_CLASS(Audio2DPlayCommand, Command)

public:
    enum class PlayType { FromPreset, Custom };
    MEMBER_ENUM_NAMES(PlayType, FromPreset, Custom)

    std::string presetKey;         // its name in templates/AudioLibrary.json
    bool waitForAudioEnd = false;  // one that loops ends when it is stopped
    bool loop = false;
    float startDelay = 0;          // seconds
    float fadeInTime = 0;          // seconds to full volume
    bool useUnscaledTime = false;  // for the delay and the fades
    PlayType playType = PlayType::FromPreset;
    AudioClipPresetOverrides presetOverrides;  // the fields that customPreset replaces
    AudioClipPreset customPreset;              // all of the sound, if it is Custom

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Play 2D Audio";
        properties.infoString = engine::EnumName(playType);
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        const AudioPoolElement* element = Play(context);
        const engine::SoundClip* clip = element ? element->audioSource->Clip() : nullptr;
        if (waitForAudioEnd && clip && clip->Seconds() > 0) {
            // The element may be playing something else by the next frame.
            const int handOutNumber = element->handOutNumber;
            while (element->InPlayRoutine() && element->handOutNumber == handOutNumber) {
                context.commandExecutionProgress =
                    element->audioSource->Position() / clip->Seconds();
                co_await ParserYieldNull(context);
            }
        }
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (playType == PlayType::FromPreset && AudioLibrary::HasInstance() &&
            !AudioLibrary::Instance()->GetPreset(presetKey))
            AddEditorError("The audio library has no sound \"" + presetKey + "\"");
    }

private:
    AudioPoolElement* Play(const CutsceneContext& context) const {
        std::optional<AudioClipPreset> preset = customPreset;
        if (playType == PlayType::FromPreset)
            preset = AudioLibrary::Instance()->CreateOverridePreset(presetKey, presetOverrides,
                                                                    customPreset);
        if (!preset) {
            AddRuntimeError(context,
                            "Failed to create override preset. Check that the preset exists in the "
                            "AudioLibrary");
            return nullptr;
        }
        return AudioPool::Instance()->Play(&*preset, loop, startDelay, fadeInTime, useUnscaledTime);
    }
};
COMMAND_FIELDS(Audio2DPlayCommand, audioColor, presetKey, waitForAudioEnd, loop, startDelay,
               fadeInTime, useUnscaledTime, playType, presetOverrides, customPreset)

}  // namespace Plotwright
