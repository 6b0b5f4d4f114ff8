#include "cutscene/commands/RunPageCommand.h"

#include <algorithm>

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/CutsceneTrigger.h"
#include "cutscene/parsing/ParsingRoutines.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"

namespace Plotwright {
namespace {

constexpr int deepest = 100;

// The page's index; -1 when the graph has no page of that name.
int PageNamed(const std::string& name, const CutsceneScheme& scheme) {
    const std::vector<PageInfo> pages = scheme.pageInfo();
    auto named = std::ranges::find(pages, name, &PageInfo::pageName);
    return named == pages.end() ? -1 : static_cast<int>(named - pages.begin());
}

// A run that begins within a called page does so only once, when it comes to that call.
void TakeUpWhereItWas(const Command& caller, CutsceneParams& outer, CutsceneParams& called) {
    std::vector<int> places = std::exchange(outer.explicitStartInCalls, {});
    if (places.empty() ||
        caller.cutsceneScheme->IndexOf(&caller) != outer.explicitStartCommandIndex)
        return;
    called.useExplicitStartCommand = true;
    called.explicitStartCommandIndex = places.front();
    called.explicitStartInCalls.assign(places.begin() + 1, places.end());
}

}  // namespace

COMMAND_FIELDS(RunPageCommand, terminationColor, pageName, cutsceneParams)

void RunPageCommand::ReadFrom(const engine::Json& from, engine::References& references) {
    Command::ReadFrom(from, references);
    m_isOfThisGraph = !from["cutsceneParams"]["cutsceneGraph"];
}

void RunPageCommand::OnValidateData(const CutsceneScheme& scheme, int) {
    if (!pageName.empty() && m_isOfThisGraph && PageNamed(pageName, scheme) < 0)
        AddEditorError("there is no page \"" + pageName + "\"");
}

// Of the run inside this run. None, with an error, when the graph lacks the page.
std::optional<CutsceneParams> RunPageCommand::NestedParams(const CutsceneContext& outer) const {
    CutsceneParams params = cutsceneParams;
    if (!params.cutsceneGraph) {
        params.cutsceneGraph = outer.cutsceneParams.cutsceneGraph;
        params.cutsceneTrigger = nullptr;
        params.useExplicitStartCommand = false;
    }
    if (const CutsceneScheme* scheme = params.cutsceneGraph->cutsceneScheme;
        scheme && !pageName.empty()) {
        params.page = PageNamed(pageName, *scheme);
        if (params.page < 0) {
            AddRuntimeError(outer, "there is no page \"" + pageName + "\"");
            return {};
        }
    }
    return params;
}

engine::Routine RunPageCommand::RunCommand(CutsceneContext& context) {
    if (std::optional<CutsceneParams> params = NestedParams(context))
        co_await RunNested(*this, context, std::move(*params));
}

engine::Routine RunPageCommand::RunNested(Command& caller, CutsceneContext& context,
                                          CutsceneParams params) {
    if (context.routineDepth() == deepest) {
        caller.AddRuntimeError(
            context,
            "Cutscene parsing routine depth has exceeded 100. This probably indicates an infinite "
            "loop, and execution will not be allowed to run deeper.");
        co_return co_await engine::NextFrame();
    }
    TakeUpWhereItWas(caller, context.cutsceneParams, params);
    CutsceneParser& parser = *context.cutsceneParser;
    const int64_t startFrame = engine::Time::FrameCount();
    auto nested = std::make_shared<CutsceneContext>(context.cutsceneParser, std::move(params));
    nested->callers = context.callers;
    nested->callers.push_back(&caller);
    nested->gameVariablesChanged = context.gameVariablesChanged;
    parser.curCutsceneContext = nested;
    co_await ParsingRoutines::ParseGraph(nested);
    // Pages that call each other can't keep the frame from ending.
    if (engine::Time::FrameCount() == startFrame) co_await engine::NextFrame();
    using Result = CutsceneContext::RunCommandResult;
    if (nested->runCommandResult == Result::StopParsing)  // somebody asked for it in that frame
        context.runCommandResult = Result::StopParsing;
    parser.curCutsceneContext = context.shared_from_this();
    parser.commandPointer = &caller;
    // A command on the page may have ended the skipping.
    context.isSkipping = nested->isSkipping;
}

}  // namespace Plotwright
