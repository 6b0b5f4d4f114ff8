/*
 * Carries out a command graph as a routine that can spread over many frames. ParseGraph finds the
 * first command and takes each one through a CurrentCommand: Start, then IsRunning once a frame,
 * then End, after which the context's nextCommand leads on. The context is shared with the
 * commands, which steer the loop by what they set in it. Commands and listeners may stop the run
 * at any call, so the run number is checked before the parser's state is used again.
 */
#include "cutscene/parsing/ParsingRoutines.h"

#include "core/managers/GameManager.h"
#include "core/settings/GlobalSettings.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/parsing/CutsceneTrigger.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Time.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {
namespace {

using engine::LogError;
using engine::NextFrame;

// Notices when a run's commands lead in a circle that would never let the frame end.
class LoopGuard {
public:
    // The run asks this after each command.
    bool IsExceeded() {
        constexpr int mostCommandsAFrame = 10'000;
        // The exchange stores the present frame and returns the one of the last call. In the frame
        // in which the guard was made, the 10,000th command still passes and the 10,001st is too
        // many. In a later frame the first command only resets the count to 0, so one more passes.
        if (std::exchange(m_frame, engine::Time::FrameCount()) != engine::Time::FrameCount())
            m_commands = 0;
        else
            ++m_commands;
        return m_commands > mostCommandsAFrame;
    }

private:
    int64_t m_frame = engine::Time::FrameCount();
    int m_commands = 0;
};

// The command at which the run begins. Null, with an error, when the run can't start.
Command* FindFirstCommand(const CutsceneContext& context) {
    const CutsceneParams& params = context.cutsceneParams;
    const CutsceneGraph* graph = params.cutsceneGraph;
    const CutsceneTrigger* trigger = params.cutsceneTrigger;
    const CutsceneParser* parser = context.cutsceneParser;
    // Each message brings its own punctuation. The null that this returns becomes the result of
    // the whole search.
    auto fail = [](const std::string& message, const engine::Object* about) {
        LogError("ParseGraph start failed" + message, about);
        return nullptr;
    };
    if (!graph) return fail(". cutsceneGraph is null", trigger);
    if (!graph->cutsceneScheme) return fail(": cutsceneScheme is null", graph);
    if (!parser) return fail(": cutsceneParser is null", trigger);
    if (!parser->isRunning())
        return fail(". cutsceneParser.parsingMode == Inactive. This is not valid.", parser);

    const auto& commands = graph->cutsceneScheme->Commands();
    if (params.useExplicitStartCommand) {
        const int index = params.explicitStartCommandIndex;
        const int count = static_cast<int>(commands.size());
        // With 12 commands, the indices 0 to 11 are taken. An index of 12, or the default of -1,
        // is reported, and the run begins at the entry after all.
        if (index >= 0 && index < count) return commands[static_cast<size_t>(index)];
        LogError(
            "ParseGraph initialization: context.useExplicitStartCommand is true, but "
            "explicitStartCommandIndex (" +
                std::to_string(index) + ") is out of range. cutceneScheme.Commands.Count: " +
                std::to_string(count) + "; The default entry command will be used instead.",
            trigger);
    }
    Command* entry = graph->cutsceneScheme->GetEntryCommand(context);
    // A missing entry gives only a warning. ParseGraph then skips its loop and ends the run in the
    // regular way.
    if (!entry)
        engine::LogWarning(
            "ParseGraph start failed: Failed to find Entry Command. PageEntryType: " +
                params.pageEntryParams.GetDisplayString(),
            trigger);
    return entry;
}

// A parallel run goes on one frame after its pause has ended.
engine::Routine PausedRoutine(CutsceneParser& parser) {
    do {
        while (parser.ParsingIsPaused()) co_await NextFrame();
        // A new pause may begin during this extra frame, for instance when another cutscene
        // follows at once, so the outer loop asks again.
        if (parser.parsingMode() == ParsingMode::Parallel) co_await NextFrame();
    } while (parser.ParsingIsPaused());
}

// A command's routine may go on after the command has finished, and even after the run: the
// context stays with it.
engine::Routine RunWithContext(engine::Routine routine,
                               [[maybe_unused]] std::shared_ptr<CutsceneContext> context) {
    co_await routine;
}

// A run's current command. What it calls may stop the run, or even start the parser anew.
class CurrentCommand {
public:
    CurrentCommand(Command& command, CutsceneContext& context)
        : m_command(command), m_context(context), m_parser(*context.cutsceneParser) {}

    void Start() {
        m_context.runCommandResult = CutsceneContext::RunCommandResult::None;
        // The follower is set before the command runs, so that the command can replace it to
        // branch. A disabled command keeps it and simply leads on.
        m_context.nextCommand = m_command.nextCommand;
        if (!m_command.commandEnabled) return;
        m_parser.startedParsingCommand.Raise(&m_command);
        if (m_context.isSkipping && RunIsOn())
            ParsingRoutines::Call(&Command::RunCommandWithSkip, m_command, m_context);
        // RunCommandWithSkip may have switched skipping off, and then the command starts normally.
        // If skipping is still on, m_isStarted stays false, so IsRunning and End do nothing for
        // this command.
        if (m_context.isSkipping || !RunIsOn()) return;

        m_isStarted = true;
        m_context.commandExecutionProgress = 0;
        m_context.commandFinished = false;
        ParsingRoutines::Call(&Command::OnCommandStart, m_command, m_context);
        if (!RunIsOn()) return;
        // From here the other parsers pause, until End or ForceStopParsing gives the claim back.
        if (m_command.properties().blockOtherParsers)
            CutsceneParsingManager::Instance()->exclusiveParser = &m_parser;
        StartRoutine();
    }

    bool IsRunning() {
        if (!m_isStarted || !RunIsOn()) return false;
        // A command without a routine is finished at once and costs no frame. One with a routine
        // is also finished when something sets commandFinished earlier, while the routine may
        // still go on.
        if (!m_routine || m_routine.IsOver()) {
            m_context.commandExecutionProgress = 1;
            m_context.commandFinished = true;
        }
        return !m_context.commandFinished;
    }

    // The player may skip a main run, from the frame after a command has started.
    void CheckForSkipInput() {
        if (m_parser.parsingMode() == ParsingMode::Main &&
            GlobalSettings::Instance()->gameSettings().allowYButtonSkip() &&
            InputWrapper::IsActionPressed(InputWrapperAction::RUR_UREZA_Y, true))
            m_context.isSkipping = true;
    }

    void End() {
        // Commands that were disabled or skipped get no OnCommandEnd, as they had no
        // OnCommandStart either.
        if (!m_isStarted || !RunIsOn()) return;
        auto& exclusiveParser = CutsceneParsingManager::Instance()->exclusiveParser;
        // Given back before OnCommandEnd, and only if the claim is this parser's own.
        if (exclusiveParser == &m_parser) exclusiveParser = nullptr;
        ParsingRoutines::Call(&Command::OnCommandEnd, m_command, m_context);
    }

    bool RunIsOn() const { return m_parser.runNumber() == m_runNumber; }

private:
    void StartRoutine() {
        try {
            m_routine = m_command.RunCommand(m_context);
            if (m_routine)
                m_parser.StartRoutine(RunWithContext(m_routine, m_context.shared_from_this()));
        } catch (...) {
            // If RunCommand throws, m_routine stays empty, so IsRunning takes the command as
            // finished and the run goes on with the next one.
            engine::LogCurrentException(m_context.cutsceneGraph());
        }
    }

    Command& m_command;
    CutsceneContext& m_context;
    CutsceneParser& m_parser;
    // Read from m_parser, which must therefore be declared before it.
    const int m_runNumber = m_parser.runNumber();
    bool m_isStarted = false;
    engine::Routine m_routine;
};

}  // namespace

void ParsingRoutines::Call(void (Command::*step)(CutsceneContext&), Command& command,
                           CutsceneContext& context) {
    // An exception from a command's step is logged and goes no further, so the caller carries on
    // as if the step had returned.
    try {
        (command.*step)(context);
    } catch (...) {
        engine::LogCurrentException(context.cutsceneGraph());
    }
}

engine::Routine ParsingRoutines::ParseGraph(std::shared_ptr<CutsceneContext> run) {
    // The routine owns `run`, so this reference stays valid even after the parser has let go of
    // its context.
    CutsceneContext& context = *run;
    if (Command* first = FindFirstCommand(context)) {
        CutsceneParser& parser = *context.cutsceneParser;
        context.cutsceneScheme = first->cutsceneScheme;
        parser.commandPointer = first;
        context.ResetRunResultVariables();
        // The run already counts as running while it waits here, so its parser refuses another
        // start.
        while (!context.cutsceneParams.allowEntryDuringSceneTransition &&
               GameManager::Instance()->inSceneLoadProcess())
            co_await NextFrame();

        // StopParsingAfterCurrentCommand may also be called between two commands.
        auto shouldStop = [&] {
            return context.runCommandResult == CutsceneContext::RunCommandResult::StopParsing;
        };
        LoopGuard guard;
        while (parser.commandPointer) {
            if (parser.ParsingIsPaused()) co_await PausedRoutine(parser);
            // This must come before Start, which resets runCommandResult and would lose a stop
            // that was asked for during a pause.
            if (shouldStop()) co_return parser.ForceStopParsing();
            CurrentCommand command(*parser.commandPointer, context);
            command.Start();
            while (command.IsRunning()) {
                co_await NextFrame();
                command.CheckForSkipInput();
            }
            command.End();
            // The run has already been ended by whoever stopped it, and the parser may be on a new
            // one. Going on would overwrite the new run's commandPointer or finish it too early.
            if (!command.RunIsOn()) co_return;
            // commandPointer still names the command that has just ended, so ForceStopParsing
            // calls its OnForceStop as well. That call also ends the run, which is why the
            // finishing action below is passed over.
            if (shouldStop()) co_return parser.ForceStopParsing();
            parser.commandPointer = context.nextCommand;

            if (!guard.IsExceeded()) continue;
            if (!context.isSkipping) {
                LogError(
                    "ParseGraph: Parsing was halted to prevent an infinite loop; "
                    "cutsceneParser.gameObject.name: " +
                        parser.Name(),
                    &parser);
                break;
            }
            // A command that was skipped may be the one that ends the loop.
            context.isSkipping = false;
            // The new frame resets the guard's count. If the loop then fills a frame again without
            // skipping, the run is halted above.
            co_await NextFrame();
        }
    }
    // Reached when there was no first command, when the last one had no follower, or when the
    // guard broke off the loop. It leads to ParserFinished.
    if (context.ParserFinishedAction) context.ParserFinishedAction();
}

}  // namespace Plotwright
