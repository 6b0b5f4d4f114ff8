/*
 * Gives the engine's reader small record tables, many with mistakes, and checks what is kept and
 * which error is reported. Some tests use the records that GameWithManagers brings; others write a
 * JSON file into a TestGame or hand a parsed document straight to one record's reader. A mistake
 * doesn't stop the reading, so the tests go on to look at what was read around it.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "database/assets/AnimationData.h"
#include "database/records/ActorsDatabase.h"
#include "database/records/BattleEventPageData.h"
#include "database/records/ClassesDatabase.h"
#include "database/records/EffectsData.h"
#include "database/records/SkillsDatabase.h"
#include "database/records/StatesDatabase.h"
#include "database/records/TintInfo.h"
#include "database/records/TroopsDatabase.h"
#include "database/text/RPGDialogueData.h"
#include "engine/data/Fields.h"

using namespace Plotwright;

namespace {

template <class Collection>
Collection* Read(TestGame& game, const std::string& table, const std::string& records) {
    game.WriteContent("database/" + table + ".json",
                      "{\"class\": \"" + table + "Collection\", " + records + "}");
    return engine::Asset::Load<Collection>("database/" + table + ".json");
}

}  // namespace

TEST(Records, TheGameFindsItsRecordsByTheIdsThatFilesNameByName) {
    GameWithManagers game;
    ActorBaseData* ember = ActorsDatabase::Instance()->GetElement(1);
    ASSERT_TRUE(ember);
    EXPECT_EQ(ember->characterName.value(), "Ember");
    ASSERT_TRUE(ember->classData());
    SkillData* attack = SkillsDatabase::Instance()->GetElement(1);
    EXPECT_EQ(attack->GetUseMessage("Ember", LocGender()), "Ember attacks!");
    // Ids serve as indexes into the list, and place 0 holds no record. The ids just outside, -1
    // and size(), must give null too.
    EXPECT_FALSE(ActorsDatabase::Instance()->GetElement(0));
    EXPECT_FALSE(ActorsDatabase::Instance()->GetElement(-1));
    EXPECT_FALSE(
        ActorsDatabase::Instance()->GetElement(ActorsDatabase::Instance()->list()->size()));
}

TEST(Records, MistakesInATableAreReportedWithTheirPlace) {
    TestGame game;
    auto* states = Read<StatesCollection>(game, "States", R"(
        "Wet": {"id": 3, "traitData": [["ElementRate", "Fire"], ["StateResist", "Drie"]]},
        "Cold": {"id": 3},
        "Dry": {"restriction": "CannotWalk"},
        "Warm": {"id": 5, "stateRemovalActions": [{"state": "Wet", "chance": 1}]}
    )");
    game.ExpectError("States.json:2: there is no element \"Fire\"");
    game.ExpectError("behind \"ElementRate\" stands what it is about, then a rate");
    game.ExpectError("States.json:2: there is no state \"Drie\"");
    game.ExpectError("States.json:3: \"Cold\" has the id of \"Wet\"");
    game.ExpectError("States.json:4: \"Dry\" needs an id");
    // The list is as long as the highest id plus one: Warm has 5, so there are 6 places. Place 4
    // stays null, and Warm's "Wet" has become id 3.
    ASSERT_EQ(states->states.size(), 6);
    EXPECT_FALSE(states->states[4]);
    EXPECT_EQ(states->states[5]->stateRemovalActions[0].stateId, 3);
}

TEST(Records, EnemiesThatNobodyWouldSeeAreReported) {
    TestGame game;
    game.WriteContent("battleEvents/Rats.json", R"({"class": "CutsceneScheme"})");
    Read<TroopsCollection>(game, "Troops", R"("Rats": {"id": 1,
        "battleEventAddress": "battleEvents/Rats.json", "members": [
            [10, 544, 554],
            [10, 1850, 325],
            [10, 185, 3250],
            [10]]})");
    for (const char* line : {"4", "5", "6"})
        game.ExpectError("Troops.json:" + std::string(line) +
                         ": it needs a place on the battle screen");
}

TEST(Records, CellsThatAnAnimationLacksAreReported) {
    GameWithManagers game;
    // A bare number in frames stands for a frame with one element, so 99 is checked just like the
    // cell 98 written out below.
    game.WriteContent("Claw.json", R"({"class": "AnimationData", "cells": "art/blows/Fire.png",
        "frames": [0,
            99,
            [{"cell": 1},
             {"cell": 98}]]})");
    const auto* claw = engine::Asset::Load<AnimationData>("Claw.json");
    game.ExpectError("Claw.json:3: there is no cell 99 in \"art/blows/Fire.png\"");
    game.ExpectError("Claw.json:5: there is no cell 98 in \"art/blows/Fire.png\"");
    EXPECT_FALSE(claw->frames[1].elements[0].sprite) << "the whole sheet would show";
}

TEST(Records, NumbersOfAnotherScaleAreReported) {
    TestGame game;
    engine::References references;
    engine::JsonDocument tint("[-68, 0, 0.5]", "a tint"), page(R"({"enemy": [0, 50]})", "a page");
    TintInfo read;
    engine::TypeOf<TintInfo>().Read(tint.root(), &read, references);
    game.ExpectError("red, green and blue of a tint go from -1 to 1");
    // The red of -68 is pulled to the nearest bound, and the fourth value, left out, stays 0.
    EXPECT_EQ(read, TintInfo(-1, 0, 0.5f, 0));
    BattleEventPageData().ReadFrom(page.root(), references);
    game.ExpectError("a share of HP goes from 0 to 1");
    engine::JsonDocument effect(R"(["AddState", 2, 30])", "an effect");
    EffectsData().ReadFrom(effect.root(), references);
    game.ExpectError("a chance goes from 0 to 1");
}

TEST(Records, CodesWithTooFewBackslashesAreReported) {
    TestGame game;
    engine::References references;
    // JSON halves the backslashes of the raw string: four arrive as two, which begins a code, but
    // the two before N[2] arrive as one, which is the mistake.
    engine::JsonDocument texts(
        R"([["\\\\N[1] and \\N[2]", "a"], ["\\\\N[1]\\\\. \\<b> \\\\\\\\", "b"]])", "texts");
    for (engine::Json text : texts.root()) RPGDialogueData().ReadFrom(text, references);
    game.ExpectError("a code begins with two backslashes");
}

TEST(Records, CurvesAreExpandedFromPointsOrAFormula) {
    TestGame game;
    auto* classes = Read<ClassesCollection>(game, "Classes", R"("Smith": {
        "id": 1,
        "MHPCurve": {"1": 50, "11": 250, "99": 1130},
        "ATKCurve": "10 + 2.5 * level",
        "DEFCurve": "10 + 2 * lvel"
    })");
    game.ExpectError("the formula can't be computed");
    const ClassData& smith = *classes->classes[1];
    // Levels between two points lie on a straight line: 50 at level 1 to 250 at 11 is 20 a level,
    // so level 2 has 70; then it is 10 a level up to 99, so 12 has 260. Level 0 gets the first
    // point's value, while 100 gives -1.
    EXPECT_EQ(smith.GetParameterAtLevel(BattleParameter::MHP, 0), 50);
    EXPECT_EQ(smith.GetParameterAtLevel(BattleParameter::MHP, 2), 70);
    EXPECT_EQ(smith.GetParameterAtLevel(BattleParameter::MHP, 12), 260);
    EXPECT_EQ(smith.GetParameterAtLevel(BattleParameter::MHP, 99), 1130);
    EXPECT_EQ(smith.GetParameterAtLevel(BattleParameter::MHP, 100), -1);
    EXPECT_EQ(smith.GetParameterAtLevel(BattleParameter::ATK, 4), 20);
    EXPECT_EQ(smith.GetParameterAtLevel(BattleParameter::DEF, 4), -1);
}
