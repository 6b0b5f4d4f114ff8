/*
 * Keeps the command list and the pages of a graph, and finds where a run begins. Text becomes
 * commands through ReadFrom, which hands over to ReadGraph; the reader then adds its finished
 * commands through AddRange. Additions go through InsertRange, which sets each command's
 * cutsceneScheme and validates it, so code that adds commands should not touch the list directly.
 * CommandListType tells the engine how to copy the list, so that a cloned scheme gets commands and
 * links of its own.
 */
#include "cutscene/commands/CutsceneScheme.h"

#include <algorithm>
#include <stdexcept>

#include "cutscene/commands/EntryCommand.h"
#include "cutscene/commands/GraphReader.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

using Plotwright::Command;
using Plotwright::CommandMap;
using CommandList = Plotwright::CutsceneScheme::CommandList;

namespace {

// Lets a scheme be copied together with its commands.
class CommandListType final : public engine::Type {
    // Appends to the target, so that list should be empty beforehand. The target's scheme pointer
    // is left alone, and each copy is tied to that scheme instead of the source's.
    void Assign(void* to, const void* from) const override {
        CommandList& copies = *static_cast<CommandList*>(to);
        CommandMap copyOf;
        for (const Command* command : static_cast<const CommandList*>(from)->list) {
            Command* copy = engine::Copy(command);
            copy->cutsceneScheme = copies.scheme;
            copies.list.push_back(copyOf[command] = copy);
        }
        // This needs a pass of its own: a link may lead to a command further down, whose copy
        // isn't in copyOf until the first loop is done.
        for (Command* copy : copies.list) copy->ReplaceReferencedCommands(copyOf);
    }
    // Passes the visitor on into each command, so whoever visits a scheme's references also
    // reaches those its commands hold.
    void VisitReferences(void* commands, const ReferenceVisitor& visit) const override {
        for (Command* command : static_cast<CommandList*>(commands)->list)
            command->GetClass().VisitReferences(command, visit);
    }
    // The list has no JSON form as a field; an authored graph comes in through ReadFrom instead.
    void Write(engine::JsonWriter& out, const void*) const override { out.Null(); }
    void Read(const engine::Json& from, void*, engine::References&) const override {
        from.ReportExpected("a page");
    }
};

}  // namespace

// An explicit specialization must be declared before anything asks for the type of a CommandList.
template <>
struct engine::TypeMaker<CommandList> {
    static const Type& Make() {
        static const CommandListType type;
        return type;
    }
};

namespace Plotwright {

ENGINE_FIELDS(PageInfo, pageName, indent, designerNotes)
ENGINE_FIELDS(CutsceneScheme, m_pageInfo, m_commands)

void CutsceneScheme::ReadFrom(const engine::Json& from, engine::References& references) {
    ReadGraph(from, *this, references);
}

int CutsceneScheme::IndexOf(const Command* command) const {
    auto found = std::ranges::find(Commands(), command);
    return found == Commands().end() ? -1 : static_cast<int>(found - Commands().begin());
}

Command* CutsceneScheme::GetEntryCommand(const CutsceneContext& context) const {
    Command* byDefault = nullptr;
    for (Command* command : Commands()) {
        auto* entry = dynamic_cast<EntryCommand*>(command);
        if (!entry) continue;
        // A match ends the search at once, while a default is only remembered, because a match may
        // still follow it. Later defaults overwrite earlier ones.
        if (entry->MatchesCutsceneContext(context)) return entry;
        if (entry->IsValidDefaultEntryCommand(context)) byDefault = entry;
    }
    // A run that disallows the default gets null when nothing matches.
    return context.cutsceneParams.disallowDefaultEntry ? nullptr : byDefault;
}

// --- Pages

std::vector<PageInfo> CutsceneScheme::pageInfo() const {
    // The "Main" page is made up for each call and isn't stored until SetPageInfo runs.
    if (!m_pageInfo.empty()) return m_pageInfo;
    return {{"Main", 0, "Notes"}};
}

std::vector<std::string> CutsceneScheme::GetPageNames() const {
    std::vector<std::string> names;
    for (const PageInfo& page : pageInfo()) names.push_back(page.GetDisplayName());
    return names;
}

int CutsceneScheme::AddPageInfo(PageInfo setInfo) {
    // This counts stored pages only, so the first page added to a new scheme gets index 0 and
    // takes the place of the made-up "Main".
    int pageIndex = static_cast<int>(m_pageInfo.size());
    SetPageInfo(pageIndex, std::move(setInfo));
    return pageIndex;
}

void CutsceneScheme::SetPageInfo(int pageIndex, PageInfo setInfo) {
    if (pageIndex < 0)
        return engine::LogError("SetPageInfo; invalid pageIndex: " + std::to_string(pageIndex));
    // A name that is empty or only white space becomes the index, so page 2 is then called "2".
    if (setInfo.pageName.find_first_not_of(" \t\r\n") == std::string::npos)
        setInfo.pageName = std::to_string(pageIndex);
    // Stores the made-up "Main" first, so that it isn't lost when a later page is set. On a new
    // scheme, SetPageInfo(2, x) leaves "Main", "1" and x.
    m_pageInfo = pageInfo();
    while (static_cast<int>(m_pageInfo.size()) <= pageIndex)
        m_pageInfo.push_back({std::to_string(m_pageInfo.size()), 0, "Notes"});
    m_pageInfo[static_cast<size_t>(pageIndex)] = std::move(setInfo);
}

// --- Changing the list

void CutsceneScheme::InsertRange(int index, const std::vector<Command*>& commands) {
    std::vector<Command*>& list = m_commands.list;
    if (index < 0 || index > static_cast<int>(list.size()))
        throw std::out_of_range(
            "InsertRange: index is out of range. index: " + std::to_string(index) +
            "; commands.Count: " + std::to_string(list.size()));
    // All commands go in before the first is validated, so that a check which looks through the
    // scheme, as EntryCommand's does, sees the whole batch. The argument must not be this scheme's
    // own Commands(), since a vector can't insert a range of itself.
    list.insert(list.begin() + index, commands.begin(), commands.end());
    for (Command* command : commands) {
        command->cutsceneScheme = this;
        command->OnValidateData(*this, index++);
    }
}

void CutsceneScheme::Remove(Command* removeCommand, bool destroyCommand) {
    if (int index = IndexOf(removeCommand); index >= 0) RemoveAt(index, destroyCommand);
}

void CutsceneScheme::RemoveAt(int index, bool destroyCommand) {
    if (index < 0 || index >= static_cast<int>(Commands().size()))
        throw std::out_of_range("RemoveAt: index is out of range. index: " + std::to_string(index) +
                                "; commands.Count: " + std::to_string(Commands().size()));
    RemoveRange(index, 1, destroyCommand);
}

void CutsceneScheme::RemoveRange(int index, int count, bool destroyCommands) {
    std::vector<Command*>& list = m_commands.list;
    const int size = static_cast<int>(list.size());
    std::string commandCount = "; commands.Count: " + std::to_string(size);
    if (index < 0 || index >= size)
        throw std::out_of_range(
            "RemoveRange: index is out of range. index: " + std::to_string(index) + commandCount);
    // Comparing with size - index can't overflow, as index + count could. With 5 commands and
    // index 3, a count up to 2 is accepted; 0 removes nothing.
    if (count < 0 || count > size - index)
        throw std::out_of_range(
            "RemoveRange: count is out of range. index: " + std::to_string(index) +
            "; count: " + std::to_string(count) + commandCount);
    auto begin = list.begin() + index;
    if (destroyCommands) std::for_each(begin, begin + count, engine::DestroyAtOnce);
    list.erase(begin, begin + count);
}

void CutsceneScheme::Clear(bool destroyCommands) {
    // The list is emptied before the first command is destroyed, so Commands() shows none of them
    // while they go.
    for (Command* command : std::exchange(m_commands.list, {}))
        if (destroyCommands) engine::DestroyAtOnce(command);
}

void CutsceneScheme::CheckAgain() {
    int index = 0;
    for (Command* command : Commands()) {
        std::vector<std::string>& messages = command->editorLogData.errorMessages;
        // Messages from earlier checks stay in the list, so only those past this count, added by
        // the call below, are logged. The reference to messages sees the list grow.
        const size_t told = messages.size();
        command->OnValidateData(*this, index++);
        for (size_t i = told; i < messages.size(); ++i)
            engine::LogError(command->place + ": " + messages[i]);
    }
}

}  // namespace Plotwright
