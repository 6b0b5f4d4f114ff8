// What authors write into commands: the short forms that they may use, and the mistakes that they
// make, each of which is named in its line.

#include <gtest/gtest.h>

#include "Folders.h"
#include "TestGame.h"
#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/commands/GraphReader.h"
#include "engine/data/Type.h"

using namespace engine;

namespace {

Options WithContent() {
    Options options;
    options.content = tests::ContentFolder();
    options.scene = "Boot";
    return options;
}

struct Case {
    std::string command;
    std::string mistake = "";  // none: it is right
};

// Joins the commands into one JSON array and reads it as a graph. The first command follows the
// opening bracket and each later one follows ",\n", so command i stands on line i + 1 as long as
// every command before it fits on one line. The mistake of the third case is thus expected as
// "Cat.json:3: ...".
void Check(TestGame& game, const std::vector<Case>& cases) {
    std::string graph = "[";
    for (const Case& each : cases) graph += each.command + ",\n";
    // The last command leaves a comma before the closing bracket, which the document has to
    // accept. ASSERT_EQ leaves just this function, not the test that called it.
    const JsonDocument document(graph + "]", "maps/Map003/Cat.json");
    ASSERT_EQ(document.error(), "");
    References nothing;
    auto* scheme = new Plotwright::CutsceneScheme;
    scheme->GoWithLastRef();
    // Holds the scheme until the end of the function, so that it outlives the reading below.
    const Ref<Plotwright::CutsceneScheme> kept = scheme;
    Plotwright::ReadGraph(document.root(), *scheme, nothing);
    // A case without a mistake still takes up its line, so right and wrong commands can be mixed
    // without shifting the numbers.
    for (size_t i = 0; i < cases.size(); ++i)
        if (!cases[i].mistake.empty())
            game.ExpectError("Cat.json:" + std::to_string(i + 1) + ": " + cases[i].mistake);
}

}  // namespace

// Several of these commands run over two lines of the raw string, so index and line drift apart.
// That does no harm here because no case has a mistake to place.
TEST(CommandMistakes, NoneIsInWhatMayBeShort) {
    TestGame game(WithContent());
    game.RunFrames(1);
    Check(
        game,
        {
            {R"({"ShowText": {"dialogueString": ["Hello", "a"], "allowParallelParsing": true,
                          "messageOptions": [["e", "", 3]], "nextCommand": null}})"},
            {R"({"ShowText": {"dialogueData": ["Hello", "a"], "allowParallelParsing": true}})"},
            {R"({"ShowChoices": {"allowSkip": true, "choices": [
                {"choiceString": ["Yes", "a"], "nextCommand": ["StopSE"]}]}})"},
            {R"({"SetMoveRoute": ["TurnLeft", ["Wait", 0.5]]})"},
            {R"({"ScrollMap": ["Up", 5]})"},
            {R"({"TransferPlayer": {"map": 3, "locationData": [3, 3], "commandEnabled": false}})"},
        });
}

// Each command must stay on one line, or the line numbers of those after it are off. The expected
// texts also lean on the content folder: art/faces/Taper.png needs exactly three faces there,
// while art/faces/Tapper.png and art/people/Tapper.png must not exist.
TEST(CommandMistakes, AreNamedInTheirLine) {
    TestGame game(WithContent());
    game.RunFrames(1);
    Check(
        game,
        {
            {R"({"showText": ["Hello", "a"]})",
             R"(there is no command "showText", but "ShowText")"},
            {R"({"ShowText": {"text": ["Hello", "a"]}})", R"(ShowTextCommand has no field "text")"},
            {R"({"ShowText": {"dialogueString": ["Hello", "a"], "faceGraphicKey": "Tapper"}})",
             "there is no art/faces/Tapper.png"},
            {R"({"ShowText": {"faceGraphicKey": "Taper", "faceGraphicIndex": 9}})",
             "art/faces/Taper.png has no face 9: they go from 0 to 2"},
            {R"({"ShowText": {"dialogueString": ["Hello", "a"], "messageOptions": [["e", "", 99]]}})",
             "the map has no event 99"},
            {R"({"SetWeatherEffects": ["rian", 5]})", "there is no weather \"rian\""},
            {R"({"SetMoveRoute": [["Script", "set_char", "Tapper", 1, 3, 2]]})",
             "there is no art/people/Tapper.png"},
            {R"({"ShowChoices": {"choices": [{"choiceString": ["Yes", "a"], "allowSkip": true}]}})",
             R"(Entry has no field "allowSkip")"},
            {R"({"CallCommonEvent": {"callByVariable": true, "variableIndex": 9999}})",
             "variables/Numbers.json has nothing at 9999"},
            {R"({"ChangeInventory": {"item": "Tallow bread", "operationIsAdd": true}})",
             "it lacks by how much"},
            {R"({"ChangeActorData": {"changeCommandType": "RecoverAll"}})", "it lacks whom"},
            {R"({"TransferPlayer": {"map": 3}})", "it lacks locationData"},
            {R"({"ChangeEventBehaviourProperty": ["Innkeeper", "Speed", false, 30]})",
             "intParam 30 is no Speed"},
            {R"({"RPGPlayAudio": {"audioClip": "Audio/BGM/Road.ogg", "volume": 80}})",
             "volume goes from 0 to 1"},
            {R"({"ShopProcessing": {"shopItemData": [["Item", "Tallow bread"]], "menuType": 1}})",
             R"(ShopProcessingCommand has no field "menuType")"},
            {R"({"BattleProcessing": {"troop": "Two rats", "escapeCommand": ["StopSE"]}})",
             "nobody can escape"},
        });
}
