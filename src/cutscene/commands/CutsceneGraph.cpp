/*
 * Answers how far the main run is with one command of this graph, by following the parsing manager
 * to its main parser and that parser's current context. Each link in that chain may be absent, and
 * then the answer is -1.
 */
#include "cutscene/commands/CutsceneGraph.h"

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(CutsceneGraph, cutsceneScheme)

float CutsceneGraph::GetCommandExecutionProgress_MainParsingThread(int commandIndex) const {
    constexpr float none = -1;
    // A negative index is turned away here because IndexOf also returns -1, for a command that
    // isn't in the scheme, and the two would count as equal below.
    if (!CutsceneParsingManager::HasInstance() || !cutsceneScheme || commandIndex < 0) return none;
    const CutsceneParser* parser = CutsceneParsingManager::Instance()->mainParser;
    if (!parser || !parser->curCutsceneContext) return none;
    const CutsceneContext& context = *parser->curCutsceneContext;
    bool isCurrent = context.cutsceneGraph() == this && parser->commandPointer &&
                     cutsceneScheme->IndexOf(parser->commandPointer) == commandIndex;
    return isCurrent ? context.commandExecutionProgress : none;
}

}  // namespace Plotwright
