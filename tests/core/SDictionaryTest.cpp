/*
 * Pins down a dictionary that keeps its entries in order: lookup, misuse, and the JSON forms it is
 * read from and written to. Add refuses a key that is there, but Insert lets duplicates in, and a
 * lookup by key then goes to the first entry. Misuse in code throws, whereas mistakes in the text
 * are reported to the game and reading goes on.
 */
#include "core/containers/SDictionary.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "core/containers/SDictionaryType.h"

using namespace Plotwright;
using testing::ElementsAre;
using testing::Pair;

namespace {

// Walk and Stroll share the number 1, and Run comes before them with 4, so that order and shared
// numbers can be tested.
enum class Gait { Run = 4, Walk = 1, Stroll = 1 };
ENUM_NAMES(Gait, Run, Walk, Stroll)

using Counts = SDictionary<std::string, int>;

template <class Dictionary>
Dictionary Read(std::string text) {
    engine::JsonDocument document(std::move(text), "counts.json");
    EXPECT_EQ(document.error(), "");
    engine::References references;
    Dictionary dictionary{{{}, {}}};
    engine::TypeOf<Dictionary>().Read(document.root(), &dictionary, references);
    return dictionary;
}

template <class Dictionary>
std::string Write(const Dictionary& dictionary) {
    engine::JsonWriter out;
    engine::TypeOf<Dictionary>().Write(out, &dictionary);
    return out.TakeText();
}

// What the call throws, as text.
std::string Thrown(const std::function<void()>& call) {
    try {
        call();
    } catch (const std::exception& exception) {
        return exception.what();
    }
    return "nothing";
}

class Signpost : public engine::Component {
    ENGINE_CLASS(Signpost, engine::Component)
public:
    SDictionary<engine::Ref<engine::SceneObject>, engine::Ref<engine::SceneObject>> ways;
};
ENGINE_FIELDS(Signpost, ways)

}  // namespace

TEST(SDictionary, SaysWhatWasMisused) {
    Counts counts = {{"a", 1}, {"b", 2}, {"c", 3}};
    std::vector<std::pair<std::string, int>> array(5);
    // The calls run in turn on the same dictionary, and the last check shows that the refused ones
    // changed nothing. An entry may be given the key it already has. Insert takes indexes up to
    // Count, here 3, so 4 is the first beyond it. CopyTo from index 3 would need 3 + 3 = 6 places,
    // and the array has 5.
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { counts.Add("b", 3); }, "SDictionary already contains key b at index 1"},
        {[&] { counts["d"] = 4; }, "Key not found in SDictionary: d"},
        {[&] { counts.SetKeyAtIndex(0, "c"); }, "SDictionary already contains key c at index 2"},
        {[&] { counts.GetKeyAtIndex(-1); }, "Index -1 out of range for SDictionary of Count 3"},
        {[&] { counts.Insert(4, "d", 4); }, "Index 4 out of range for SDictionary of Count 3"},
        {[&] { counts.SetKeyAtIndex(1, "b"); }, "nothing"},
        {[&] {
             Counts::OfKeys({"a", "b", "a"}, 0);
         },
         "SDictionary already contains key a at index 0"},
        {[&] { counts.CopyTo(array, -1); }, "negative starting array index: -1"},
        {[&] { counts.CopyTo(array, 3); },
         "destination array length (5) is lower than than the collection's Count (3)"},
    };
    for (auto& [misuse, message] : cases) EXPECT_EQ(Thrown(misuse), message);
    EXPECT_EQ(counts.ToString(), "{\"a\", 1}\n{\"b\", 2}\n{\"c\", 3}");
}

TEST(SDictionary, KeepsTheOrderOfItsEntries) {
    Counts counts = {{"a", 1}, {"b", 2}, {"c", 3}};
    // An index equal to Count appends.
    counts.Insert(3, "d", 4);
    counts.Insert(1, "c", 9);  // now the first c
    EXPECT_EQ(counts["c"], 9);
    EXPECT_TRUE(counts.Remove("a"));
    EXPECT_FALSE(counts.Remove("a"));
    EXPECT_THAT(counts.Keys(), ElementsAre("c", "b", "c", "d"));
    EXPECT_THAT(counts.Values(), ElementsAre(9, 2, 3, 4));
}

TEST(SDictionary, FindsDuplicateKeys) {
    Counts counts = Counts::OfKeys({"a", "b", "c"}, 1);
    EXPECT_FALSE(counts.HasDuplicateKeys());
    counts.Insert(3, "b", 2);
    counts.Insert(0, "c", 3);
    counts.Insert(0, "b", 4);  // b c a b c b
    EXPECT_TRUE(counts.HasDuplicateKeys());
    EXPECT_THAT(counts.GetDuplicateKeys(), ElementsAre("b", "c"));
    // The first entry of a repeated key counts as a duplicate too, so just the a at index 2 is
    // left out.
    EXPECT_THAT(counts.GetDuplicateKeyIndexes(), ElementsAre(0, 1, 3, 4, 5));
    EXPECT_THAT(counts.GetDuplicateKeyAssociativeArray(), ElementsAre(1, 1, 0, 1, 1, 1));
    // IndexOf goes on to the b whose value fits, whereas Contains and Remove compare the value
    // with that of the first b, which is 4.
    EXPECT_EQ(counts.IndexOf("b", 2), 5);
    EXPECT_FALSE(counts.Contains("b", 2)) << "its first entry counts";
    EXPECT_FALSE(counts.Remove("b", 2));
    EXPECT_TRUE(counts.Remove("b", 4));
    EXPECT_EQ(counts["b"], 1);
}

TEST(SDictionary, IsCopiedIntoAPartOfAnArray) {
    std::vector<std::pair<std::string, int>> array(4);
    Counts({{"a", 1}, {"b", 2}}).CopyTo(array, 1);
    EXPECT_THAT(array, ElementsAre(Pair("", 0), Pair("a", 1), Pair("b", 2), Pair("", 0)));
}

TEST(SDictionary, IsWalkedAsItIsAtEachStep) {
    Counts counts = {{"a", 1}, {"b", 2}, {"c", 3}};
    std::string walked;
    // Removing a moves b to index 0 while the walk goes on to index 1, so b is passed over and
    // keeps its 2. The d added at c is still reached and becomes 40.
    for (auto [key, value] : counts) {
        walked += key;
        value *= 10;
        if (key == "a") counts.Remove("a");
        if (key == "c") counts.Add("d", 4);
    }
    EXPECT_EQ(walked, "acd");
    EXPECT_THAT(counts.Values(), ElementsAre(2, 30, 40));
}

TEST(SDictionary, HasAnEntryForEachValueOfAnEnumeration) {
    // Entries follow the numbers, not the declaration. As strings, Walk and Stroll are two keys;
    // as numbers or as values of Gait they are one, so two entries remain.
    EXPECT_THAT((SDictionary<std::string, int>::OfEnum<Gait>().Keys()),
                ElementsAre("Walk", "Stroll", "Run"));
    EXPECT_THAT((SDictionary<int, int>::OfEnum<Gait>(5).ToString()), "{1, 5}\n{4, 5}");
    EXPECT_THAT((SDictionary<Gait, int>::OfEnum().ToString()), "{Walk, 0}\n{Run, 0}");
}

TEST(SDictionary, IsReadAsItWasSavedAndAsPeopleWriteIt) {
    Counts counts({{"a", 1}, {"b", 2}}, InspectorKeyMode::ReadOnly);
    std::string saved = R"({"m_size":2,"m_keys":["a","b"],"m_values":[1,2],"inspectorKeyMode":1})";
    EXPECT_EQ(Write(counts), saved);
    EXPECT_EQ(Write(Read<Counts>(saved)), saved);
    EXPECT_EQ(Read<Counts>(R"([["a", 1], ["b", 2]])").ToString(), counts.ToString());
    EXPECT_EQ(Read<Counts>(R"({"a": 1, "b": 2})").ToString(), counts.ToString());
    EXPECT_EQ((Read<SDictionary<Gait, int>>(R"({"Run": 1})").ToString()), "{Run, 1}");
}

TEST(SDictionary, SurvivesADamagedSize) {
    TestGame game;
    auto read = [](std::string size, std::string values) {
        return Read<Counts>("{\"m_size\":" + size +
                            ",\"m_keys\":[\"a\",\"b\"],\"m_values\":" + values + "}")
            .ToString();
    };
    // The size decides how many entries there are: a missing key or value is filled with a blank
    // one, and what exceeds the size is dropped.
    EXPECT_EQ(read("3", "[1,2]"), "{\"a\", 1}\n{\"b\", 2}\n{\"\", 0}");
    game.ExpectError("counts.json:1: there are 2 keys for an \"m_size\" of 3");
    EXPECT_EQ(read("1", "[1,2]"), "{\"a\", 1}");
    game.ExpectError("counts.json:1: there are 2 keys for an \"m_size\" of 1");
    EXPECT_EQ(read("2", "[1]"), "{\"a\", 1}\n{\"b\", 0}");
    // A size that cannot be used falls back to the number of keys, 2, so the third value is
    // dropped.
    for (const char* damaged : {"-1", "2000000000", "1e99", "null"}) {
        EXPECT_EQ(read(damaged, "[1,2,3]"), "{\"a\", 1}\n{\"b\", 2}");
        game.ExpectError("counts.json:1: expected the number of entries (2) for \"m_size\"");
    }
}

TEST(SDictionary, ReportsMistakesOfItsAuthors) {
    TestGame game;
    // The list is broken into lines so that the errors can name them. The bad pair and the
    // repeated key are skipped, the first a keeps its 1, and the c after them is still read.
    EXPECT_EQ(Read<Counts>("[[\"a\", 1],\n[\"b\"],\n[\"a\", 3],\n[\"c\", 4]]").ToString(),
              "{\"a\", 1}\n{\"c\", 4}");
    game.ExpectError("counts.json:2: expected a pair of a key and its value, found a list");
    game.ExpectError("counts.json:3: this key is given twice");
}

TEST(SDictionary, MayReferToWhatComesLaterInItsScene) {
    TestGame game;
    // A refers to B and C before they are declared, so the names can be resolved only once those
    // objects exist. The null value is kept and printed as nothing.
    game.Load("Map", R"([{"name": "A", "Signpost": {"ways": [["B", "C"], ["C", "B"], ["A", null]]}},
                         {"name": "B"}, {"name": "C"}])");
    auto& ways = engine::Scenes::FindComponent<Signpost>()->ways;
    engine::SceneObject* b = engine::Scenes::FindObject("B");
    EXPECT_EQ(ways[b]->Name(), "C");
    EXPECT_EQ(ways.ToString(), "{B, C}\n{C, B}\n{A, }");
}
