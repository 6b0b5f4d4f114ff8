/*
 * These tests drive game variable sets through scene changes, saves and new games, and compare the
 * live value in a set with the copy kept in the current savegame. A change goes into the set
 * first. The savegame receives it when the game is saved or the set's scene goes, and a set loaded
 * later takes it from there by its id. The first test builds its own set, while the others rely on
 * VariablesGame, whose set "Global" has the id 12 and a gold of 10.
 */
#include "cutscene/variables/GameVariableSet.h"

#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "VariablesGame.h"
#include "core/saving/SavegameDataManager.h"
#include "cutscene/variables/GameVariableReference.h"

using namespace Plotwright;

namespace {

SavegameDataManager& Savegame() { return *SavegameDataManager::Instance(); }

// What the current savegame holds of the set "Global": "gold 3, name Bob".
std::string Saved() {
    // The result tells two cases apart: "nothing" means that the savegame has no entry for id 12,
    // while an entry without variables gives an empty text.
    std::string text;
    const GameVariablesData* saved = Savegame().curSavegameData().gameVariablesData.TryGetValue(12);
    if (!saved) return "nothing";
    for (const GameVariable& variable : saved->gameVariables())
        text += (text.empty() ? "" : ", ") + variable.name + " " + ValueText(variable.GetValue());
    return text;
}

}  // namespace

TEST(GameVariableSet, IsSavedAndLoadedButForWhatIsNotSaveable) {
    GameWithManagers game;
    // The variable tmp leaves out "saveable" and is expected to be missing from the file, so a
    // variable has to ask for being saved.
    game.Load("Inn", R"([{"GameVariableSet": {"m_id": 12, "m_data": {"m_gameVariables": [
        {"name": "gold", "m_id": 1, "saveable": true, "m_numValue": 10},
        {"name": "tmp", "m_id": 2, "m_numValue": 1}]}}}])");
    const GameVariableReference gold(12, 1), tmp(12, 2);
    // 7 / 2.0f is 3.5, but both the file and the loaded game hold 3: this variable drops the
    // fraction and does not round up to 4.
    gold.gameVariable()->SetNumValue(7 / 2.0f, true);
    tmp.gameVariable()->SetNumValue(9, true);
    Savegame().SaveData(0);
    // The file is looked at only after some game time, so the test does not ask that SaveData has
    // written it by the time it returns.
    game.RunSeconds(3);
    std::string file = game.Stored(Savegame().GetSaveKeyName(0) + ".dat");
    EXPECT_NE(
        file.find(R"("name":"gold","m_id":1,"m_variableType":0,"saveable":true,"m_numValue":3,)"),
        file.npos);
    EXPECT_EQ(file.find("tmp"), file.npos);

    // Gold is moved away from the saved 3, so that finding 3 again proves the load. The file knows
    // nothing of tmp, which therefore goes from 9 back to its authored 1.
    gold.gameVariable()->SetNumValue(50, true);
    Savegame().PrepareLoadedGame(0);
    EXPECT_EQ(gold.gameVariable()->numValue(), 3);
    EXPECT_EQ(tmp.gameVariable()->numValue(), 1);
    Savegame().PrepareNewGame();
    EXPECT_EQ(gold.gameVariable()->numValue(), 10);
}

TEST(GameVariableSet, LeavesItsValuesInTheSavegameWhenItsSceneGoes) {
    VariablesGame game;
    game["gold"].SetNumValue(7, true);
    const std::string map =
        R"([{"name": "Set", "GameVariableSet": {"table": "variables/Global.json"}}])";
    // Loading another scene takes the set away. The 7 found afterwards can only come from the
    // savegame, as the table would give 10.
    game.Load("Empty", "[]");
    EXPECT_EQ(game.Manager().TryFindGameVariableSet(12), nullptr);
    game.Load("Map2", map);
    EXPECT_EQ(game["gold"].numValue(), 7);

    // Once another game has begun, what happens in the old one's scene is lost with it.
    Savegame().PrepareNewGame();
    // The set on stage still belongs to the old game here. If it wrote its 99 into the new
    // savegame when its scene goes, the new game would start with it instead of 10.
    game["gold"].SetNumValue(99, true);
    game.Load("Empty", "[]");
    EXPECT_EQ(Saved(), "nothing");
    game.Load("Map2", map);
    EXPECT_EQ(game["gold"].numValue(), 10);
}

TEST(GameVariableSet, TakesOverSavedVariablesThatItLacks) {
    VariablesGame game;
    auto& saved = Savegame().curSavegameData().gameVariablesData;
    // Variable 5 exists only in the savegame, for both ids. Set 70 adopts it by default, and set
    // 71 refuses it through "loadGhostVariables".
    for (int id : {70, 71}) {
        saved.Add(id, {});
        saved[id].gameVariables().emplace_back(GameVariableType::Int, 5).saveable = true;
    }
    game.Load("Map2", R"([{"GameVariableSet": {"m_id": 70}},
                          {"GameVariableSet": {"m_id": 71, "loadGhostVariables": false}}])");
    EXPECT_TRUE(game.Manager().TryFindGameVariableSet(70)->data().GetGameVariableById(5));
    EXPECT_FALSE(game.Manager().TryFindGameVariableSet(71)->data().GetGameVariableById(5));
}

TEST(GameVariableSet, OfTwoWithOneIdTheNewerCounts) {
    VariablesGame game;
    // The pointer has to be taken before the twin is loaded, because Global() looks up id 12 and
    // finds the newer set from then on.
    GameVariableSet* older = &game.Global();
    game.Load("Twin", R"([{"name": "Twin", "GameVariableSet": {"m_id": 12}}])",
              engine::Scenes::Mode::Added);
    game.ExpectError("found a duplicate set id");
    EXPECT_EQ(game.Global().Name(), "Twin");
    // When the older set goes, it must not take the entry for id 12 with it, since that now
    // belongs to the twin.
    engine::DestroyAtOnce(older);
    EXPECT_EQ(game.Global().Name(), "Twin");
}

TEST(GameVariableSet, AnnouncesChangesAlsoAfterANewGame) {
    VariablesGame game;
    std::string heard;
    game.Manager().GameVariableUpdated.Subscribe(
        &game.Manager(), [&](GameVariableSet& set, GameVariable& variable) {
            heard += set.Name() + "." + variable.name + " ";
        });
    int goldHeard = 0;
    game["gold"].NumValueUpdated.Subscribe(&game.Manager(),
                                           [&](GameVariable&, float, float) { ++goldHeard; });
    game["gold"].SetNumValue(1, true);
    // The subscriptions have to outlast the new game. The reset itself is not announced, or both
    // records would show more than the two calls of SetNumValue.
    Savegame().PrepareNewGame();
    game["gold"].SetNumValue(2, true);
    EXPECT_EQ(heard, "Global.gold Global.gold ");
    EXPECT_EQ(goldHeard, 2);

    // The savegame's copies tell nobody.
    Savegame().PrepareCurSaveData.Raise();
    // Raising PrepareCurSaveData has just put the set's data into the savegame, so the lookup of
    // id 34, which is gold, finds a copy. Changing that copy leaves goldHeard at 2.
    Savegame().curSavegameData().gameVariablesData[12].GetGameVariableById(34)->SetNumValue(5,
                                                                                            true);
    EXPECT_EQ(goldHeard, 2);
}
