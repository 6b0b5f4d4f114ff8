/*
 * Gives the engine's field macro the fields of CutsceneParams; explicitStartInCalls is not in the
 * list and is filled in by code.
 */
#include "cutscene/parsing/CutsceneParams.h"

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneTrigger.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(CutsceneParams, cutsceneGraph, page, pageEntryParams, disallowDefaultEntry,
              allowEntryDuringSceneTransition, allowParallelParsingDuringMainParsing,
              cutsceneTrigger, useExplicitStartCommand, explicitStartCommandIndex)

}  // namespace Plotwright
