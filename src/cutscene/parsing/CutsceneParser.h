#pragma once

#include <memory>
#include <vector>

#include "cutscene/parsing/CutsceneParams.h"
#include "engine/data/Enum.h"
#include "engine/kernel/Component.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {

class Command;
class CutsceneContext;
class GameVariableReference;

enum class ParsingMode { Inactive, Main, Parallel };
ENUM_NAMES(ParsingMode, Inactive, Main, Parallel)

// Runs one command graph at a time, over as many frames as it takes. The game has at most one main
// run, a cutscene that holds the player, and any number of parallel ones beside it.
class CutsceneParser : public engine::Component {
    ENGINE_CLASS(CutsceneParser, engine::Component)

public:
    // Runs the commands up to the first that takes time before it returns. Says false, and changes
    // nothing, while this parser runs or its object is inactive; for a main run also while there is
    // a cutscene.
    bool BeginParsing(const CutsceneParams& cutsceneParams, bool isMainParser);
    // Stops the run at once, also from within one of its commands.
    void ForceStopParsing();
    void StopParsingAfterCurrentCommand();

    bool isRunning() const { return m_parsingMode != ParsingMode::Inactive; }
    ParsingMode parsingMode() const { return m_parsingMode; }
    bool ParsingIsPaused() const;
    bool ParallelParsingShouldPause() const;  // this parallel run waits for the main one to end
    bool manualPause = false;                 // until the run ends

    engine::Ref<Command> commandPointer;                  // the current command
    std::shared_ptr<CutsceneContext> curCutsceneContext;  // none when idle
    // Another one for each run. Whoever has called out of a run looks here whether it is still on.
    int runNumber() const { return m_runNumber; }

    engine::Event<ParsingMode> parsingModeChanged;
    engine::Event<Command*> startedParsingCommand;
    // When a run has ended: the game variables that it set, if any; then whether it was the main
    // run. The parser can start again once all have heard of it.
    inline static engine::PerGame<engine::Event<const std::vector<GameVariableReference>&>>
        FinishedCutsceneChangedGameVars;
    engine::Event<bool> parsingFinished;

private:
    void DisableStep() override;
    void ParserFinished();
    void SetParsingMode(ParsingMode mode);

    ParsingMode m_parsingMode = ParsingMode::Inactive;
    engine::Routine m_parsingRoutine;
    int m_runNumber = 0;
};

}  // namespace Plotwright
