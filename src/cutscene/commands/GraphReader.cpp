/*
 * Turns an authored graph into commands and links, in three stages. First every page is read into
 * a flat list of steps, where a list nested in a link puts its commands right behind the command
 * that holds it. Then links are pointed, which must wait because a name may belong to a command on
 * a later page. Last, the commands go into the scheme, which validates them, and their messages
 * are reported with their place in the text. Steps refer to each other by index throughout.
 */
#include "cutscene/commands/GraphReader.h"

#include <map>

#include "core/utilities/Text.h"
#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/commands/EntryCommand.h"
#include "engine/data/Json.h"
#include "engine/data/Type.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

using engine::Json;

// The class of a command, whose name people write without its ending. Null when there is none.
const engine::Class* CommandNamed(std::string_view name) {
    const std::string className = name == "Set" ? "SetGameVariable" : std::string(name);
    // For "Wait" this tries "WaitCommand" and then "Wait". A class counts only if it can be
    // created and is a command, so other classes of that name aren't taken.
    for (const std::string& candidate : {className + "Command", className})
        if (const engine::Class* found = engine::Class::Find(candidate);
            found && found->create && found->IsA(Command::ClassInfo()))
            return found;
    return nullptr;
}

// The usual mistake: ", but "ShowText"" for "showText".
std::string HintFor(std::string_view name) {
    // Compares without regard to case, so "showtext" still finds the command it was meant for.
    const std::string lowerCase = UtilityFunctions::ToLowerCase(std::string(name));
    for (const engine::Class* type : engine::Class::All())
        if (type->create && type->IsA(Command::ClassInfo()))
            if (std::string known(Command::ShortNameOf(*type));
                UtilityFunctions::ToLowerCase(known) == lowerCase)
                return ", but \"" + known + "\"";
    return "; docs/commands.md lists them";
}

// In a list each command is a text, or an object that holds the command and perhaps a name for it.
Json CommandIn(const Json& from) {
    if (!from.IsObject()) return from;
    // The first member that isn't "name" is the command: {"name": "Knock", "Wait": 0.5} gives the
    // value 0.5, whose key is "Wait". An object with nothing but a name gives an empty Json.
    for (Json value : from)
        if (value.key() != "name") return value;
    return {};
}
std::string_view NameOfCommandIn(const Json& from) {
    return from.IsText() ? from.Text() : CommandIn(from).key();
}

// Whether the page has an entry at its top, or one further down that is for any run.
bool HasEntry(const Json& commands) {
    bool isFirst = true;
    for (Json each : commands) {
        const Json fields = CommandIn(each);
        // A bare "Entry" is for any run, and so is one whose fields don't set pageEntryParams.
        // {"Entry": 3} is not, so it counts only at the top of the page.
        const bool isForAnyRun = each.IsText() || (fields.IsObject() && !fields["pageEntryParams"]);
        if (CommandNamed(NameOfCommandIn(each)) == &EntryCommand::ClassInfo() &&
            (isFirst || isForAnyRun))
            return true;
        isFirst = false;
    }
    return false;
}

// It stands in for the outside References while commands are read: reading a command's fields
// calls Bind, which keeps links between commands here and passes other references on.
class GraphReader : public engine::References {
public:
    GraphReader(CutsceneScheme& scheme, References& outside)
        : m_scheme(scheme), m_outside(outside) {}

    // PointLinks comes before Finish because Finish validates the commands, and a check may look
    // at their links.
    void Read(const std::vector<GraphPage>& pages) {
        for (const GraphPage& page : pages) ReadPage(page.name, page.commands);
        PointLinks();
        Finish();
    }

private:
    static constexpr int none = -1;
    // Steps are named by index and not by pointer, since m_steps can move its elements whenever a
    // nested list adds more.
    struct Step {
        Command* command;
        Json from;
        int holder;        // the step whose link is the list that this one stands in
        int below = none;  // the next step in the same list
    };
    struct Link {
        Json from;
        int first;  // the first step of a list that isn't empty
    };

    void ReadPage(std::string_view name, const Json& commands) {
        m_page = m_scheme.AddPageInfo({std::string(name), 0, ""});
        // It counts among the commands, whose positions savegames hold.
        const int entry = HasEntry(commands) ? none : AddStep(new EntryCommand, commands, none);
        // The entry that was added is given as the step above, so that it leads to the first
        // command of the page.
        if (commands) ReadList(commands, none, entry);
    }

    int AddStep(Command* command, const Json& from, int holder) {
        command->page = m_page;
        command->place = from.Place();
        m_steps.push_back({command, from, holder});
        return static_cast<int>(m_steps.size()) - 1;
    }

    void ReadList(const Json& commands, int holder, int above = none) {
        if (!commands.IsList()) return commands.ReportExpected("a list of commands");
        for (Json each : commands) {
            // Taken before the command is read, because its nested lists add further steps behind
            // it. A command that can't be read adds none and leaves "above" as it was, so with a
            // faulty command between A and C, A leads to C.
            const int step = static_cast<int>(m_steps.size());
            if (!ReadCommand(each, holder)) continue;
            if (above != none) At(above).below = step;
            above = step;
        }
    }

    bool ReadCommand(const Json& from, int holder) {
        const Json fields = from.IsObject() ? CommandIn(from) : Json(), name = from["name"];
        const std::string_view commandName = NameOfCommandIn(from);
        const engine::Class* commandClass = CommandNamed(commandName);
        if (!commandClass) {
            (fields ? fields : from)
                .Report("there is no command \"" + std::string(commandName) + "\"" +
                        HintFor(commandName));
            return false;
        }
        if (from.IsObject() && from.Count() > (name ? 2 : 1))
            from.Report("a command has one class, and a name where another one leads to it");

        const int step = AddStep(static_cast<Command*>(commandClass->create()), from, holder);
        // emplace doesn't overwrite, so the first command keeps the name and links go to it.
        if (name && !m_names.emplace(name.Text(), step).second)
            name.Report("another command has the name \"" + std::string(name.Text()) + "\"");
        if (fields) {
            // Bind uses m_reading as the holder of nested lists. Nested commands set it in turn,
            // so it is restored afterwards for the remaining fields of the outer command.
            const int outer = std::exchange(m_reading, step);
            commandClass->Read(fields, At(step).command, *this);
            m_reading = outer;
        }
        return true;
    }

    static bool IsLink(const engine::ReferenceType& type) { return type.TargetName() == "Command"; }

    void Bind(const Json& from, const engine::ReferenceType& type, void* reference) override {
        if (!IsLink(type)) return m_outside.Bind(from, type, reference);
        // The index that the first nested command will get. If the count hasn't grown, because the
        // list is empty or the link is a name or null, first becomes none.
        const size_t first = m_steps.size();
        if (from.IsList())
            ReadList(from, m_reading);
        else if (!from.IsText() && !from.IsNull())
            from.ReportExpected("a list of commands, the name of one or null");
        m_links[reference] = {from, m_steps.size() > first ? static_cast<int>(first) : none};
    }

    void PointLinks() {
        for (int step = 0; step < static_cast<int>(m_steps.size()); ++step) {
            Command* command = At(step).command;
            command->GetClass().VisitReferences(
                command, [&](const engine::ReferenceType& type, void* reference) {
                    if (!IsLink(type)) return;
                    auto link = m_links.find(reference);
                    // A reference that Bind never saw was left out of the text, so it leads to the
                    // command below.
                    type.Set(reference,
                             link == m_links.end() ? Below(step) : Target(link->second, step));
                });
        }
    }

    // At the end of a nested list the search goes on from the step that holds it. In the example
    // in GraphReader.h, "RunPage" ends its list, so it leads to what is below "Conditional", which
    // is "Set"; "Comment" ends the page and gets null.
    Command* Below(int step) {
        const Step& from = At(step);
        if (from.below == none) return from.holder == none ? nullptr : Below(from.holder);
        Command* below = At(from.below).command;
        // An entry right below cuts the link, so a run doesn't slide into the part that begins
        // there.
        return below->GetClass().IsA(EntryCommand::ClassInfo()) ? nullptr : below;
    }

    Command* Target(const Link& link, int step) {
        if (link.first != none) return At(link.first).command;
        if (link.from.IsNull()) return nullptr;
        // What is left here besides a name, such as an empty list, counts as a link that was left
        // out.
        if (!link.from.IsText()) return Below(step);
        auto named = m_names.find(link.from.Text());
        if (named != m_names.end()) return At(named->second).command;
        link.from.Report("there is no command with the name \"" + std::string(link.from.Text()) +
                         "\"");
        return nullptr;
    }

    void Finish() {
        std::vector<Command*> commands;
        for (const Step& step : m_steps) commands.push_back(step.command);
        // The steps are in reading order, and so are the positions in the scheme. Adding them runs
        // OnValidateData, so the messages can't be collected earlier.
        m_scheme.AddRange(commands);
        for (const Step& step : m_steps) {
            for (const std::string& message : step.command->editorLogData.errorMessages)
                step.from.Report(message);
            for (const std::string& message : step.command->editorLogData.warningMessages)
                engine::LogWarning(step.from.Place() + ": " + message);
        }
    }

    Step& At(int step) { return m_steps[static_cast<size_t>(step)]; }

    CutsceneScheme& m_scheme;
    References& m_outside;
    std::vector<Step> m_steps;  // in reading order
    std::map<const void*, Link> m_links;
    // The keys are views of the text that Json hands out, so the graph has to outlive the reader.
    std::map<std::string_view, int> m_names;
    int m_page = 0;
    int m_reading = none;
};

}  // namespace

// A bare list becomes the page "Main"; in an object each member except "class" is a page named by
// its key. Anything else is reported and adds no pages.
void ReadGraph(const Json& graph, CutsceneScheme& scheme, engine::References& references) {
    std::vector<GraphPage> pages;
    if (graph.IsList())
        pages.push_back({"Main", graph});
    else if (!graph.IsObject())
        graph.ReportExpected("a command graph");
    else
        for (Json page : graph)
            if (page.key() != "class") pages.push_back({std::string(page.key()), page});
    ReadGraph(pages, scheme, references);
}

void ReadGraph(const std::vector<GraphPage>& pages, CutsceneScheme& scheme,
               engine::References& references) {
    GraphReader(scheme, references).Read(pages);
}

}  // namespace Plotwright
