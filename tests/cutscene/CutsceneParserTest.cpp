/*
 * Drives small JSON command graphs through a live parser and checks what ran, in which order and
 * in which frame. A test adds a graph, starts it with Begin, moves time on with RunFrames and
 * compares the text from TakeDiary. The number after "@" counts frames from the previous
 * TakeDiary, not from the start of the run, so adding or removing a TakeDiary shifts the numbers
 * expected later. Commands reach back into a test through game.acts, whose lambdas hold references
 * to the test's locals. An error that a step causes is named with ExpectError after that step.
 */
#include "cutscene/parsing/CutsceneParser.h"

#include <gtest/gtest.h>

#include "CutsceneGame.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "services/input/InputWrapper.h"

using namespace Plotwright;

namespace {

// "a" gives no frames and is done at once, while "b" holds the run for two. Started in frame 0,
// the graph writes a@0 and b@0, and c@2 only after two more frames.
constexpr auto abc = R"(["EntryCommand", {"NoteCommand": {"text": "a"}},
    {"NoteCommand": {"text": "b", "frames": 2}}, {"NoteCommand": {"text": "c"}}])";

// Its routine throws.
class BrokenCommand : public Command {
    ENGINE_CLASS(BrokenCommand, Command)

public:
    engine::Routine RunCommand(CutsceneContext&) override {
        throw std::runtime_error("thrown in the routine");
        // Never reached, but a function is a coroutine only if its body has a co_ keyword. Without
        // this line the exception would leave the call of RunCommand itself and not come from the
        // routine.
        co_return;
    }
};
ENGINE_FIELDS(BrokenCommand)

// Lets the run go on and works on beside it.
class BackgroundCommand : public Command {
    ENGINE_CLASS(BackgroundCommand, Command)

public:
    int frames = 3;

    engine::Routine RunCommand(CutsceneContext& context) override {
        // Set before the first wait, so the parser needn't wait for the loop below: the run can be
        // over while this routine still has frames to go.
        context.commandFinished = true;
        for (int i = 0; i < frames; ++i) co_await ParserYieldNull(context);
        // Writes to the context after the last wait, so the context has to live as long as this
        // routine, not just as long as the run.
        context.commandExecutionProgress = 1;
        finished = true;
    }
    // Static because the tests never hold the command object that the graph makes. It keeps its
    // value between runs, so a test must clear it before a run that is expected to set it.
    inline static bool finished;
};
ENGINE_FIELDS(BackgroundCommand, frames)

class SkipPresser : public engine::Component {
    ENGINE_CLASS(SkipPresser, Component)

    void FrameStep() override {
        // Presses skip anew at each frame step. The tests release the button by disabling the
        // component.
        InputWrapper::SetWrapperActionStateOverride(InputWrapperAction::RUR_UREZA_Y, true, {},
                                                    true);
    }
};
ENGINE_FIELDS(SkipPresser)

// Writes the parser's notifications into the diary.
void Follow(CutsceneGame& game, CutsceneParser& parser) {
    parser.parsingModeChanged.Subscribe(
        &parser, [&](ParsingMode mode) { game.Note(engine::EnumName(mode)); });
    // commandName is the readable name: the diary gets "Set Game Variable", not
    // "SetGameVariableCommand".
    parser.startedParsingCommand.Subscribe(
        &parser, [&](Command* command) { game.Note(command->properties().commandName); });
    parser.parsingFinished.Subscribe(
        &parser, [&](bool wasMain) { game.Note(wasMain ? "finished main" : "finished"); });
}

}  // namespace

TEST(CutsceneParser, RunsInstantCommandsInOneFrameAndWaitsForOthers) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", abc);
    EXPECT_TRUE(game.Begin(parser));
    EXPECT_EQ(game.TakeDiary(), "a@0 b@0 ");
    // "b" is still in its two frames here, and a running parser refuses a second start. After the
    // end the same call succeeds.
    EXPECT_FALSE(game.Begin(parser));
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "c@2 ");
    EXPECT_FALSE(parser.isRunning());
    EXPECT_TRUE(game.Begin(parser));
}

TEST(CutsceneParser, TellsWhatItDoesAndCanStartAgainOnceAllHaveHeardOfTheEnd) {
    CutsceneGame game;
    const std::string set =
        R"({"SetGameVariableCommand": {"targetGameVariableRef": "Global.gold", "expressionData": 3}})";
    // Sets the same variable three times, yet the diary expects a single "gold", after the parser
    // has become inactive and before the finish is announced.
    CutsceneParser& parser =
        game.Add("Event", "[\"EntryCommand\", " + set + ", " + set + ", " + set + "]");
    Follow(game, parser);
    CutsceneParser::FinishedCutsceneChangedGameVars->Subscribe(
        &parser, [&](auto& variables) { game.Note(variables.at(0).gameVariable()->name); });
    // A start from within the finish notification is refused, so a subscriber can't begin a new
    // run while others have yet to hear of the old one's end. The same parser starts again once
    // Begin has returned.
    parser.parsingFinished.Subscribe(&parser, [&](bool) { EXPECT_FALSE(game.Begin(parser)); });
    EXPECT_TRUE(game.Begin(parser));
    EXPECT_EQ(game.TakeDiary(),
              "Main@0 Entry@0 Set Game Variable@0 Set Game Variable@0 Set Game Variable@0 "
              "Inactive@0 gold@0 finished main@0 ");
    EXPECT_TRUE(game.Begin(parser, false));
}

TEST(CutsceneParser, RefusesASecondCutsceneAndAnInactiveObject) {
    CutsceneGame game;
    CutsceneParser& first = game.Add("First", abc);
    CutsceneParser& second = game.Add("Second", abc);
    game.Begin(first);
    EXPECT_FALSE(game.Begin(second));
    EXPECT_FALSE(second.isRunning());

    first.Owner()->SetActive(false);  // ends its run
    // Follows the parser only after its run has ended, and the next line drops what is in the
    // diary. The empty diary below then proves that a refused start announces neither a mode nor a
    // command.
    Follow(game, first);
    game.TakeDiary();
    EXPECT_FALSE(game.Begin(first));
    game.ExpectError("Cannot start CutsceneParser. gameObject First is inactive");
    EXPECT_EQ(game.TakeDiary(), "");
    // Refused before, accepted now: deactivating the first object also gave up its place as the
    // main cutscene.
    EXPECT_TRUE(game.Begin(second));
}

// Whatever a command or a subscriber does to the parser while its loop is on the stack.
TEST(CutsceneParser, MayBeStoppedAndStartedAnewFromWithinItsRun) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"({
        "Main": ["EntryCommand", {"ActCommand": {"act": "do"}}, {"NoteCommand": {"text": "next"}}],
        "Other": ["EntryCommand", {"NoteCommand": {"text": "other", "frames": 1}},
                  {"NoteCommand": {"text": "end"}}]})");
    Follow(game, parser);
    game.acts["do"] = [&](CutsceneContext&) { parser.ForceStopParsing(); };
    game.Begin(parser);
    // "next" is missing: the loop has to notice after the act returns that its run was stopped.
    // The finish is still announced, once.
    EXPECT_EQ(game.TakeDiary(), "Main@0 Entry@0 Act@0 Inactive@0 finished main@0 ");

    game.acts["do"] = [&](CutsceneContext&) {
        parser.ForceStopParsing();
        // Page 1 is "Other", started as a parallel run while the loop of the stopped main run is
        // still on the stack. That old loop must neither go on to "next" nor advance the new run.
        // "other" takes one frame, which puts "end" and the finish at @1.
        EXPECT_TRUE(game.Begin(parser, false, 1));
    };
    game.Begin(parser);
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(),
              "Main@0 Entry@0 Act@0 Inactive@0 finished main@0 "
              "Parallel@0 Entry@0 Note@0 other@0 Note@1 end@1 Inactive@1 finished@1 ");

    // This subscription comes after the one from Follow, and "Entry" is still noted before the
    // stop. The act, which would start a new run, is never reached.
    parser.startedParsingCommand.Subscribe(&game.Make<CutsceneParser>(),
                                           [&](Command*) { parser.ForceStopParsing(); });
    game.Begin(parser);
    EXPECT_EQ(game.TakeDiary(), "Main@0 Entry@0 Inactive@0 finished main@0 ");

    // Stops the run at its first notification, before a command has started. Becoming inactive
    // calls this handler again from inside ForceStopParsing, where the second stop must do
    // nothing. Begin still returns true, since the run did begin.
    parser.parsingModeChanged.Subscribe(&parser, [&](ParsingMode) { parser.ForceStopParsing(); });
    EXPECT_TRUE(game.Begin(parser));
    EXPECT_EQ(game.TakeDiary(), "Main@0 Inactive@0 finished main@0 ");

    CutsceneParser& last = game.Add("Last", R"(["EntryCommand", {"ActCommand": {"act": "do"}}])");
    // Destroys the object whose parser is executing this very act. Begin must still return true,
    // and the frame after it must pass without using the destroyed parser.
    game.acts["do"] = [&](CutsceneContext&) { engine::DestroyAtOnce(last.Owner()); };
    EXPECT_TRUE(game.Begin(last));
    game.RunFrames(1);
}

TEST(CutsceneParser, EndsAtARequestWithTheCommandsEndAndThenItsStop) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", abc);
    game.Begin(parser);
    parser.StopParsingAfterCurrentCommand();
    game.RunFrames(3);
    // The request lets "b" have its full two frames and then calls its stop, so "stopped b" comes
    // at @2 and "c" never runs. ForceStopParsing below doesn't wait: its "stopped b" comes at @0.
    EXPECT_EQ(game.TakeDiary(), "a@0 b@0 stopped b@2 ");
    game.Begin(parser);
    game.TakeDiary();
    parser.ForceStopParsing();
    parser.ForceStopParsing();  // there is nothing left to stop
    EXPECT_EQ(game.TakeDiary(), "stopped b@0 ");

    // Also while the run stands still between two commands.
    CutsceneParser& other = game.Add("Other", abc);
    game.Begin(other);
    game.TakeDiary();
    game.Begin(parser, false);
    // The parallel run is held back by the other parser's cutscene and has written nothing yet.
    // The request ends it there, so the single "c@2" belongs to the other parser.
    parser.StopParsingAfterCurrentCommand();
    game.RunFrames(5);
    EXPECT_EQ(game.TakeDiary(), "c@2 ");
    EXPECT_FALSE(parser.isRunning());
}

TEST(CutsceneParser, EndsALoopThatWouldHoldTheFrame) {
    CutsceneGame game;
    // In both graphs the second command leads back to the first and neither takes a frame, so
    // Begin would never return. The second graph has only disabled commands, which are passed over
    // but still followed to their nextCommand, so the guard must count those steps too.
    const std::string_view loops[] = {
        R"(["EntryCommand", {"name": "Again", "CommentCommand": {}},
            {"CommentCommand": {"nextCommand": "Again"}}])",
        R"(["EntryCommand", {"name": "Again", "CommentCommand": {"commandEnabled": false}},
            {"CommentCommand": {"commandEnabled": false, "nextCommand": "Again"}}])"};
    for (std::string_view loop : loops) {
        CutsceneParser& parser = game.Add("Looper", loop);
        EXPECT_TRUE(game.Begin(parser));
        game.ExpectError(
            "ParseGraph: Parsing was halted to prevent an infinite loop; "
            "cutsceneParser.gameObject.name: Looper");
        EXPECT_FALSE(parser.isRunning());
        // Halting must also end the cutscene for the manager, or the next start in this loop would
        // be refused.
        EXPECT_FALSE(CutsceneParsingManager::Instance()->inCutscene());
    }
}

TEST(CutsceneParser, StopsSkippingWhereThatMakesAnEndlessLoop) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"(["EntryCommand", {"ActCommand": {"act": "skip"}},
        {"name": "Again", "ActCommand": {"act": "count", "nextCommand": "Again"}}])");
    int count = 0;
    game.acts["skip"] = [](CutsceneContext& context) { context.isSkipping = true; };
    game.acts["count"] = [&](CutsceneContext& context) {
        // Gives the loop its end: clearing nextCommand in the context overrides the "Again" of the
        // graph, so the run is over after the third pass.
        if (++count == 3) context.nextCommand = nullptr;
    };
    game.Begin(parser);
    // Still running means that the third pass hasn't happened yet: the command that leads back to
    // itself gave the frame back, though skipping was on. The next frame brings the count to 3.
    EXPECT_TRUE(parser.isRunning());
    game.RunFrames(1);
    EXPECT_EQ(count, 3);
    EXPECT_FALSE(parser.isRunning());
}

TEST(CutsceneParser, GoesOnAfterACommandThatBreaksOff) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"(["EntryCommand", {"ActCommand": {"act": "throw"}},
        "BrokenCommand", {"NoteCommand": {"text": "on"}}])");
    game.acts["throw"] = [](CutsceneContext&) { throw std::runtime_error("thrown at the start"); };
    game.Begin(parser);
    // One command throws while it starts, the other inside its routine. Both count as done and
    // cost no frame, so "on" is written at @0.
    EXPECT_EQ(game.TakeDiary(), "on@0 ");
    game.ExpectError("thrown at the start");
    game.ExpectError("thrown in the routine");
}

TEST(CutsceneParser, AParallelRunStandsStillDuringACutscene) {
    CutsceneGame game;
    CutsceneParser& cutscene = game.Add("Cutscene", abc);
    CutsceneParser& event =
        game.Add("Event", R"(["EntryCommand", {"NoteCommand": {"text": "x"}}])");
    game.Begin(cutscene);
    game.Begin(event, false);
    EXPECT_EQ(game.TakeDiary(), "a@0 b@0 ");
    game.RunFrames(5);
    // The cutscene ends with "c" in frame 2, and the waiting parallel run goes on in the frame
    // after, hence x@3.
    EXPECT_EQ(game.TakeDiary(), "c@2 x@3 ");

    CutsceneParams params = game.PageOf(event);
    // Changes only this copy of the parameters. With it the parallel run no longer waits, and "x"
    // comes at @0 beside the cutscene.
    params.allowParallelParsingDuringMainParsing = true;
    game.Begin(cutscene);
    event.BeginParsing(params, false);
    EXPECT_EQ(game.TakeDiary(), "a@0 b@0 x@0 ");
}

TEST(CutsceneParser, WaitsStandStillWhileItIsPaused) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", abc);
    game.Begin(parser);
    CutsceneParsingManager::Instance()->PauseAllRunningCutsceneParsers(true);
    game.RunFrames(10);
    EXPECT_EQ(game.TakeDiary(), "a@0 b@0 ");
    CutsceneParsingManager::Instance()->PauseAllRunningCutsceneParsers(false);
    // The ten paused frames didn't count towards the wait of "b". TakeDiary above restarted the
    // count, and "c" still needs the full two frames from there.
    game.RunFrames(5);
    EXPECT_EQ(game.TakeDiary(), "c@2 ");
}

TEST(CutsceneParser, WhoWaitsWithItsContextOutlivesTheRun) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"([{"Act": "show"}, {"Note": ["talk", 9]}])");
    auto& window = game.Make<engine::Component>("Window");
    // A coroutine lambda reaches its captures through the lambda object, so show must live until
    // the routine has ended. As a local of the test it does; a temporary lambda would leave the
    // captures dangling after the first wait.
    auto show = [&](CutsceneContext& context) -> engine::Routine {
        for (int letters = 1; letters <= 3; ++letters) {
            context.commandExecutionProgress = static_cast<float>(letters) / 3;
            co_await ParserYieldWaitForEndOfFrame(context);
            co_await ParserYieldNull(context);
        }
        game.Note("shown");
    };
    // The routine belongs to the window, not to the parser, so stopping the parser doesn't end it.
    // Only its waits and its writes go through the context of the run.
    game.acts["show"] = [&](CutsceneContext& context) { window.StartRoutine(show(context)); };
    game.Begin(parser);
    game.RunFrames(1);
    parser.ForceStopParsing();
    game.RunFrames(9);
    // "talk" wants nine frames and is stopped after one. The three letters need the ends of frames
    // 1, 2 and 3, each followed by a wait for the next frame, so "shown" comes at @4, three frames
    // after the run was stopped.
    EXPECT_EQ(game.TakeDiary(), "talk@0 stopped talk@1 shown@4 ");
}

TEST(CutsceneParser, ACommandMayWorkOnAfterItsRun) {
    CutsceneGame game;
    BackgroundCommand::finished = false;
    CutsceneParser& parser = game.Add("Event", R"(["EntryCommand", "BackgroundCommand"])");
    game.Begin(parser);
    EXPECT_FALSE(parser.isRunning());
    game.RunFrames(3);
    EXPECT_TRUE(BackgroundCommand::finished);

    BackgroundCommand::finished = false;
    game.Begin(parser);
    parser.ForceStopParsing();  // nothing runs, but this is left
    game.RunFrames(3);
    EXPECT_FALSE(BackgroundCommand::finished);

    // Even when nobody else needs its graph any more.
    CutsceneParser& other = game.Add("Other", "[]");
    // The other parser runs the graph of the first, whose object is destroyed next. UnloadUnused
    // would then drop the graph, unless the routine that is still working keeps it in use until it
    // has set finished.
    other.BeginParsing(game.PageOf(parser), true);
    engine::DestroyAtOnce(parser.Owner());
    game.RunFrames(1);
    engine::Asset::UnloadUnused();
    game.RunFrames(3);
    EXPECT_TRUE(BackgroundCommand::finished);
}

TEST(CutsceneParser, WaitsForASceneThatIsLoadingUnlessItIsAllowedToStart) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", abc);
    // An unchecked cast: it holds only while the game's GameManager is a LoadingManager, the class
    // that makes the two protected calls of this test reachable.
    auto& manager = static_cast<LoadingManager&>(*GameManager::Instance());
    manager.SetInSceneLoadProcess(true);
    game.Begin(parser);
    game.RunFrames(2);
    EXPECT_EQ(game.TakeDiary(), "");
    manager.SetInSceneLoadProcess(false);
    game.RunFrames(1);
    // Begin was accepted during the load and the run only waited. It sets out in the first frame
    // after the load, one frame after the last TakeDiary.
    EXPECT_EQ(game.TakeDiary(), "a@1 b@1 ");
    parser.ForceStopParsing();

    CutsceneParams params = game.PageOf(parser);
    params.allowEntryDuringSceneTransition = true;
    manager.SetInSceneLoadProcess(true);
    parser.BeginParsing(params, true);
    // "stopped b" is left from the ForceStopParsing before. The rest shows that the permitted run
    // starts within BeginParsing although the scene is loading.
    EXPECT_EQ(game.TakeDiary(), "stopped b@0 a@0 b@0 ");
    parser.ForceStopParsing();
    game.TakeDiary();
    manager.RefreshGameIsPaused();  // the game now counts as paused, which holds this run too
    parser.BeginParsing(params, true);
    game.RunFrames(2);
    EXPECT_EQ(game.TakeDiary(), "");
}

TEST(CutsceneParser, TheSkipButtonPassesOverTheRestOfACutscene) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", abc);
    SkipPresser& presser = game.Make<SkipPresser>();
    game.Begin(parser, false);
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "a@0 b@0 c@2 ");  // it isn't for parallel runs
    game.Begin(parser);
    game.RunFrames(3);
    // "c" is passed over and the run is finished. In the next run the presser is disabled before a
    // frame has passed, so nothing is skipped.
    EXPECT_EQ(game.TakeDiary(), "a@0 b@0 ");
    EXPECT_FALSE(parser.isRunning());
    game.Begin(parser);
    presser.SetEnabled(false);
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "a@0 b@0 c@2 ");

    // What can't be skipped on a called page ends the skipping for its caller too.
    CutsceneParser& caller = game.Add("Caller", R"({
        "Main": ["EntryCommand", {"RunPageCommand": {"pageName": "Choice"}},
                 {"NoteCommand": {"text": "result"}}],
        "Choice": ["EntryCommand", {"NoteCommand": {"text": "long", "frames": 2}},
                   {"NoteCommand": {"text": "skipped"}},
                   {"NoteCommand": {"text": "choice", "endsSkipping": true}}]})");
    game.Begin(caller);
    presser.SetEnabled(true);
    // One frame with the button down is enough, since skipping lasts after the release. It cuts
    // "long" short and passes over "skipped". "choice" can't be skipped and ends the skipping, so
    // "result" on the calling page is written as well.
    game.RunFrames(1);
    presser.SetEnabled(false);
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "long@0 choice@2 result@2 ");
}
