/*
 * Gives commands their shared behaviour: describing themselves, being read from JSON, having their
 * links replaced and reporting messages. Colours are registered per class by COMMAND_FIELDS during
 * static initialisation, and properties() draws on them when a command is first asked about
 * itself. Reading goes through ReadFrom, or through ReadWithRecord where one JSON object is shared
 * between a command and its record. Runtime messages go straight to the log, while editor messages
 * gather in editorLogData.
 */
#include "cutscene/commands/Command.h"

#include <algorithm>
#include <cctype>
#include <set>
#include <span>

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

// The map is made on first use because the static initialisers of other source files fill it, in
// no fixed order.
auto& DisplayColors() {
    static std::map<const engine::Class*, engine::Color> colors;
    return colors;
}

engine::Color ColorOf(const engine::Class& commandClass) {
    // The nearest class with a colour wins, so a derived command can replace its base's.
    for (const engine::Class* each = &commandClass; each; each = each->base)
        if (auto found = DisplayColors().find(each); found != DisplayColors().end())
            return found->second;
    return CommandColorPresets::defaultColor;
}

// "Shake Screen" for ShakeScreenCommand.
std::string TitleOf(const engine::Class& commandClass) {
    std::string title;
    for (char c : Command::ShortNameOf(commandClass)) {
        // Only a capital behind a small letter starts a new word. Audio2DPlayCommand therefore
        // gives "Audio2DPlay", as the D follows a digit and the P a capital.
        if (std::isupper(static_cast<unsigned char>(c)) && !title.empty() &&
            std::islower(static_cast<unsigned char>(title.back())))
            title += ' ';
        title += c;
    }
    return title;
}

// Skipping repeats lets a command be validated again without doubling its messages.
void AddNew(std::vector<std::string>& messages, std::string message) {
    if (!message.empty() && !std::ranges::count(messages, message))
        messages.push_back(std::move(message));
}

// Finds in the command what its record doesn't have.
class FieldsOfBoth : public engine::References {
public:
    FieldsOfBoth(Command& command, const engine::Json& from, engine::References& outside)
        : m_command(command), m_from(from), m_outside(outside) {}

    void Bind(const engine::Json& from, const engine::ReferenceType& type,
              void* reference) override {
        m_outside.Bind(from, type, reference);
    }
    void OnUnknownField(const engine::Json& value, const engine::Class& owner) override {
        // Only a value that the outer object itself holds under this key can be the command's. An
        // unknown field deeper inside the record is passed on as unknown, even if the command has
        // a field of that name.
        if (m_from[value.key()] != value) return m_outside.OnUnknownField(value, owner);
        const engine::Class& commandClass = m_command.GetClass();
        // Reads with `m_outside` and not with this object, so that unknown fields inside the
        // command's own value aren't looked for in the command again.
        if (const engine::Field* field = commandClass.FindField(value.key()))
            field->type->Read(value, field->In(&m_command), m_outside);
        else
            m_outside.OnUnknownField(value, commandClass);
    }

private:
    Command& m_command;
    engine::Json m_from;
    engine::References& m_outside;
};

}  // namespace

ENGINE_FIELDS(Command, commandEnabled, nextCommand, page)

const Command::Properties& Command::properties() const {
    // Kept after the first call: fields that change later no longer alter the name or the info, so
    // they should be read before anyone asks.
    if (m_properties) return *m_properties;
    Properties defined{TitleOf(GetClass()), "", ColorOf(GetClass())};
    PropertyDefinition(defined);
    return m_properties.emplace(std::move(defined));
}

std::string_view Command::ShortNameOf(const engine::Class& commandClass) {
    constexpr std::string_view ending = "Command";
    std::string_view name = commandClass.ShortName();
    // A class called just "Command" keeps its name, which would otherwise be empty.
    if (name.ends_with(ending) && name != ending) name.remove_suffix(ending.size());
    return name;
}

bool Command::SetDisplayColor(const engine::Class& commandClass, engine::Color color) {
    // The first colour given to a class stays; a second call changes nothing and returns false.
    return DisplayColors().emplace(&commandClass, color).second;
}

void Command::ReadFrom(const engine::Json& from, engine::References& references) {
    const engine::Class& commandClass = GetClass();
    if (from.IsObject()) return commandClass.ReadFields(from, this, references);
    // Values without names fill the fields in the order of COMMAND_FIELDS, behind the ones that
    // Command itself lists. [2, 9] sets a ShakeScreen's duration to 2 and its power to 9. A
    // shorter list leaves the rest at their defaults, and each value too many is reported.
    // Reordering a command's fields thus changes what such graphs mean.
    std::span own = std::span(commandClass.fields).subspan(ClassInfo().fields.size());
    auto read = [&](const engine::Json& value) {
        if (own.empty()) return value.Report(properties().commandName + " has no room for a value");
        own.front().type->Read(value, own.front().In(this), references);
        own = own.subspan(1);
    };
    if (!from.IsList()) return read(from);
    for (engine::Json value : from) read(value);
}

void Command::ReadWithRecord(const engine::Json& from, const engine::Type& type, void* record,
                             engine::References& references) {
    // If the JSON names the field that holds the record, the record is written out as a field of
    // its own, and the usual reading applies. Otherwise the record is read from the whole JSON,
    // and `both` offers the command what the record doesn't know.
    for (const engine::Field& field : GetClass().fields)
        if (field.In(this) == record && from[field.name]) return ReadFrom(from, references);
    FieldsOfBoth both(*this, from, references);
    type.Read(from, record, both);
}

std::string Command::GetString(bool includeBrackets) const {
    const auto& [name, info, color, blocks] = properties();
    if (includeBrackets) return "{ " + name + ", " + info + "}";
    return name + (name.empty() || info.empty() ? "" : ", ") + info;
}

void Command::ReplaceReferencedCommands(const CommandMap& replaceCommands) {
    GetClass().VisitReferences(this, [&](const engine::ReferenceType& type, void* reference) {
        // An empty link or one to another kind of object gives null, and stays as it is unless the
        // map has a null key.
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
        // The place isn't in the text yet, so commands that differ only in where they are written
        // share one entry. Another parser or graph name makes a new one.
        if (!trackedMessages->insert(text).second) return;
        text += "\n[Repeat logging has been disabled for this message]";
    }
    if (!place.empty()) text += "\nat " + place;
    // The cast goes by number, so DebugLogType must keep the order of engine::LogLevel.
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
