/*
 * Tests the table that holds the texts by language and key, and the parser that turns spreadsheet
 * text into it and back. Parse feeds text straight from memory, while the writing tests go through
 * real files. Mistakes are checked by the message they log, with the table's name and the row's
 * line, because a faulty table may still be returned. The later tests change tables in memory and
 * check which translations survive.
 */
#include <gtest/gtest.h>

#include "LocalizedGame.h"
#include "engine/data/Files.h"
#include "services/localization/LocCSVParser.h"

using namespace Plotwright;
using Language = ExtendedSystemLanguage;
using Mode = LocCSVContainer::ExistingTranslationsUpdateMode;

namespace {

// The name is what error messages begin with. The result is null when the header names an unknown
// language.
std::unique_ptr<LocCSVContainer> Parse(const std::string& table) {
    auto* asset = new engine::TextAsset;
    asset->name = "Texts";
    asset->text = table;
    return LocCSVParser::ToContainer(*asset);
}

LocCSVContainer Inn(Mode mode) {
    LocCSVContainer table(mode);
    table.Add(Language::English, "inn", "Come in!");
    table.Add(Language::French, "inn", "Entrez !");
    return table;
}

}  // namespace

TEST(LocalizationTable, IsReadAsSpreadsheetsWriteIt) {
    TestGame game;
    // Covers a byte order mark, Windows line ends, a note and an empty row. Within quotes, doubled
    // quotes become one, a line break becomes \n, and a # is text. A written \n turns into a line
    // break in the unquoted cell, but the \r stays as it is. Cells missing at a row's end read as
    // empty.
    auto table = Parse(
        "\xEF\xBB\xBFKey,English,Scene Context,\"Japanese\"\r\n"
        "# a note\r\n"
        "\r\n"
        "a,\"One, \"\"two\"\"\r\n# three\",At the door,\xE4\xB8\x80\r\n"
        "b, x\\ny \r\n"
        "\"c\",#d\\r");
    ASSERT_TRUE(table);
    auto text = [&](Language language, const char* key) { return *table->Find(language, key); };
    EXPECT_EQ(text(Language::English, "a"), "One, \"two\"\n# three");
    EXPECT_EQ(table->SceneContextForKey("a"), "At the door");
    EXPECT_EQ(text(Language::Japanese, "a"), "\xE4\xB8\x80");
    EXPECT_EQ(text(Language::English, "b"), " x\ny ");
    EXPECT_EQ(text(Language::Japanese, "b"), "");
    EXPECT_EQ(text(Language::English, "c"), "#d\\r");
    EXPECT_EQ(table->Find(Language::French, "a"), nullptr);

    EXPECT_FALSE(Parse("ID,English,Klingon\na,b,c"));
    game.ExpectError("Texts: there is no language \"Klingon\"");

    // Rows with mistakes don't cost the table: the surplus cells of a are dropped and its text is
    // kept. The open quote is reported at the line where its row starts.
    auto broken = Parse("ID,English\na,Come in, please,\nb,\"Good\nbye\nc,3");
    EXPECT_EQ(*broken->Find(Language::English, "a"), "Come in");
    game.ExpectError("Texts:2: the row has 4 cells, but the header 2");
    game.ExpectError("Texts:3: the quotes around a text don't end");
}

// Two quotes in a row are a legal quote within a text, so a forgotten comma merges two cells and
// shows up as a row that is too short. In the last case the text runs on to the next line and
// closes at the quote before bye, which is why the message points there. The row before these has
// proper doubled quotes and must not be reported.
TEST(LocalizationTable, TellsWhereACommaOrAQuoteIsMissing) {
    const std::pair<const char*, const char*> cases[] = {
        {R"("inn","Come in!""Entrez !")", "a comma is missing between two quotes"},
        {R"("inn""Come in!","Entrez !")", "a comma is missing between two quotes"},
        {R"("inn","Come in!",Entrez, merci)", "the row has 4 cells, but the header 3"},
        {R"("inn","Come in!",Entrez,)", "the row has 4 cells, but the header 3"},
        {R"("inn","Come in!" "Entrez !")", "a comma or a quote is missing at:  \"Entrez !\""},
        {R"("inn","Come in!,"Entrez !")", "a comma or a quote is missing at: Entrez !\""},
        {R"("inn",Come in!","Entrez !")", "a comma or a quote is missing at: Come in!\""},
        {R"("inn","Come in!","Entrez !)", "a comma or a quote is missing at: bye\""}};
    for (auto [row, mistake] : cases) {
        TestGame game;
        Parse("ID,English,French\n\"a\",\"\"\"One\"\", two\",\n" + std::string(row) +
              "\n\"bye\",\"Bye\",\"Salut\"\n");
        game.ExpectError("Texts:3: " + std::string(mistake));
    }
}

TEST(LocalizationTable, TakesOverALaterOneWithItsEmptyCells) {
    TestGame game;
    auto first = Parse("ID,English,Scene Context\na,1,Here\nb,2,");
    // The later table wins even with an empty text, so b loses its 2. An empty scene context
    // doesn't win: a keeps "Here". New keys go to the end.
    first->AddContainer(*Parse("ID,English,Scene Context\nb,,There\na,3,\nc,4,"));
    std::string all;
    for (auto& [id, text] : first->Data())
        all += id.locKey + "=" + text + " " + first->SceneContextForKey(id.locKey) + ";";
    EXPECT_EQ(all, "a=3 Here;b= There;c=4 ;");
}

TEST(LocalizationTable, IsWrittenAsItIsRead) {
    LocalizedGame game;
    std::string path = game.game.options.content + "/Table.csv", text;
    LocCSVContainer table = Inn(Mode::DontClear);
    table.Add(Language::English, "bye", "\"Bye\",\nthen.");
    table.Add(Language::German, "bye", "left out: the game doesn't offer it");
    table.SetSpeakerContextForKey("bye", "Anna");
    EXPECT_TRUE(LocCSVParser::ToCSV(table, path));
    engine::ReadFile(path, text);
    // A context column is written when the table has such a context, so there is none for scenes.
    // The missing French text becomes an empty cell.
    EXPECT_EQ(text,
              "ID,Speaker Context,\"English\",\"French\"\n"
              "\"inn\",\"\",\"Come in!\",\"Entrez !\"\n"
              "\"bye\",\"Anna\",\"\"\"Bye\"\",\nthen.\",\"\"\n");
    // An empty set of keys writes no rows, whereas no set at all wrote every one above. The last
    // argument keeps the old file as Table_prev.csv.
    std::set<std::string> none;
    EXPECT_TRUE(LocCSVParser::ToCSV(table, path, &none, true));
    engine::ReadFile(path, text);
    EXPECT_EQ(text, "ID,Speaker Context,\"English\",\"French\"\n");
    engine::ReadFile(game.game.options.content + "/Table_prev.csv", text);
    EXPECT_EQ(*Parse(text)->Find(Language::English, "bye"), "\"Bye\",\nthen.");

    EXPECT_FALSE(LocCSVParser::ToCSV(table, game.game.options.content + "/nowhere/Table.csv"));
    game.ExpectError("LocCSVParser: error serializing LocCSVContainer to ");
}

TEST(LocalizationTable, DoesWithTranslationsWhatItsModeSays) {
    LocalizedGame game;
    auto french = [](LocCSVContainer& table) { return *table.Find(Language::French, "inn"); };

    LocCSVContainer kept = Inn(Mode::DontClear);
    kept.CreateEnglishEntry("inn", "Enter!", false);
    EXPECT_EQ(french(kept), "Entrez !");
    EXPECT_TRUE(game.log.Has(
        "LocCSVContainer.CreateEnglishEntry (Key: \"inn\"): Conflict between existing English "
        "string and updated English string. Non-English translations may be out of date for this "
        "entry.\nNew: \"Enter!\"\nOld:  \"Come in!\"\nNew Length: 6; Old Length: 8"));

    // The French text goes although the English one is the same as before.
    LocCSVContainer cleared = Inn(Mode::UnconditionalClear);
    cleared.CreateEnglishEntry("inn", "Come in!", false);
    EXPECT_EQ(french(cleared), "");
    EXPECT_TRUE(game.log.Has("cleared out for the following English string.\nCome in!"));

    // Changes are judged when the set is processed, against the English text from before. One that
    // was taken back by then costs no translation; the lasting one does.
    LocCSVContainer changed = Inn(Mode::ClearIfEnglishChanged);
    changed.CreateEnglishEntry("inn", "Enter!", false);
    changed.CreateEnglishEntry("inn", "Come in!", false);
    changed.ProcessEnglishChangedSet();
    EXPECT_EQ(french(changed), "Entrez !");
    changed.CreateEnglishEntry("inn", "Enter!", false);
    changed.ProcessEnglishChangedSet();
    EXPECT_EQ(french(changed), "");
    EXPECT_TRUE(game.log.Has("Old French value: \"Entrez !\""));
}

TEST(LocalizationTable, LendsAndClearsTranslations) {
    LocalizedGame game;
    LocCSVContainer inn = Inn(Mode::DontClear), other(Mode::DontClear);
    other.Add(Language::English, "inn", "");
    // Lends just the French text, hence 1. The English entry stays empty, though the other table
    // has one.
    EXPECT_EQ(other.MergeAllTranslationsForKey(inn, "inn", false), 1);
    EXPECT_EQ(*other.Find(Language::French, "inn"), "Entrez !");
    EXPECT_EQ(*other.Find(Language::English, "inn"), "");
    EXPECT_EQ(inn.GetKeyForValue("Entrez !").lang, Language::French);
    inn.ClearAllTranslationsExceptFor({Language::English});
    EXPECT_FALSE(inn.ContainsValue("Entrez !"));
    EXPECT_TRUE(inn.ContainsValue("Come in!"));
    inn.ClearAllTranslationsForLanguages({Language::English});
    EXPECT_FALSE(inn.ContainsValue("Come in!"));
}
