#include "cutscene/commands/GraphReader.h"

#include <map>

#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/commands/EntryCommand.h"
#include "engine/data/Json.h"
#include "engine/data/Type.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

using engine::Json;

class GraphReader : public engine::References {
public:
    GraphReader(CutsceneScheme& scheme, References& outside)
        : m_scheme(scheme), m_outside(outside) {}

    void Read(const Json& graph) {
        if (graph.IsList())
            ReadPage("Main", graph);
        else if (!graph.IsObject())
            graph.ReportExpected("a command graph");
        else
            for (Json page : graph)
                if (page.key() != "class") ReadPage(page.key(), page);
        PointLinks();
        Finish();
    }

private:
    static constexpr int none = -1;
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
        ReadList(commands, none);
    }

    void ReadList(const Json& commands, int holder) {
        if (!commands.IsList()) return commands.ReportExpected("a list of commands");
        int above = none;
        for (Json each : commands) {
            const int step = static_cast<int>(m_steps.size());
            if (!ReadCommand(each, holder)) continue;
            if (above != none) At(above).below = step;
            above = step;
        }
    }

    bool ReadCommand(const Json& from, int holder) {
        Json name, fields;
        if (from.IsObject())
            for (Json value : from) (value.key() == "name" ? name : fields) = value;
        std::string_view className = from.IsText() ? from.Text() : fields.key();
        const engine::Class* commandClass = engine::Class::Find(className);
        if (!commandClass || !commandClass->create || !commandClass->IsA(Command::ClassInfo())) {
            (fields ? fields : from)
                .Report("there is no command \"" + std::string(className) + "\"");
            return false;
        }
        if (from.IsObject() && from.Count() > (name ? 2 : 1))
            from.Report("a command has one class, and a name where another one leads to it");

        const int step = static_cast<int>(m_steps.size());
        auto* command = static_cast<Command*>(commandClass->create());
        m_steps.push_back({command, from, holder});
        if (name && !m_names.emplace(name.Text(), step).second)
            name.Report("another command has the name \"" + std::string(name.Text()) + "\"");
        if (fields) {
            const int outer = std::exchange(m_reading, step);
            commandClass->Read(fields, command, *this);
            m_reading = outer;
        }
        command->page = m_page;
        return true;
    }

    static bool IsLink(const engine::ReferenceType& type) { return type.TargetName() == "Command"; }

    void Bind(const Json& from, const engine::ReferenceType& type, void* reference) override {
        if (!IsLink(type)) return m_outside.Bind(from, type, reference);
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
                    type.Set(reference,
                             link == m_links.end() ? Below(step) : Target(link->second, step));
                });
        }
    }

    Command* Below(int step) {
        const Step& from = At(step);
        if (from.below == none) return from.holder == none ? nullptr : Below(from.holder);
        Command* below = At(from.below).command;
        return below->GetClass().IsA(EntryCommand::ClassInfo()) ? nullptr : below;
    }

    Command* Target(const Link& link, int step) {
        if (link.first != none) return At(link.first).command;
        if (link.from.IsNull()) return nullptr;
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
    std::map<std::string_view, int> m_names;
    int m_page = 0;
    int m_reading = none;
};

}  // namespace

void ReadGraph(const Json& graph, CutsceneScheme& scheme, engine::References& references) {
    GraphReader(scheme, references).Read(graph);
}

}  // namespace Plotwright
