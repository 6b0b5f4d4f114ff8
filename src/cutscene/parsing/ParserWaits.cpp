#include "cutscene/parsing/ParserWaits.h"

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/kernel/Time.h"

namespace Plotwright {
namespace {

bool IsPaused(const CutsceneContext& context) {
    const CutsceneParser* parser = context.cutsceneParser;
    return parser && parser->ParsingIsPaused();
}

// Whether there was time left.
bool CountDown(float& seconds, float passed) {
    if (seconds <= 0) return false;
    seconds -= passed;
    return true;
}

}  // namespace

bool ParserYieldInstruction::IsOver() { return !IsPaused(m_context) && !KeepWaitingUpdate(); }

bool ParserYieldWaitForSeconds::KeepWaitingUpdate() {
    return CountDown(m_seconds, engine::Time::Delta());
}

bool ParserYieldWaitForSecondsRealtime::KeepWaitingUpdate() {
    return CountDown(m_seconds, engine::Time::UnscaledDelta());
}

engine::Routine ParserYieldWaitForEndOfFrame(const CutsceneContext& context) {
    do co_await engine::EndOfFrame();
    while (IsPaused(context));
}

engine::Routine ParserYieldWaitForFixedUpdate(const CutsceneContext& context) {
    do co_await engine::NextFixedStep();
    while (IsPaused(context));
}

}  // namespace Plotwright
