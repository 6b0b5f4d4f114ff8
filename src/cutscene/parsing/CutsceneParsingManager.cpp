/*
 * Keeps the register of running parsers and tells from it whether a cutscene is on. Parsers report
 * the start and end of their runs: one may be the main one, the parallel ones are in a list. The
 * frames in which main runs begin and end are noted for the questions about cutscene frames.
 */
#include "cutscene/parsing/CutsceneParsingManager.h"

#include <algorithm>

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Time.h"

namespace Plotwright {
namespace {

int Frame() { return static_cast<int>(engine::Time::FrameCount()); }

// This is registered during static initialisation, so the manager is looked up inside the function
// and not beforehand.
const bool cutsceneState = engine::PlayScript::AddState(
    "cutscene", [] { return CutsceneParsingManager::Instance()->inCutscene() ? "true" : "false"; });

}  // namespace

ENGINE_FIELDS(CutsceneParsingManager, overrideAsInCutscene)

void CutsceneParsingManager::FrameStep() { HeldContext::ForgetLeftContexts(); }

// After a cutscene that ended in frame 120 this holds in frame 121 alone. Without the test for -1,
// frame 0 would count as following a cutscene.
bool CutsceneParsingManager::inCutsceneDuringLastFrame() const {
    return m_cutsceneLastFrame >= 0 && Frame() == m_cutsceneLastFrame + 1;
}

// Goes on counting after the run has ended: 5 in frame 105 for a start in frame 100. Before the
// first main run the start is -1, so the result is at least 1 and doesn't pass for a first frame.
int CutsceneParsingManager::cutsceneFrameCount() const { return Frame() - m_cutsceneFirstFrame; }

bool CutsceneParsingManager::RegisterStartMainParser(CutsceneParser* p) {
    // Besides a main run, the override or an exclusive parser also leads to a refusal.
    if (inCutscene()) return false;
    mainParser = p;
    m_cutsceneFirstFrame = Frame();
    return true;
}

void CutsceneParsingManager::RegisterEndMainParser() {
    mainParser = nullptr;
    m_cutsceneLastFrame = Frame();
}

void CutsceneParsingManager::RegisterStartParallelParser(CutsceneParser* p) {
    if (std::count(parallelParsers.begin(), parallelParsers.end(), p))
        engine::LogError(
            "Internal parsing error. Trying to start parallel parsing on a CutscenePaser that "
            "isn't marked as running, but CutsceneParsingManager still has it stored as running. "
            "This is a nonfatal error but may indicate a problem with this parallel parsing thread "
            "not being stopped correctly previously.",
            p);
    else
        parallelParsers.push_back(p);
}

void CutsceneParsingManager::RegisterEndParallelParser(CutsceneParser* p) {
    std::erase(parallelParsers, p);
}

// The result is a separate list, so callers can stop parsers while they go through it, although
// each stop removes an entry from parallelParsers.
std::vector<CutsceneParser*> CutsceneParsingManager::GetAllRunningCutsceneParsers() const {
    std::vector<CutsceneParser*> running;
    if (mainParser) running.push_back(mainParser);
    for (CutsceneParser* parser : parallelParsers)
        if (parser) running.push_back(parser);
    return running;
}

std::vector<CutsceneParser*> CutsceneParsingManager::GetParallelParsersRunningCutsceneGraph(
    const CutsceneGraph* graph) const {
    std::vector<CutsceneParser*> running;
    for (CutsceneParser* parser : parallelParsers)
        if (parser && parser->isRunning() && parser->curCutsceneContext->cutsceneGraph() == graph)
            running.push_back(parser);
    return running;
}

void CutsceneParsingManager::PauseAllRunningCutsceneParsers(bool setPaused) {
    for (CutsceneParser* parser : GetAllRunningCutsceneParsers()) parser->manualPause = setPaused;
}

void CutsceneParsingManager::ForceStopAllRunningCutsceneParsers() {
    for (CutsceneParser* parser : GetAllRunningCutsceneParsers()) parser->ForceStopParsing();
    // Cleared in any case, as a leftover value would keep inCutscene true.
    exclusiveParser = nullptr;
}

}  // namespace Plotwright
