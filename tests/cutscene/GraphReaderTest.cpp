/*
 * These tests turn authored JSON into command graphs and check where each command leads, which
 * short forms are accepted, how mistakes are reported, and when copied objects share a graph. Most
 * write a graph, let CutsceneGame add an object with it, and compare the result as text through
 * Links. AskCommand supplies what the reader has to cope with beyond a plain next command: links
 * within a list of records, and a reference to a scene object. Its counter of living instances
 * shows whether a graph that nobody uses is released.
 */
#include "cutscene/commands/GraphReader.h"

#include <gtest/gtest.h>

#include "CutsceneGame.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneTrigger.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Template.h"

using namespace Plotwright;

namespace {

// A record, not a command: its link lies two levels down, in an element of a list, and the reader
// has to fill it there as well.
struct Choice {
    ENGINE_RECORD(Choice)
    std::string text;
    engine::Ref<Command> nextCommand;
};
ENGINE_FIELDS(Choice, text, nextCommand)

// A command with links inside its fields.
class AskCommand : public Command {
    ENGINE_CLASS(AskCommand, Command)

public:
    // Only this constructor counts up while the destructor always counts down, so the number is
    // right only for instances that are made through it.
    AskCommand() { ++inMemory; }
    ~AskCommand() override { --inMemory; }
    inline static int inMemory = 0;
    std::vector<Choice> choices;
    engine::Ref<engine::SceneObject> speaker;
};
ENGINE_FIELDS(AskCommand, choices, speaker)

// Where the links of each command lead, by positions: "0>1 1>- ".
std::string Links(const CutsceneScheme& scheme) {
    std::string text;
    for (Command* command : scheme.Commands()) {
        text += std::to_string(scheme.IndexOf(command));
        // The visit covers inherited references as well as those in nested records. A command's
        // own nextCommand comes first in the text, followed by the links of its choices in their
        // order.
        command->GetClass().VisitReferences(
            command, [&](const engine::ReferenceType& type, void* reference) {
                // References to other types, such as the speaker, are visited too and must not
                // show up as links.
                if (type.TargetName() != "Command") return;
                auto* target = dynamic_cast<Command*>(type.Get(reference));
                // IndexOf is also asked about a null target, so it has to accept one; the text
                // then shows "-" in place of the index.
                int index = scheme.IndexOf(target);
                text += ">" + (target ? std::to_string(index) : "-");
            });
        text += " ";
    }
    return text;
}

}  // namespace

TEST(GraphReader, LeadsEachCommandToTheOneBelowUnlessItSaysOtherwise) {
    CutsceneGame game;
    // Positions count through all pages in order, and a nested list follows directly after the
    // command that holds it. In the second case the AskCommand at 1 leads to 6 below it, its
    // choices lead to 2 and 4, and the empty and the missing list both fall through to 6. An
    // explicit null, as at 3, ends the path instead.
    struct {
        std::string_view graph, links;
    } cases[] = {
        // The last of a page and one above an entry lead nowhere.
        {R"({"Main": ["EntryCommand", "CommentCommand",
                      {"EntryCommand": {"pageEntryParams": 2}}, "CommentCommand"],
             "Other": ["EntryCommand"]})",
         "0>1 1>- 2>3 3>- 4>- "},
        // Lists stand in place, and their ends lead below; so does a link that is left out.
        {R"(["EntryCommand",
             {"AskCommand": {"choices": [
                 {"nextCommand": ["CommentCommand", {"CommentCommand": {"nextCommand": null}}]},
                 {"nextCommand": [
                     {"AskCommand": {"choices": [{"nextCommand": ["CommentCommand"]}]}}
                 ]},
                 {"nextCommand": []},
                 {"text": "Nothing"}
             ]}},
             "CommentCommand"])",
         "0>1 1>6>2>4>6>6 2>3 3>- 4>6>5 5>6 6>- "},
        // Names lead anywhere.
        {R"({"Main": ["EntryCommand", {"name": "Again", "CommentCommand": {"nextCommand": "End"}}],
             "Other": [{"CommentCommand": {"nextCommand": "Again"}},
                       {"name": "End", "CommentCommand": {}}]})",
         "0>1 1>4 2>3 3>1 4>- "},
        // The entry at the top goes without saying, also where another one stands below.
        {R"(["CommentCommand", {"Entry": 3}, "Comment"])", "0>1 1>- 2>3 3>- "},
        {R"(["Comment", "Entry", "Comment"])", "0>- 1>2 2>- "}};
    // An entry that is added unasked takes a position of its own: in the third case "Other" begins
    // with one at 2, so its first written command is 3. In the last case the page already has an
    // Entry without parameters, so none is added and the Comment above it stays at 0.
    for (auto& [graph, links] : cases) {
        CutsceneParser& parser = game.Add("Event", graph);
        EXPECT_EQ(Links(*parser.Owner()->GetComponent<CutsceneGraph>()->cutsceneScheme), links);
    }
}

TEST(GraphReader, TakesWhatGoesWithoutSaying) {
    CutsceneGame game;
    // Set has to run before the last RunPage, which hands over the current value of gold. Once 1
    // is added gold holds 11, which picks the Entry with 11 on "Rooms" and so leads to the note
    // "b".
    CutsceneParser& parser = game.Add("Event", R"({
        "Main": [{"Set": ["Global.gold", 1, "Add"]}, {"Wait": 0.01}, {"RunPage": "Talk"},
                 {"RunPage": ["Rooms", {"pageEntryParams": "[Global.gold]"}]}],
        "Talk": [{"Note": "a"}],
        "Rooms": [{"Entry": 11}, {"Note": "b"}]})");
    auto* trigger = parser.Owner()->AddComponent<CutsceneTrigger>();  // of its object's graph
    trigger->TriggerCutscene();
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "a@1 b@2 ");
    EXPECT_EQ(game["gold"].numValue(), 11);
}

TEST(GraphReader, NamesTheLineOfAMistake) {
    CutsceneGame game;
    game.WriteContent("variables/Far.json", R"({"class": "VariableTable", "id": 13, "variables": {
        "north": {"at": 0, "value": ""}, "south": {"at": 1, "value": ""}}})");
    game.Add("Event", R"([
        "EntryCommand",
        "EntryCommand",
        "WalkCommand",
        {"CommentCommand": {"header": "?"}},
        {"CommentCommand": {"nextCommand": "Nowhere"}},
        {"name": "A", "CommentCommand": {"nextCommand": 3}},
        {"name": "A", "CommentCommand": {}, "NoteCommand": {}},
        {"NoteCommand": {"text": "still read"}},
        {"EntryCommand": {"pageEntryParams": "[Far.north]"}},
        {"EntryCommand": {"pageEntryParams": "[Far.south]"}}
    ])");
    const std::string_view mistakes[] = {
        ":2: Another Command on this page has identical entry data",
        ":3: Another Command on this page has identical entry data",
        ":4: there is no command \"WalkCommand\"",
        ":5: CommentCommand has no field \"header\"",
        ":6: there is no command with the name \"Nowhere\"",
        ":7: expected a list of commands, the name of one or null for \"nextCommand\", found 3",
        ":8: a command has one class",
        ":8: another command has the name \"A\""};
    for (std::string_view mistake : mistakes) game.ExpectError(mistake);
}

TEST(GraphReader, CopiesShareAGraphThatNamesNothingInside) {
    CutsceneGame game;
    game.Add("Elsewhere", "[]");
    // The speaker is an object outside the one that is copied, so the same reference is right for
    // original and copy, and one graph can serve both.
    const auto* original =
        game.Add("Event", R"([{"AskCommand": {"speaker": "Elsewhere"}}])").Owner();
    auto schemeOf = [](const engine::SceneObject* object) {
        return object->GetComponent<CutsceneGraph>()->cutsceneScheme;
    };
    auto* copy = engine::Copy(original);
    EXPECT_EQ(schemeOf(copy), schemeOf(original));
    // With the original gone, the copy alone has to keep the shared graph from being unloaded. The
    // frame that follows gives the destruction time to take effect before the graph is read again.
    engine::Destroy(const_cast<engine::SceneObject*>(original));
    engine::Asset::UnloadUnused();
    game.RunFrames(1);
    ASSERT_TRUE(schemeOf(copy));
    EXPECT_EQ(Links(*schemeOf(copy)), "0>1 1>- ");
}

TEST(GraphReader, ACopiedObjectGetsItsOwnGraphThatNamesSomethingInside) {
    CutsceneGame game;
    // "./Mouth" is a child of the object itself. A shared graph would let every copy speak through
    // the mouth of the first, so each object needs its own commands.
    game.WriteContent("templates/Event.json", R"({"name": "Event", "CutsceneGraph": {
        "cutsceneScheme": ["EntryCommand", {"AskCommand": {"speaker": "./Mouth"}}]},
        "children": [{"name": "Mouth"}]})");
    const auto* event = engine::Asset::Load<engine::Template>("templates/Event.json");
    auto schemeOf = [](const engine::SceneObject* object) -> CutsceneScheme& {
        return *object->GetComponent<CutsceneGraph>()->cutsceneScheme;
    };
    engine::SceneObject* first = event->Create();
    // The second is copied from the first object and not made from the template, which is the path
    // where the graph has to be duplicated.
    engine::SceneObject* second = engine::Copy(first);
    CutsceneScheme& scheme = schemeOf(second);
    EXPECT_EQ(Links(scheme), "0>1 1>- ");
    EXPECT_NE(scheme.Commands()[0], schemeOf(first).Commands()[0]);
    // A duplicated command must point back to the scheme it now belongs to, and its speaker must
    // be the Mouth of the second object.
    EXPECT_EQ(scheme.Commands()[0]->cutsceneScheme, &scheme);
    EXPECT_EQ(dynamic_cast<AskCommand&>(*scheme.Commands()[1]).speaker, second->Find("Mouth"));

    engine::Destroy(second);
    engine::Asset::UnloadUnused();
    game.RunFrames(1);
    // The counter is shared by all tests of the program, so 1 also requires that earlier tests
    // have left no AskCommand behind.
    EXPECT_EQ(AskCommand::inMemory, 1);  // the first one's
}
