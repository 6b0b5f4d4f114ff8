/*
 * Suspends the run's routine in the way that waitType names, then lets it go on. The waits are
 * built from the parser's own yields, which get the context; those that count seconds or frames
 * also write their progress there. WaitUntil uses duration and frames in another sense, as the gap
 * between two looks at its conditions. A count that is zero or less ends without a yield, and
 * WaitUntil has to allow for that.
 */
#include "core/utilities/TextForm.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "cutscene/variables/ConditionalData.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"

namespace Plotwright {

// Holds the run for some time, or until its conditions are true.
class WaitCommand : public Command {
    ENGINE_CLASS(WaitCommand, Command)

public:
    enum class WaitType {
        WaitForSeconds,
        WaitForSecondsRealtime,
        WaitForNextFrame,
        WaitForXFrames,
        WaitForEndOfFrame,
        WaitForFixedUpdate,
        WaitUntil
    };
    MEMBER_ENUM_NAMES(WaitType, WaitForSeconds, WaitForSecondsRealtime, WaitForNextFrame,
                      WaitForXFrames, WaitForEndOfFrame, WaitForFixedUpdate, WaitUntil)
    // How often WaitUntil looks at its conditions.
    enum class WaitWhileCheckMode {
        EveryFrame,
        EveryXSeconds,
        EveryXSecondsRealtime,
        EveryXFrames,
        EveryEndOfFrame,
        EveryFixedUpdate
    };
    MEMBER_ENUM_NAMES(WaitWhileCheckMode, EveryFrame, EveryXSeconds, EveryXSecondsRealtime,
                      EveryXFrames, EveryEndOfFrame, EveryFixedUpdate)

    float duration = 0;  // seconds
    WaitType waitType = WaitType::WaitForSeconds;
    int frames = 0;
    ConditionalData conditionalData;
    WaitWhileCheckMode waitWhileCheckMode = WaitWhileCheckMode::EveryFrame;
    bool allowParallelParsing = true;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = engine::EnumName(waitType);
        if (IsForSeconds()) properties.infoString = TextForm(duration) + " sec.";
        if (waitType == WaitType::WaitForXFrames)
            properties.infoString = TextForm(frames) + " frames";
        // The field permits and the property forbids, hence the negation.
        properties.blockOtherParsers = !allowParallelParsing;
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        switch (waitType) {
            case WaitType::WaitForSeconds:
            case WaitType::WaitForSecondsRealtime:
                // Time is taken off before the yield, so the frame in which the command starts
                // counts too. With a duration of 1 and frames of 0.25 seconds the timer goes 0.75,
                // 0.5, 0.25, 0 and progress 0.25, 0.5, 0.75, 1, with a yield after each step. A
                // duration of 0 or less never enters the loop, so the division by it is never by
                // zero.
                for (float timer = duration; timer > 0; co_await ParserYieldNull(context)) {
                    timer -= DeltaTime();
                    context.commandExecutionProgress = 1 - timer / duration;
                }
                break;
            case WaitType::WaitForNextFrame:
                co_await ParserYieldNull(context);
                break;
            case WaitType::WaitForXFrames:
                co_await WaitFrames(context);
                break;
            case WaitType::WaitForEndOfFrame:
                co_await ParserYieldWaitForEndOfFrame(context);
                break;
            case WaitType::WaitForFixedUpdate:
                co_await ParserYieldWaitForFixedUpdate(context);
                break;
            case WaitType::WaitUntil:
                co_await WaitUntil(context);
                break;
        }
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        // WaitUntil gets no such warning: there duration and frames only space out the checks, and
        // many check modes use neither.
        if (IsForSeconds() && duration <= 0)
            AddEditorWarning("duration should be > 0 seconds, or this Command will be skipped");
        if (waitType == WaitType::WaitForXFrames && frames <= 0)
            AddEditorWarning("frames should be > 0, or this Command will be skipped");
    }

private:
    bool IsForSeconds() const {
        return waitType == WaitType::WaitForSeconds || waitType == WaitType::WaitForSecondsRealtime;
    }
    // Only the two waits in seconds call this, so whatever isn't WaitForSeconds is the realtime
    // one.
    float DeltaTime() const {
        return waitType == WaitType::WaitForSeconds ? engine::Time::Delta()
                                                    : engine::Time::UnscaledDelta();
    }

    engine::Routine WaitFrames(CutsceneContext& context) {
        // With 3 frames, left goes 2, 1, 0 and progress 1/3, 2/3, 1, with three yields. With 0 or
        // fewer it returns without a yield.
        for (int left = frames; left > 0; co_await ParserYieldNull(context)) {
            --left;
            context.commandExecutionProgress =
                1 - static_cast<float>(left) / static_cast<float>(frames);
        }
    }

    engine::Routine WaitUntil(CutsceneContext& context) {
        using enum WaitWhileCheckMode;
        // Their time runs out once: from then on the conditions are looked at every frame.
        ParserYieldWaitForSeconds seconds(context, duration);
        ParserYieldWaitForSecondsRealtime realSeconds(context, duration);
        // These two modes wait once before the first look, so that the first look also comes at
        // their point of the frame. The other modes look at once and don't wait at all if the
        // conditions are already true.
        if (waitWhileCheckMode == EveryEndOfFrame) co_await ParserYieldWaitForEndOfFrame(context);
        if (waitWhileCheckMode == EveryFixedUpdate) co_await ParserYieldWaitForFixedUpdate(context);
        while (!conditionalData.Evaluate(context)) {
            // The test for frames > 0 further down is needed: WaitFrames would otherwise return
            // without a yield, and while the conditions stay false this loop would spin without
            // letting the frame end. Such a command falls through to the last branch and looks
            // every frame.
            if (waitWhileCheckMode == EveryXSeconds)
                co_await seconds;
            else if (waitWhileCheckMode == EveryXSecondsRealtime)
                co_await realSeconds;
            else if (waitWhileCheckMode == EveryXFrames && frames > 0)
                co_await WaitFrames(context);
            else if (waitWhileCheckMode == EveryEndOfFrame)
                co_await ParserYieldWaitForEndOfFrame(context);
            else if (waitWhileCheckMode == EveryFixedUpdate)
                co_await ParserYieldWaitForFixedUpdate(context);
            else
                co_await ParserYieldNull(context);
        }
    }
};
COMMAND_FIELDS(WaitCommand, controlFlowColor, duration, waitType, frames, conditionalData,
               waitWhileCheckMode, allowParallelParsing)

}  // namespace Plotwright
