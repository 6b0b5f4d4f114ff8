#pragma once

#include <vector>

#include "cutscene/commands/PageEntryParams.h"
#include "engine/kernel/Object.h"

namespace Plotwright {

class CutsceneGraph;
class CutsceneTrigger;

// How a run of a command graph starts.
class CutsceneParams {
    ENGINE_RECORD(CutsceneParams)

    engine::Ref<CutsceneGraph> cutsceneGraph;
    int page = 0;
    PageEntryParams pageEntryParams;
    bool disallowDefaultEntry = false;  // no entry but a matching one will do
    bool allowEntryDuringSceneTransition =
        false;  // the run doesn't wait for a scene that is loading
    bool allowParallelParsingDuringMainParsing = false;
    engine::Ref<CutsceneTrigger> cutsceneTrigger;  // null unless a trigger started the run

    // The run may start at any command, by its position in the graph's list, instead of at an
    // entry.
    bool useExplicitStartCommand = false;
    int explicitStartCommandIndex = -1;
    // If that command calls a page, the place of the command to begin at there, and so on inwards.
    std::vector<int> explicitStartInCalls;
};

}  // namespace Plotwright
