/*
 * Reads, writes and copies a dictionary, and visits its references, without knowing its key and
 * value types. PartsOf, which the typed subclass supplies, gives untyped pointers to the two
 * lists, and the list types work on those. Read first turns either file form into a row of Entry,
 * by SavedEntries or AuthoredEntries, then gives both lists the same size and fills them position
 * by position.
 */
#include "core/containers/SDictionaryType.h"

#include <algorithm>
#include <unordered_set>

namespace Plotwright {

using engine::Json;

namespace {

struct Entry {
    Json key, value;  // one that is missing gives a default
};

// A text key that comes again is reported and its entry dropped: [["Door", 3], ["Door", 7]] keeps
// the 3. Keys without text aren't compared here, so equal ones may both get in.
std::vector<Entry> AuthoredEntries(const Json& from) {
    std::vector<Entry> entries;
    std::unordered_set<std::string_view> known;
    for (Json item : from) {
        Entry entry{item.Name(), item};
        if (from.IsList()) {
            if (!item.IsList() || item.Count() != 2) {
                item.ReportExpected("a pair of a key and its value");
                continue;
            }
            entry = {*item.begin(), *++item.begin()};
        }
        std::string_view text = entry.key.Text();  // none for a record
        if (!text.empty() && !known.insert(text).second)
            entry.key.Report("this key is given twice");
        else
            entries.push_back(entry);
    }
    return entries;
}

// The stored size decides, unless it is beyond reason: no file was ever written with so many
// missing.
std::vector<Entry> SavedEntries(const Json& from) {
    constexpr int mostMissing = 1000;
    constexpr std::string_view names[] = {"m_size", "m_keys", "m_values", "inspectorKeyMode"};
    for (Json part : from)
        if (!std::ranges::count(names, part.key()))
            part.Report("a dictionary has no \"" + std::string(part.key()) + "\"");
    Json keys = from["m_keys"], values = from["m_values"], storedSize = from["m_size"];
    for (const Json& list : {keys, values})
        if (list && !list.IsList()) list.ReportExpected("a list");
    // With 3 keys, a stored size of 5 gives two more entries with defaults, and one of 2 drops the
    // last key; both are reported. A size of -1 or 2000 is refused, and size goes back to 3, as
    // ReadNumber may have changed it.
    int count = static_cast<int>(keys.Count()), size = count;
    bool isSound =
        !storedSize || (storedSize.ReadNumber(size) && size >= 0 && size - count <= mostMissing);
    if (!isSound) {
        storedSize.ReportExpected("the number of entries (" + std::to_string(count) + ")");
        size = count;
    } else if (size != count) {
        storedSize.Report("there are " + std::to_string(count) + " keys for an \"m_size\" of " +
                          std::to_string(size));
    }
    std::vector<Entry> entries(static_cast<size_t>(size));
    // The lists may differ in length: items beyond the size are dropped, and entries that a list
    // doesn't reach keep that part empty.
    auto put = [&entries](const Json& list, Json Entry::*part) {
        size_t next = 0;
        for (Json item : list)
            if (next < entries.size()) entries[next++].*part = item;
    };
    put(keys, &Entry::key);
    put(values, &Entry::value);
    return entries;
}

}  // namespace

void SDictionaryType::Write(engine::JsonWriter& out, const void* dictionary) const {
    // The cast is needed because PartsOf serves reading too and takes a mutable pointer.
    Parts parts = PartsOf(const_cast<void*>(dictionary));
    out.BeginObject();
    out.Name("m_size");
    out.Integer(static_cast<long long>(m_keys.Size(parts.keys)));
    out.Name("m_keys");
    m_keys.Write(out, parts.keys);
    out.Name("m_values");
    m_values.Write(out, parts.values);
    out.Name("inspectorKeyMode");
    out.Integer(static_cast<int>(parts.keyMode));
    out.EndObject();
}

void SDictionaryType::Read(const Json& from, void* dictionary,
                           engine::References& references) const {
    if (!from.IsList() && !from.IsObject()) return from.ReportExpected("a list of pairs");
    // Either name marks the saved form, so an authored object can't use them as keys.
    bool isSaved = from["m_size"] || from["m_keys"];
    std::vector<Entry> entries = isSaved ? SavedEntries(from) : AuthoredEntries(from);
    Parts parts = PartsOf(dictionary);
    // In an authored object this name is an ordinary key, so there the mode stays as it was.
    if (Json keyMode = from["inspectorKeyMode"]; isSaved && keyMode)
        engine::TypeOf<InspectorKeyMode>().Read(keyMode, &parts.keyMode, references);
    // References are pointed later, where they now stand: from here on nothing may move.
    for (size_t size : {size_t(0), entries.size()}) {
        // Going through size 0 throws the old elements away. Otherwise an entry with a missing
        // part would keep the value that stood there before.
        m_keys.Resize(parts.keys, size);
        m_values.Resize(parts.values, size);
    }
    for (size_t i = 0; i < entries.size(); ++i) {
        auto& [key, value] = entries[i];
        if (key) m_keys.Element().Read(key, m_keys.At(parts.keys, i), references);
        if (value) m_values.Element().Read(value, m_values.At(parts.values, i), references);
    }
}

void SDictionaryType::Assign(void* to, const void* from) const {
    Parts target = PartsOf(to), source = PartsOf(const_cast<void*>(from));
    m_keys.Assign(target.keys, source.keys);
    m_values.Assign(target.values, source.values);
    target.keyMode = source.keyMode;
}

void SDictionaryType::VisitReferences(void* dictionary, const ReferenceVisitor& visit) const {
    Parts parts = PartsOf(dictionary);
    m_keys.VisitReferences(parts.keys, visit);
    m_values.VisitReferences(parts.values, visit);
}

}  // namespace Plotwright
