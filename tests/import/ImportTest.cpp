/*
 * Checks the pieces that bring a kit's data into the game: reading its JSON records, taking menus
 * and skill combos from note texts, assigning art to maps, keeping a log, and working through a
 * batch of maps. The tests share no fixture. Each builds its own objects, feeds them small inputs
 * that mix good entries with duplicate, null or unreadable ones, and then compares what was kept.
 * Where content files, log lines or handlers are needed, a TestGame provides them and has to exist
 * first.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "TestGame.h"
#include "database/assets/LetterboxArt.h"
#include "database/records/ClassData.h"
#include "database/records/SkillComboDataCollection.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "import/AnimationsAnalysisResult.h"
#include "import/KitRecords.h"
#include "import/MapBatchJob.h"
#include "overworld/maps/MapEncountersHandler.h"

using namespace Plotwright;

TEST(Import, ArraysGrowWhereverOneLooks) {
    S1DArray numbers;
    // Reading grows the array just as writing does: index 3 of an empty array leaves four zeros.
    EXPECT_EQ(numbers[3], 0);
    EXPECT_EQ(numbers.array, (std::vector{0, 0, 0, 0}));
    S3DArray frames;
    frames[1][2][0] = 7;
    // frames[0] came into being only because index 1 was asked for, so it has no rows yet, while
    // frames[1] has three, for the indices 0 to 2.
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
    // The array has its full length although the file names only two messages, so a position
    // always stands for the same message; the two given are the first and the last.
    EXPECT_EQ(messages.size(), 51u);
    EXPECT_EQ(messages.front().p_string, "No effect!");
    EXPECT_EQ(messages.back().p_string, "Won!");
}

TEST(Import, ReadsAnEventOfAMap) {
    engine::JsonDocument file(
        R"({"id": 3, "name": "Bell", "note": "rings", "x": 4, "y": 9, "order": 2, "pages": [{},
        {"conditions": {"selfSwitchCh": "A", "selfSwitchValid": true, "variableValue": 12},
         "image": {"characterName": "Bells", "direction": 8, "pattern": 1},
         "moveRoute": {"list": [{"code": 12, "parameters": "[]"}], "repeat": true},
         "moveSpeed": 4, "trigger": 1, "walkAnime": true,
         "list": [{"code": 101, "indent": 1, "parameters": "[\"Ding\"]"}, {"code": 0}]}]})",
        "an event");
    engine::References references;
    EventData bell;
    engine::TypeOf<EventData>().Read(file.root(), &bell, references);
    EXPECT_EQ(bell.y, 9);
    // The empty first page counts too, or the pages after it would change their index.
    ASSERT_EQ(bell.pages.size(), 2u);
    const PageData& page = bell.pages[1];
    EXPECT_EQ(page.conditions.selfSwitchCh, "A");
    EXPECT_EQ(page.image.direction, 8);
    EXPECT_EQ(page.moveRoute.list[0].code, 12);
    // The parameters stay JSON text, brackets and quotes included; neither reading nor Clone()
    // takes them apart.
    EXPECT_EQ(page.list[0].Clone().parameters, R"(["Ding"])");
}

TEST(Import, TakesMenusAndCombosFromNotes) {
    TestGame game;
    // Counts over the whole log so far, so a test that calls it twice has to compare the
    // difference.
    auto warnings = [&] {
        return std::ranges::count(game.log.lines, engine::LogLevel::Warning,
                                  &engine::LogLine::level);
    };
    using enum BattleCommand::BattleCommandType;
    ClassData warden;
    // One command is there beforehand, to show that a menu in the notes replaces the list rather
    // than adding to it: four commands come out, not five.
    warden.allBattleCommands.resize(1);
    warden.ProcessNotes(
        "<menu>\n<battle command name: 12>\nskill list\ndefend\nitems\ndance\n"
        "<battle command name: ?>\ncommand name:\n</menu>");
    ASSERT_EQ(warden.allBattleCommands.size(), 4u);
    EXPECT_EQ(warden.allBattleCommands[0].skillIndex, 12);
    EXPECT_TRUE(warden.allBattleCommands[0].ignoreSkillUnlockCheck);
    for (size_t i = 0; const auto type : {Skill, SkillTypeMenu, Defend, ItemsMenu})
        EXPECT_EQ(warden.allBattleCommands[i++].battleCommandType, type);
    // Of the seven lines in the menu four became commands; "dance", the name "?" and the empty
    // command name each gave a warning instead.
    EXPECT_EQ(warnings(), 3);

    SkillComboDataCollection combos;
    for (const char* note :
         {"<input skill R id: 7>", "<input skill Z id: 8>", "<input skill Z id: 9>",
          "<input skill Q id: 5>", "<input skill X id: x>", "<input special : RXYZ: 21>",
          "<input special : RR>", "special", "skill", "something else"})
        combos.AddRawDataString(note);
    using enum SkillComboDataCollection::ButtonInput;
    // Only the first R and the first Z line are kept, as Up and Right. The second Z is a
    // duplicate, Q is no known button, and "x" is no skill number.
    EXPECT_EQ(combos.singleButtonSkills.Keys(), (std::vector{Up, Right}));
    EXPECT_EQ(combos.singleButtonSkills[Right], 8);
    int skill = 0;
    // "RR" has no skill and adds no combo. In RXYZ the letters stand for Up, Left, Down and Right,
    // and IsCombo() hands the 21 out through its first argument.
    EXPECT_EQ(combos.multiInputSkills.size(), 1u);
    EXPECT_TRUE(combos.IsCombo(skill, {Up, Left, Down, Right}));
    EXPECT_EQ(skill, 21);
}

TEST(Import, GivesEachMapOneArt) {
    TestGame game;
    auto& art = *new LetterboxArtConfiguration;
    auto *wood = new LetterboxArtPreset, *stone = new LetterboxArtPreset;
    // Stone takes map 1 over from wood, and a null preset takes map 2 off the list, so of four
    // calls one assignment is left.
    for (const auto& [preset, map] : {std::pair(wood, 1), {wood, 2}, {stone, 1}, {nullptr, 2}})
        art.AssignPresetToMap(preset, map);
    ASSERT_EQ(art.letterboxArtMapAssignments.size(), 1u);
    EXPECT_EQ(art.letterboxArtMapAssignments[0].letterboxArtPreset, stone);
}

TEST(Import, NotesWhatItMeets) {
    TestGame game;
    // The log writes below the working directory, so the test moves into the content folder and
    // goes back at its end. The checks in between are all EXPECT, because a failing ASSERT would
    // return early and leave later tests in the wrong directory.
    const auto before = std::filesystem::current_path();
    std::filesystem::current_path(game.game.options.content);
    ParseLog* log = ParseLog::StartParseLog(2, true, "Forest", true);
    EXPECT_EQ(log->name, "Forest_log");
    log->AddUnsupportedCode({355}, {3, 7, 0, 12}, "Script");
    log->AddUnsupportedCode({355}, {4, 1, 0, 2}, "Script");
    // The empty context stands for a place that is not known: map and event come out as N/A, while
    // page and command index are 0.
    log->AddUnsupportedCode_ScriptLine({108}, {}, "Comment", "shake");
    log->AddFoundCode({401}, "Text");
    log->AddFoundCode({101}, "Text");
    log->AddFoundCode({401}, "Another name");
    log->AddFoundMoveCode({205}, MoveRouteCommandType::Jump, "far");
    log->AddDialogueLine("Mind the drips.");
    MapEncountersHandler& handler = game.Make<MapEncountersHandler>();
    // The same troop with two weights, which must be listed only once.
    handler.encounters = {{{}, 5, 1}, {{}, 5, 2}};
    log->TrackRandomEncounterHandler(handler, 9);
    engine::LogWarning("A tile is missing");
    ParseLog::EndParseLog(log);

    // The plain codes are in order, 108 before 355, whereas the list with contexts keeps the order
    // in which they were met. The second 355 adds to neither, so the example remains that of map
    // 3.
    EXPECT_EQ(log->m_unsupportedCodes,
              (std::vector<std::string>{"108 Comment: shake", "355 Script"}));
    EXPECT_EQ(log->m_unsupportedCodesWithContext,
              (std::vector<std::string>{
                  "355 Script; example: mapId: 3; eventId: 7; page (0-based): 0; commandIndex: 12",
                  "108 Comment; functionName: shake; example: mapId: N/A; eventId: N/A; page "
                  "(0-based): 0; commandIndex: 0"}));
    // Code 401 came twice and under two names, but the numbers are listed once each and in order.
    EXPECT_EQ(log->m_foundCodeInts, (std::vector{101, 401}));
    EXPECT_EQ(log->m_foundMoveCodes.front(), "205 Jump_far");
    EXPECT_EQ(log->wordCount, 3);
    EXPECT_EQ(log->m_randomEncounterTroops, std::vector{5});
    std::string text;
    // Read only after EndParseLog(), and relative to the content folder, so it has to come before
    // the directory is changed back.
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
    // A job without maps does not start at all, and its header says so.
    EXPECT_FALSE(job->StartMapBatchJob(true, false));
    EXPECT_EQ(job->GetProgressBarHeaderString(), "Not running");
    helper->jsonMaps = {shared, nullptr};
    job->helperJobs = {helper, nullptr};
    job->jsonMaps = {gone, shared, own};
    EXPECT_TRUE(job->StartMapBatchJob(true, false));
    // The helper's maps come before the job's own. Null maps and null helpers are passed over, and
    // Shared, listed by both, is taken once, by the helper.
    EXPECT_EQ(job->GetProgressBarBodyString(), "Shared (Subjob: Glade)");
    // Destroyed while it waits in the queue: the job has to pass over it and not stop there.
    engine::DestroyAtOnce(gone);
    EXPECT_EQ(job->UpdateMapBatchJob().job, helper);
    // The queue was Shared, Gone, Own; with Gone passed over, the third of three is next.
    EXPECT_EQ(job->GetProgressBarHeaderString(), "MapBatchJob \"Forest\" (3/3) — (events only)");
    // The update that takes the last map also ends the job: it no longer runs, its progress is 1
    // and its text is empty.
    EXPECT_EQ(job->UpdateMapBatchJob().asset, own);
    EXPECT_FALSE(job->IsRunning());
    EXPECT_EQ(job->Progress(), 1);
    EXPECT_EQ(job->GetProgressBarBodyString(), "");
}

TEST(Import, ListsEmptySpritesByTheirSheets) {
    TestGame game;
    // Hands the same pointer back with its own type, so that an object can be made and named in
    // one expression.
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
    // Wax was reported first, yet Fire comes first: the sheets are in order of their names. So are
    // the animations of a sprite, where Burn precedes Heal.
    EXPECT_EQ(result.sheetsWithEmptySpriteUsage[0].spritesheet, fire);
    const auto& animations =
        result.sheetsWithEmptySpriteUsage[1].problemSprites[0].referencedByAnimations;
    EXPECT_EQ(animations[0], burn);
    EXPECT_EQ(animations[1], heal);
}
