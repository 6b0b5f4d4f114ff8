#pragma once

#include "cutscene/commands/CutsceneScheme.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

// Gives a scene object its command graph: one that stands right here in the scene file, which a
// copy of the object gets for itself, or one with a file of its own.
class CutsceneGraph : public engine::Component {
    ENGINE_CLASS(CutsceneGraph, engine::Component)

public:
    engine::Ref<CutsceneScheme> cutsceneScheme;

    // From 0 to 1 while the main run is at this command of the graph, else -1.
    float GetCommandExecutionProgress_MainParsingThread(int commandIndex) const;
};

}  // namespace Plotwright
