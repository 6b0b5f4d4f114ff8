/*
 * Plays messages, name boxes and choices in a running game and checks what shows, where it stands
 * and when it goes. Texts get into the window in two ways: Speak hands one straight to TypeText,
 * while Run loads a scene whose graph starts on its own, so that the commands after a message
 * matter too. Game time moves on when frames are run, so each expectation holds for the moment
 * that the calls before it have reached. The tests on a real map use MapGame instead of the
 * fixture.
 */
#include <gtest/gtest.h>

#include "../overworld/MapGame.h"
#include "core/settings/GlobalSettings.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/variables/GameVariableSet.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "database/records/ActorsDatabase.h"
#include "database/text/RPGTextTag.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Type.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "services/localization/LocalizationManager.h"
#include "ui/text/TextTyper.h"
#include "ui/text/TypedText.h"

using namespace engine;
using namespace Plotwright;
using State = DialogueContainer::State;

namespace {

struct MessageWindow : testing::Test {
    GameWithManagers game;
    // The references below are read from live managers, so game has to stay declared before them:
    // members are built in the order of their declaration.
    RPGDialogueBoxManager& window = *RPGDialogueBoxManager::Instance();
    RPGDialogueContainer& box = *window.textContainer;
    RPGNameboxContainer& nameBox = *window.nameboxContainer;

    MessageWindow() { game.RunFrames(2); }

    // Runs a graph with the variables Test.a to Test.c, switches that are off.
    void Run(const std::string& commands) {
        game.WriteContent("variables/Test.json",
                          R"({"class": "VariableTable", "id": 7, "variables": {
            "a": {"at": 0, "id": 1, "value": false}, "b": {"at": 1, "id": 2, "value": false},
            "c": {"at": 2, "id": 3, "value": false}}})");
        // The commands are pasted in behind EntryCommand, so several of them need commas between
        // them and none at the end. The table must have been written by now, as the scene names
        // it.
        game.Load("Test", R"([{"name": "Test", "GameVariableSet": {"table": "variables/Test.json"}},
            {"name": "Graph", "CutsceneGraph": {"cutsceneScheme": ["EntryCommand", )" +
                              commands +
                              R"(]}, "CutsceneTrigger": {"triggerType": "OnStart",
            "cutsceneParams": {"cutsceneGraph": "."}}}])");
        game.RunFrames(2);
    }
    bool IsRunning() const { return CutsceneParsingManager::Instance()->inCutscene(); }
    std::string Switches() const {
        std::string on;
        for (const GameVariable& each :
             Scenes::FindObject("Test")->GetComponent<GameVariableSet>()->data().gameVariables())
            if (each.boolValue()) on += each.name;
        return on;
    }

    void Speak(RPGDialogueData data) {
        window.StartRoutine(window.TypeText(std::move(data), false, nullptr, false));
    }
    void Speak(std::string text) {
        RPGDialogueData data;
        data.dialogueString = LocalizedString(std::move(text));
        data.dialogueString.p_lockRefresh = true;
        Speak(data);
    }
    std::string NameShown() const {
        // A box that is still fading counts as no name, since its alpha is not exactly 1.
        return nameBox.canvasGroup->alpha == 1 ? nameBox.typer->targetText->text : "";
    }
    static void AllowSkipping() {
        auto& settings = const_cast<GameSettingsData&>(GlobalSettings::Instance()->gameSettings());
        // The settings are handed out as const and the field is looked up by its name, so renaming
        // it or making it something other than a bool breaks this helper.
        const Field* field = GameSettingsData::ClassInfo().FindField("m_allowYButtonSkip");
        *static_cast<bool*>(field->In(&settings)) = true;
    }
    void Press(const char* action) {
        Input::Current().Press(action);
        game.RunFrames(1);
        Input::Current().Release(action);
        game.RunFrames(2);
    }
    std::string Text() const { return box.typer->targetText->text; }
    // Seen from the middle of the screen.
    static Rect AreaOf(const DialogueContainer& of) {
        const Rect& area = of.containerRectTransform->Area();
        const Vector2 corner = Vector2(of.Owner()->local.position) + area.Position();
        return {corner.x, corner.y, area.width, area.height};
    }
};

}  // namespace

TEST_F(MessageWindow, GoesOnAtAPress) {
    Speak("Hello!");
    EXPECT_TRUE(window.showingAnyUI());
    game.RunSeconds(2);
    // Typed text ends with the CUTOFF mark even when all letters are out. Text shown at once has
    // none, as "Aha." further below shows.
    EXPECT_EQ(Text(), "Hello!" + std::string(TextTyper::CUTOFF));
    Press("Accept");
    EXPECT_FALSE(window.showingAnyUI());
    game.RunSeconds(0.2);
    EXPECT_EQ(box.state, State::Hidden);
}

TEST_F(MessageWindow, GoesOnByItselfOnceItsTimeIsOver) {
    auto& settings = RPGUserSettingsDataManager::Instance()->rpgUserSettingsData();
    settings.autoplayText = true;
    EXPECT_FLOAT_EQ(window.GetAutoplayDelay(100), 2.7f);
    Speak("Hello!");
    game.RunSeconds(2.5);
    EXPECT_TRUE(window.showingText());
    game.RunSeconds(1);
    EXPECT_FALSE(window.showingText());

    settings.autoplayText = false;  // then only while Accept is held from the last letter on
    Speak("Hello and good evening to everybody!");
    game.RunSeconds(0.5);
    // Accept stays down until the end. The text must outlast the next second and go within the two
    // after that.
    Input::Current().Press("Accept");
    game.RunSeconds(1);
    EXPECT_TRUE(window.showingText());
    game.RunSeconds(2);
    EXPECT_FALSE(window.showingText());
}

TEST_F(MessageWindow, StaysForTheNextMessageAndTakesItsName) {
    auto by = [](const std::string& name) {
        return R"({"ShowTextCommand": {"dialogueData": {"dialogueString": ["Hello!"],
                   "messageOptions": [["nb", [")" +
               name + R"("]]]}}})";
    };
    LocalizationManager::Instance()->localizationEnabled = false;
    // Four backslashes in the JSON are two in the text, which is how the parser wants a code.
    // \\N[1] then becomes the name of actor 1, Ember.
    Run(by(R"(\\\\N[1])") + "," + by("Bertha"));
    game.RunSeconds(2);
    EXPECT_EQ(NameShown(), "Ember");
    Input::Current().Press("Accept");
    // Checked frame by frame, since a box that faded out and in again between the two messages
    // would look right at the end.
    for (int frame = 0; frame < 10; ++frame) {
        game.RunFrames(1);
        EXPECT_EQ(box.canvasGroup->alpha, 1);
        EXPECT_EQ(nameBox.canvasGroup->alpha, 1);
    }
    Input::Current().Release("Accept");
    game.RunSeconds(2);
    EXPECT_EQ(NameShown(), "Bertha");
    Press("Accept");
    EXPECT_FALSE(IsRunning());
    game.RunSeconds(1);
    EXPECT_EQ(NameShown(), "");
}

TEST_F(MessageWindow, ReadsTheCodesOfATextOnce) {
    auto& actor = *ActorsDatabase::Instance()->GetElement(1);
    actor.characterName = LocalizedString("Ada");
    TermsDatabase::Instance()->currencyUnit = LocalizedString("Gold");
    actor.characterName.p_lockRefresh = TermsDatabase::Instance()->currencyUnit.p_lockRefresh =
        true;
    // With 14 as the only size in the list, the tags expected below are fixed: one step up from it
    // is 19, and the step back is 14 again.
    window.dialogueTextSizeOptions = {14};
    RPGUserSettingsDataManager::Instance()->DataUpdated.Raise();
    auto& numbers = GameVariablesManager::Instance()
                        ->TryFindGameVariableSet(RURUrezaUtils::INT_VARIABLES_GVSETID)
                        ->data()
                        .gameVariables();
    // Index 5 is what \\v[5] reads, so six entries are needed. The value 12.7 shows as 12, without
    // its fraction.
    numbers.resize(6);
    numbers[5] = GameVariable(GameVariableType::Float);
    numbers[5].SetValue(12.7f, false);

    auto parse = [](std::string_view text) {
        std::vector<RPGTextTag> actions;
        std::string parsed = RPGTextTagParser::ParseRPGTextTags(text, actions);
        // What becomes markup is already in the text; what is left as an action is appended behind
        // it, so one string shows both.
        for (const RPGTextTag& action : actions) parsed += action.ToString();
        return parsed;
    };
    // charIndex counts the markup too: "Ada has 12Gold." has 15 characters, the delay tag 12, the
    // two size tags 9 each, "Wow" 3 and "!" 1, which makes 49. The small v is read like a capital
    // one.
    EXPECT_EQ(parse(R"(\\N[1] has \\v[5]\\G.\\.\\{Wow\\}!\\^)"),
              "Ada has 12Gold.<delay=0.25><size=19>Wow<size=14>!"
              "{ TagType.NoInputWait; parameter: 0; charIndex: 49 }");
    EXPECT_EQ(parse(R"(\\|\\!\\>a\\<\\P[2])"), "<delay=1><inputWait><speed=-1>a</speed>");

    // What a player may call himself
    for (const char* name : {R"(\\N[1])", "<speed=0>", R"(\)", "<b>"}) {
        // Some of these would do something as a code or a tag. Inside a name they must come out as
        // the characters they are made of.
        actor.characterName.p_string = name;
        std::string shown = TypedText::From(parse(R"(\\N[1]!)")).text;
        // Takes out bytes that are negative as a char, those of characters beyond ASCII, so that
        // just the plain letters are compared.
        std::erase_if(shown, [](char each) { return each < 0; });
        EXPECT_EQ(shown, std::string(name) + "!");
    }
    // Codes without a usable number stay in the text as they were written and are reported. \\C[1]
    // below is reported as well but vanishes from the text.
    EXPECT_EQ(parse(R"(\\V[x] \\N)"), R"(\\V[x] \\N)");
    game.ExpectError("unable to parse int parameter for tag (Variable)");
    game.ExpectError("incomplete tag (ActorName)");
    EXPECT_EQ(parse(R"(\\C[1]a)"), "a");
    game.ExpectError("RPGTextTag (TextColor) not currently supported!");
}

TEST_F(MessageWindow, LeavesATextForTheChoicesAndTakesTheChosenWay) {
    LocalizationManager::Instance()->localizationEnabled = false;
    const std::string choices = R"({"ShowTextCommand": {"dialogueData": ["Well?"]}},
        {"ShowChoicesCommand": {"allowSkip": true, "dialogueChoiceData": {"canceable": true, "choices": [
            {"choiceString": ["A"], "nextCommand": [{"SetGameVariableCommand": {"targetGameVariableRef": "Test.a", "expressionData": true}}]},
            {"choiceString": ["B"], "nextCommand": [{"SetGameVariableCommand": {"targetGameVariableRef": "Test.b", "expressionData": true}}]},
            {"choiceString": ["C"], "nextCommand": [{"SetGameVariableCommand": {"targetGameVariableRef": "Test.c", "expressionData": true}}]}
        ]}}})";
    Run(choices);
    game.RunSeconds(1);
    EXPECT_TRUE(window.showingText() && window.showingChoices());
    Press("Down");
    Press("Accept");
    EXPECT_EQ(Switches(), "b");
    EXPECT_FALSE(window.showingAnyUI() || IsRunning());

    Run(choices);
    game.RunSeconds(1);
    Press("Back");
    // Back takes the third way. b is still on from the first run, although Run has written the
    // table anew with all switches off.
    EXPECT_EQ(Switches(), "bc");

    Run(choices);
    AllowSkipping();
    Press("Y");
    game.RunFrames(2);
    EXPECT_FALSE(window.showingAnyUI() || IsRunning());

    Run(choices);
    game.RunSeconds(1);
    // Stopping the graph has to close its windows at once: no frame runs before the check.
    Scenes::FindObject("Graph")->GetComponent<CutsceneParser>()->ForceStopParsing();
    EXPECT_FALSE(window.showingAnyUI() || IsRunning());

    Run(choices);
    // The graph goes with its scene, and its windows must not stay behind in the next.
    game.Load("Elsewhere", "[]");
    game.RunFrames(2);
    EXPECT_FALSE(window.showingAnyUI() || IsRunning());
}

TEST_F(MessageWindow, StandsOnWholePixelsBesideAName) {
    LocalizationManager::Instance()->localizationEnabled = false;
    using Position = RPGDialogueData::Position;
    using Code = RPGDialogueData::ATSCodeType;
    // nb and nbb put the name to the left, nbr and nbrb to the right. It stands above the box in
    // the first and third case and below it in the others: 64 is less than 88, and -82 less than
    // -58. Four lines start 8 lower than one, at -66 instead of -58.
    struct {
        Position position;
        Code code;
        int lines;
        Vector2 box, name;  // lower left corners, seen from the middle of the screen
    } cases[]{
        {Position::Bottom, Code::nbb, 1, {-268, -204}, {-260, -96}},
        {Position::Top, Code::nbr, 1, {-268, 88}, {180, 64}},
        {Position::Middle, Code::nb, 4, {-268, -66}, {-260, 57}},
        {Position::Middle, Code::nbrb, 1, {-268, -58}, {180, -82}},
    };
    for (const auto& each : cases) {
        RPGDialogueData data;
        data.dialogueString.p_string = "1";
        for (int line = 2; line <= each.lines; ++line) data.dialogueString.p_string += "\n1";
        data.position = each.position;
        data.messageOptions.push_back({each.code, LocalizedString("Somebo")});
        Speak(data);
        game.RunSeconds(3);
        EXPECT_EQ(AreaOf(box).Position(), each.box) << EnumName(each.position);
        EXPECT_EQ(AreaOf(nameBox).Position(), each.name) << EnumName(each.position);
        Press("Accept");
        // Lets the box go, so that the next case opens it afresh at its own position.
        game.RunSeconds(1);
    }
}

TEST_F(MessageWindow, LeavesTheReplyToWhoAnsweredWithTextAtOnce) {
    LocalizationManager::Instance()->localizationEnabled = false;
    auto& settings = RPGUserSettingsDataManager::Instance()->rpgUserSettingsData();
    settings.instantText = settings.autoplayText = true;
    Run(R"({"ShowText": ["Well?"]}, {"ShowChoices": {"choices": [{"choiceString": ["Yes."]}]}},
           {"ShowText": ["Aha."]})");
    game.RunSeconds(1);
    // This press chooses "Yes." and must not count for the reply as well. Three seconds later the
    // reply still stands, although autoplay is on, and it takes another press to end it.
    Press("Accept");
    game.RunSeconds(3);
    EXPECT_TRUE(window.showingText());
    EXPECT_EQ(Text(), "Aha.");
    Press("Accept");
    EXPECT_FALSE(window.showingText());
}

TEST_F(MessageWindow, TakesTheLastNameAwayFromATextWithoutOne) {
    LocalizationManager::Instance()->localizationEnabled = false;
    RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().instantText = true;
    Run(R"({"ShowText": {"dialogueString": ["Hello!"], "messageOptions": [["nb", ["Bertha"]]]}},
           {"ShowText": ["A door."]}, {"ShowChoices": {"choices": [{"choiceString": ["Knock."]}]}})");
    game.RunSeconds(1);
    EXPECT_EQ(NameShown(), "Bertha");
    Press("Accept");
    game.RunSeconds(1);
    // The second text stays for the choices in the same window, where Bertha's name would
    // otherwise still stand.
    EXPECT_TRUE(window.showingChoices());
    EXPECT_EQ(NameShown(), "");
}

TEST_F(MessageWindow, LeavesTimeToReadWhatEndsByItself) {
    LocalizationManager::Instance()->localizationEnabled = false;
    for (const bool isAtOnce : {false, true}) {
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().instantText = isAtOnce;
        Run(R"({"ShowText": {"dialogueString": ["It is dead. In its throat, somebody is knocking."],
                             "endWithPlayerInput": false, "autoEndDelay": 0.5}})");
        // By its own delay, text shown at once would be gone after half a second. Both ways of
        // showing it have to last beyond 1.5 seconds and end before 4.5, with no press.
        game.RunSeconds(1.5);
        EXPECT_TRUE(window.showingText()) << isAtOnce;
        game.RunSeconds(3);
        EXPECT_FALSE(window.showingText()) << isAtOnce;
    }
}

TEST_F(MessageWindow, LongAnswersLeaveTheNameFree) {
    LocalizationManager::Instance()->localizationEnabled = false;
    const std::string longAnswer(50, 'a');
    for (const char* position : {"Bottom", "Top", "Middle"}) {
        for (const std::string& answer : {std::string("Yes."), longAnswer}) {
            SCOPED_TRACE(position + answer);
            Run(R"({"ShowText": {"dialogueString": ["Well?"], "position": ")" +
                std::string(position) +
                R"(", "messageOptions": [["nbb", ["Somebody"]]]}},
                {"ShowChoices": {"choices": [{"choiceString": [")" +
                answer + R"("]}]}})");
            game.RunSeconds(1);
            const Rect answers = AreaOf(*window.choicesBoxContainer), name = AreaOf(nameBox);
            // A short answer stands to the right of the name at an overlapping height. A long one
            // may reach over it but lies wholly above or below.
            const bool isBeside = answers.x >= name.Right();
            const bool isBeyond = answers.y >= name.Top() || answers.Top() <= name.y;
            EXPECT_EQ(isBeside, answer != longAnswer);
            EXPECT_EQ(isBeyond, answer == longAnswer);
        }
    }
}

TEST(MessageOnAMap, StaysForAnswersThatComeAtOnceAndElseTheyStandInTheMiddle) {
    MapGame game;
    game.Draw(101, {"@.."});
    game.Enter(101);
    game.RunSeconds(1);
    auto& window = *RPGDialogueBoxManager::Instance();
    auto press = [&game] {
        Input::Current().Press("Accept");
        game.RunFrames(1);
        Input::Current().Release("Accept");
        game.RunSeconds(1);
    };
    // between is pasted in before the choices and otherPage behind them, so either may close one
    // list of commands and open another. The first case puts the choices on the page Question that
    // way, the second adds a page Count behind them. Those two and the third take no time; the
    // wait in the last one lets the message go before the answers come.
    struct {
        std::string between, answer;
        bool isAtOnce;
        std::string otherPage = "";
    } cases[]{
        {R"({"RunPage": "Question"}], "Question": [)", "No.", true},
        {R"({"RunPage": "Count"}, )", "No.", true, R"(], "Count": [{"Set": ["Global.gold", 1]})"},
        {R"({"Conditional": {"conditionalData": "true"}}, {"Set": ["Global.gold", 1]}, )", "No.",
         true},
        {R"({"Wait": 0.5}, )", std::string(50, 'a'), false},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.between);
        game.Run(
            R"({"ShowText": {"dialogueString": ["Well?"], "messageOptions": [["nb", ["Somebody"]]]}}, )" +
            each.between + R"({"ShowChoices": {"choices": [{"choiceString": [")" + each.answer +
            R"("]}]}})" + each.otherPage);
        game.RunSeconds(1);
        press();
        EXPECT_TRUE(window.showingChoices());
        EXPECT_EQ(window.showingText(), each.isAtOnce);
        EXPECT_EQ(window.textContainer->canvasGroup->alpha, each.isAtOnce);
        EXPECT_EQ(window.nameboxContainer->canvasGroup->alpha, each.isAtOnce);
        const Vector2 place =
            window.choicesBoxContainer->containerRectTransform->AnchoredPosition();
        // Within one unit of 0 on both axes means the middle; beside a message the answers are off
        // it on both.
        EXPECT_EQ(std::abs(place.x) > 1, each.isAtOnce);
        EXPECT_EQ(std::abs(place.y) > 1, each.isAtOnce);
        press();
        EXPECT_FALSE(window.showingAnyUI());
    }
}

TEST(MessageOnAMap, AppearsAtAnEventOnceThePlayerStands) {
    MapGame game;
    game.Draw(101, {".........", ".........", ".........", ".........", "......A..", "@........"});
    game.WriteEvent(101, "A", "");
    game.Enter(101);
    game.RunSeconds(1);
    auto& window = *RPGDialogueBoxManager::Instance();
    RPGDialogueContainer& box = *window.textContainer;
    // Id 0 stands for the player and 99 for nobody on this map.
    auto speakAt = [&](int eventId) {
        RPGDialogueData data;
        data.dialogueString.p_string = "Hm.";
        data.messageOptions.push_back({RPGDialogueData::ATSCodeType::eb, {}, eventId});
        window.StartRoutine(window.TypeText(data, false, nullptr, true));
        game.RunSeconds(0.6);
    };
    auto isBelow = [&](const EventBehaviour& event) {
        return box.containerRectTransform->AnchoredPosition().y < event.mapTransform->screenPos().y;
    };
    speakAt(game.Event("A").eventId);
    EXPECT_TRUE(box.isOverridePosition() && isBelow(game.Event("A")));
    window.HideText();
    game.RunSeconds(1);

    speakAt(99);
    // An id without an event leaves the box at its usual place.
    EXPECT_FALSE(box.isOverridePosition());
    window.HideText();
    game.RunSeconds(1);

    Input::Current().Press("Right");
    game.RunFrames(3);
    Input::Current().Press("Right", 0);
    // The key is up again, but the step it began is still going on. Without that, the next message
    // would have nothing to wait for.
    ASSERT_TRUE(game.Player().IsWalking());
    speakAt(0);
    EXPECT_FALSE(game.Player().IsWalking());
    EXPECT_TRUE(box.isOverridePosition() && isBelow(*PlayerEventBehaviour::Instance()));
}
