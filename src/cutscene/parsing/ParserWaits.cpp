/*
 * Implements the waits that stand still while their parser is paused. Each holds the run's context
 * through a HeldContext; when that was the last holder, the context moves to leftContexts and
 * lives until CutsceneParsingManager next calls ForgetLeftContexts.
 */
#include "cutscene/parsing/ParserWaits.h"

#include <vector>

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/kernel/PerGame.h"
#include "engine/kernel/Time.h"

namespace Plotwright {
namespace {

// Contexts that nobody but a wait still held. Whoever waited goes on with them in this frame.
engine::PerGame<std::vector<std::shared_ptr<const CutsceneContext>>> leftContexts;

// Returns whether there was time left.
bool CountDown(float& seconds, float passed) {
    // Tested before subtracting: 0.5 seconds at 0.3 a frame go to 0.2, then to -0.1, and only the
    // third call returns false.
    if (seconds <= 0) return false;
    seconds -= passed;
    return true;
}

engine::Routine WaitForEndOfFrame(HeldContext context) {
    // Waits once before it asks, and again for each frame whose end finds the parser paused.
    do co_await engine::EndOfFrame();
    while (context.IsPaused());
}

engine::Routine WaitForFixedUpdate(HeldContext context) {
    do co_await engine::NextFixedStep();
    while (context.IsPaused());
}

}  // namespace

HeldContext::HeldContext(const CutsceneContext& context) : m_context(context.shared_from_this()) {}

HeldContext::~HeldContext() {
    // A count of 1 means that this is the last holder. An object that was moved from has a count
    // of 0 and leaves nothing behind.
    if (m_context.use_count() == 1) leftContexts->push_back(std::move(m_context));
}

void HeldContext::ForgetLeftContexts() { leftContexts->clear(); }

bool HeldContext::IsPaused() const {
    const CutsceneParser* parser = m_context->cutsceneParser;
    // Without a parser nothing counts as paused, so the wait can still end.
    return parser && parser->ParsingIsPaused();
}

bool ParserYieldWaitForSeconds::KeepWaitingUpdate() {
    return CountDown(m_seconds, engine::Time::Delta());
}

bool ParserYieldWaitForSecondsRealtime::KeepWaitingUpdate() {
    return CountDown(m_seconds, engine::Time::UnscaledDelta());
}

engine::Routine ParserYieldWaitForEndOfFrame(const CutsceneContext& context) {
    return WaitForEndOfFrame(HeldContext(context));
}

engine::Routine ParserYieldWaitForFixedUpdate(const CutsceneContext& context) {
    return WaitForFixedUpdate(HeldContext(context));
}

}  // namespace Plotwright
