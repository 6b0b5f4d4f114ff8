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
    // Starts a run. When this returns, all commands up to the first that takes time have run. It
    // returns false, and changes nothing, while this parser runs or its object is inactive, and a
    // main run is also refused while there is a cutscene.
    bool BeginParsing(const CutsceneParams& cutsceneParams, bool isMainParser);
    // Stops the run at once. A command of the run may call this too.
    void ForceStopParsing();
    void StopParsingAfterCurrentCommand();

    bool isRunning() const { return m_parsingMode != ParsingMode::Inactive; }
    ParsingMode parsingMode() const { return m_parsingMode; }
    bool ParsingIsPaused() const;
    bool ParallelParsingShouldPause() const;  // a parallel run waits for the main one to end
    bool manualPause = false;                 // set by anyone, cleared when the run ends

    engine::Ref<Command> commandPointer;                  // the current command, if any
    std::shared_ptr<CutsceneContext> curCutsceneContext;  // null while no graph runs
    // Each run has another number. A run that has called other code sees by it whether it was
    // stopped meanwhile.
    int runNumber() const { return m_runNumber; }
    // How many runs have begun in this game. While it stays the same, no command has done anything
    // but those that were running already.
    inline static engine::PerGame<int> runsBegun;

    engine::Event<ParsingMode> parsingModeChanged;
    engine::Event<Command*> startedParsingCommand;
    // Both are raised when a run has ended: the first with the game variables that it has set, if
    // there are any, the second with whether it was the main run. A new run can start afterwards.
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
