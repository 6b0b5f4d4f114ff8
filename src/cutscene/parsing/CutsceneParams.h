#pragma once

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
    bool disallowDefaultEntry = false;             // only an entry that matches will do
    bool allowEntryDuringSceneTransition = false;  // doesn't wait for a scene that is loading
    bool allowParallelParsingDuringMainParsing = false;
    engine::Ref<CutsceneTrigger> cutsceneTrigger;  // what started the run, if it was one

    // Starts at a command of the graph, by its position in the list, instead of at an entry.
    bool useExplicitStartCommand = false;
    int explicitStartCommandIndex = -1;
};

}  // namespace Plotwright
