#include <gtest/gtest.h>

#include <filesystem>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "import/AnimationsAnalysisResult.h"
#include "import/KitRecords.h"
#include "import/MapBatchJob.h"
#include "overworld/maps/MapEncountersHandler.h"

using namespace Plotwright;

TEST(Import, ArraysGrowWhereverOneLooks) {
    S1DArray numbers;
    EXPECT_EQ(numbers[3], 0);
    EXPECT_EQ(numbers.array, (std::vector{0, 0, 0, 0}));
    S3DArray frames;
    frames[1][2][0] = 7;
    EXPECT_TRUE(frames[0].array.empty());
    EXPECT_EQ(frames[1].array.size(), 3u);
    EXPECT_EQ(frames[1][2][0], 7);
}

TEST(Import, ReadsTheKitsSystemFile) {
    TestGame game;
    game.WriteContent(
        "System.json",
        R"({"class": "RawSystemData", "gameTitle": "Road", "menuCommands": [true, false, true],
        "terms": {"basic": ["Level"], "messages": {"actionFailure": "No effect!", "victory": "Won!"}},
        "testBattlers": [{"actorId": 1, "equips": [1, 2], "level": 5}]})");
    const auto* system = engine::Asset::Load<RawSystemData>("System.json");
    EXPECT_EQ(system->testBattlers[0].equips[1], 2);
    EXPECT_TRUE(system->menuCommands[2]);
    const std::vector<LocalizedString> messages = system->terms.messages.ToArray();
    EXPECT_EQ(messages.size(), 51u);
    EXPECT_EQ(messages.front().p_string, "No effect!");
    EXPECT_EQ(messages.back().p_string, "Won!");
}

TEST(Import, NotesWhatItMeets) {
    TestGame game;
    const auto before = std::filesystem::current_path();
    std::filesystem::current_path(game.game.options.content);
    ParseLog* log = ParseLog::StartParseLog(2, true, "Forest", true);
    EXPECT_EQ(log->name, "Forest_log");
    log->AddUnsupportedCode({355}, {3, 7, 0, 12}, "Script");
    log->AddUnsupportedCode({355}, {4, 1, 0, 2}, "Script");
    log->AddUnsupportedCode_ScriptLine({108}, {}, "Comment", "shake");
    log->AddFoundCode({401}, "Text");
    log->AddFoundCode({101}, "Text");
    log->AddFoundCode({401}, "Another name");
    log->AddFoundMoveCode({205}, MoveRouteCommandType::Jump, "far");
    log->AddDialogueLine("Mind the drips.");
    MapEncountersHandler& handler = game.Make<MapEncountersHandler>();
    handler.encounters = {{{}, 5, 1}, {{}, 5, 2}};
    log->TrackRandomEncounterHandler(handler, 9);
    engine::LogWarning("A tile is missing");
    ParseLog::EndParseLog(log);

    EXPECT_EQ(log->m_unsupportedCodes,
              (std::vector<std::string>{"108 Comment: shake", "355 Script"}));
    EXPECT_EQ(log->m_unsupportedCodesWithContext,
              (std::vector<std::string>{
                  "355 Script; example: mapId: 3; eventId: 7; page (0-based): 0; commandIndex: 12",
                  "108 Comment; functionName: shake; example: mapId: N/A; eventId: N/A; page "
                  "(0-based): 0; commandIndex: 0"}));
    EXPECT_EQ(log->m_foundCodeInts, (std::vector{101, 401}));
    EXPECT_EQ(log->m_foundMoveCodes.front(), "205 Jump_far");
    EXPECT_EQ(log->wordCount, 3);
    EXPECT_EQ(log->m_randomEncounterTroops, std::vector{5});
    std::string text;
    EXPECT_TRUE(engine::ReadFile("Assets/Logs/Forest_output.txt", text));
    EXPECT_EQ(text, "Warning\nA tile is missing\n");
    std::filesystem::current_path(before);
}

TEST(Import, TakesMapAfterMap) {
    TestGame game;
    auto map = [](const std::string& name) {
        auto* asset = new engine::TextAsset;
        asset->name = name;
        return asset;
    };
    auto *shared = map("Shared"), *own = map("Own"), *gone = map("Gone");
    auto *job = new MapBatchJob, *helper = new MapBatchJob;
    job->name = "Forest";
    helper->name = "Glade";
    EXPECT_FALSE(job->StartMapBatchJob(true, false));
    EXPECT_EQ(job->GetProgressBarHeaderString(), "Not running");
    helper->jsonMaps = {shared, nullptr};
    job->helperJobs = {helper, nullptr};
    job->jsonMaps = {gone, shared, own};
    EXPECT_TRUE(job->StartMapBatchJob(true, false));
    EXPECT_EQ(job->GetProgressBarBodyString(), "Shared (Subjob: Glade)");
    engine::DestroyAtOnce(gone);
    EXPECT_EQ(job->UpdateMapBatchJob().job, helper);
    EXPECT_EQ(job->GetProgressBarHeaderString(), "MapBatchJob \"Forest\" (3/3) — (events only)");
    EXPECT_EQ(job->UpdateMapBatchJob().asset, own);
    EXPECT_FALSE(job->IsRunning());
    EXPECT_EQ(job->Progress(), 1);
    EXPECT_EQ(job->GetProgressBarBodyString(), "");
}

TEST(Import, ListsEmptySpritesByTheirSheets) {
    TestGame game;
    auto named = [](auto* asset, const std::string& name) {
        asset->name = name;
        return asset;
    };
    auto& result = *new AnimationsAnalysisResult;
    auto *wax = named(new engine::Texture(1, 1), "Wax"),
         *fire = named(new engine::Texture(1, 1), "Fire");
    auto *drip = named(new engine::Sprite(wax), "Drip"),
         *spark = named(new engine::Sprite(fire), "Spark");
    auto *heal = named(new AnimationData, "Heal"), *burn = named(new AnimationData, "Burn");
    result.LogFoundEmptySprite(heal, drip);
    result.LogFoundEmptySprite(burn, drip);
    result.LogFoundEmptySprite(heal, spark);
    ASSERT_EQ(result.SheetsWithProblemsCount(), 2);
    EXPECT_EQ(result.sheetsWithEmptySpriteUsage[0].spritesheet, fire);
    const auto& animations =
        result.sheetsWithEmptySpriteUsage[1].problemSprites[0].referencedByAnimations;
    EXPECT_EQ(animations[0], burn);
    EXPECT_EQ(animations[1], heal);
}
