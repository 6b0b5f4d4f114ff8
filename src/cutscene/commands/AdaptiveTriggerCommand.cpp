/*
 * Hands a clip, or the request to stop all clips, to the shared AdaptiveTriggerClipManager and
 * finishes at once. The manager carries the effect on from there, so a clip needs a later command,
 * or other code, if it is to be stopped early.
 */
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "services/feedback/AdaptiveTriggerClipManager.h"

namespace Plotwright {

// Starts or stops an effect on the gamepad's triggers.
class AdaptiveTriggerCommand : public Command {
    ENGINE_CLASS(AdaptiveTriggerCommand, Command)

public:
    enum class Mode { StartClip, StopClip, StopAll };
    MEMBER_ENUM_NAMES(Mode, StartClip, StopClip, StopAll)

    engine::Ref<AdaptiveTriggerClip> clip;
    Mode mode = Mode::StartClip;
    // Matters only to StartClip; the other modes ignore it.
    AdaptiveTriggerClipManager::DuplicateClipMode duplicateClipMode{};  // if it plays already

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Haptics";
        properties.infoString = engine::EnumName(mode);
    }

    void OnCommandStart(CutsceneContext&) override {
        AdaptiveTriggerClipManager& triggers = *AdaptiveTriggerClipManager::Instance();
        switch (mode) {
            case Mode::StartClip:
                return triggers.StartClip(clip, duplicateClipMode);
            case Mode::StopClip:
                return triggers.StopClip(clip);
            case Mode::StopAll:
                return triggers.StopAllClips();
        }
    }
    // Starts and stops take effect in a skipped run as well, so a StopClip that is skipped doesn't
    // leave its clip playing.
    void RunCommandWithSkip(CutsceneContext& context) override { OnCommandStart(context); }

    void OnValidateData(const CutsceneScheme&, int) override {
        // StopAll is the one mode that makes no use of `clip`, so it may be empty there.
        if (!clip && (mode == Mode::StartClip || mode == Mode::StopClip))
            AddEditorError("It needs a clip to " + engine::EnumName(mode));
    }
};
COMMAND_FIELDS(AdaptiveTriggerCommand, audioColor, clip, mode, duplicateClipMode)

}  // namespace Plotwright
