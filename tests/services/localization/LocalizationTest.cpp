/*
 * Tests how the game picks a language, looks its texts up and replaces the tags within them, and
 * how texts authored in content files get into the table. Most tests build a game with a small
 * table, change the language or the files, and compare the text shown and the errors logged. The
 * language is state of the manager, which strings and scene objects follow when it refreshes. The
 * tag parsers are called directly.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "LocalizedGame.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "services/localization/AuthoredTexts.h"
#include "services/localization/LocGender.h"
#include "services/localization/LocalizedString.h"
#include "services/localization/PlatformSpecificTermReplacement.h"
#include "services/localization/SetActiveByLanguage.h"

using namespace Plotwright;
using Language = ExtendedSystemLanguage;
using DisplayMode = LocalizationManager::MissingTranslationsDisplayMode;
using Gender = LocGender::Gender;

namespace {

// An asset with texts of its own, which the Phrases.json files below name as their class. Its
// fields are declared to the engine, so that the table update can find the texts.
class Phrases : public engine::Asset {
    ENGINE_CLASS(Phrases, engine::Asset)
public:
    std::vector<LocalizedString> texts;
};
ENGINE_FIELDS(Phrases, texts)

}  // namespace

TEST(LocalizationManager, TellsOfEachChangeOnce) {
    LocalizedGame game;
    int heard = 0;
    game.Manager().RefreshAction.Subscribe(&game.Manager(), [&] { ++heard; });
    // Close to the largest int. The next refresh takes the counter back to 1, so it can't
    // overflow. Setting the same language again is no refresh.
    game.Manager().refreshCounter = 2147483645;
    game.Manager().SetCurrentLanguage(Language::French);
    game.Manager().SetCurrentLanguage(Language::French);
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(game.Manager().refreshCounter, 1);
    EXPECT_EQ(game.Manager().GetCurrentCultureInfo(), "fr-FR");
}

TEST(LocalizationManager, OffersNewPlayersTheirLanguageOrTheNearest) {
    // The region and the encoding after fr don't matter. Catalan isn't offered, and its nearest
    // language here is French; where nothing is near, as with nb or C, it is English.
    const std::pair<const char*, Language> cases[] = {{"fr_CA.UTF-8", Language::French},
                                                      {"Catalan", Language::French},
                                                      {"nb", Language::English},
                                                      {"C", Language::English}};
    for (auto [device, offered] : cases) {
        engine::Options options;
        options.language = device;
        LocalizedGame game(options);
        EXPECT_EQ(game.Manager().GetDefaultSupportedSystemLanguage(), offered) << device;
        game.Manager().supportedLanguages.Add(Language::ChineseSimplified, {});
    }
    engine::Options options;
    options.language = "zh_CN";
    LocalizedGame game(options);
    // A zh_CN device gets Chinese because the game offers it now.
    game.Manager().supportedLanguages.Add(Language::ChineseSimplified, {});
    EXPECT_EQ(game.Manager().GetDefaultSupportedSystemLanguage(), Language::ChineseSimplified);
}

TEST(LocalizationManager, ReadsItsTablesAgainWhileTranslatorsWork) {
    LocalizedGame game;
    game.Manager().useStreamingAssets = true;
    // A table in a subfolder is found too. The one that can't be read is reported, and the texts
    // read from it earlier stay in use.
    game.WriteContent("Localization/More/Names.csv", "ID,English\nname,Berta\n");
    std::filesystem::remove(game.game.options.content + "/Localization/Texts.csv");
    game.Manager().RefreshLocalizationImport();
    game.ExpectError("The file can't be read");
    EXPECT_TRUE(game.log.Has("Failed to load loc CSV from disk. Attempted filePath:\n"));
    EXPECT_EQ(LocalizationManager::GetLocalizedString("name"), "Berta");
    EXPECT_EQ(LocalizationManager::GetLocalizedString("hello"), "Hello") << "the file is gone";
}

TEST(LocalizedString, IsTheTextOfTheCurrentLanguage) {
    LocalizedGame game;
    LocalizedString hello("Hi", "hello");
    EXPECT_EQ(hello.value(), "Hello");
    game.Manager().SetCurrentLanguage(Language::French);
    EXPECT_EQ(hello.value(), "Bonjour");
    EXPECT_EQ(hello.p_string, "Hi");
    hello.Refresh();
    // The string keeps the text it has looked up, so a change made directly in the table isn't
    // seen until the manager refreshes. The authored p_string isn't touched by any of this.
    game.Manager().locCSV->Set(Language::French, "hello", "Salut");
    EXPECT_EQ(hello.value(), "Bonjour");
    game.Manager().OnRefresh();
    EXPECT_EQ(hello.value(), "Salut");
}

TEST(LocalizedString, ShowsWhatIsMissing) {
    LocalizedGame game;
    game.Manager().SetCurrentLanguage(Language::French);
    LocalizedString locked("Anna's");
    locked.p_lockRefresh = true;
    // The middle column is shown in MissingText mode, the last in LocID mode. half lacks a
    // translation, while name isn't found for French at all, which also logs an error in each
    // mode, two in total. A text without a key says so unless it is empty as well, and a locked
    // one keeps its own words.
    struct {
        LocalizedString text;
        const char *missingText, *locID;
    } cases[] = {{{"x", "half"}, "(NO TRANSLATION!)", "[half]"},
                 {{"x", "name"}, "(MISSING!)", "[name]"},
                 {{"x", "silent"}, "", ""},
                 {{"x", ""}, "(NO ID!)", "(NO ID!)"},
                 {{"", ""}, "", ""},
                 {locked, "Anna's", "Anna's"}};
    for (auto& [text, missingText, locID] : cases) {
        game.Manager().missingTranslationsDisplayMode = DisplayMode::MissingText;
        EXPECT_EQ(text.value(), missingText);
        game.Manager().missingTranslationsDisplayMode = DisplayMode::LocID;
        EXPECT_EQ(text.value(), locID);
    }
    for (int i = 0; i < 2; ++i) game.ExpectError("CSVContainer key not found: name, French\n");
    // Without localization the authored text is shown, and its missing key no longer matters.
    game.Manager().localizationEnabled = false;
    EXPECT_EQ(cases[3].text.value(), "x");
}

TEST(LocalizedString, GetsKeysInAnArray) {
    LocalizedGame game;
    std::vector<LocalizedString> quotes = IDArray({{"Hi", "hello"}, {"Hi", "name"}}, "quote", true);
    // The key now comes from the prefix and the place in the array, and the text is "Anna" in
    // place of the authored "Hi".
    EXPECT_EQ(quotes[1], LocalizedString("Anna", "quote_1"));
    EXPECT_EQ(ToStringArray(quotes), (std::vector<std::string>{"Hello", "Anna"}));
}

TEST(AuthoredTexts, AreCarriedIntoTheTable) {
    TestGame game;
    WriteLocalization(game, "Boot");
    game.WriteContent("Localization/Texts.csv",
                      "ID,Speaker Context,English,French\nhello,,Hello,Bonjour\n"
                      "half,Berta,Half\nsilent\n");
    game.WriteContent("Phrases.json", R"({"class": "Phrases", "texts": [
        ["Hullo", "hello"], ["Half", "half"], ["Bye", "bye"], ["Bye", "bye", "Anna", "Outside"]]})");
    // "Hullo" replaces "Hello", so the French text made for the old wording is cleared. half stays
    // as it is, and silent keeps its row though no phrase uses it. bye may appear twice because
    // both texts agree; its contexts come from the one that has them, which also brings in the
    // Scene Context column.
    EXPECT_TRUE(UpdateLocalizationTable());
    std::string table;
    engine::ReadFile(game.game.options.content + "/Localization/Texts.csv", table);
    EXPECT_EQ(table,
              "ID,Scene Context,Speaker Context,\"English\",\"French\"\n"
              "\"hello\",\"\",\"\",\"Hullo\",\"\"\n"
              "\"half\",\"\",\"Berta\",\"Half\",\"\"\n"
              "\"silent\",\"\",\"\",\"\",\"\"\n"
              "\"bye\",\"Outside\",\"Anna\",\"Bye\",\"\"\n");
}

TEST(AuthoredTexts, LeaveATableAloneThatWouldLoseSomething) {
    // A language that isn't offered or isn't known, and a cell beyond the header, would be lost in
    // writing. The update therefore refuses, and the file stays the same to the letter.
    const std::pair<std::string, std::string> cases[] = {
        {",German", "which the game doesn't offer"},
        {",Klingon", "there is no language"},
        {"", "the row has 4 cells"}};
    for (auto& [language, mistake] : cases) {
        TestGame game;
        WriteLocalization(game, "Boot");
        std::string before = "ID,English,French" + language + "\nhello,Hello,Bonjour,Hallo\n",
                    after;
        game.WriteContent("Localization/Texts.csv", before);
        EXPECT_FALSE(UpdateLocalizationTable());
        engine::ReadFile(game.game.options.content + "/Localization/Texts.csv", after);
        EXPECT_EQ(after, before);
        while (game.log.Has(mistake)) game.ExpectError(mistake);
    }
}

TEST(AuthoredTexts, NeedAKeyOfTheirOwn) {
    TestGame game;
    WriteLocalization(game, "Boot");
    game.WriteContent("Phrases.json", R"({"class": "Phrases", "texts": [
        ["Bye"],
        ["Bye", "bye"],
        ["Good bye", "bye"],
        "Hello"]})");
    EXPECT_FALSE(UpdateLocalizationTable());
    game.ExpectError("Phrases.json:2: the text \"Bye\" needs a key");
    game.ExpectError("Phrases.json:4: the key \"bye\" has another text at Phrases.json:3");
    game.ExpectError("Phrases.json:5: expected a text with its key");
    game.ExpectError("The localization table stays as it is");
}

TEST(LocGender, PicksAVariant) {
    TestGame game;
    auto parse = LocGender::ParseStringForGenderTags;
    // The variants stand in the order he, she, it, and an empty one leaves nothing behind: "her"
    // and then "s" for she.
    EXPECT_EQ(parse("lifts <$gend><his><her><its> hand and <$gend><><s><it>.", Gender::She),
              "lifts her hand and s.");
    EXPECT_EQ(parse("<$gend><><a><b>", Gender::He), "");
    // There is no third variant for it. The tag takes 7 characters and its two variants 6, so the
    // search fails at index 13, and the text comes back unchanged.
    EXPECT_EQ(parse("<$gend><a><b> c", Gender::It), "<$gend><a><b> c");
    game.ExpectError(
        "ParseStringForGenderTags: Found a gender tag, but expected an entry in the form of "
        "<[string]> for gender index 2 at char index 13; inputString:\n<$gend><a><b> c\nReturning "
        "current result:\n<$gend><a><b> c");
    parse("a <$gend><b", Gender::It);
    game.ExpectError("entry at gender index 0 missing a terminating '>' char. inputString:\n");
}

TEST(SetActiveByLanguage, FollowsTheLanguage) {
    LocalizedGame game;
    // The two entries complement each other: the first shows the logo in any language but French,
    // the second hides it in French.
    game.Load("Title", R"([{"name": "Logo"}, {"SetActiveByLanguage": {"entries": [
        {"ifLanguageMatches": false, "languages": ["French"], "setActive": {"gameObjects": ["Logo"]}},
        {"ifLanguageMatches": true, "languages": ["French"], "setInactive": {"gameObjects": ["Logo"]}}
    ]}}])");
    const engine::SceneObject& logo = *engine::Scenes::FindObject("Logo");
    EXPECT_TRUE(logo.IsActive());
    game.Manager().SetCurrentLanguage(Language::French);
    EXPECT_FALSE(logo.IsActive());
}

TEST(PlatformTerms, AreThoseOfTheRunningPlatform) {
    // One variant can serve several platforms, parted by a bar. Android takes the default; the
    // second tag has none, so nothing is left between its comma and the space after it. A tag
    // without an end stays as written.
    const std::string text =
        "<$plat><DEFAULT:Tap><Switch|PS5:Press><$end_plat>, <$plat><PS5:or><$end_plat> <$plat>";
    const std::pair<engine::RuntimePlatform, const char*> cases[] = {
        {engine::RuntimePlatform::Android, "Tap,  <$plat>"},
        {engine::RuntimePlatform::PS5, "Press, or <$plat>"}};
    for (auto [platform, shown] : cases) {
        engine::Options options;
        options.platform = platform;
        TestGame game(options);
        using Parser = PlatformSpecificTermReplacementTagParser;
        EXPECT_EQ(Parser::ParseForSubstitutions(text, false), shown);
        // With true the defaults are taken, even on PS5.
        EXPECT_EQ(Parser::ParseForSubstitutions(text, true), "Tap,  <$plat>");
    }
    // Reads what follows the 7 characters of the opening tag. Writing it again gives the whole
    // tag, with the variants in their order and the shared platforms still together.
    std::string tag = "<$plat><DEFAULT:Tap><Switch|PS5:Press><$end_plat>";
    EXPECT_EQ(
        PlatformSpecificTermReplacement::FromTextTag(tag.substr(7, tag.size() - 17)).ToTextTag(),
        tag);
}
