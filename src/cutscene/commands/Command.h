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

namespace engine {
class Type;
}

namespace Plotwright {

class Command;
class CutsceneContext;
class CutsceneScheme;

using CommandMap = std::map<const Command*, Command*>;

// One step of a command graph. Each kind is a class in a source file of its own, which is its
// fields and one function:
//
//     // Shakes the screen.
//     class ShakeScreenCommand : public Command {
//         ENGINE_CLASS(ShakeScreenCommand, Command)
//
//     public:
//         float duration = 1;  // seconds
//         int power = 5;
//
//         engine::Routine RunCommand(CutsceneContext& context) override {
//             for (float left = duration; left > 0; left -= engine::Time::Delta()) {
//                 ...
//                 co_await ParserYieldNull(context);
//             }
//         }
//     };
//     COMMAND_FIELDS(ShakeScreenCommand, screenEffectsColor, duration, power)
//
// Graphs then say {"ShakeScreen": {"power": 9}}, or {"ShakeScreen": 2} for the first field alone;
// GraphReader.h tells more. The comments in front of the class and at its fields are what authors
// read in docs/commands.md, which the tests keep up to date. WaitCommand.cpp is a good one to copy.
//
// Commands are shared content: what belongs to one run of a graph is kept in the routine or in the
// context, never in the command. A mistake in the content is reported with AddRuntimeError, and the
// command finishes all the same.
class Command : public engine::Object {
    ENGINE_CLASS(Command, void)

public:
    CutsceneScheme* cutsceneScheme = nullptr;  // the graph that the command is part of
    bool commandEnabled = true;                // a disabled command only leads to nextCommand
    engine::Ref<Command> nextCommand;          // null ends the run
    int page = 0;                              // index of its page in the graph
    std::string place;                         // where it is written, with its line; for messages

    // --- What a command overrides

    // A command that acts at once does so here. One that branches sets context.nextCommand.
    virtual void OnCommandStart(CutsceneContext&) {}
    // One that takes time has a routine, at whose end the run goes on. It may let the run go on
    // earlier, with context.commandFinished. Its waits are those of ParserWaits.h, which stand
    // still while the parser is paused.
    virtual engine::Routine RunCommand(CutsceneContext&) { return nullptr; }
    virtual void OnCommandEnd(CutsceneContext&) {}
    // Called in place of all these while the player skips the run. A command that leaves a lasting
    // state brings it about here; one that can't be skipped clears context.isSkipping, and is then
    // run as usual.
    virtual void RunCommandWithSkip(CutsceneContext&) {}
    // Called when the run is stopped at this command. A paused run may not have started it yet.
    virtual void OnForceStop(CutsceneContext&) {}
    // A game that is saved while it runs goes on behind it: it is what saved the game.
    virtual bool IsOverWhenLoaded() const { return false; }

    // How it shows itself, in messages and to tools. Asked once, for what differs from the
    // defaults.
    struct Properties {
        std::string commandName;  // by default the class's: "Shake Screen"
        std::string infoString;
        engine::Color displayColor;      // by default the one in COMMAND_FIELDS
        bool blockOtherParsers = false;  // all other runs stand still while it runs
    };
    virtual void PropertyDefinition(Properties&) const {}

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
    // Names the parser, the graph, the command and its place. The line is about `overrideContext`,
    // or else the graph.
    void LogRuntimeMessage(const CutsceneContext& context, std::string_view message,
                           DebugLogType type, bool onlyLogOnce,
                           const engine::Object* overrideContext = nullptr) const;
    // For code that serves a command: reports through the context's current one, if there is any.
    static void TryAddRuntimeError(const CutsceneContext* context, std::string_view message,
                                   bool onlyLogOnce = false);
    static void TryAddRuntimeWarning(const CutsceneContext* context, std::string_view message,
                                     bool onlyLogOnce = false);

    // An empty message reports nothing.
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
    // Points each link whose command the map knows at the command that the map gives for it.
    void ReplaceReferencedCommands(const CommandMap& replaceCommands);
    // As a graph has it: an object of fields, a list of their values, or the first one's value.
    void ReadFrom(const engine::Json& from, engine::References& references);
    static std::string_view ShortNameOf(const engine::Class& commandClass);  // "ShakeScreen"
    // The colour of a class and of those that derive from it.
    static bool SetDisplayColor(const engine::Class& commandClass, engine::Color color);

protected:
    Command() = default;  // graphs have only its kinds

    // For a command that is mostly about one record: its ReadFrom calls this. Graphs then write the
    // record's fields among the command's own, or whatever else the record is read from.
    void ReadWithRecord(const engine::Json& from, const engine::Type& type, void* record,
                        engine::References& references);

private:
    mutable std::optional<Properties> m_properties;
};

// Lists a command's fields, as ENGINE_FIELDS does, behind the colour of its category, which is one
// of CommandColorPresets.h.
#define COMMAND_FIELDS(CommandClass, color, ...)                        \
    ENGINE_FIELDS(CommandClass, __VA_ARGS__)                            \
    [[maybe_unused]] static const bool colorOf##CommandClass =          \
        Plotwright::Command::SetDisplayColor(CommandClass::ClassInfo(), \
                                             Plotwright::CommandColorPresets::color);

}  // namespace Plotwright
