/*
 * Holds the run while a sound plays, looking again after each yield. The sound is either a clip
 * that the AudioPool is asked about or one source in the scene; only the wait for a source reports
 * progress. If nothing plays when the command starts, it ends at once, so the sound has to be
 * started before it.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "services/audio/AudioPool.h"

namespace Plotwright {

// Waits until a sound is over.
class WaitForAudioCommand : public Command {
    ENGINE_CLASS(WaitForAudioCommand, Command)

public:
    enum class WaitType { AudioPool, AudioSource };
    MEMBER_ENUM_NAMES(WaitType, AudioPool, AudioSource)

    engine::Ref<engine::SoundClip> waitForAudioClip;      // that Audio2DPlay plays
    WaitType waitType = WaitType::AudioPool;              // which of the two counts
    engine::Ref<engine::SoundSource> waitForAudioSource;  // in the scene

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "WaitForRPGAudioCommand";
        properties.infoString = engine::EnumName(waitType);
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        if (waitType == WaitType::AudioPool) {
            while (AudioPool::Instance()->AudioClipIsPlaying(waitForAudioClip))
                co_await ParserYieldNull(context);
        } else {
            // The reference is tested again after each yield, so a source that has gone in the
            // meantime ends the wait.
            while (waitForAudioSource && waitForAudioSource->IsPlaying()) {
                // Two seconds into a clip of eight gives 0.25.
                context.commandExecutionProgress =
                    waitForAudioSource->Position() / waitForAudioSource->Clip()->Seconds();
                co_await ParserYieldNull(context);
            }
        }
    }
};
COMMAND_FIELDS(WaitForAudioCommand, audioColor, waitForAudioClip, waitType, waitForAudioSource)

}  // namespace Plotwright
