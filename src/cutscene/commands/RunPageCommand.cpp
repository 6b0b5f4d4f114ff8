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

std::shared_ptr<CutsceneContext> NestedContext(const CutsceneContext& outer,
                                               CutsceneParams params) {
    if (!params.cutsceneGraph) {
        params.cutsceneGraph = outer.cutsceneParams.cutsceneGraph;
        params.cutsceneTrigger = nullptr;
        params.useExplicitStartCommand = false;
    }
    auto nested = std::make_shared<CutsceneContext>(outer.cutsceneParser, std::move(params),
                                                    outer.routineDepth + 1);
    nested->gameVariablesChanged = outer.gameVariablesChanged;
    return nested;
}

}  // namespace

ENGINE_FIELDS(RunPageCommand, cutsceneParams, pageName)

Command::Properties RunPageCommand::PropertyDefinition() const {
    return {"Run Page", "", CommandColorPresets::terminationColor};
}

void RunPageCommand::OnValidateData(const CutsceneScheme& scheme, int) {
    if (pageName.empty()) return;
    const std::vector<PageInfo> pages = scheme.pageInfo();
    auto named = std::ranges::find(pages, pageName, &PageInfo::pageName);
    if (named == pages.end())
        AddEditorError("there is no page \"" + pageName + "\"");
    else
        cutsceneParams.page = static_cast<int>(named - pages.begin());
}

engine::Routine RunPageCommand::RunCommand(CutsceneContext& context) {
    CutsceneParser& parser = *context.cutsceneParser;
    const int64_t startFrame = engine::Time::FrameCount();
    auto nested = NestedContext(context, cutsceneParams);
    if (nested->routineDepth > deepest) {
        AddRuntimeError(context,
                        "Cutscene parsing routine depth has exceeded 100. This probably indicates "
                        "an infinite loop, and execution will not be allowed to run deeper.");
    } else {
        parser.curCutsceneContext = nested;
        co_await ParsingRoutines::ParseGraph(nested);
        parser.curCutsceneContext = context.shared_from_this();
        parser.commandPointer = this;
        // A choice on the page may have put an end to the skipping.
        context.isSkipping = nested->isSkipping;
    }
    // Pages that call each other can't keep the frame from ending.
    if (engine::Time::FrameCount() == startFrame) co_await engine::NextFrame();
    context.commandFinished = true;
}

}  // namespace Plotwright
