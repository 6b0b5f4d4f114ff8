// The commands that any game has.

#include <gtest/gtest.h>

#include "CutsceneGame.h"
#include "cutscene/commands/Command.h"
#include "cutscene/commands/CommandAttributes.h"
#include "engine/data/Type.h"
#include "engine/kernel/SceneObject.h"

using namespace Plotwright;

namespace {

// Runs the graph for some frames, between an entry and a last note, and gives the diary.
std::string Play(CutsceneGame& game, const std::string& commands, int frames = 10) {
    // The commands are pasted in as text between two commas, so they must be at least one command,
    // with commas between them but none at either end. Add loads another scene at each call, so
    // playing twice in one game leaves the first "Event" in place.
    CutsceneParser& parser = game.Add(
        "Event", R"(["EntryCommand", )" + commands + R"(, {"NoteCommand": {"text": "end"}}])");
    // Add has just emptied the diary and restarted its frame count, so "end@0" means that all
    // commands were done in the frame in which the graph began.
    game.Begin(parser);
    game.RunFrames(frames);
    return game.TakeDiary();
}

}  // namespace

// The starting values can be read off the results: gold is 10 (2 * 10 = 20, 10 - 3 = 7), luck is
// 0.5 (0.5 modulo 0.375 leaves 0.125), and isOpen is true. A number assigned to a Bool counts as
// false when it is 0, and true assigned to a number becomes 1. Adding [1, 1] to place leaves its
// third part at 3.
TEST(SetGameVariableCommand, ComputesByTheVariablesType) {
    struct {
        std::string_view fields, variable, result;
    } cases[] = {
        {R"({"targetGameVariableRef": "Global.gold", "expressionData": "2 * [Global.gold]"})",
         "gold", "20"},
        {R"({"targetGameVariableRef": "Global.gold", "expressionData": 3, "setMode": "Subtract"})",
         "gold", "7"},
        {R"({"targetGameVariableRef": "Global.luck", "expressionData": 0.375, "setMode": "Modulo"})",
         "luck", "0.125"},
        {R"({"targetGameVariableRef": "Global.isOpen", "expressionData": "![Global.isOpen]"})",
         "isOpen", "False"},
        {R"({"targetGameVariableRef": "Global.isOpen", "expressionData": 0})", "isOpen", "False"},
        {R"({"targetGameVariableRef": "Global.gold", "expressionData": true})", "gold", "1"},
        {R"({"targetGameVariableRef": "Global.name", "expressionData": " Lee", "setMode": "Add"})",
         "name", "Bob Lee"},
        {R"({"targetGameVariableRef": "Global.name", "expressionData": 7, "setMode": "Add"})",
         "name", "Bob7"},
        {R"({"targetGameVariableRef": "Global.place", "expressionData": [1, 1], "setMode": "Add"})",
         "place", "(2.5, -1.5, 3)"},
    };
    // Each case gets its own game, since the cases change the same variables and count on the
    // starting values.
    for (auto& [fields, variable, result] : cases) {
        CutsceneGame game;
        Play(game, R"({"SetGameVariableCommand": )" + std::string(fields) + "}");
        EXPECT_EQ(ValueText(game[variable].GetValue()), result) << fields;
    }
}

// A command that fails logs its error and the run goes on, which is why "end" is still noted in
// frame 0.
TEST(SetGameVariableCommand, SaysWhatItCannotDo) {
    CutsceneGame game;
    EXPECT_EQ(Play(game, R"(
        {"SetGameVariableCommand": {"targetGameVariableRef": "Global.gold", "expressionData": 4, "setMode": "Divide"}},
        {"SetGameVariableCommand": {"targetGameVariableRef": "Global.isOpen", "expressionData": true, "setMode": "Multiply"}},
        {"SetGameVariableCommand": {"expressionData": 1}})"),
              "end@0 ");
    // 10 / 4 is 2.5, but gold holds whole numbers and keeps 2. The loss is told in one warning,
    // not in an error.
    EXPECT_EQ(game["gold"].numValue(), 2);
    EXPECT_EQ(game.log.Count(engine::LogLevel::Warning, "Original result: 2.5; Final result: 2\n"),
              1);
    // The Multiply on a Bool brings two errors, one on the kind of value and one on the mode. The
    // command without a target brings the third.
    game.ExpectError(": a Bool has no Multiply");
    game.ExpectError("Set GameVariable failed. Invalid setMode: Multiply");
    game.ExpectError("Set GameVariable failed. GameVariable is not assigned or could not be found");

    // Dividing by zero leaves the old value.
    Play(game, R"({"SetGameVariableCommand":
        {"targetGameVariableRef": "Global.gold", "expressionData": 0, "setMode": "Divide"}})");
    EXPECT_EQ(game["gold"].numValue(), 2);
    game.ExpectError("gold");
}

TEST(SetGameVariableCommand, ReportsAValueOfTheWrongKindWhenItIsRead) {
    CutsceneGame game;
    game.Add("Event", R"([
        {"Set": ["Global.gold", [1, 2]]},
        {"Set": ["Global.gold", "5 +"]},
        {"Set": ["Global.isOpen", "[Global.gold]"]},
        {"Set": ["Global.place", 3]}])");
    game.ExpectError(":2: \"(1, 2, 0)\" can't be read as a Number");
    game.ExpectError(":3: \"5 +\" can't be read as a Number: ");
    game.ExpectError(":4: \"[Global.gold]\" can't be read as a Bool");
    game.ExpectError(":5: \"3\" can't be read as a Vector");
}

// Two chests share one graph file, yet each has its own A. The first run of either finds A false,
// notes "opened" and sets A to true. Beginning the first chest again finds A true and takes the
// other branch.
TEST(GameVariableReference, SelfIsTheObjectOnWhichTheGraphStands) {
    CutsceneGame game;
    game.WriteContent("cutscenes/Chest.json", R"({"class": "CutsceneScheme", "Main": [
        {"Conditional": {"conditionalData": "![self.A] && [self.A] != true",
                         "nextCommand": [{"Set": ["self.A", "![self.A]"]}, {"Note": "opened"}],
                         "falseCommand": [{"Note": "empty"}, {"Set": ["self.A", "yes"]}]}}]})");
    CutsceneParser& first = game.Add("Chest", R"("cutscenes/Chest.json")");
    // The variable must be added and named before the copy is made, so that the second chest gets
    // an A as well.
    first.Owner()->AddComponent<GameVariableSet>()->data().gameVariables() = {
        GameVariable(GameVariableType::Bool, 1)};
    first.Owner()->GetComponent<GameVariableSet>()->data().gameVariables()[0].name = "A";
    auto& second = *engine::Copy(first.Owner())->GetComponent<CutsceneParser>();
    std::vector<int> changed;
    CutsceneParser::FinishedCutsceneChangedGameVars->Subscribe(
        &first, [&](auto& variables) { changed.push_back(variables.front().dataId); });
    for (CutsceneParser* chest : {&first, &second, &first}) game.Begin(*chest);
    EXPECT_EQ(game.TakeDiary(), "opened@0 opened@0 empty@0 ");
    // There is one report for each of the three runs, including the last, whose Set fails on
    // "yes".
    ASSERT_EQ(changed.size(), 3u);
    // The copied variable goes by an id of its own, so a listener can tell the two chests apart.
    EXPECT_NE(changed[0], changed[1]);
    game.ExpectError("at cutscenes/Chest.json:4");
    game.ExpectError("bool.TryParse failed");
}

// Gold is set twice but reported once, and luck, which the called page sets, is in the same
// report. Page 1 is "Called", as pages count from 0. The run is broken off by force on that page,
// and the report comes nevertheless.
TEST(CutsceneParser, ReportsTheVariablesThatTheRunAndItsPagesHaveSet) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"({
        "Main": ["EntryCommand",
            {"SetGameVariableCommand": {"targetGameVariableRef": "Global.gold", "expressionData": 1}},
            {"SetGameVariableCommand": {"targetGameVariableRef": "Global.gold", "expressionData": 2}},
            {"RunPageCommand": {"cutsceneParams": {"page": 1}}}],
        "Called": ["EntryCommand",
            {"SetGameVariableCommand": {"targetGameVariableRef": "Global.luck", "expressionData": 1}},
            {"ActCommand": {"act": "stop"}}]})");
    std::string changed;
    CutsceneParser::FinishedCutsceneChangedGameVars->Subscribe(&parser, [&](auto& variables) {
        for (const GameVariableReference& variable : variables)
            changed += variable.gameVariable()->name + " ";
    });
    // The act must be there before the run begins, since ActCommand looks it up by name with at(),
    // which throws if there is none.
    game.acts["stop"] = [&](CutsceneContext& context) {
        context.cutsceneParser->ForceStopParsing();
    };
    game.Begin(parser);
    EXPECT_EQ(changed, "gold luck ");
}

// With gold at 10 the comparison holds, and at 9 it doesn't. After the commands of a branch the
// run goes on behind the Conditional, so "end" follows both. A branch that is null ends the run
// instead: gold is still 9 in the third graph, and not even "end" is noted.
TEST(ConditionalCommand, Branches) {
    CutsceneGame game;
    const std::string branch = R"(
        {"ConditionalCommand": {
            "conditionalData": "[Global.gold] >= 10",
            "nextCommand": [{"NoteCommand": {"text": "rich"}}],
            "falseCommand": [{"NoteCommand": {"text": "poor"}}, {"NoteCommand": {"text": "still"}}]
        }})";
    EXPECT_EQ(Play(game, branch), "rich@0 end@0 ");
    game["gold"].SetNumValue(9, true);
    EXPECT_EQ(Play(game, branch), "poor@0 still@0 end@0 ");
    EXPECT_EQ(Play(game, R"({"ConditionalCommand": {"conditionalData": "[Global.gold] >= 10",
                                                   "falseCommand": null}})"),
              "");

    // While the run is skipped, too.
    game.acts["skip"] = [](CutsceneContext& context) { context.isSkipping = true; };
    // NoteCommand keeps the run skipping unless endsSkipping is set, so "poor" shows that the
    // condition was evaluated during the skip and the right branch entered. That note ends the
    // skipping, and so "end" is noted too.
    EXPECT_EQ(Play(game, R"({"ActCommand": {"act": "skip"}}, {"ConditionalCommand": {
                  "conditionalData": "[Global.gold] >= 10",
                  "nextCommand": [{"NoteCommand": {"text": "rich", "endsSkipping": true}}],
                  "falseCommand": [{"NoteCommand": {"text": "poor", "endsSkipping": true}}]}})"),
              "poor@0 end@0 ");
}

// A page that is done in the frame of its call gives control back one frame later: a@0, then b@1.
// A page that took time itself adds no further frame: its note lasts two frames, and b follows at
// once in frame 2.
TEST(RunPageCommand, ComesBackInALaterFrame) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"({
        "0": ["EntryCommand", {"RunPageCommand": {"cutsceneParams": {"page": 1}}},
              {"NoteCommand": {"text": "b"}}],
        "1": ["EntryCommand", {"NoteCommand": {"text": "a"}}],
        "2": ["EntryCommand", {"RunPageCommand": {"cutsceneParams": {"page": 3}}},
              {"NoteCommand": {"text": "b"}}],
        "3": ["EntryCommand", {"NoteCommand": {"text": "a", "frames": 2}}]})");
    game.Begin(parser);
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "a@0 b@1 ");
    game.Begin(parser, true, 2);
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "a@0 b@2 ");
    // The stop lets the note finish its two frames, then calls its OnForceStop in frame 2. The
    // caller's "b" no longer runs.
    game.Begin(parser, true, 2);
    parser.StopParsingAfterCurrentCommand();  // the called page's
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "a@0 stopped a@2 ");
    // Here page 1 is already over, but the calling command still waits for the next frame. It
    // counts as the current command, so the stop falls before "b".
    game.Begin(parser);
    parser.StopParsingAfterCurrentCommand();  // the page has ended, but not the command
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "a@0 ");
}

// "Song" isn't in the calling graph, so finding it proves that the graph named in cutsceneParams
// is searched. The second frame is needed because the run comes back from "Song" one frame after
// the call, and just then reaches the page that doesn't exist.
TEST(RunPageCommand, FindsANamedPageInTheGraphThatHasIt) {
    CutsceneGame game;
    game.Add("Inn", R"({"Main": [], "Song": [{"Note": "la"}]})");
    CutsceneParser& parser = game.Add("Event", R"([
        {"RunPage": {"pageName": "Song", "cutsceneParams": {"cutsceneGraph": "Inn"}}},
        {"RunPage": {"pageName": "Fight", "cutsceneParams": {"cutsceneGraph": "Inn"}}}])");
    game.Begin(parser);
    game.RunFrames(2);
    EXPECT_EQ(game.TakeDiary(), "la@0 ");
    game.ExpectError("there is no page \"Fight\"");
}

// Without parameters the command runs page 0, which is the page it stands on, so each call leads
// to another one. The 110 frames suffice to pass the depth of 100 even if each level takes a
// frame. The whole run then ends, not just the innermost page.
TEST(RunPageCommand, EndsPagesThatCallThemselves) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"(["EntryCommand", {"RunPageCommand": {}}])");
    game.Begin(parser);
    game.RunFrames(110);
    game.ExpectError("Cutscene parsing routine depth has exceeded 100.");
    EXPECT_FALSE(parser.isRunning());
}

TEST(WaitCommand, TakesItsTime) {
    CutsceneGame game;
    const std::pair<std::string, std::string_view> cases[] = {
        {R"("duration": 0.03)", "end@2 "},
        {R"("waitType": "WaitForSecondsRealtime", "duration": 0.03)", "end@2 "},
        {R"("duration": 0)", "end@0 "},
        {R"("waitType": "WaitForNextFrame")", "end@1 "},
        {R"("waitType": "WaitForXFrames", "frames": 3)", "end@3 "},
        {R"("waitType": "WaitForEndOfFrame")", "end@2 "},  // seen in the frame after
        {R"("waitType": "WaitUntil", "conditionalData": "[Global.isOpen]")", "end@0 "},
        {R"("waitType": "WaitUntil", "waitWhileCheckMode": "EveryEndOfFrame")", "end@2 "},
    };
    for (auto& [fields, diary] : cases)
        EXPECT_EQ(Play(game, R"({"WaitCommand": {)" + fields + "}}"), diary) << fields;
    // The case asks merely that the wait doesn't end at once, without fixing the frame in which it
    // does.
    EXPECT_NE(Play(game, R"({"WaitCommand": {"waitType": "WaitForFixedUpdate"}})"), "end@0 ");
}

// Play runs the wait for the given number of frames while isOpen is false, then empties the diary,
// so the expected frames count from the moment the condition begins to hold. With a look at every
// 4th frame, the look in frame 4 comes just before the change and the next is in frame 8, hence
// "end@4". An interval of 0 frames works like a look at each frame.
TEST(WaitCommand, LooksAtItsConditionAsOftenAsItSays) {
    struct {
        std::string fields;
        int frames;  // until the condition holds
        std::string_view diary;
    } cases[] = {
        {R"("waitWhileCheckMode": "EveryFrame")", 4, "end@1 "},
        {R"("waitWhileCheckMode": "EveryXSeconds", "duration": 0.03)", 1, "end@2 "},
        // Once the time has run out, each frame.
        {R"("waitWhileCheckMode": "EveryXSeconds", "duration": 0.03)", 4, "end@1 "},
        {R"("waitWhileCheckMode": "EveryXFrames", "frames": 4)", 4, "end@4 "},
        {R"("waitWhileCheckMode": "EveryXFrames", "frames": 0)", 4, "end@1 "},
    };
    for (auto& [fields, frames, diary] : cases) {
        CutsceneGame game;
        // Has to happen before Play, as isOpen starts out true and the wait would be over in its
        // first frame.
        game["isOpen"].SetBoolValue(false, true);
        Play(game,
             R"({"WaitCommand": {"waitType": "WaitUntil",
                       "conditionalData": "[Global.isOpen]", )" +
                 fields + "}}",
             frames);
        game["isOpen"].SetBoolValue(true, true);
        game.RunFrames(6);
        EXPECT_EQ(game.TakeDiary(), diary) << fields;
    }
}

// Left alone, the other run would be through its 0.03 seconds in frame 2. The wait that forbids
// parallel parsing holds it back for 5 frames, and it goes on in the frame after.
TEST(WaitCommand, MayHoldAllOthers) {
    CutsceneGame game;
    CutsceneParser& other = game.Add("Other", R"(["EntryCommand",
        {"WaitCommand": {"duration": 0.03}}, {"NoteCommand": {"text": "other"}}])");
    game.Begin(other, false);
    EXPECT_EQ(Play(game, R"({"WaitCommand": {"waitType": "WaitForXFrames", "frames": 5,
                                            "allowParallelParsing": false}})"),
              "end@5 other@6 ");
}

// The named parser isn't running at first, so there is nothing to wait for. The second time its
// note keeps it busy for some frames and "end" has to wait.
TEST(WaitForParsingCommand, WaitsForOtherRuns) {
    CutsceneGame game;
    CutsceneParser& other =
        game.Add("Other", R"(["EntryCommand", {"NoteCommand": {"text": "other", "frames": 3}}])");
    const std::string wait = R"({"WaitForParsingCommand": {"cutsceneParsers": ["Other"]}})";
    EXPECT_EQ(Play(game, wait), "end@0 ");
    CutsceneParams params = game.PageOf(other);
    // Set before parsing begins, because the other run has to go on beside the one that Play
    // starts. Its own note is missing from the diary, since Play's call of Add throws away what
    // was noted earlier.
    params.allowParallelParsingDuringMainParsing = true;
    other.BeginParsing(params, false);
    EXPECT_EQ(Play(game, wait), "end@2 ");
}

// The variables in brackets are replaced by their values, and the place follows on a line of its
// own. A text whose mode is EditorOnly doesn't reach the log here.
TEST(DebugLogCommand, LogsItsTextWithItsPlace) {
    CutsceneGame game;
    Play(game, R"({"DebugLogCommand": {"expressionData": "[Global.name] has [Global.gold] coins"}},
                 {"DebugLogCommand": {"expressionData": "Never", "logMode": "EditorOnly"}})");
    EXPECT_TRUE(
        game.log.Has("Bob has 10 coins\n{CutsceneParser: Event; CutsceneGraph: Event; "
                     "Command: Debug,Log}"));
    EXPECT_FALSE(game.log.Has("Never"));
}

// The attribute belongs to single commands: the base class has none, so callers must reckon with
// nullptr.
TEST(CommandAttributes, TellWhereACommandStandsInTheMenu) {
    const engine::Class& debugLog = *engine::Class::Find("DebugLogCommand");
    EXPECT_EQ(GetAddCommandMenuAttribute(debugLog)->createMenuPath, "Debug/Log");
    EXPECT_EQ(GetAddCommandMenuAttribute(Command::ClassInfo()), nullptr);
}
