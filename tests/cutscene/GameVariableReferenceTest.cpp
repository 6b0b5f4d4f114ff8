/*
 * Checks how variables are declared in tables, referred to from components and named in text tags.
 * A reference names a set and a variable in it, and finds the variable only among the sets that
 * are loaded. A lookup can therefore fail at one moment and succeed at the next, and many tests
 * load or replace scenes between two lookups. Mistakes give a null result or an error that points
 * to the file and line, or to the ids.
 */
#include "cutscene/variables/GameVariableReference.h"

#include <gtest/gtest.h>

#include "VariablesGame.h"
#include "cutscene/variables/VariableTable.h"
#include "engine/data/Fields.h"

using namespace Plotwright;
using Type = GameVariableType;

namespace {

class Lock : public engine::Component {
    ENGINE_CLASS(Lock, engine::Component)
public:
    // Accepts only Bool variables. Naming one of another type in a scene file is an error at
    // reading.
    GameVariableReference key{{Type::Bool}};
};
ENGINE_FIELDS(Lock, key)

}  // namespace

TEST(VariableTable, DeclaresASet) {
    VariablesGame game;
    const auto& list = game.Global().data().gameVariables();
    // The list is as long as the highest place demands, not as the number of declared variables:
    // place 2 is a gap and still counts. It shows up as the third Int in the list of types below.
    ASSERT_EQ(list.size(), 7u);
    EXPECT_EQ(game["gold"].id(), 34);
    EXPECT_EQ(game["luck"].id(), 4);
    EXPECT_EQ(list[2].name, "");  // nothing is declared there
    EXPECT_FALSE(list[2].saveable);
    std::vector<Type> types;
    for (const GameVariable& variable : list) types.push_back(variable.variableType());
    EXPECT_EQ(types, (std::vector{Type::Int, Type::Int, Type::Int, Type::Float, Type::Bool,
                                  Type::String, Type::Vector3}));
    EXPECT_EQ(game["place"].vectorValue(), engine::Vector3(1.5f, -2.5f, 3));
}

TEST(VariableTable, ReportsMistakesWithTheirPlace) {
    TestGame game;
    game.WriteContent("variables/Bad.json", R"({"class": "VariableTable", "id": 5, "variables": {
        "a": {"at": 0, "value": 1},
        "b": {"at": 0, "id": 9, "value": 1},
        "c": {"at": 7, "id": 1, "value": 1},
        "d.e": {"at": 8, "value": 1},
        "f": {"value": {}},
        "g": {"at": 9}
    }})");
    // The table is found in spite of its mistakes, and one reading reports all of them; "f" alone
    // has two.
    ASSERT_TRUE(VariableTable::Find("Bad"));
    game.ExpectError("variables/Bad.json:3: \"b\" is at the place of \"a\"");
    game.ExpectError("variables/Bad.json:4: \"c\" has the id of \"a\"");
    game.ExpectError("variables/Bad.json:5: \"d.e\" can't be a name");
    game.ExpectError("variables/Bad.json:6: expected true or false");
    game.ExpectError("variables/Bad.json:6: \"f\" needs its place in the list");
    game.ExpectError("variables/Bad.json:7: \"g\" needs a value, which gives its type");
}

TEST(GameVariableReference, IsReadByNameWhileItsSetIsNotLoaded) {
    VariablesGame game;
    game.Load("Empty", R"([{"name": "Door", "Lock": {"key": "Global.isOpen"}}])");
    const GameVariableReference& key = engine::Scenes::FindComponent<Lock>()->key;
    EXPECT_EQ(key.gameVariable(), nullptr);
    // The reference is kept though no set is loaded. It can still tell the name it was written
    // with.
    EXPECT_EQ(key.GetCurDisplayString(), "Missing Set (\"Global\")");
    // Added keeps the first scene loaded, and with it the Lock that key refers into. Loading in
    // place of that scene would leave key dangling.
    game.Load("Map", R"([{"name": "Set", "GameVariableSet": {"table": "variables/Global.json"}}])",
              engine::Scenes::Mode::Added);
    ASSERT_TRUE(key.gameVariable());
    EXPECT_TRUE(key.gameVariable()->boolValue());
    // Now the name comes from the object that holds the set, "Set", and no longer from the table.
    EXPECT_EQ(key.GetCurDisplayString(), "\"Set.isOpen\"");

    game.Load("Wrong", R"([{"Lock": {"key": "Global.isOpn"}}, {"Lock": {"key": "Global.gold"}},
                           {"Lock": {"key": "Globl.isOpen"}}])");
    game.ExpectError(
        "scenes/Wrong.json:1: Could not find a GameVariable with the name \"isOpn\" within the "
        "GameVariablesData \"Global\"");
    game.ExpectError("\"Global.gold\" is of the type Int. Supported Types: Bool");
    game.ExpectError("scenes/Wrong.json:2: there is no table \"Globl\"");
}

TEST(GameVariableReference, FindsItsVariableAgain) {
    VariablesGame game;
    // The set's id first, then the variable's: gold is 34 within 12.
    GameVariableReference gold(12, 34);
    EXPECT_EQ(gold.gameVariable(), &game["gold"]);
    // Whoever reorders the list, or replaces the set, can do so at any time.
    auto& list = game.Global().data().gameVariables();
    // gold moves from place 0 to place 3. The reference must follow the id, so it can't rely on a
    // place or a pointer that it found earlier.
    std::swap(list[0], list[3]);
    EXPECT_EQ(gold.gameVariable(), &list[3]);
    // Replaces the scene and its set, so list must not be used from here on. The same reference
    // finds gold in the new set.
    game.Load("Map2",
              R"([{"name": "Set", "GameVariableSet": {"table": "variables/Global.json"}}])");
    EXPECT_EQ(gold.gameVariable(), &game["gold"]);

    // A set id of 0 gives null without an error to expect, whereas a known set that lacks the
    // variable, as in the next line, is reported.
    EXPECT_EQ(GameVariableReference(0, 34).gameVariable(), nullptr);
    EXPECT_EQ(GameVariableReference(12, 99).gameVariable(), nullptr);
    game.ExpectError(
        "GameVariableReference: failed to find GameVariable with variableId 99\n"
        "{dataId: 12; variableId: 99; ");
}

TEST(SupportedGameVariableTypes, NameThemselves) {
    using Types = SupportedGameVariableTypes;
    EXPECT_EQ(Types().GetSupportedTypesSummaryString(), "Supported Types: All");
    EXPECT_EQ(Types(false).GetSupportedTypesSummaryString(), "Supported Types: None");
    // The names come in a fixed order, Int before Float, not in the order in which they were
    // given.
    EXPECT_EQ(Types({Type::Float, Type::Int}).GetSupportedTypesSummaryString(),
              "Supported Types: Int, Float");
}

TEST(VariableTags, NameAVariableOfALoadedSet) {
    VariablesGame game;
    auto lookup = GameVariablesManager::LookupGameVariableString;
    EXPECT_EQ(lookup("[12.34]"), &game["gold"]);
    // The brackets may be missing, and spaces and a plus sign around the numbers are accepted.
    EXPECT_EQ(lookup("12. +34 "), &game["gold"]);
    // One tag for each way to fail: too many parts, a set id that is no number, a set that isn't
    // loaded, a variable id that is no number, and an id that the set lacks. Each gives null and
    // its own message.
    const std::pair<const char*, const char*> mistakes[] = {
        {"[12.34.5]", "must have exactly two substring parts"},
        {"[abc.3]", "The first token is not a valid int id. First token contents: abc"},
        {"[13.3]", "variablesDataId: 13; Tracked instances count: 1"},
        {"[12.x]", "not recognized as a valid int. token string: x"},
        {"[12.99]", "GameVariableSet gameObject name: Global; variable id: 99"}};
    for (auto [tag, error] : mistakes) {
        EXPECT_EQ(lookup(tag), nullptr);
        game.ExpectError(error);
    }
    EXPECT_EQ(GameVariablesManager::GetGameVariableLookupString(game.Global(), 34, true),
              "[Variables/Global.gold]");
    std::string error;
    // The readable form and the stored form convert into each other without loss: the name becomes
    // 12.34 here and comes back in the next check.
    EXPECT_EQ(
        *GameVariablesManager::ConvertReadableContentsToContents("[Variables/Global.gold]", error),
        "[12.34]");
    EXPECT_EQ(*GameVariablesManager::ConvertContentsToReadableContents("[12.34]", error),
              "[Variables/Global.gold]");
    // An unknown id gives no result at all, not a text with the tag left in, and the reason is put
    // into error.
    EXPECT_FALSE(GameVariablesManager::ConvertContentsToReadableContents("[12.99]", error));
    EXPECT_EQ(error,
              "Could not find a GameVariable in the GameVariablesData Global with the id: 99");
}
