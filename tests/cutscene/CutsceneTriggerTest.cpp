/*
 * Loads an object that has a graph, a parser and a trigger, and checks in which frames the trigger
 * starts a run. The graph writes "x" and is busy for one frame, so the diary shows both when a
 * trigger fired and when it had to wait for its own run. The last test needs no frames: it only
 * asks the trigger about pages.
 */
#include "cutscene/parsing/CutsceneTrigger.h"

#include <gtest/gtest.h>

#include "CutsceneGame.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/kernel/SceneObject.h"

using namespace Plotwright;

namespace {

// The fields are pasted into the trigger's JSON after a comma, so they must not be empty. The
// search returns a trigger from the loaded scenes, so one from an earlier case must be gone by
// then.
CutsceneTrigger& AddTrigger(CutsceneGame& game, const std::string& fields) {
    game.Load("Map", R"([{"name": "Event", "CutsceneGraph": {"cutsceneScheme":
        ["EntryCommand", {"NoteCommand": {"text": "x", "frames": 1}}]},
        "CutsceneTrigger": {"cutsceneParams": {"cutsceneGraph": "."}, )" +
                         fields + "}}]");
    return *engine::Scenes::FindComponent<CutsceneTrigger>();
}

}  // namespace

TEST(CutsceneTrigger, FiresAtTheMomentThatItsTypeNames) {
    CutsceneGame game;
    // Left of the bar is the diary from loading plus two frames, right of it that of three frames
    // after the trigger is enabled again. Loading takes a frame of its own, which is why the left
    // side can reach @3. OnUpdate finds its run of frame 1 still busy in frame 2 and fires again
    // in frame 3, while OnLateUpdate comes late enough to fire in each frame.
    const std::pair<std::string, std::string_view> cases[] = {
        {R"("triggerType": "None")", "|"},
        {R"("triggerType": "OnEnable")", "|x@0 "},  // not when it comes into being
        {R"("triggerType": "OnStart")", "x@1 |"},
        {R"("triggerType": "OnUpdate")", "x@1 x@3 |x@1 x@3 "},
        {R"("triggerType": "OnLateUpdate")", "x@1 x@2 x@3 |x@1 x@2 x@3 "},
        {R"("triggerType": "OnUpdate", "useExternalExecution": true)", "|"},
    };
    for (auto& [fields, diary] : cases) {
        CutsceneTrigger& trigger = AddTrigger(game, fields);
        game.RunFrames(2);
        std::string first = game.TakeDiary();
        trigger.SetEnabled(false);
        // Disabling the trigger doesn't have to end a run that it started. Stopping the run and
        // dropping the diary lets the second half begin with an idle parser and a count of zero.
        trigger.cutsceneParser->ForceStopParsing();
        game.RunFrames(3);
        game.TakeDiary();
        trigger.SetEnabled(true);
        game.RunFrames(3);
        EXPECT_EQ(first + "|" + game.TakeDiary(), diary) << fields;
        engine::DestroyAtOnce(trigger.Owner());
        // Drops what the destruction may have written and restarts the frame count for the next
        // case.
        game.TakeDiary();
    }
}

TEST(CutsceneTrigger, KeepsStillDuringACutsceneUnlessItRunsBesideIt) {
    CutsceneGame game;
    CutsceneTrigger& trigger = AddTrigger(game, R"("triggerType": "OnUpdate")");
    trigger.cutsceneParser->ForceStopParsing();
    game.TakeDiary();
    // Makes the manager report a cutscene though none is running, so only the trigger's own
    // conditions decide.
    CutsceneParsingManager::Instance()->overrideAsInCutscene = true;
    game.RunFrames(2);
    EXPECT_EQ(game.TakeDiary(), "");
    // Running in parallel isn't enough by itself: the parameters must also permit it during a main
    // run, as the next step shows.
    trigger.runAsParallel = true;
    game.RunFrames(2);
    EXPECT_EQ(game.TakeDiary(), "");
    trigger.cutsceneParams.allowParallelParsingDuringMainParsing = true;
    game.RunFrames(1);
    EXPECT_EQ(game.TakeDiary(), "x@1 ");
}

TEST(CutsceneTrigger, KnowsWhetherItsPageHasCommands) {
    CutsceneGame game;
    CutsceneParser& parser = game.Add("Event", R"({
        "0": ["EntryCommand", "CommentCommand"],
        "1": ["EntryCommand"],
        "2": ["EntryCommand", {"EntryCommand": {"pageEntryParams": 1}}, "CommentCommand"],
        "3": ["CommentCommand"],
        "4": []})");
    auto& trigger = *parser.Owner()->AddComponent<CutsceneTrigger>();
    std::string pages;
    for (int page = 0; page < 6; ++page) {
        trigger.cutsceneParams = game.PageOf(parser, page);
        pages += trigger.HasCommandsToExecute() ? "yes " : "no ";
    }
    // Page 2 says no because its default entry is followed directly by another entry, so the
    // comment belongs to that one. Page 3 has no entry but still a command to run. Page 4 is empty
    // and page 5 doesn't exist.
    EXPECT_EQ(pages, "yes no no yes no no ");
}
