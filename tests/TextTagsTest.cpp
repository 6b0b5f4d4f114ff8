// Tags and codes in texts are ones that the game knows, in all languages, and none is forgotten in
// a translation.

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <regex>
#include <set>

#include "Folders.h"
#include "database/text/RPGDialogueData.h"
#include "database/text/RPGTextTag.h"
#include "engine/data/Files.h"
#include "engine/data/Text.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scene.h"
#include "engine/text/InlineSprites.h"
#include "engine/text/TagReader.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "services/localization/AuthoredTexts.h"
#include "services/localization/LocGender.h"
#include "services/localization/LocalizationManager.h"
#include "ui/text/TypedText.h"

using namespace engine;
using namespace Plotwright;

namespace {

std::vector<std::string> Matches(const std::string& text, const std::regex& pattern, int group) {
    std::vector<std::string> matches;
    for (std::sregex_iterator at(text.begin(), text.end(), pattern), end; at != end; ++at)
        matches.push_back(at->str(static_cast<size_t>(group)));
    return matches;
}

// The text for a label, as the message window or a screen writes it.
std::string ForLabel(const std::string& text, const std::string& key, bool isSaid) {
    // Said text takes the dialogue's path below. Other text has its gender tags settled for She,
    // and a description its control icons as well.
    if (!isSaid) {
        const std::string label = LocGender::ParseStringForGenderTags(text, LocGender::Gender::She);
        return key.ends_with(".description") ? RURUrezaUtils::ParseStringForControlIcons(label)
                                             : label;
    }
    // Takes the bracket out with its backslash, so that "\<b" leaves "b" and isn't reported as a
    // tag. The character before it is kept through $1; if that is another backslash, nothing
    // matches.
    static const std::regex plainBracket(R"((^|[^\\])\\<)");  // \< is meant to be seen
    RPGDialogueData said;
    said.dialogueString = LocalizedString(std::regex_replace(text, plainBracket, "$1"));
    said.dialogueString.p_lockRefresh = true;
    std::vector<RPGTextTag> actions;
    said.RefreshFinalDialogueStringAndRPGTextTags(actions);
    return TypedText::From(said.finalDialogueString).text;
}

bool IsPlatform(const std::string& name) {
    return name == "DEFAULT" || name == "Windows" || EnumFromName<RuntimePlatform>(name);
}

// What a player would see, or miss, by mistake; none if all is well.
std::vector<std::string> MistakesIn(const std::string& text, const std::string& key, bool isSaid) {
    // What still looks like a tag after the tags have been read, closed or not, or any backslashes
    // with the character after them. A bracket before a space or a digit passes, as in "a < 3".
    static const std::regex leftOver(R"(</?[A-Za-z$][^<>]*>?|\\+.?)");
    static const std::regex sprite("<sprite name=\"([^\"]*)\"");
    // The first finds where platforms are named, the second the names: "<platform=Windows>" gives
    // Windows, "<DEFAULT|Windows:" gives both. The \w* in the lookahead keeps "platfor" from
    // matching when "platform" is refused for its equals sign.
    static const std::regex platforms(R"(<platform=[^<>]*>|<[\w|]+:)"), word(R"(\w+(?!\w*=))");
    std::vector<std::string> mistakes;
    LogCapture log;
    log.quiet = true;
    const std::string shown = ForLabel(text, key, isSaid);
    for (const LogLine& line : log.lines)
        if (line.level == LogLevel::Error) mistakes.push_back(line.text);
    // After an error the label may be half made, so only the error is told.
    if (!mistakes.empty()) return mistakes;

    std::string seen;
    std::vector<Letter> letters;
    TagReader().Read(shown, 16, letters);
    // A zero-width space can't be seen, so the letters on both sides of it are joined and judged
    // together.
    for (const Letter& letter : letters)
        if (letter.character != U'\u200B') AppendCharacter(seen, letter.character);
    for (const std::string& tag : Matches(seen, leftOver, 0))
        mistakes.push_back("players see " + tag);
    for (const std::string& name : Matches(shown, sprite, 1))
        if (!InlineSprites::Find(name)) mistakes.push_back("there is no sprite " + name);
    // Searches the text as written, not the label, so that names of other platforms than this one
    // are checked too.
    for (const std::string& tag : Matches(text, platforms, 0))
        for (const std::string& each : Matches(tag, word, 0))
            if (!IsPlatform(each)) mistakes.push_back("there is no platform " + each);
    return mistakes;
}

// Its tags and codes. Grammar and platforms may ask for other words in each language.
std::set<std::string> TagsOf(std::string text) {
    // Cut out before the comparison: a gender tag with its three choices, and a platform block up
    // to its nearest end. "<$gend><he><she><they> <b>ran</b>" leaves only "<b>" and "</b>" to
    // compare.
    static const std::regex words(R"(<\$gend>(<[^>]*>){3}|<\$plat>.*?<\$end_plat>)");
    // A code begins with two backslashes here. One with a number counts whole, so \\c[1] and
    // \\c[2] are different tags.
    static const std::regex tag(R"(<[^<>]+>|\\\\[A-Za-z]\[\d+\]|\\\\.)");
    const std::vector<std::string> tags = Matches(std::regex_replace(text, words, ""), tag, 0);
    return {tags.begin(), tags.end()};
}

// Where the localization table has the key.
std::string PlaceInTable(const std::string& table, const std::string& key) {
    // Finds the line break just before the row and counts the breaks ahead of that one. For a key
    // on the second line there are none, and 0 + 2 is 2.
    const size_t at = table.find("\n\"" + key + "\",");
    return "Localization/Texts.csv:" +
           std::to_string(std::count(table.begin(), table.begin() + static_cast<long>(at), '\n') +
                          2);
}

}  // namespace

TEST(Content, TagsAndCodesInTextsAreKnownInAllLanguages) {
    Options options;
    options.content = tests::ContentFolder();
    options.headless = true;
    options.scene = "";
    Game game(options);
    AuthoredTexts authored;
    authored.ReadAll();
    Scenes::Load("Boot");
    game.RunFrame();
    std::string table;
    ReadFile(tests::ContentFolder() / "Localization/Texts.csv", table);

    const std::vector<ExtendedSystemLanguage> languages =
        LocalizationManager::Instance()->GetSupportedLanguagesESL();
    for (const LocalizedString& text : authored.texts()) {
        const std::string& key = text.p_stringID;
        auto place = [&](ExtendedSystemLanguage language) {
            if (language == ExtendedSystemLanguage::English) return authored.PlaceOf(key);
            return PlaceInTable(table, key) + " in " + EnumName(language);
        };
        std::map<ExtendedSystemLanguage, std::set<std::string>> tagsIn;
        std::set<std::string> known;
        for (ExtendedSystemLanguage language : languages) {
            std::string said = text.p_string;
            if (language != ExtendedSystemLanguage::English)
                said = LocalizationManager::GetStringByLanguage(key, language).value_or("");
            // A language without the text is skipped, not failed.
            if (said.empty()) continue;
            const std::vector<std::string> mistakes = MistakesIn(said, key, authored.IsSaid(key));
            for (const std::string& mistake : mistakes)
                ADD_FAILURE() << place(language) << ": " << mistake << " in \"" << said << '"';
            // A misspelt tag would otherwise be demanded of the other languages.
            if (!mistakes.empty()) continue;
            tagsIn[language] = TagsOf(said);
            known.insert(tagsIn[language].begin(), tagsIn[language].end());
        }
        // Compares with the tags of all languages together, so English can fail too: if only
        // French has "<i>", the others are told that they lack it. How often a tag comes, or in
        // what order, doesn't matter.
        for (const auto& [language, tags] : tagsIn)
            for (const std::string& tag : known)
                if (!tags.contains(tag))
                    ADD_FAILURE() << place(language) << ": " << key << " lacks " << tag
                                  << ", which it has in another language";
    }
}
