// docs/commands.md tells authors which commands there are. It is made here, from the classes that
// the program has and from the comments in their source files.

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <regex>
#include <set>

#include "Folders.h"
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/kernel/Log.h"

using namespace engine;
using Plotwright::Command;

namespace {

constexpr auto introduction = R"(# Commands

What a command graph can do. [Authoring](authoring.md) tells how graphs are written. Each command is
shown as it stands there, with its fields, their defaults and what they take; a value or a list in
place of the fields gives the first ones. Every command also takes `commandEnabled`, and `nextCommand`
where it doesn't lead to the one below.

This list is made from the program's source. When a command has changed, the tests write it anew.
)";

struct SourceField {
    std::string comment, initialValue;
};
// What ReadSource finds out about one class. bases is the text between the colon and the brace,
// such as "public Asset", and is empty without a base.
struct SourceClass {
    std::string comment, bases;
    // Set when a line within the class holds "void ReadFrom(". Section may then leave out the
    // fields.
    bool hasOwnForm = false;  // in files
    std::map<std::string, SourceField, std::less<>> fields;
};

// The comments of all classes in a folder, by the name of the class.
class SourceComments {
public:
    explicit SourceComments(const std::filesystem::path& folder) {
        for (auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (file.path().extension() == ".h" || file.path().extension() == ".cpp")
                ReadSource(file.path());
    }
    const SourceClass* Find(const Class& type) const {
        auto found = m_classes.find(type.ShortName());
        return found == m_classes.end() ? nullptr : &found->second;
    }
    // The field's, also where a base has it that isn't described itself.
    const SourceField* FindField(const SourceClass& owner, std::string_view name) const {
        // What holds a record's id has the ending only in the code.
        for (const char* ending : {"", "Index", "Id"})
            if (auto found = owner.fields.find(std::string(name) + ending);
                found != owner.fields.end())
                return &found->second;
        // Takes the last word: "public Asset" gives Asset. Without a blank or colon npos + 1 is 0,
        // so the whole text is taken. The search ends at a base that isn't in the map, and an
        // empty name never is.
        const size_t lastWord = owner.bases.find_last_of(" :") + 1;
        auto base = m_classes.find(owner.bases.substr(lastWord));
        if (base != m_classes.end()) return FindField(base->second, name);
        return nullptr;
    }

private:
    // Goes by the layout and not by the grammar of C++: one line at a time, with four blanks of
    // indent for each class that is open. Source laid out otherwise isn't recognized.
    void ReadSource(const std::filesystem::path& path) {
        // Has to match the whole line, so the opening brace must stand on it; a mere declaration
        // is passed over.
        static const std::regex classLine(R"((?:class|struct) (\w+)(?: final)?(?: : (.*))? \{)");
        // From "int wheels = 4;  // round" it takes wheels, 4 and round. Empty braces give no
        // value.
        static const std::regex fieldLine(
            R"([\w:<>, ]+? (\w+)(?:\{\}| = ([^;]+))?;(?: +// (.*))?)");
        static const std::regex nextField(R"((.*?), (\w+) = (.*))");  // int x = 1, y = 2
        std::ifstream file(path);
        std::vector<SourceClass*> inside;  // the innermost last
        SourceField* lastField = nullptr;
        // Comment lines gathered until the next line that is none.
        std::string above;
        std::smatch match;
        for (std::string line; std::getline(file, line);) {
            // A line without any text gives npos, which is brought down to the line's length.
            const size_t indent = std::min(line.find_first_not_of(' '), line.size());
            line.erase(0, indent);
            if (line.starts_with("// ---")) continue;
            if (line.starts_with("//")) {
                // A bare "//" has only two characters, and substr would throw for a start beyond
                // the end.
                const std::string comment = line.substr(std::min<size_t>(3, line.size()));
                // A comment further to the right than the members goes on with the one at the end
                // of the field's line. With one class open, that is more than 4 blanks.
                if (lastField && indent > 4 * inside.size())
                    lastField->comment += " " + comment;
                else
                    above += (above.empty() ? "" : "\n") + comment;
                continue;
            }
            lastField = nullptr;
            const bool isMember = indent == 4 * inside.size();  // not a line of a function
            if (isMember && std::regex_match(line, match, classLine)) {
                inside.push_back(&m_classes[match[1]]);
                inside.back()->comment = above;
                inside.back()->bases = match[2];
            } else if (!inside.empty() && indent + 4 == 4 * inside.size() && line == "};") {
                inside.pop_back();
            } else if (!inside.empty() && isMember && std::regex_match(line, match, fieldLine)) {
                // A comment at the end of the line wins over one above it.
                const std::string said = match[3].matched ? match[3].str() : above;
                std::string name = match[1], value = match[2];
                // With "int x = 1, y = 2" the value is first "1, y = 2". One round stores x with 1
                // and leaves y and 2 for the lines behind the loop. The name must be taken before
                // the value changes, because the match points into that string.
                for (std::smatch next; std::regex_match(value, next, nextField);) {
                    inside.back()->fields[name] = {said, next[1]};
                    name = next[2];
                    value = std::string(next[3]);
                }
                lastField = &inside.back()->fields[name];
                *lastField = {said, value};
            } else if (!inside.empty() && line.find("void ReadFrom(") != line.npos) {
                inside.back()->hasOwnForm = true;
            }
            // A blank line or a line of code ends the comment, so only one directly above a
            // declaration belongs to it.
            above.clear();
        }
    }

    // Keyed by the bare name, so classes of the same name share an entry. Elements of a map stay
    // where they are when others are added, which the pointers held in ReadSource need.
    std::map<std::string, SourceClass, std::less<>> m_classes;
};

// Write puts the text together, with a section for each command and then one for each type that
// their fields mention. WhatItTakes and FileOf gather those types in m_records as a side effect,
// so the commands have to be written first.
class CommandDocs {
public:
    std::string Write() {
        // The classes that tests declare are registered in this program too, and are left out by
        // their names.
        const SourceComments ofTests(tests::DataFolder().parent_path());
        // Sorted by name, so that the text doesn't change with the order in which classes are
        // registered.
        std::map<std::string_view, const Class*> commands;
        for (const Class* type : Class::All())
            if (type->IsA(Command::ClassInfo()) && type->create && !ofTests.Find(*type) &&
                !type->ShortName().starts_with("FlowLabel"))  // they do nothing
                commands[Command::ShortNameOf(*type)] = type;
        std::string text = introduction;
        for (auto [name, type] : commands)
            text += Section(name, *type, Command::ClassInfo().fields.size());
        text += "\n# Values\n";
        // Keeps records that refer to each other from being written again and again, which would
        // never let the loop end.
        std::set<std::string_view> written;
        // Each round takes what m_records holds and leaves it empty for the types that Section
        // comes upon meanwhile, so a record within a record is told one round later. The condition
        // sets isDone, a new section takes it back, and a round without one is the last.
        for (bool isDone = false; !std::exchange(isDone, true);)
            for (auto [name, type] : std::exchange(m_records, {}))
                if (written.insert(name).second) {
                    text += Section(name, *type, 0);
                    isDone = false;
                }
        return text;
    }

private:
    // firstField is the number of leading fields to leave out. For commands these are the ones of
    // Command itself, which has to have them at the front of the list; the introduction speaks of
    // them.
    std::string Section(std::string_view name, const Class& type, size_t firstField) {
        const SourceClass* source = m_source.Find(type);
        std::string text = "\n## " + std::string(name) + "\n";
        if (source && !source->comment.empty()) text += "\n" + source->comment + "\n";
        // "A file may write ..." tells of a shorter form beside the usual one.
        bool hasOnlyOwnForm = source && source->hasOwnForm &&
                              source->comment.find("file may") == std::string::npos &&
                              source->comment.find("file\nmay") == std::string::npos;
        // The fields of a value that reads itself don't show how it is written, so its comment has
        // to do. Commands list their fields all the same.
        if (!type.IsA(Command::ClassInfo()) && hasOnlyOwnForm) return text;
        if (type.fields.size() > firstField) text += "\n";
        for (const Field& field : std::span(type.fields).subspan(firstField))
            text += FieldLine(type, field);
        return text;
    }

    std::string FieldLine(const Class& owner, const Field& field) {
        SourceField source;
        // Begins with the class itself and goes up, so the nearest description wins.
        for (const Class* each = &owner; each; each = each->base)
            if (const SourceClass* known = m_source.Find(*each))
                if (const SourceField* found = m_source.FindField(*known, field.name)) {
                    source = *found;
                    break;
                }
        std::string_view name = field.name;
        // Only now, since the search above needs the name as the source has it.
        if (name.starts_with("m_")) name.remove_prefix(2);
        std::string initialValue = source.initialValue;
        // Side::Left becomes Left. Without a colon npos + 1 is 0 and nothing is erased.
        initialValue.erase(0, initialValue.rfind(':') + 1);
        // The comment may have several lines, but a list entry has to stay on one.
        std::ranges::replace(source.comment, '\n', ' ');
        return "- `" + std::string(name) + (initialValue.empty() ? "" : " = " + initialValue) +
               "`: " + WhatItTakes(*field.type) +
               (source.comment.empty() ? "" : "; " + source.comment) + "\n";
    }

    std::string WhatItTakes(const Type& type) {
        if (auto* reference = dynamic_cast<const ReferenceType*>(&type)) {
            std::string target(reference->TargetName());
            return target == "Command"       ? "commands, or the name of one"
                   : reference->AssetClass() ? FileOf(*reference->AssetClass(), target)
                                             : target + ", by its path";
        }
        if (auto* list = dynamic_cast<const ListType*>(&type))
            return "a list of: " + WhatItTakes(list->Element());
        if (auto* record = dynamic_cast<const Class*>(&type)) {
            std::string names;
            // A record of nothing but floats is shown by its names, as in [x, y], and needs no
            // section. One without fields gets a section in spite of the true here.
            bool isOfNumbers = true;
            for (const Field& field : record->fields) {
                names += (names.empty() ? "" : ", ") + std::string(field.name);
                isOfNumbers &= field.type == &TypeOf<float>();
            }
            if (isOfNumbers && !names.empty()) return "[" + names + "]";
            m_records[record->ShortName()] = record;
            return "[" + std::string(record->ShortName()) + "](#" + Anchor(record->ShortName()) +
                   ")";
        }
        return WhatItExpects(type);
    }

    // The game's own kinds of files are told like records.
    std::string FileOf(const Class& type, const std::string& name) {
        if (!type.name.starts_with("Plotwright::")) return name + ", by its address";
        m_records[type.ShortName()] = &type;
        return "the address of a file, or its content in place: [" + name + "](#" + Anchor(name) +
               ")";
    }

    // As it says itself when a file gives it something else.
    static std::string WhatItExpects(const Type& type) {
        LogCapture log;
        log.quiet = true;
        // A null makes the type complain, and what it complains about is the description wanted:
        // "expected a number, found null" would give "a number".
        JsonDocument null("null", "");
        References none;
        alignas(std::max_align_t) char value[1024] = {};  // it stays as it is
        type.Read(null.root(), value, none);
        const std::string message = log.lines.empty() ? "" : log.lines.back().text;
        const std::string_view before = "expected ";
        const size_t begin = message.find(before) + before.size();
        return message.substr(begin, message.rfind(", found") - begin);
    }

    // Markdown readers commonly make the anchor of a heading by putting it in lower case, so the
    // links lead to the sections that Write adds.
    static std::string Anchor(std::string_view name) {
        std::string anchor(name);
        // tolower is undefined for negative values, which a plain char may have, hence the
        // unsigned char.
        std::ranges::transform(anchor, anchor.begin(),
                               [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
        return anchor;
    }

    SourceComments m_source{tests::SourceFolder()};
    std::map<std::string_view, const Class*> m_records;  // that fields take and aren't told yet
};

}  // namespace

TEST(CommandDocs, AreOfTheseCommands) {
    const std::string path = tests::DocsFolder() / "commands.md", text = CommandDocs().Write();
    std::string known, problem;
    ReadFile(path, known);
    if (known == text) return;
    // Writes the file and still fails, so that the change is noticed. The next run finds both
    // texts equal and passes.
    EXPECT_TRUE(ReplaceFile(path, text, problem)) << problem;
    ADD_FAILURE() << "docs/commands.md was out of date and has been written anew: commit it";
}
