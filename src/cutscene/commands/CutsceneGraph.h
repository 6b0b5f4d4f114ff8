#pragma once

#include "cutscene/commands/CutsceneScheme.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

// Gives a scene object its command graph: one that stands right here in the scene file, or one with
// a file of its own. Copies of the object share it, unless it names something inside the object:
// whoever changes a scheme while the game runs changes a Clone() of it.
class CutsceneGraph : public engine::Component {
    ENGINE_CLASS(CutsceneGraph, engine::Component)

public:
    engine::Ref<CutsceneScheme> cutsceneScheme;

    // How far the main run is with this command, from 0 to 1; -1 when it is elsewhere.
    float GetCommandExecutionProgress_MainParsingThread(int commandIndex) const;
};

}  // namespace Plotwright
