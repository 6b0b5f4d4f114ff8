/*
 * Begins, stops and ends the runs of a command graph. BeginParsing registers the run with
 * CutsceneParsingManager, makes its context and starts the ParseGraph routine. A run ends in
 * ParserFinished, whether the routine got to its end or ForceStopParsing cut it short. m_runNumber
 * changes at the start and at the end of a run, so code that has called commands or listeners can
 * compare it with a saved number before it goes on.
 */
#include "cutscene/parsing/CutsceneParser.h"

#include "core/managers/GameManager.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/parsing/CutsceneTrigger.h"
#include "cutscene/parsing/ParsingRoutines.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(CutsceneParser, manualPause)

bool CutsceneParser::BeginParsing(const CutsceneParams& cutsceneParams, bool isMainParser) {
    // ParserFinished sets the mode to Inactive before it raises its last events and clears the
    // handle after them. While the handle is set, a listener of those events therefore can't begin
    // a run from inside them.
    if (isRunning() || m_parsingRoutine) return false;
    if (!Owner()->IsActive()) {
        engine::LogError("Cannot start CutsceneParser. gameObject " + Name() + " is inactive",
                         this);
        return false;
    }
    auto* manager = CutsceneParsingManager::Instance();
    // A refusal has to come before the context, the number and the mode are touched, so that it
    // leaves no trace.
    if (isMainParser && !manager->RegisterStartMainParser(this)) return false;
    if (!isMainParser) manager->RegisterStartParallelParser(this);

    auto context = std::make_shared<CutsceneContext>(this, cutsceneParams);
    context->ParserFinishedAction = [this] { ParserFinished(); };
    curCutsceneContext = context;
    manualPause = false;
    // The first run has number 1, its end makes it 2 and the next run has 3, so a saved 1 doesn't
    // match again.
    const int run = ++m_runNumber;
    ++*runsBegun;
    SetParsingMode(isMainParser ? ParsingMode::Main : ParsingMode::Parallel);
    if (m_runNumber != run) return true;  // a listener has stopped the run

    // The run may end before StartRoutine returns and then clears m_parsingRoutine, so the call has
    // a handle of its own.
    engine::Routine routine = m_parsingRoutine = ParsingRoutines::ParseGraph(context);
    StartRoutine(routine);
    return true;
}

void CutsceneParser::SetParsingMode(ParsingMode mode) {
    m_parsingMode = mode;
    parsingModeChanged.Raise(mode);
}

void CutsceneParser::StopParsingAfterCurrentCommand() {
    if (isRunning() && curCutsceneContext)
        curCutsceneContext->runCommandResult = CutsceneContext::RunCommandResult::StopParsing;
}

void CutsceneParser::ForceStopParsing() {
    StopAllRoutines();
    if (!isRunning()) return;
    const int run = m_runNumber;
    // The pointer is emptied before the command is told. If OnForceStop calls ForceStopParsing
    // again, that inner call finds no command, ends the run and changes the number, and the outer
    // call returns below.
    if (engine::Ref<Command> stopped = std::exchange(commandPointer, nullptr))
        ParsingRoutines::Call(&Command::OnForceStop, *stopped, *curCutsceneContext);
    if (m_runNumber != run) return;
    // A claim left standing would keep all other parsers paused.
    if (CutsceneParsingManager::HasInstance() &&
        CutsceneParsingManager::Instance()->exclusiveParser == this)
        CutsceneParsingManager::Instance()->exclusiveParser = nullptr;
    ParserFinished();
}

void CutsceneParser::ParserFinished() {
    if (!isRunning()) return;
    ++m_runNumber;
    const bool wasMain = m_parsingMode == ParsingMode::Main;
    if (CutsceneParsingManager::HasInstance()) {
        if (wasMain)
            CutsceneParsingManager::Instance()->RegisterEndMainParser();
        else
            CutsceneParsingManager::Instance()->RegisterEndParallelParser(this);
    }
    // Copied now because the context is let go before the event that reports these variables.
    std::vector<GameVariableReference> changed;
    for (auto& [variable, frame] : *curCutsceneContext->gameVariablesChanged)
        changed.push_back(variable);
    curCutsceneContext = nullptr;
    SetParsingMode(ParsingMode::Inactive);
    if (!changed.empty()) FinishedCutsceneChangedGameVars->Raise(changed);
    parsingFinished.Raise(wasMain);
    m_parsingRoutine = nullptr;
    manualPause = false;
}

void CutsceneParser::DisableStep() {
    if (isRunning() && !GameManager::IsQuitting()) ForceStopParsing();
}

bool CutsceneParser::ParsingIsPaused() const {
    if (manualPause || GameManager::Instance()->IsPaused()) return true;
    const CutsceneParser* exclusive = CutsceneParsingManager::Instance()->exclusiveParser;
    return (exclusive && exclusive != this) || ParallelParsingShouldPause();
}

bool CutsceneParser::ParallelParsingShouldPause() const {
    // The mode is tested first, since an inactive parser has no context to look into.
    return m_parsingMode == ParsingMode::Parallel &&
           !curCutsceneContext->cutsceneParams.allowParallelParsingDuringMainParsing &&
           CutsceneParsingManager::Instance()->mainParser;
}

}  // namespace Plotwright
