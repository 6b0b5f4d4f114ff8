#include "cutscene/commands/Command.h"

#include <algorithm>
#include <set>

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {
namespace {

engine::PerGame<std::set<std::string>> trackedMessages;  // logged once, not to be repeated

std::string NameOf(const engine::Object* object) { return object ? object->Name() : ""; }

void AddNew(std::vector<std::string>& messages, std::string message) {
    if (!std::ranges::count(messages, message)) messages.push_back(std::move(message));
}

}  // namespace

ENGINE_FIELDS(Command, commandEnabled, nextCommand, page)

engine::Routine Command::RunCommand(CutsceneContext& context) {
    context.commandExecutionProgress = 1;
    context.commandFinished = true;
    return nullptr;
}

const Command::Properties& Command::properties() const {
    if (!m_properties) m_properties = PropertyDefinition();
    return *m_properties;
}

std::string Command::GetString(bool includeBrackets) const {
    const auto& [name, info, color, blocks] = properties();
    if (includeBrackets) return "{ " + name + ", " + info + "}";
    return name + (name.empty() || info.empty() ? "" : ", ") + info;
}

void Command::ReplaceReferencedCommands(const CommandMap& replaceCommands) {
    GetClass().VisitReferences(this, [&](const engine::ReferenceType& type, void* reference) {
        auto* command = dynamic_cast<Command*>(type.Get(reference));
        if (auto found = replaceCommands.find(command); found != replaceCommands.end())
            type.Set(reference, found->second);
    });
}

void Command::LogRuntimeMessage(const CutsceneContext& context, std::string_view message,
                                DebugLogType type, bool onlyLogOnce,
                                const engine::Object* overrideContext) const {
    if (!engine::IsLogEnabled()) return;
    const engine::Object* graph = context.cutsceneGraph();
    std::string text =
        std::string(message) + "\n{CutsceneParser: " + NameOf(context.cutsceneParser) +
        "; CutsceneGraph: " + NameOf(graph) + "; Command: " + properties().commandName + "," +
        properties().infoString + "}";
    if (onlyLogOnce) {
        if (!trackedMessages->insert(text).second) return;
        text += "\n[Repeat logging has been disabled for this message]";
    }
    engine::Log(static_cast<engine::LogLevel>(type), text,
                overrideContext ? overrideContext : graph);
}

void Command::TryAddRuntimeError(const CutsceneContext* context, std::string_view message,
                                 bool onlyLogOnce) {
    if (const Command* command = context ? context->curCommand() : nullptr)
        command->AddRuntimeError(*context, message, onlyLogOnce);
}

void Command::TryAddRuntimeWarning(const CutsceneContext* context, std::string_view message,
                                   bool onlyLogOnce) {
    if (const Command* command = context ? context->curCommand() : nullptr)
        command->AddRuntimeWarning(*context, message, onlyLogOnce);
}

void Command::AddEditorError(std::string message) {
    AddNew(editorLogData.errorMessages, std::move(message));
}

void Command::AddEditorWarning(std::string message) {
    AddNew(editorLogData.warningMessages, std::move(message));
}

}  // namespace Plotwright
