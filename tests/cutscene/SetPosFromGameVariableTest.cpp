/*
 * An object with SetPosFromGameVariable moves to the place held by a game variable, either when it
 * starts or when RefreshPosition is called.
 */
#include "cutscene/variables/SetPosFromGameVariable.h"

#include <gtest/gtest.h>

#include "VariablesGame.h"
#include "engine/kernel/SceneObject.h"

using namespace Plotwright;
using engine::Vector3;

TEST(SetPosFromGameVariable, TakesTheSavedPlaceAlsoBeforeItsSetHasIt) {
    VariablesGame game;
    game["place"].SetVectorValue({3, -2}, true);
    // The set stands last in the scene, so the Cart may start before it. The position (3, -2) then
    // has to come from the savegame, which took it over from the previous scene.
    game.Load("Map2", R"([
        {"name": "Cart", "position": [9, 9],
         "SetPosFromGameVariable": {"gameVarReference": "Global.place"}},
        {"name": "Horse", "position": [9, 9],
         "SetPosFromGameVariable": {"gameVarReference": "Global.place", "setOnStart": false}},
        {"GameVariableSet": {"table": "variables/Global.json"}}])");
    EXPECT_EQ(engine::Scenes::FindObject("Cart")->Position(), Vector3(3, -2));
    engine::SceneObject* horse = engine::Scenes::FindObject("Horse");
    EXPECT_EQ(horse->Position(), Vector3(9, 9));
    game["place"].SetVectorValue({1, 1}, true);
    horse->GetComponent<SetPosFromGameVariable>()->RefreshPosition();
    EXPECT_EQ(horse->Position(), Vector3(1, 1));
}
