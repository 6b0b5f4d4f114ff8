/*
 * Checks the typing of a text letter by letter: its pace, its tags, waiting for the player,
 * skipping and the sounds. The fixture sets a pace of ten frames a letter and one key for both
 * waiting and skipping. A test begins a text, runs a number of frames and compares the letters
 * that are not hidden. The label holds the whole text from the start and the typer uncovers it, so
 * the visible part is read from the layout and not from the label's text.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "Folders.h"
#include "TestGame.h"
#include "engine/data/Files.h"
#include "engine/data/Text.h"
#include "engine/input/Input.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Label.h"
#include "ui/text/TextTyper.h"

using namespace engine;
using namespace Plotwright;

namespace {

// Types at ten frames a letter.
struct Typing : testing::Test {
    TestGame game;  // on Android
    Label& label = game.Make<Label>();
    TextTyper& typer = *label.Owner()->AddComponent<TextTyper>();

    Typing() {
        // The actions must be written and loaded before the scene refers to Player/Accept and
        // before the typer looks up Accept.
        game.WriteContent("input/Actions.json", R"({"Player": {"Accept": ["<Keyboard>/space"]}})");
        Input::Current().LoadActions();
        game.Load("Boot", R"([{"GameManagementController": {},
                               "InputWrapper": {"actions": {"ACCEPT": "Player/Accept"}}}])",
                  Scenes::Mode::Added);
        typer.targetText = &label;
        typer.waitForInputAction = typer.skipInputAction = Input::Current().FindAction("Accept");
        // A millisecond less than ten frames, so that rounding in the added frame times does not
        // push a letter into the eleventh frame.
        typer.defaultCharTypingDelay = 10 / 60.0f - 0.001f;
        typer.newlineDelay = 0;
    }

    void Begin(std::string text) { typer.StartRoutine(typer.TypeText(std::move(text), nullptr)); }
    // The key is held for the given frames and one more frame runs after the release, so a call
    // takes one frame longer than its argument.
    void PressFor(int frames) {
        Input::Current().Press("Accept");
        game.RunFrames(frames);
        Input::Current().Release("Accept");
        game.RunFrames(1);
    }
    // What of the text can be seen, without its label's tags.
    std::string Seen() {
        std::string seen;
        // Hidden letters are still in the layout and are left out here, as are zero-width spaces,
        // which take up no room.
        for (const Letter& letter : label.Layout().Letters())
            if (!letter.isHidden && letter.character != U'\u200B')
                AppendCharacter(seen, letter.character);
        return seen;
    }
    std::string After(std::string text, int frames) {
        Begin(std::move(text));
        game.RunFrames(frames);
        return Seen();
    }
};

}  // namespace

TEST_F(Typing, ShowsALetterAfterTheOtherAndNeverItsTags) {
    // The texts are read after 5, 15, 25 and 65 frames. At speed 10 a letter takes one frame, so
    // abc and then d are out by frame 5, with e and f ten frames apart. A delay of 0.16 seconds
    // adds nearly ten frames to the usual ten, so b comes between frames 15 and 25. The accent
    // after e belongs to its letter and appears with it.
    struct {
        std::string text, after5, after15, after25, atLast;
    } cases[]{
        {"abc", "a", "ab", "abc", "abc"},
        {"<speed=10>abc</speed>def", "abcd", "abcde", "abcdef", "abcdef"},
        {"a<typeRate=0>bc</typeRate>d", "a", "abcd", "abcd", "abcd"},
        {"a<delay=0.16>b", "a", "a", "ab", "ab"},
        {"<speed=-1>abc", "abc", "abc", "abc", "abc"},
        {"a<b>b</b>c", "a", "ab", "abc", "abc"},
        {"<speed=-1><b>a</b></speed>bc", "ab", "abc", "abc", "abc"},
        {"<platform=Switch>a</platform>b", "b", "b", "b", "b"},
        {"<platform=Switch,Android>a</platform>b", "a", "ab", "ab", "ab"},
        {R"(\<b>\\)", "<", "<b", "<b>", R"(<b>\)"},
        {"3 < 5", "3", "3 ", "3 <", "3 < 5"},
        {"e\u0301é", "e\u0301", "e\u0301é", "e\u0301é", "e\u0301é"},
        {"日本語", "日", "日本", "日本語", "日本語"},
        {"</speed>a", "a", "a", "a", "a"},
        {"", "", "", "", ""},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.text);
        EXPECT_EQ(After(each.text, 5), each.after5);
        game.RunFrames(10);
        EXPECT_EQ(Seen(), each.after15);
        game.RunFrames(10);
        EXPECT_EQ(Seen(), each.after25);
        game.RunFrames(40);
        EXPECT_EQ(Seen(), each.atLast);
        EXPECT_FALSE(typer.isTyping());
        // Setting the contents directly must show the same letters as typing them to the end.
        typer.SetContents(typer.PrepareTextToType(each.text), true);
        EXPECT_EQ(Seen(), each.atLast);
    }
}

TEST_F(Typing, NeverMovesALetter) {
    label.size = 16;
    Begin("One line, and <b>another</b> one <size=24>below</size> it.");
    // A copy is needed, as the layout itself changes while typing. It is taken before a frame has
    // run and already holds the letters still hidden, so words do not jump to another line as they
    // grow.
    const std::vector<Letter> first = label.Layout().Letters();
    game.RunSeconds(4);
    const std::vector<Letter>& later = label.Layout().Letters();
    ASSERT_EQ(first.size(), later.size());
    for (size_t i = 0; i < first.size(); ++i) EXPECT_EQ(first[i].position, later[i].position);
}

TEST_F(Typing, WaitsForThePlayer) {
    typer.allowSkipInput = true;
    EXPECT_EQ(After("a<inputWait>bcd", 60), "a");
    EXPECT_TRUE(typer.inInputWaitTag());
    // The key serves for skipping as well, so the press that ends the wait could also uncover the
    // rest. Only b may follow, since c is not due for another ten frames.
    PressFor(1);
    game.RunFrames(1);
    EXPECT_EQ(Seen(), "ab");  // the press has no other effect
    game.RunSeconds(1);
    // With no action to wait for, the tag is reported and passed over, so typing does not hang.
    typer.waitForInputAction = nullptr;
    EXPECT_EQ(After("a<inputWait>b", 15), "ab");
    game.ExpectError("WaitForInput tag found");
}

TEST_F(Typing, CanBeSkippedAfterAMomentOrOnceEnoughIsTyped) {
    typer.allowSkipInput = true;
    After("0123456789", 5);
    // This press comes after 5 frames, too early to skip. Typing goes on at its own pace and has
    // reached the second letter after 16 frames.
    PressFor(10);
    EXPECT_EQ(Seen(), "01");
    // By now enough has passed for a press to count. Typing alone would show three letters at this
    // point instead of ten.
    Input::Current().Press("Accept");
    game.RunFrames(10);
    EXPECT_EQ(Seen(), "0123456789");
    EXPECT_FALSE(typer.isTyping());
}

TEST_F(Typing, CanBeSkippedDuringARest) {
    typer.allowSkipInput = true;
    EXPECT_EQ(After("a<delay=5>b<delay=5>c", 30), "a");
    // One short press ends the current rest and also passes over the second one, so c does not
    // wait for its own five seconds.
    PressFor(1);
    game.RunFrames(2);
    EXPECT_EQ(Seen(), "abc");
}

TEST_F(Typing, BlipsAtEveryLetterButNotAtSpaces) {
    std::string sound;
    ReadFile(tests::ContentFolder() / "sound/menu/Move.ogg", sound);
    game.WriteContent("Blip.ogg", sound);
    typer.talkAudioSource = typer.Owner()->AddComponent<SoundSource>();
    typer.talkBlipSounds = {Asset::Load<SoundClip>("Blip.ogg")};
    // Almost a second a letter keeps the blips apart, so one has died away before the next letter
    // is listened to.
    typer.defaultCharTypingDelay = 0.999f;
    Begin("ab c");
    std::string heard;
    for (int letter = 0; letter < 4; ++letter) {
        game.RunFrames(10);
        // Listens to a short stretch of the mixer's output ten frames into each letter. A value
        // above 0.01 counts as sound, which gives one mark a letter.
        std::vector<float> output(5 * Mixer::rate / 60);
        game.game.sound->mixer.CopyOutput(0, output);
        heard += std::ranges::any_of(output, [](float value) { return value > 0.01f; }) ? '!' : '.';
        game.RunFrames(50);
    }
    // The dot is the space, the third character, which is typed without a blip.
    EXPECT_EQ(heard, "!!.!");
}
