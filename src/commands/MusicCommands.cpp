// The small commands for what plays already.

#include "core/utilities/TextForm.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/data/Fields.h"
#include "engine/math/Truncate.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"

namespace Plotwright {

// Lets music or sounds fade out.
class RPGFadeoutAudioCommand : public Command {
    ENGINE_CLASS(RPGFadeoutAudioCommand, Command)

public:
    RPGSoundType soundType = RPGSoundType::BGM;
    float duration = 0;  // seconds

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Fadeout " + engine::EnumName(soundType);
        properties.infoString = TextForm(duration) + " sec.";
    }
    // The fade is handed to the audio pool, and this method has no routine to wait on, so the
    // command itself doesn't wait until the duration is over.
    void OnCommandStart(CutsceneContext&) override {
        RPGAudioPool::Instance()->FadeoutRPGSoundType(soundType, duration);
    }
};
COMMAND_FIELDS(RPGFadeoutAudioCommand, audioColor, soundType, duration)

// Remembers the music and where it is, for ReplayBGM.
class SaveBGMCommand : public Command {
    ENGINE_CLASS(SaveBGMCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Save BGM";
    }
    void OnCommandStart(CutsceneContext& context) override {
        const auto playing =
            RPGAudioPool::Instance()->GetAudioPoolElementsPlayingRPGSoundType(RPGSoundType::BGM);
        // Leaving here keeps front() below from being called on an empty list, which would be
        // undefined. The save helper isn't called, so this command doesn't replace music that was
        // remembered earlier.
        if (playing.empty())
            return AddRuntimeWarning(
                context, "Save BGM failed. No AudioPoolElements playing as BGM could be found.");
        // If several elements play as BGM, the first in the list is the one remembered. The helper
        // gets the audio source and not just the clip, since the position has to be saved as well.
        RURUrezaSaveHelper::Instance()->SaveBGM(*playing.front()->audioSource);
    }
};
COMMAND_FIELDS(SaveBGMCommand, audioColor)

// Goes on with the music that SaveBGM has remembered.
class ReplayBGMCommand : public Command {
    ENGINE_CLASS(ReplayBGMCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Replay BGM";
    }
    // This is a routine and not OnCommandStart because the clip may have to be loaded first, and
    // the command has to wait for that.
    engine::Routine RunCommand(CutsceneContext& context) override {
        RURUrezaSaveHelper& saved = *RURUrezaSaveHelper::Instance();
        // A clip that is already there is used at once. After loading it is checked again below,
        // because the load may have brought none.
        if (!saved.savedBGMClip())
            co_await context.cutsceneParser->StartRoutine(saved.LoadReplayBGM());
        // The position is kept in a game variable. It is fetched after the wait, so no pointer to
        // it is held while the routine is suspended.
        const GameVariable* position = saved.savedBGMPosGVRef.gameVariable();
        if (!saved.savedBGMClip())
            AddRuntimeError(context,
                            "Unable to Replay BGM Command. No BGM audioClip could be loaded");
        else if (!position)
            AddRuntimeError(context,
                            "Unable to Replay BGM Command. Could not load gameVariable for "
                            "savedBGMPosGVRef");
        else
            Replay(saved.savedBGMClip(), engine::Truncate(position->numValue()));
    }

private:
    // Stops the current BGM before the saved clip starts, so that the two don't sound together.
    // The position counts samples, not seconds: a variable of 88200.7 is truncated to 88200, which
    // is two seconds into a clip of 44100 samples per second.
    static void Replay(engine::SoundClip* clip, int position) {
        RPGAudioPool::Instance()->StopRPGSoundType(RPGSoundType::BGM);
        // The position can be set only after Play, on the element that it returns. Without an
        // element there is nothing to set.
        if (auto* element = RPGAudioPool::Instance()->Play(clip, RPGSoundType::BGM))
            element->audioSource->SetPositionInSamples(position);
    }
};
COMMAND_FIELDS(ReplayBGMCommand, audioColor)

// Ends all sound effects.
class StopSECommand : public Command {
    ENGINE_CLASS(StopSECommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Stop SE";
    }
    void OnCommandStart(CutsceneContext&) override {
        RPGAudioPool::Instance()->StopRPGSoundType(RPGSoundType::SE);
    }
};
COMMAND_FIELDS(StopSECommand, audioColor)

// A sound that came from a place on the map is heard from everywhere now.
class Reset3DAudioCommand : public Command {
    ENGINE_CLASS(Reset3DAudioCommand, Command)

public:
    std::string audioClipName;  // its file's, without folder and ending
    RPGSoundType rpgSoundType = RPGSoundType::BGM;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Reset 3D Audio";
        properties.infoString = audioClipName + "; " + engine::EnumName(rpgSoundType);
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        // "bgm/Rain.ogg" is refused for its slash and its dot, "Rain" passes. A dot within the
        // name itself is refused, too.
        if (audioClipName.find_first_of("/.") != audioClipName.npos)
            AddEditorError("audioClipName is the file's name without folder and ending");
    }
    void OnCommandStart(CutsceneContext&) override {
        for (AudioPoolElement* element :
             RPGAudioPool::Instance()->GetAudioPoolElementsPlayingRPGSoundType(rpgSoundType)) {
            const engine::SoundClip* clip = element->audioSource->Clip();
            // The clip is tested before its name is read, as a source may have none. The name has
            // to match exactly, including upper and lower case. Each matching element is reset, so
            // a clip that plays twice is reset twice; without a match nothing happens.
            if (element->InPlayRoutine() && clip && clip->Name() == audioClipName)
                element->Reset3DSettings();
        }
    }
};
COMMAND_FIELDS(Reset3DAudioCommand, audioColor, audioClipName, rpgSoundType)

}  // namespace Plotwright
