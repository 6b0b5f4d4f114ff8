/*
 * Checks how the records of a savegame and of the user's settings turn into JSON and back.
 * PlayedGame builds the same sample at each call, so a test can change one and compare it with a
 * fresh one. Comparing the written text covers many fields at once, and their order too.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Type.h"
#include "overworld/rpg/RPGSavegameData.h"
#include "overworld/rpg/RPGUserSettingsData.h"

using namespace Plotwright;

namespace {

std::string Write(const SaveableDataBase& record) {
    engine::JsonWriter out;
    // GetClass gives the class of the record itself, so the fields of a derived record are written
    // through the base reference too.
    record.GetClass().Write(out, &record);
    return out.TakeText();
}

template <class Record>
Record Read(std::string text) {
    engine::JsonDocument document(std::move(text), "save.dat");
    EXPECT_EQ(document.error(), "");
    // Reading starts from a record with its defaults, so a field absent from the text keeps its
    // own.
    Record record;
    engine::References references;
    record.GetClass().Read(document.root(), &record, references);
    return record;
}

RPGSavegameData PlayedGame() {
    GameVariable gold(GameVariableType::Int, 4);
    gold.name = "Gold";
    gold.saveable = true;
    gold.SetNumValue(120, false);
    RPGSavegameData game;
    game.gameTimer = 3725.9;
    game.dateTime = "2024-05-31 18:04:09";
    game.gameVariablesData.Add(7, {});
    game.gameVariablesData[7].gameVariables().push_back(gold);
    return game;
}

}  // namespace

TEST(SavedRecords, AreWrittenInTheOrderOfTheirFields) {
    // Just the beginning is compared; more of the record follows it. The 7 in m_keys is the key
    // given to Add, while the variable has its own id, 4.
    const std::string beginning =
        R"({"saveVersionNumber":1,"dateTime":"2024-05-31 18:04:09","gameTimer":3725.9,)"
        R"("gameVariablesData":{"m_size":1,"m_keys":[7],"m_values":[{"m_gameVariables":[)"
        R"({"name":"Gold","m_id":4,"m_variableType":0,"saveable":true,"m_numValue":120,)"
        R"("m_boolValue":false,"m_stringValue":"","m_vectorValue":{"x":0,"y":0,"z":0}}]}],)"
        R"("inspectorKeyMode":0},)";
    EXPECT_EQ(Write(PlayedGame()).substr(0, beginning.size()), beginning);
    EXPECT_EQ(Write(Read<RPGSavegameData>(Write(PlayedGame()))), Write(PlayedGame()));
    // Here the whole text is compared, so a field that is added, moved or given another default
    // must be changed here as well.
    EXPECT_EQ(Write(RPGUserSettingsData()),
              R"({"saveVersionNumber":1,"dateTime":"","userLanguage":0,"vSync":true,)"
              R"("frameRateIndex":0,"musicVolume":1,"sfxVolume":1,"ambientVolume":1,)"
              R"("gamepadAudioEnabled":true,"gamepadAudioVolume":1,"adaptiveTriggersEnabled":true,)"
              R"("hapticsEnabled":true,"controllerLightIntensity":1,)"
              R"("controlIconsOverrideTypeIndex":-1,"intScaling":false,"screenScalingMode":0,)"
              R"("letterboxFrameArt":true,"dialogueBoxR":0,"dialogueBoxG":0,"dialogueBoxB":0,)"
              R"("instantText":false,"autoplayText":false,"autoplayTextDelay":0.25,)"
              R"("dialogueTextSize":0,"showBattleAnimations":true,"persistentStrings":[],)"
              R"("m_onScreenControlsSettings":{"initializedLayout":false,)"
              R"("directionalInputPosNormalized":{"x":0.5,"y":0.5},)"
              R"("directionalInputScaleNormalized":1,)"
              R"("mainActionButtonPosNormalized":{"x":0.5,"y":0.5},)"
              R"("mainActionButtonScaleNormalized":1,)"
              R"("secondaryActionButtonPosNormalized":{"x":0.5,"y":0.5},)"
              R"("secondaryActionButtonScaleNormalized":1,"buttonOpacityNormalized":1}})");
}

TEST(SavedRecords, KeepTheDefaultsOfWhatAnOlderFileLacks) {
    auto settings = Read<RPGUserSettingsData>(R"({"musicVolume":0.3})");
    EXPECT_EQ(settings.musicVolume, 0.3f);
    EXPECT_TRUE(settings.hapticsEnabled);
    EXPECT_EQ(settings.controlIconsOverrideTypeIndex, -1);
}

TEST(SavedRecords, HaveALeaderEvenWithoutSoundBattleSlots) {
    // The result has four slots: 0 for the leader and -1 for the empty ones. The list [3,1,2] has
    // three, so it is replaced as a whole, just like a missing one.
    const std::vector leaderAlone{0, -1, -1, -1};
    for (const char* text : {"{}", R"({"m_equippedPartyMemberIndexes":[3,1,2]})"})
        EXPECT_EQ(Read<RPGSavegameData>(text).equippedPartyMemberIndexes(), leaderAlone);
}

TEST(SavedRecords, ShareNothingWithTheirClones) {
    RPGSavegameData game = PlayedGame();
    std::unique_ptr<SaveableDataBase> clone = game.Clone();
    // The changes go to a variable inside a dictionary value, from 120 to 5, and to the dictionary
    // itself. The clone must show neither.
    game.gameVariablesData[7].GetGameVariableById(4)->SetNumValue(5, true);
    game.gameVariablesData.Add(8, {});
    EXPECT_EQ(Write(*clone), Write(PlayedGame()));
}

TEST(SavedRecords, HaveTheDateOfTheirLastSave) {
    // A new record has an empty dateTime, which gives no date.
    EXPECT_FALSE(RPGSavegameData().GetDateTime());
    EXPECT_EQ(PlayedGame().GetDateTime()->ToString(), "2024-05-31 18:04:09");
}
