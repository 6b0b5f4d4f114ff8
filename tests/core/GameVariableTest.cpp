/*
 * Checks how a game variable converts, refuses and announces values, and how a list of variables
 * finds them by id. The second argument of the setters asks for subscribers to be told; with false
 * the value changes silently. A refused call leaves the variable as it was and reports an error,
 * which the test then expects from the game.
 */
#include "core/saving/GameVariable.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/saving/GameVariablesData.h"

using namespace Plotwright;
using Type = GameVariableType;
using engine::Vector3;

TEST(GameVariable, HoldsWhatItsTypeCanHold) {
    TestGame game;
    GameVariable number(Type::Int, 1), place(Type::Vector2, 2);
    // An Int drops the fraction towards zero: -2.5 becomes -2, not -3.
    const std::pair<float, float> cases[] = {{-2.5f, -2}, {2.9f, 2}};
    for (auto [given, held] : cases) {
        number.SetNumValue(given, false);
        EXPECT_EQ(number.numValue(), held);
    }
    place.SetVectorValue({1, 2, 3}, false);
    EXPECT_EQ(place.vectorValue(), Vector3(1, 2, 0));
    place.SetGameVariableType(Type::Vector3);
    place.SetValue(Vector3(1.5f, -2.5f, 3), false);
    EXPECT_EQ(place.vectorIntValue(), (std::array<int, 3>{1, -2, 3}));
    // Going back to two dimensions clears z from 3 to 0, while x and y keep their fractions.
    place.SetGameVariableType(Type::Vector2);
    EXPECT_EQ(std::get<Vector3>(place.GetValue()), Vector3(1.5f, -2.5f, 0));
}

TEST(GameVariable, RefusesAValueOfAnotherType) {
    TestGame game;
    GameVariable door(Type::Bool, 1);
    door.name = "Door";
    door.SetStringValue("open", true);
    EXPECT_EQ(door.stringValue(), "");
    game.ExpectError(
        "GameVariable \"Door\": Cannot set stringValue. variableType must be a string type. "
        "variableType: Bool");
    GameVariable none(Type::Bool, 0);
    EXPECT_EQ(none.id(), 0);
    game.ExpectError("Failed to set id to discreteId parameter 0");
}

TEST(GameVariable, AnnouncesOnlyChanges) {
    TestGame game;
    engine::Object* listener = engine::SceneObject::Create("Listener");
    std::string heard;
    GameVariable gold(Type::Int, 1);
    gold.isDirty = false;
    gold.ValueUpdated.Subscribe(listener, [&](GameVariable& changed) {
        heard += "changed to " + std::to_string(static_cast<int>(changed.numValue()));
    });
    gold.NumValueUpdated.Subscribe(listener, [&](GameVariable&, float before, float now) {
        heard += ", from " + std::to_string(static_cast<int>(before)) + " to " +
                 std::to_string(static_cast<int>(now));
    });
    gold.SetNumValue(2, false);
    // 2.9 is cut to 2, which the variable already holds, so nothing is announced although it is
    // asked for.
    gold.SetNumValue(2.9f, true);
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(gold.isDirty);
    gold.AddToNumValue(3, true);
    EXPECT_EQ(heard, "changed to 5, from 2 to 5");
    EXPECT_TRUE(gold.isDirty);

    // What a savegame brings back keeps the subscribers of the variable it replaces.
    GameVariable saved(Type::Int, 1);
    saved.SetNumValue(7, false);
    // The clone takes its value from saved and its subscribers from gold, so adding 1 to 7 is
    // heard as 8.
    GameVariable loaded = saved.Clone_MergeExisting(gold);
    heard.clear();
    loaded.AddToNumValue(1, true);
    EXPECT_EQ(heard, "changed to 8, from 7 to 8");
}

TEST(GameVariable, DrawsAnIdOnlyWhenItHasNone) {
    TestGame game;
    GameVariable drawn(Type::Int), fixed(Type::Int, 7);
    EXPECT_TRUE(drawn.TryAssignId());
    EXPECT_TRUE(GameVariable::ValidId(drawn.id()));
    EXPECT_FALSE(fixed.TryAssignId());
    EXPECT_EQ(fixed.id(), 7);
}

TEST(GameVariablesData, FindsTheFirstVariableWithAnId) {
    GameVariablesData data;
    // Two variables share the id 5; a lookup returns the one at the lower index.
    for (int id : {3, 5, 5}) data.gameVariables().emplace_back(Type::Int, id);
    data.gameVariables()[1].saveable = true;
    EXPECT_EQ(data.GetGameVariableById(5), &data.gameVariables()[1]);
    EXPECT_EQ(data.GetGameVariableById(4), nullptr);
    EXPECT_EQ(data.GetGameVariableAtIndex(3), nullptr);
    EXPECT_EQ(data.CloneOnlySaveable().gameVariables().size(), 1u);
    // The first 5 gives way to a variable with id 9, leaving the ids 3, 9, 5, so 5 is now found at
    // index 2.
    EXPECT_TRUE(data.ReplaceGameVariableAtId(5, GameVariable(Type::Int, 9)));
    EXPECT_EQ(data.GetGameVariableIndex(5), 2);
    EXPECT_TRUE(data.RemoveGameVariableAtId(9));
    EXPECT_FALSE(data.RemoveGameVariableAtId(9));
}
