/*
 * Asks for names the way an event does and enters them by typing, tapping, gamepad and mouse. Each
 * way ends in the same text field, and the name reaches the actor once it is confirmed. Because a
 * key press and the character it types are separate inputs here, tests send both where the game
 * must tell typing from moving.
 */
#include "screens/names/NameInputProcessingUIState.h"

#include "Menus.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/TextField.h"
#include "screens/names/LetterBoard.h"
#include "services/localization/LocalizationManager.h"

using namespace Plotwright;

// The second screen would come within the usual wait between two of them.
TEST(NameInput, AsksForTwoNamesInARow) {
    MapGame game;
    game.Draw(101, {"@e"});
    // The long wait keeps the event busy beyond the end of the test, so it does not start over and
    // ask again.
    game.WriteEvent(101, "e", R"("starts": "Autorun", "commands": [
        {"NameInputProcessing": ["Ember", 8]}, {"NameInputProcessing": ["Rush", 3]}, {"Wait": 100}
    ])");
    SavegameDataManager::Instance()->PrepareNewGame();
    game.Enter(101);
    auto& screen = *NameInputProcessingUIState::Instance();
    for (const char* name : {"Lyn", "Max"}) {
        game.RunSeconds(1);
        ASSERT_TRUE(screen.nameInputMenuActive);
        screen.nameInputField->SetText("");
        // The last three characters must not get into a name, as tags and codes are written with
        // them. For Max the limit of 3 is reached without them.
        screen.nameInputField->Type(std::string(name) + "<>\\");
        engine::EventSystem::Current()->Submit();
        game.RunFrames(4);
    }
    EXPECT_EQ(ActorManager::Instance()->GetActor(1)->characterName(), "Lyn");
    EXPECT_EQ(ActorManager::Instance()->GetActor(2)->characterName(), "Max");
    EXPECT_FALSE(screen.nameInputMenuActive);
}

namespace {

struct Names : Menus {
    NameInputProcessingUIState& screen = *NameInputProcessingUIState::Instance();
    engine::Input& input = engine::Input::Current();

    void Open() {
        game.Run(R"({"NameInputProcessing": ["Ember", 8]})");
        game.RunSeconds(0.5);
        // A failure here leaves only Open, not the test that called it.
        ASSERT_TRUE(screen.nameInputMenuActive);
    }
    // Hides the Tap of Menus. The labels are searched anew each time, because an arrow or a
    // language puts other letters on the board.
    void Tap(const std::string& letter, float cellsBesideIt = 0) {
        game.RunFrames(1);
        for (const auto* label :
             screen.letterBoard->Owner()->GetComponentsInChildren<engine::Label>()) {
            if (label->text != letter) continue;
            const auto& place = engine::RectTransform::Of(*label->Owner());
            // Counted in widths of the label from its middle: 0.9 lies 0.4 of a width outside its
            // edge.
            const engine::Vector2 beside{place.Size().x * cellsBesideIt, 0};
            input.Touch(0, place.ToWindow(place.Area().Center() + beside));
            game.RunFrames(3);
            input.Lift(0);
            return game.RunFrames(3);
        }
        ADD_FAILURE() << "there is no " << letter;
    }
    std::string Name() { return ActorManager::Instance()->GetActor(1)->characterName(); }
};

}  // namespace

TEST_F(Names, ArePutTogetherWithAGamepad) {
    Press("<Gamepad>/start");
    Press("<Gamepad>/buttonEast");
    Open();
    // One press for each letter of Ember.
    for (int i = 0; i < 5; ++i) Press("<Gamepad>/buttonEast", 0.1);
    EXPECT_EQ(screen.nameInputField->Text(), "");
    Press("<Gamepad>/dpad/down", 0.1);  // to the board
    // The way starts at A in rows of five: B, C, down to H, left to G, up to B.
    for (const char* way : {"right", "right", "down", "left", "up"}) {
        Press((std::string("<Gamepad>/dpad/") + way).c_str(), 0.1);
        Press("<Gamepad>/buttonSouth", 0.1);
    }
    Press("<Gamepad>/dpad/up", 0.1);
    Press("<Gamepad>/buttonSouth");
    EXPECT_EQ(Name(), "BCHGB");
}

TEST_F(Names, AreTapped) {
    Open();
    screen.nameInputField->SetText("");
    Tap("E", 0.9f);  // in the gaps between the letters, too
    Tap("a", -0.9f);
    EXPECT_EQ(screen.nameInputField->Text(), "Ea");
    input.Type("d");
    Press("<Keyboard>/d", 0.1);
    EXPECT_EQ(screen.nameInputField->Text(), "Ead") << "that key also moves";
    LocalizationManager::Instance()->SetCurrentLanguage(ExtendedSystemLanguage::Japanese);
    screen.nameInputField->SetText("");
    // The arrow turns the board to other letters and writes nothing, so seven taps give five
    // letters.
    for (const char* letter : {"ア", "ゴ", "→", "あ", "ん", "→", "ヴ"}) Tap(letter);
    EXPECT_EQ(screen.nameInputField->Text(), "アゴあんヴ");
}

// The click's end comes after the field is being edited already.
TEST_F(Names, AreTypedAfterAClickOnThem) {
    Press("<Gamepad>/start");
    Press("<Gamepad>/buttonEast");
    Open();
    const auto& field = engine::RectTransform::Of(*screen.nameInputField->Owner());
    engine::InputDevice& mouse = input.Reach(engine::DeviceKind::Mouse);
    input.Report(mouse, "position", field.ToWindow(field.Area().Center()));
    for (float pressed : {1, 0}) {
        input.Report(mouse, "leftButton", {pressed, 0});
        game.RunFrames(6);
    }
    input.Type("a");
    game.RunFrames(1);
    EXPECT_TRUE(screen.nameInputField->Text().ends_with("a"));
    EXPECT_TRUE(screen.nameInputField->IsEditing());
}

// Escape ends typing, and then takes one letter after the other away.
TEST_F(Names, AreTypedAnewAfterEscape) {
    auto strike = [this](const char* key, const char* typed) {
        input.Type(typed);
        Press((std::string("<Keyboard>/") + key).c_str(), 0.1);
    };
    Press("Down");  // the player has a keyboard
    Open();
    // The first press ends typing, the other five take the letters of Ember.
    for (int i = 0; i < 6; ++i) strike("escape", "");
    EXPECT_EQ(screen.nameInputField->Text(), "");
    strike("w", "w");
    EXPECT_EQ(Selected(), "Name") << "that key moves";
    for (const auto& [key, letter] : {std::pair("w", "W"), {"i", "i"}, {"l", "l"}, {"m", "m"}})
        strike(key, letter);
    strike("enter", "");
    // Takes the m away again, so that the a makes Wila out of Wil.
    strike("backspace", "\b");
    strike("a", "a");
    strike("enter", "");
    strike("enter", "");
    EXPECT_EQ(Name(), "Wila");
}
