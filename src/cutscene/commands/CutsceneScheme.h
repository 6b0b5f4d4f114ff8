#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/saving/GameVariable.h"
#include "cutscene/commands/Command.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// A page groups commands of a graph; a run begins on a page.
struct PageInfo {
    ENGINE_RECORD(PageInfo)

    std::string pageName;
    int indent = 0;  // how deep lists of pages indent it
    std::string designerNotes;

    std::string GetDisplayName() const { return std::string(4 * indent, ' ') + pageName; }
};

// A command graph: the commands of all its pages in one list, in the order in which they are
// written. A run follows their links; the order decides between entries, and saves hold positions
// in it. GraphReader.h shows how one is written.
class CutsceneScheme : public engine::Asset {
    ENGINE_CLASS(CutsceneScheme, engine::Asset)

public:
    CutsceneScheme() { m_commands.scheme = this; }

    const std::vector<Command*>& Commands() const { return m_commands.list; }
    int IndexOf(const Command* command) const;                  // -1 when it isn't here
    bool HasCommands() const { return Commands().size() > 1; }  // more than an entry

    // Where a run begins: at the first entry that matches, else at the page's last default one.
    Command* GetEntryCommand(const CutsceneContext& context) const;

    // --- Pages. There is always the first one, "Main".
    std::vector<PageInfo> pageInfo() const;
    std::vector<std::string> GetPageNames() const;
    int AddPageInfo(PageInfo setInfo);                  // returns the index of the new page
    void SetPageInfo(int pageIndex, PageInfo setInfo);  // adds the pages that are missing before it

    // --- Changing the list. The scheme owns its commands; one that is removed without being
    // destroyed is the caller's. An index outside the list throws.
    void Add(Command* newCommand) { AddRange({newCommand}); }
    void AddRange(const std::vector<Command*>& commands) {
        InsertRange(static_cast<int>(Commands().size()), commands);
    }
    void Insert(int index, Command* newCommand) { InsertRange(index, {newCommand}); }
    void InsertRange(int index, const std::vector<Command*>& commands);
    void Remove(Command* removeCommand, bool destroyCommand);
    void RemoveAt(int index, bool destroyCommand);
    void RemoveRange(int index, int count, bool destroyCommands);
    void Clear(bool destroyCommands);

    // Looks for the mistakes that only managers know, such as a sound that the library lacks. What
    // is read before they wake needs it; they have looked at all else while it was read.
    void CheckAgain();

    // What all variables of "self" hold, where that is known before anybody runs the graph.
    std::optional<ComparisonType> kindOfSelf;

    // A scheme of its own, whose links lead to its own commands.
    CutsceneScheme* Clone() const { return engine::Copy(this); }
    void ReadFrom(const engine::Json& from, engine::References& references);

    struct CommandList {
        CutsceneScheme* scheme = nullptr;
        std::vector<Command*> list;
    };

private:
    void OnGone() override { Clear(true); }

    std::vector<PageInfo> m_pageInfo;
    CommandList m_commands;
};

}  // namespace Plotwright
