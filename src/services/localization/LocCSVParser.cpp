/*
 * Turns CSV tables into containers and back. Reading takes the first row as headers, makes a
 * Column of each, and puts every further cell where the Column at the same index says. Mistakes in
 * rows are logged and the reading goes on; an unknown header ends it. Writing builds the whole
 * table as a string, puts it into a temporary file and moves that into place only when it's
 * complete.
 */
#include "services/localization/LocCSVParser.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "core/utilities/Text.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/TextAsset.h"
#include "services/localization/CsvReader.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {
namespace {

namespace fs = std::filesystem;

std::string Quoted(std::string_view text) {
    std::string quoted = "\"";
    // Quotes within the text are doubled: say "hi" becomes "say ""hi""", which CsvReader turns
    // back.
    for (char c : text) quoted.append(c == '"' ? 2 : 1, c);
    return quoted += '"';
}

// Where the comma between two cells is missing, their quotes are read as one of the text.
bool HasOddQuotes(const std::string& cell) { return std::ranges::count(cell, '"') % 2; }

struct Column {
    enum { SceneContext, SpeakerContext, Text } kind;
    ExtendedSystemLanguage language{};
};

// None when a header means nothing; `error` is then that header.
std::optional<std::vector<Column>> ReadHeaders(const std::vector<std::string>& headers,
                                               std::string& error) {
    // The key column gets an entry too, so that a cell and its Column have the same index. Its
    // header isn't looked at.
    std::vector<Column> columns{{Column::Text}};  // the keys
    for (size_t i = 1; i < headers.size(); ++i) {
        auto language = engine::EnumFromName<ExtendedSystemLanguage>(headers[i]);
        if (headers[i] == LocCSVParser::SCENE_CONTEXT_HEADER_NAME) {
            columns.push_back({Column::SceneContext});
        } else if (headers[i] == LocCSVParser::SPEAKER_CONTEXT_HEADER_NAME) {
            columns.push_back({Column::SpeakerContext});
        } else if (language) {
            columns.push_back({Column::Text, *language});
        } else {
            error = headers[i];
            return {};
        }
    }
    return columns;
}

// The context columns depend on the same conditions, in the same order, as in Row; if the two
// differed, cells would end up under the wrong header.
std::string Header(const LocCSVContainer& container,
                   const std::vector<ExtendedSystemLanguage>& languages) {
    std::string line = "ID";
    if (container.ContainsSceneContexts()) (line += ',') += LocCSVParser::SCENE_CONTEXT_HEADER_NAME;
    if (container.ContainsSpeakerContexts())
        (line += ',') += LocCSVParser::SPEAKER_CONTEXT_HEADER_NAME;
    for (ExtendedSystemLanguage language : languages)
        line += "," + Quoted(engine::EnumName(language));
    return line + "\n";
}

std::string Row(const LocCSVContainer& container, const std::string& key,
                const std::vector<ExtendedSystemLanguage>& languages) {
    std::string line = "\"" + key + "\"";
    if (container.ContainsSceneContexts()) line += "," + Quoted(container.SceneContextForKey(key));
    if (container.ContainsSpeakerContexts())
        line += "," + Quoted(container.SpeakerContextForKey(key));
    for (ExtendedSystemLanguage language : languages) {
        // A missing text and an empty one both give an empty cell, so once the table is read back,
        // the key is there in every language written.
        const std::string* text = container.Find(language, key);
        line += "," + Quoted(text ? *text : "");
    }
    return line + "\n";
}

std::string Table(const LocCSVContainer& container, const std::set<std::string>* filter) {
    auto languages = LocalizationManager::Instance()->GetSupportedLanguagesESL();
    std::string table = Header(container, languages);
    std::set<std::string_view> written;
    for (auto& [id, text] : container.Data()) {
        // A key has an entry for each of its languages but gets a single row, placed where it
        // first appears. Filtered keys are remembered as well, so each is logged once.
        if (!written.insert(id.locKey).second) continue;
        if (filter && !filter->contains(id.locKey))
            engine::Log(
                "LocCSVParser.ToCSV - the following locID has been filtered out and is *not* being "
                "persisted into the .csv:\n" +
                id.locKey);
        else
            table += Row(container, id.locKey, languages);
    }
    return table;
}

void BackUp(const fs::path& csv) {
    fs::path backup = csv;
    backup.replace_filename(csv.stem().string() + "_prev" + csv.extension().string());
    // The rename replaces a backup that is there already, so one earlier version is kept at most.
    fs::rename(csv, backup);
    engine::LogWarning("LocCSVParser: backed up previous version of " + csv.string() + " to " +
                       backup.string());
}

}  // namespace

std::unique_ptr<LocCSVContainer> LocCSVParser::ToContainer(const engine::TextAsset& table) {
    std::string_view text = table.text;
    // Left in, these bytes would keep the reader from seeing a # or a quote as the first
    // character.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);  // some spreadsheets write it
    CsvReader reader(text);
    std::vector<std::string> fields;
    // An empty table gives no fields, which ReadHeaders takes as a lone key column; the result is
    // an empty container, not null.
    reader.ReadRow(fields);
    const std::string name = table.Address().empty() ? table.Name() : table.Address();
    std::string unknown;
    auto columns = ReadHeaders(fields, unknown);
    if (!columns) {
        engine::LogError(name + ": there is no language \"" + unknown + "\"");
        return nullptr;
    }
    auto container = std::make_unique<LocCSVContainer>();
    std::set<std::string> keys;
    while (reader.ReadRow(fields)) {
        auto report = [&](const std::string& mistake) {
            engine::LogError(name + ":" + std::to_string(reader.Line()) + ": " + mistake);
        };
        if (reader.IsCutOff())
            report("the quotes around a text don't end");
        else if (!reader.Misquoted().empty())
            report("a comma or a quote is missing at: " + std::string(reader.Misquoted()));
        else if (fields.size() > columns->size())
            report("the row has " + std::to_string(fields.size()) + " cells, but the header " +
                   std::to_string(columns->size()) + "; quotes stand around a text with a comma");
        else if (fields.size() < columns->size() && std::ranges::any_of(fields, HasOddQuotes))
            report("a comma is missing between two quotes");
        // This has to follow the checks above, which need the size as it was read. With 3 columns,
        // a row of 5 cells loses two and a row of 1 gains two; fields[0] is there either way.
        fields.resize(columns->size());  // what a row leaves out is empty
        for (std::string& field : fields) field = UtilityFunctions::ToMultilineString(field);
        const std::string& key = fields[0];
        // The later row replaces all cells of the earlier one, even with blank ones.
        if (!keys.insert(key).second)
            engine::LogWarning(name + ":" + std::to_string(reader.Line()) + ": \"" + key +
                               "\" has a row further up, which doesn't count");
        for (size_t i = 1; i < fields.size(); ++i) {
            const Column& column = (*columns)[i];
            if (column.kind == Column::SceneContext)
                container->SetSceneContextForKey(key, fields[i]);
            else if (column.kind == Column::SpeakerContext)
                container->SetSpeakerContextForKey(key, fields[i]);
            else
                container->Add(column.language, key, fields[i]);
        }
    }
    return container;
}

bool LocCSVParser::ToCSV(const LocCSVContainer& container, const std::string& csvPath,
                         const std::set<std::string>* filterByLocIds, bool backUpPreviousVersion) {
    // When no language is offered or the count of keys comes to 0, no file is touched, and that is
    // a success.
    if (container.langCount() < 1 || container.stringIDsCount() < 1) return true;
    std::string temporary = csvPath + ".tmp";
    try {
        std::ofstream file(temporary, std::ios::binary);
        // This throws at once if the file couldn't be opened, since its failbit is set by then.
        file.exceptions(std::ios::failbit | std::ios::badbit);
        file << Table(container, filterByLocIds);
        // Closing writes out what is still buffered, so a full disk throws here, while the old
        // file is in place. The destructor would keep quiet about it.
        file.close();
        // The backup has to come first, since the rename below puts the new file in place of the
        // old one.
        if (backUpPreviousVersion && fs::exists(csvPath)) BackUp(csvPath);
        fs::rename(temporary, csvPath);
        return true;
    } catch (const std::exception&) {
        engine::LogError("LocCSVParser: error serializing LocCSVContainer to " + csvPath +
                         " - serialized what we could to " + temporary);
        return false;
    }
}

}  // namespace Plotwright
