/*
 * Passes a graph's rumble commands on to HapticsWrapper, with mode choosing the call. Playing and
 * stopping a clip need hapticClip, which validation checks, while the other two modes work without
 * one. When a run is skipped, the command still acts unless it would play a clip just once.
 */
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "services/feedback/HapticsWrapper.h"

namespace Plotwright {

// Starts or stops rumble.
class HapticsCommand : public Command {
    ENGINE_CLASS(HapticsCommand, Command)

public:
    enum class Mode { PlayClip, StopClip, StopAllLoops, StopAll };
    MEMBER_ENUM_NAMES(Mode, PlayClip, StopClip, StopAllLoops, StopAll)

    engine::Ref<HapticClip> hapticClip;
    Mode mode = Mode::PlayClip;
    // Like modifiers, this is used only by PlayClip.
    bool loop = false;
    HapticClip::SharedModifiers modifiers;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Haptics";
        properties.infoString = engine::EnumName(mode);
    }

    void OnCommandStart(CutsceneContext&) override {
        // The wrapper must exist before a run reaches this command, as the pointer is used without
        // a check.
        HapticsWrapper& haptics = *HapticsWrapper::Instance();
        switch (mode) {
            case Mode::PlayClip:
                return haptics.PlayHapticClip(hapticClip, loop, modifiers);
            case Mode::StopClip:
                return haptics.StopHapticClip(hapticClip);
            case Mode::StopAllLoops:
                return haptics.StopAllLoops();
            case Mode::StopAll:
                return haptics.StopAllHaptics();
        }
    }
    // What lasts begins and ends all the same.
    void RunCommandWithSkip(CutsceneContext& context) override {
        // A clip that doesn't loop is dropped. Stops still go through, because a loop that began
        // before the skip would otherwise keep running.
        if (mode != Mode::PlayClip || loop) OnCommandStart(context);
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        // StopAllLoops and StopAll don't use the clip, so it may be missing there.
        if (!hapticClip && (mode == Mode::PlayClip || mode == Mode::StopClip))
            AddEditorError("It needs a clip to " + engine::EnumName(mode));
    }
};
COMMAND_FIELDS(HapticsCommand, audioColor, hapticClip, mode, loop, modifiers)

}  // namespace Plotwright
