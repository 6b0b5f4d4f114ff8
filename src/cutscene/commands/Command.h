#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "cutscene/commands/CommandColorPresets.h"
#include "engine/data/Enum.h"
#include "engine/kernel/Object.h"
#include "engine/kernel/Routine.h"

namespace Plotwright {

class Command;
class CutsceneContext;
class CutsceneScheme;

using CommandMap = std::map<const Command*, Command*>;

// One step of a command graph. Each kind is a class in a source file of its own;
// DebugLogCommand.cpp and WaitCommand.cpp are good ones to copy. Authored graphs name the class and
// its fields, see GraphReader.h.
//
// Commands are shared content: what belongs to one run of a graph is kept in the routine or in the
// context, never in the command. A mistake in the content is reported with AddRuntimeError, and the
// command finishes all the same.
class Command : public engine::Object {
    ENGINE_CLASS(Command, void)

public:
    CutsceneScheme* cutsceneScheme = nullptr;  // that it belongs to
    bool commandEnabled = true;                // a disabled one only leads to nextCommand
    engine::Ref<Command> nextCommand;          // none ends the run
    int page = 0;                              // of the scheme

    // --- What a command overrides

    // How it shows itself. Asked once.
    struct Properties {
        std::string commandName = "Undefined";
        std::string infoString = "No info available";
        engine::Color displayColor = CommandColorPresets::defaultColor;
        bool blockOtherParsers = false;  // all other runs stand still while it runs
    };
    virtual Properties PropertyDefinition() const { return {}; }

    // A command that acts at once does so here. One that branches sets context.nextCommand.
    virtual void OnCommandStart(CutsceneContext&) {}
    // One that takes time has a routine, which sets context.commandFinished when the run may go on.
    // Its waits are those of ParserWaits.h, which stand still while the parser is paused.
    virtual engine::Routine RunCommand(CutsceneContext& context);
    virtual void OnCommandEnd(CutsceneContext&) {}
    // In place of all these while the player skips the run. One that leaves a lasting state brings
    // it about here; one that can't be skipped clears context.isSkipping and is then run as usual.
    virtual void RunCommandWithSkip(CutsceneContext&) {}
    // The run is stopped while this command is the current one, which it already is while a paused
    // run has yet to start it.
    virtual void OnForceStop(CutsceneContext&) {}

    // Looks for mistakes in authored content, once its graph has been read: AddEditorError and
    // AddEditorWarning report them with file and line.
    virtual void OnValidateData(const CutsceneScheme&, int /*commandIndex*/) {}

    // --- Messages

    enum class DebugLogType { Log, LogWarning, LogError };
    MEMBER_ENUM_NAMES(DebugLogType, Log, LogWarning, LogError)

    void AddRuntimeError(const CutsceneContext& context, std::string_view message,
                         bool onlyLogOnce = false) const {
        LogRuntimeMessage(context, message, DebugLogType::LogError, onlyLogOnce);
    }
    void AddRuntimeWarning(const CutsceneContext& context, std::string_view message,
                           bool onlyLogOnce = false) const {
        LogRuntimeMessage(context, message, DebugLogType::LogWarning, onlyLogOnce);
    }
    void AddRuntimeDebugLog(const CutsceneContext& context, std::string_view message,
                            bool onlyLogOnce = false) const {
        LogRuntimeMessage(context, message, DebugLogType::Log, onlyLogOnce);
    }
    // Names the parser, the graph and the command. The line is about `overrideContext`, or else the
    // graph.
    void LogRuntimeMessage(const CutsceneContext& context, std::string_view message,
                           DebugLogType type, bool onlyLogOnce,
                           const engine::Object* overrideContext = nullptr) const;
    // For code that serves a command: reports through the context's current one, if there is any.
    static void TryAddRuntimeError(const CutsceneContext* context, std::string_view message,
                                   bool onlyLogOnce = false);
    static void TryAddRuntimeWarning(const CutsceneContext* context, std::string_view message,
                                     bool onlyLogOnce = false);

    void AddEditorError(std::string message);
    void AddEditorWarning(std::string message);
    struct LogData {
        std::vector<std::string> warningMessages, errorMessages;
    };
    LogData editorLogData;

    // --- For everyone

    const Properties& properties() const;
    const std::string& Name() const override { return properties().commandName; }
    std::string ToString() const { return GetString(false); }  // "Wait, 2 sec."
    std::string GetString(bool includeBrackets) const;
    // Every link to a command that the map knows leads to the one it gives.
    void ReplaceReferencedCommands(const CommandMap& replaceCommands);

private:
    mutable std::optional<Properties> m_properties;
};

}  // namespace Plotwright
