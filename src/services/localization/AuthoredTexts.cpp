/*
 * Gathers the texts that are written in the game's JSON content and brings the localization table
 * up to date with them. While an AuthoredTexts lives, it is the collector to which the static Note
 * and NoteSaid pass what they are given; ReadAll loads the files meanwhile.
 * UpdateLocalizationTable then merges the result with the saved table and writes it back. Errors
 * while reading the content or the table end it before anything is written.
 */
#include "services/localization/AuthoredTexts.h"

#include <algorithm>
#include <filesystem>

#include "engine/data/Json.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"
#include "engine/kernel/SceneReader.h"
#include "engine/kernel/Template.h"
#include "overworld/events/MapEventData.h"
#include "services/localization/LocCSVParser.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {
namespace {

namespace fs = std::filesystem;

// Null while no AuthoredTexts lives; Note and NoteSaid then do nothing, so loading content at
// other times collects no texts.
engine::PerGame<AuthoredTexts*> collector;

void ReadFile(const fs::path& path, const std::string& address) {
    // Templates return before the file is parsed here, since loading the asset reads it.
    if (address.starts_with("templates/")) {
        engine::Asset::Load<engine::Template>(address);
        return;
    }
    auto document = engine::JsonDocument::FromFile(path, address);
    if (address.starts_with("scenes/")) {
        // Lives only for this branch: the scene is read for what it contains, not to be run.
        engine::Scene scene(path.stem(), false);
        if (document->root()) engine::SceneReader::Read(document->root(), scene);
    } else if (MapEventData::IsAddress(address)) {
        // Files that are neither templates, scenes nor map events are loaded only if their root
        // names a class.
        engine::Asset::Load<MapEventData>(address);
    } else if (document->root()["class"]) {
        engine::Asset::Load<engine::Asset>(address);
    }
}

// False when writing it again would lose some of it.
bool ReadTable(const engine::TextAsset* file, LocCSVContainer& table) {
    // Has to exist before the parser runs, so that the parser's errors are counted.
    engine::LogCapture log;
    // Without a file the table starts empty, which isn't a failure.
    auto read = file ? LocCSVParser::ToContainer(*file) : std::make_unique<LocCSVContainer>();
    if (log.Count(engine::LogLevel::Error, "") > 0) return false;
    for (auto& [id, text] : read->Data())
        if (!LocalizationManager::Instance()->supportedLanguages.ContainsKey(id.lang)) {
            engine::LogError("The localization table has " + engine::EnumName(id.lang) +
                             ", which the game doesn't offer");
            return false;
        }
    // Reached only when all languages have passed, so a refused file adds nothing to the table.
    table.AddContainer(*read);
    return true;
}

}  // namespace

AuthoredTexts::AuthoredTexts() { *collector = this; }
AuthoredTexts::~AuthoredTexts() { *collector = nullptr; }

void AuthoredTexts::Note(const LocalizedString& text, const engine::Json& from) {
    if (*collector) (*collector)->Add(text, from);
}

void AuthoredTexts::NoteSaid(const LocalizedString& text) {
    // The key must have been noted before, since at() throws for one that isn't known.
    if (*collector && text.hasId()) (*collector)->m_known.at(text.p_stringID).isSaid = true;
}

void AuthoredTexts::Add(const LocalizedString& text, const engine::Json& from) {
    if (!text.hasId()) {
        // Text without a key is reported; a string with neither key nor text is passed over.
        if (text.hasValue()) from.Report("the text \"" + text.p_string + "\" needs a key");
        return;
    }
    // The index is the size before the text is added, which is where it will stand: the third new
    // key gets 2. For a known key nothing is inserted, and the first place is kept.
    auto [known, isNew] = m_known.try_emplace(text.p_stringID, Known{m_texts.size(), from.Place()});
    if (isNew) return m_texts.push_back(text);
    // The first text for a key wins. Later ones are compared with it and may only fill in notes
    // that are still empty.
    LocalizedString& first = m_texts[known->second.index];
    if (first.p_string != text.p_string)
        from.Report("the key \"" + text.p_stringID + "\" has another text at " +
                    known->second.place);
    if (first.p_speakerContext.empty()) first.p_speakerContext = text.p_speakerContext;
    if (first.p_sceneContext.empty()) first.p_sceneContext = text.p_sceneContext;
}

void AuthoredTexts::ReadAll() {
    fs::path content = engine::Game::Current().options.content;
    std::vector<fs::path> files;
    for (const auto& file : fs::recursive_directory_iterator(content))
        if (file.path().extension() == ".json") files.push_back(file);
    std::ranges::sort(files);  // new texts come in the same order on every machine
    for (const fs::path& file : files) ReadFile(file, fs::relative(file, content));
}

bool UpdateLocalizationTable() {
    // Opened before the reading, so that mistakes in any file count and the table isn't written
    // from incomplete texts.
    engine::LogCapture log;
    // Must exist before ReadAll, because its constructor makes it the collector.
    AuthoredTexts authored;
    authored.ReadAll();
    if (log.Count(engine::LogLevel::Error, "") > 0) {
        engine::LogError("The localization table stays as it is until these mistakes are gone");
        return false;
    }
    engine::Scenes::Load("Boot");  // it brings the manager, which knows the languages
    engine::Game::Current().RunFrame();
    const LocalizationManager& manager = *LocalizationManager::Instance();
    // The first asset of the first collection is the table; it is both read and written back.
    const auto& file = manager.locCollections.at(0)->locTextAssets.at(0);
    LocCSVContainer table(LocCSVContainer::ExistingTranslationsUpdateMode::ClearIfEnglishChanged);
    // The saved rows go in first, so that the authored English below meets the entries that are
    // already there.
    if (!ReadTable(file.textAsset, table)) return false;
    // A note that only the table has stays there.
    auto noteOf = [](const std::string& note) { return note.empty() ? nullptr : &note; };
    for (const LocalizedString& text : authored.texts()) {
        table.CreateEnglishEntry(text.p_stringID, text.p_string, true,
                                 noteOf(text.p_speakerContext), noteOf(text.p_sceneContext));
        // Gives each supported language an entry for the key and leaves existing translations
        // alone. The count below relies on this, as it uses what Find returns without a test.
        for (ExtendedSystemLanguage language : manager.GetSupportedLanguagesESL())
            if (!table.ContainsKey(language, text.p_stringID))
                table.Add(language, text.p_stringID, "");
    }
    // Comes after all English entries are in and before the count, so that the numbers logged
    // below include what it changes.
    table.ProcessEnglishChangedSet();
    for (ExtendedSystemLanguage language : manager.GetSupportedLanguagesESL()) {
        // A text waits when it has English words but an empty entry in this language. Keys without
        // words of their own aren't counted.
        const auto waits = [&](const LocalizedString& text) {
            return text.hasValue() && table.Find(language, text.p_stringID)->empty();
        };
        if (const auto count = std::ranges::count_if(authored.texts(), waits))
            engine::Log(file.FilePath() + ": " + std::to_string(count) + " texts wait for their " +
                        engine::EnumName(language));
    }
    return LocCSVParser::ToCSV(table, file.FilePath());
}

}  // namespace Plotwright
