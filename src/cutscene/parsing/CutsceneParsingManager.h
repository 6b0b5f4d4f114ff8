#pragma once

#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/parsing/CutsceneParser.h"

namespace Plotwright {

class CutsceneGraph;

// Knows all runs of command graphs, and so whether the player is in a cutscene.
class CutsceneParsingManager : public GameManagementBehaviour<CutsceneParsingManager> {
    ENGINE_CLASS(CutsceneParsingManager, engine::Component)

public:
    engine::Ref<CutsceneParser> mainParser;
    std::vector<engine::Ref<CutsceneParser>> parallelParsers;
    engine::Ref<CutsceneParser> exclusiveParser;  // its command holds all others
    bool overrideAsInCutscene = false;

    // --- Asking
    bool inCutscene() const { return mainParser || overrideAsInCutscene || exclusiveParser; }
    bool inCutsceneFirstFrame() const { return cutsceneFrameCount() == 0; }
    bool inMultiFrameCutscene() const { return inCutscene() && !inCutsceneFirstFrame(); }
    bool inCutsceneDuringLastFrame() const;
    int cutsceneFrameCount() const;  // since the start of the last cutscene

    // --- For parsers. A main run is refused while there is a cutscene.
    bool RegisterStartMainParser(CutsceneParser* p);
    void RegisterEndMainParser();
    void RegisterStartParallelParser(CutsceneParser* p);
    void RegisterEndParallelParser(CutsceneParser* p);

    // --- All at once
    std::vector<CutsceneParser*> GetAllRunningCutsceneParsers() const;
    std::vector<CutsceneParser*> GetParallelParsersRunningCutsceneGraph(
        const CutsceneGraph* graph) const;
    void PauseAllRunningCutsceneParsers(bool setPaused);
    void ForceStopAllRunningCutsceneParsers();

private:
    int m_cutsceneFirstFrame = -1;
    int m_cutsceneLastFrame = -1;
};

}  // namespace Plotwright
