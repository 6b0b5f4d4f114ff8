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
    engine::Ref<CutsceneParser> exclusiveParser;  // while it is set, all other parsers stand still
    bool overrideAsInCutscene = false;

    // --- Asking
    bool inCutscene() const { return mainParser || overrideAsInCutscene || exclusiveParser; }
    bool inCutsceneFirstFrame() const { return cutsceneFrameCount() == 0; }
    bool inMultiFrameCutscene() const { return inCutscene() && !inCutsceneFirstFrame(); }
    bool inCutsceneDuringLastFrame() const;
    int cutsceneFrameCount() const;  // frames since the last cutscene began

    // --- Parsers report their runs here. A second main run is refused.
    bool RegisterStartMainParser(CutsceneParser* p);
    void RegisterEndMainParser();
    void RegisterStartParallelParser(CutsceneParser* p);
    void RegisterEndParallelParser(CutsceneParser* p);

    // --- All runs at once
    std::vector<CutsceneParser*> GetAllRunningCutsceneParsers() const;
    std::vector<CutsceneParser*> GetParallelParsersRunningCutsceneGraph(
        const CutsceneGraph* graph) const;
    void PauseAllRunningCutsceneParsers(bool setPaused);
    void ForceStopAllRunningCutsceneParsers();

private:
    void FrameStep() override;

    int m_cutsceneFirstFrame = -1;
    int m_cutsceneLastFrame = -1;
};

}  // namespace Plotwright
