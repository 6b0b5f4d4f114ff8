/*
 * Stores a clip with its volume, pitch and pan in RURUrezaSaveHelper, as battle music or as the
 * piece after a battle. soundType picks between the two, and the same pair of values is accepted
 * by the editor label, the validation and the run itself. Nothing is played here.
 */
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "engine/sound/SoundClip.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"

namespace Plotwright {

// Chooses the music of the battles that come, or the short piece after a victory.
class ChangeBattleAudioCommand : public Command {
    ENGINE_CLASS(ChangeBattleAudioCommand, Command)

public:
    RPGSoundType soundType =
        RPGSoundType::BGM;                     // BGM: the battles' music, ME: the piece after them
    engine::Ref<engine::SoundClip> audioClip;  // none: silence
    float volume = 1, pitch = 1, pan = 0;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Change Battle ";
        // The name tells the two uses apart in the editor; another type shows up as an error
        // beside the unfinished name.
        if (soundType == RPGSoundType::BGM)
            properties.commandName += "BGM";
        else if (soundType == RPGSoundType::ME)
            properties.commandName += "End ME";
        else
            properties.infoString = "(Error)";
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (soundType != RPGSoundType::BGM && soundType != RPGSoundType::ME)
            AddEditorError(
                "soundType has to be BGM, the battles' music, or ME, the piece after them");
    }

    void OnCommandStart(CutsceneContext& context) override {
        RURUrezaSaveHelper& memory = *RURUrezaSaveHelper::Instance();
        // The values are filled in by position, so their order has to match the members of
        // AudioSettings.
        const RURUrezaSaveHelper::AudioSettings settings{volume, pitch, pan};
        // The type is tested again here, so a command with another type reports an error and
        // leaves both stored pieces as they were.
        if (soundType == RPGSoundType::BGM)
            memory.SetBattleBGM(audioClip, settings);
        else if (soundType == RPGSoundType::ME)
            memory.SetBattleEndME(audioClip, settings);
        else
            AddRuntimeError(context,
                            "Invalid RPGSoundType for ChangeBattleAudioCommand. Must be BGM (for "
                            "battle music) or ME (for battle end jingle)");
    }
};
COMMAND_FIELDS(ChangeBattleAudioCommand, audioColor, soundType, audioClip, volume, pitch, pan)

}  // namespace Plotwright
