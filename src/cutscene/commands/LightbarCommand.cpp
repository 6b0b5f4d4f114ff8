/*
 * Passes one request on to the shared LightbarManager, with mode choosing the call. The command
 * keeps no playback state of its own: it hands over its clip, duplicate rule or colour and is then
 * done. A skipped run takes the same path as a normal one, so the same request reaches the manager
 * either way.
 */
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "services/feedback/LightbarManager.h"

namespace Plotwright {

// Changes the colour of the gamepad's light bar.
class LightbarCommand : public Command {
    ENGINE_CLASS(LightbarCommand, Command)

public:
    enum class Mode {
        StartLightbarClip,
        StopLightbarClip,
        StopAllLightbarClips,
        PauseLightbarPlayback,
        ResumeLightbarPlayback,
        SetBaseColor,
        ResetBaseColor
    };
    MEMBER_ENUM_NAMES(Mode, StartLightbarClip, StopLightbarClip, StopAllLightbarClips,
                      PauseLightbarPlayback, ResumeLightbarPlayback, SetBaseColor, ResetBaseColor)

    engine::Ref<LightbarClip> clip;
    Mode mode = Mode::StartLightbarClip;
    LightbarManager::DuplicateClipMode duplicateClipMode{};  // if it plays already
    engine::Color baseColor;                                 // that SetBaseColor sets

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Lightbar";
        properties.infoString = engine::EnumName(mode);
    }

    void OnCommandStart(CutsceneContext& context) override {
        // Tested before the mode is looked at, so that the reference below has an object behind
        // it. Without a manager, each mode ends in this error.
        if (!LightbarManager::HasInstance())
            return AddRuntimeError(
                context, "LightbarCommand cannot run without an instance of LightbarManager");
        LightbarManager& lightbar = *LightbarManager::Instance();
        switch (mode) {
            case Mode::StartLightbarClip:
                lightbar.StartClip(clip, duplicateClipMode);
                return;
            case Mode::StopLightbarClip:
                return lightbar.StopClip(clip);
            case Mode::StopAllLightbarClips:
                return lightbar.StopAllClips();
            case Mode::PauseLightbarPlayback:
            case Mode::ResumeLightbarPlayback:
                // Both modes share one call: Resume makes the comparison true and enables the
                // light bar, Pause makes it false.
                return lightbar.SetEnabled(mode == Mode::ResumeLightbarPlayback);
            case Mode::SetBaseColor:
                return lightbar.SetBaseColor(baseColor);
            case Mode::ResetBaseColor:
                return lightbar.ResetBaseColor();
        }
    }
    // The request takes no time, so skipping has nothing to shorten; leaving it out would keep the
    // old clip or colour for the commands that follow.
    void RunCommandWithSkip(CutsceneContext& context) override { OnCommandStart(context); }

    void OnValidateData(const CutsceneScheme&, int) override {
        // Only these two modes hand the clip on, so the others may leave it empty.
        if (!clip && (mode == Mode::StartLightbarClip || mode == Mode::StopLightbarClip))
            AddEditorError("It needs a clip to " + engine::EnumName(mode));
    }
};
COMMAND_FIELDS(LightbarCommand, audioColor, clip, mode, duplicateClipMode, baseColor)

}  // namespace Plotwright
