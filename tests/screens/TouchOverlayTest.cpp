/*
 * Plays on a small map with simulated fingers, keys and window sizes, and checks when the
 * on-screen controls show, where they lie and what they send. A test starts with a new game on map
 * 101, lets cutscenes, menus or messages compete for the screen, and reads the controls or the
 * input that comes of them. Places are window pixels counted from the lower left, while the
 * settings store them as fractions of the window. Layout tests save and load the user settings, so
 * that values wiped in memory have to come back from the save.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "../overworld/MapGame.h"
#include "battlers/InventoryManager.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/saves/SaveMenuUIState.h"
#include "screens/touch/RPGOnScreenButtonsCanvas.h"
#include "services/input/InputWrapper.h"
#include "ui/navigation/FocusAvoidantButton.h"
#include "ui/touch/OnScreenButtonAnimated.h"

using namespace Plotwright;
using engine::Vector2;

namespace {

struct TouchOverlay : testing::Test {
    MapGame game;
    RPGOnScreenButtonsCanvas* controls = nullptr;

    TouchOverlay() {
        game.Draw(101, {"@........."});
        game.Draw(102, {"@.."});
        game.Enter(101);
        game.RunSeconds(1);
        controls = engine::Scenes::FindComponent<RPGOnScreenButtonsCanvas>();
    }
    static Vector2 PlaceOf(const engine::Component* control) {
        return engine::RectTransform::Of(*control->Owner()).ToWindow({});
    }
    // A second call without a Lift in between moves the same finger, which is how the tests drag.
    void Touch(Vector2 place) {
        engine::Input::Current().Touch(0, place);
        game.RunFrames(1);
    }
    void Lift() {
        engine::Input::Current().Lift(0);
        game.RunFrames(2);
    }
    void Press(const char* what) {
        engine::Input::Current().Press(what);
        game.RunFrames(1);
        engine::Input::Current().Release(what);
        game.RunFrames(2);
    }
    // Returns the live settings by reference: tests write through it, and assigning {} wipes them
    // in memory while the save stays.
    static OnScreenControlsUserSettings& Settings() {
        return RPGUserSettingsDataManager::Instance()
            ->rpgUserSettingsData()
            .onScreenControlsSettings();
    }
};

}  // namespace

TEST_F(TouchOverlay, IsThereForWhoeverTouches) {
    const OnScreenButtonAnimated& menu = *controls->upperRightCornerButton.button;
    EXPECT_TRUE(menu.CanInteract());
    for (const char* other : {"<Keyboard>/b", "<Gamepad>/buttonWest"}) {
        Press(other);
        EXPECT_TRUE(menu.hidden) << other;
        Touch({3, 3});
        Lift();
        EXPECT_TRUE(menu.CanInteract());
    }
    Touch(PlaceOf(&menu));
    Lift();
    game.RunSeconds(0.5);
    EXPECT_TRUE(PauseMenuUIState::Instance()->pauseMenuActive());
    EXPECT_TRUE(menu.hidden) << "the menu is touched itself";
}

TEST_F(TouchOverlay, IsNotThereInScenesThatWantNone) {
    controls->hideOnScreenControlsScenes = {engine::Scenes::Active()->Name()};
    game.RunFrames(1);
    EXPECT_TRUE(controls->mainButton.button->hidden);
}

TEST_F(TouchOverlay, LeavesAPictureAloneThatNothingStandsRound) {
    // The commands after a fade don't wait for it. The picture comes in from second 0, goes out
    // from second 1 and is back from second 2, and the looks fall at 0.5, 1.5 and 2.5. At the last
    // one no command is left, so the player can walk again.
    game.Run(R"({"FadeLetterboxArt": [false, 1]}, {"Wait": 1}, {"FadeLetterboxArt": [true, 1]},
                {"Wait": 1}, {"FadeLetterboxArt": [false, 1]})");
    for (bool isHidden : {true, false, false}) {  // and who walks on needs them
        game.RunSeconds(0.5);
        EXPECT_EQ(controls->mainButton.button->hidden, isHidden);
        game.RunSeconds(0.5);
    }
}

TEST_F(TouchOverlay, IsThereBesideAPictureForWhatWaitsForAButton) {
    for (
        const char* wait : {
            R"({"WaitForInput": "ACCEPT"})",
            R"({"Wait": {"waitType": "WaitUntil", "conditionalData": "[ButtonBeingPressed(accept, true)]"}})",
        }) {
        const CutsceneParser& picture =
            game.Run(R"({"FadeLetterboxArt": [false, 1]}, {"Wait": 1}, )" + std::string(wait));
        // Half a second in, the cutscene is merely letting time pass, so the button is hidden. A
        // second later it waits for accept, and touching the button has to end it.
        game.RunSeconds(0.5);
        EXPECT_TRUE(controls->mainButton.button->hidden);
        game.RunSeconds(1);
        Touch(PlaceOf(controls->mainButton.button.Get()));
        Lift();
        EXPECT_FALSE(picture.isRunning()) << wait;
        game.RunSeconds(1);
    }
    game.Go(102);
    game.RunSeconds(1);
    game.Run(R"({"Wait": 2})");
    game.RunSeconds(1);
    EXPECT_FALSE(controls->mainButton.button->hidden) << "the picture is on another map";
}

TEST_F(TouchOverlay, KeepsTheCogAndTheStickOffMessages) {
    const engine::SceneObject& cog = *controls->settingsOpenButton->Owner();
    const engine::SceneObject& stick = *controls->dPadParentRT->Owner();
    RPGDialogueBoxManager& messages = *RPGDialogueBoxManager::Instance();
    RPGDialogueData message;
    message.dialogueString = LocalizedString("Hello!");
    using enum RPGDialogueData::Position;
    for (auto position : {Top, Middle, Bottom}) {
        message.position = position;
        // A height of 768 makes the picture 768 * 17 / 13 = 1004 wide. That leaves 10 pixels a
        // side at 1024 but 458 at 1920, where the controls lie clear of the messages.
        for (int width : {1024, 1920}) {
            game.game.window->Resize(width, 768);
            messages.StartRoutine(messages.TypeText(message, false, nullptr, false));
            game.RunSeconds(1);
            const bool hasMargins = width == 1920;
            EXPECT_EQ(cog.IsActive(), hasMargins || position != Top) << width;
            EXPECT_EQ(stick.IsActive(), hasMargins || position != Middle) << width;
            messages.HideText();
            game.RunSeconds(1);
            EXPECT_TRUE(cog.IsActive() && stick.IsActive());
        }
    }
}

TEST(PlayingByTouch, ReadsOnWhereAMessageLiesOverTheStick) {
    engine::Options options;
    options.script = testing::TempDir() + "/walk" + std::to_string(getpid()) + ".txt";
    // The temporary stream closes at the end of this statement, so the script is complete on disk
    // before the game is built with it.
    std::ofstream(options.script) << "wait 2 frames\ntouch 500 700\nwait 1 second\nwalk 5 0\n";
    options.windowWidth = 1024;
    options.windowHeight = 768;
    MapGame game(options);
    game.Draw(101, {"@........."});
    game.Enter(101);
    game.Run(R"({"ShowText": {"dialogueString": ["Hello!"], "position": "Middle"}})");
    game.RunSeconds(5);
    // In a window this narrow a message in the middle takes the stick away, so the walk from cell
    // 0 to cell 5 needs the message to be read on first.
    EXPECT_EQ(game.Cell(), engine::Vector2Int(5, 0));
    std::filesystem::remove(options.script);
}

TEST_F(TouchOverlay, LeavesAnswersToBeTappedThatReachBelowTheMainButton) {
    game.game.window->Resize(1088, 832);
    const OnScreenButtonAnimated& accept = *controls->mainButton.button;
    // A refusal waits nine seconds. If one were taken by mistake, the cutscene would still be
    // running when it is checked a second after the tap.
    const std::string no = R"(, {"choiceString": ["No."], "nextCommand": [{"Wait": 9}]})";
    for (const bool areFour : {false, true}) {
        const CutsceneParser& question = game.Run(
            R"({"ShowText": ["Well?"]}, {"ShowChoices": {"choices": [{"choiceString": ["Yes."]})" +
            no + no + (areFour ? no : "") + "]}}");
        game.RunSeconds(2);
        EXPECT_EQ(accept.hidden, areFour);
        // With three answers the visible button is tapped. With four it is hidden, and the tap
        // goes 35 pixels lower, onto an answer that reaches below it.
        Touch(PlaceOf(&accept) - Vector2(0, areFour ? 35 : 0));
        Lift();
        game.RunSeconds(1);
        EXPECT_FALSE(question.isRunning()) << "the first answer is taken";
        EXPECT_TRUE(accept.CanInteract());
    }
}

TEST_F(TouchOverlay, LeavesSelectedWhatComesBelowItsSettings) {
    for (const bool areOpenBefore : {true, false}) {
        game.Run(R"({"ShowText": ["Well?"]}, {"ShowChoices": {"choices": [
            {"choiceString": ["Yes."], "nextCommand": [{"UIMenu": "SaveMenu"}]}]}})");
        // In the first round the panel opens at once and the question comes up while it is open.
        // In the second the question is there before the panel.
        if (!areOpenBefore) game.RunSeconds(2);
        controls->OpenSettingsPanel(true);
        game.RunSeconds(2);
        if (areOpenBefore) {
            Touch(PlaceOf(controls->settingsCloseButton.Get()));
            Lift();
        }
        Touch(PlaceOf(controls->mainButton.button.Get()));
        Lift();
        game.RunSeconds(1);
        const engine::SceneObject* selected = engine::EventSystem::Current()->Selected();
        EXPECT_TRUE(selected && selected->IsInside(SaveMenuUIState::Instance()->Owner()));
        UIStateController::Instance()->SetUIState(nullptr, false, true);
        Touch({3, 3});
        Lift();
        game.RunSeconds(1);
    }
}

TEST_F(TouchOverlay, HoldsARunAsLongAsThereIsOne) {
    const OnScreenButtonAnimated& run = *controls->secondaryButton.button;
    Touch(PlaceOf(&run));
    game.RunFrames(10);
    EXPECT_TRUE(InputWrapper::IsActionPressed(InputWrapperAction::RUR_UREZA_A, false));
    // The finger is still down. Opening a menu has to end the run all the same.
    UIStateController::Instance()->SetUIState(PauseMenuUIState::Instance(), false, true);
    game.RunFrames(5);
    EXPECT_FALSE(InputWrapper::IsActionPressed(InputWrapperAction::RUR_UREZA_A, false));
}

TEST_F(TouchOverlay, GoesOnWithAThumbThatLiesStillWhileAMapIsLoaded) {
    Press("<Keyboard>/b");
    Touch({3, 3});
    Lift();
    const Vector2 stick = PlaceOf(controls->dPadParentRT.Get());
    // Thirty pixels to the right of the stick's centre give a full step to the right. From here to
    // the Lift the finger sends nothing new, so the direction has to outlast the loading of the
    // map.
    Touch(stick + Vector2(30, 0));
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(1, 0));
    TransferPlayerData there;
    there.map = 101;
    auto slowly = RPGGameManager::GetTransferPlayerTransitionParams(0, there);
    slowly->fadeOutTime = slowly->fadeInTime = 0.2f;
    RPGGameManager::Instance()->LoadScene(slowly);
    game.RunSeconds(2);
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(1, 0));
    Lift();
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2());
}

TEST_F(TouchOverlay, LiesInTheMarginsWhereThereIsRoom) {
    EXPECT_EQ(Settings().directionalInputPosNormalized, Vector2(0.1f, 0.5f));
    game.game.window->Resize(1920, 1080);
    game.RunFrames(2);
    // The picture is 1412 wide at this size, so the margin is 254, the stick's centre belongs at
    // 127 and the main button's at 1793.
    const float margin = (1920 - 1412) / 2.0f;
    EXPECT_NEAR(PlaceOf(controls->dPadParentRT.Get()).x, margin / 2, 1);
    EXPECT_NEAR(PlaceOf(controls->mainButton.button.Get()).x, 1920 - margin / 2, 1);

    // Saved in a wide window and loaded in an upright one, the stick must be laid out anew in the
    // band under the picture, 547.5 high, with its middle near 274.
    UserSettingsDataManager::Instance()->SaveData(0);
    game.RunSeconds(2);
    game.game.window->Resize(1080, 1920);  // turned before the game begins again
    UserSettingsDataManager::Instance()->LoadInData(0);
    game.RunFrames(2);
    const float below = (1920 - 825) / 2.0f;
    EXPECT_NEAR(PlaceOf(controls->dPadParentRT.Get()).y, below / 2, 1);
}

TEST_F(TouchOverlay, IsLaidOutForEachWindowWhateverItsSizeAndOpacity) {
    controls->OpenSettingsPanel(true);
    controls->buttonsScaleSlider->SetValue(0.6f);
    controls->buttonOpacitySlider->SetValue(0.3f);
    controls->EnterCustomizeControlsMode();
    game.RunFrames(1);
    Touch(PlaceOf(controls->mainButton.button.Get()));  // a tap moves nothing
    Lift();
    controls->OpenSettingsPanel(false);
    game.RunSeconds(2);
    // Closing the panel has saved the settings. With them wiped here, the 0.6 and 0.3 expected
    // below have to come from the save.
    Settings() = {};
    for (const bool isNewGame : {true, false}) {
        // The first round loads the save in an upright window, and the second merely resizes the
        // running game.
        game.game.window->Resize(isNewGame ? 1080 : 1000, 1920);
        if (isNewGame) UserSettingsDataManager::Instance()->LoadInData(0);
        game.RunFrames(2);
        EXPECT_LT(PlaceOf(controls->dPadParentRT.Get()).y, 500) << "below the picture";
        EXPECT_EQ(Settings().mainActionButtonScaleNormalized, 0.6f);
        EXPECT_EQ(Settings().buttonOpacityNormalized, 0.3f);
    }
    controls->ResetControlsConfigurationToDefaults();
    EXPECT_EQ(Settings().mainActionButtonScaleNormalized, 0.5f);
    EXPECT_EQ(Settings().buttonOpacityNormalized, 1);
}

TEST_F(TouchOverlay, HoldsNoPlacesThatOnlyAnOlderVersionHeld) {
    for (const bool wasMoved : {false, true}) {
        game.game.window->Resize(1280, 720);
        game.RunFrames(2);
        Settings().initializedLayout = true;  // as a choice of their size did
        // A moved stick keeps its fraction: 0.3 * 1920 = 576, which is above 500. The untouched
        // 0.5 would give 960 if it were kept, so a place under 500 shows that the stick was laid
        // out anew despite the flag.
        if (wasMoved) Settings().directionalInputPosNormalized = {0.2f, 0.3f};
        UserSettingsDataManager::Instance()->SaveData(0);
        game.RunSeconds(2);
        UserSettingsDataManager::Instance()->LoadInData(0);
        game.game.window->Resize(1080, 1920);
        game.RunFrames(2);
        EXPECT_EQ(PlaceOf(controls->dPadParentRT.Get()).y < 500, !wasMoved) << "below the picture";
    }
}

TEST_F(TouchOverlay, KeepsWhatWasMovedOffTheOthersAndOffTheEdges) {
    controls->OpenSettingsPanel(true);
    controls->EnterCustomizeControlsMode();
    game.RunFrames(1);
    const Vector2 corner = PlaceOf(controls->upperRightCornerButton.button.Get());
    Touch(PlaceOf(controls->mainButton.button.Get()));
    // This is about 42 pixels from the other button's centre, nearer than the 96 at which two
    // circles of radius 48 just touch, so the moved button has to give way.
    Touch(corner + Vector2{30, 30});
    Lift();
    game.RunSeconds(0.2);
    const Vector2 away = PlaceOf(controls->mainButton.button.Get()) - corner;
    EXPECT_GE(away.Length(), 2 * 48 - 1) << "both are 96 pixels wide in this window";
    EXPECT_EQ(PlaceOf(controls->upperRightCornerButton.button.Get()), corner);
    Touch(PlaceOf(controls->dPadParentRT.Get()));
    // The finger goes out past the left edge, and the stick must stop at 5 percent of the width.
    Touch({-40, 300});
    Lift();
    game.RunSeconds(0.2);
    const float width = game.game.window->Size().x;
    EXPECT_NEAR(PlaceOf(controls->dPadParentRT.Get()).x, 0.05f * width, 1);

    controls->ExitCustomizeControlsMode();
    controls->buttonOpacitySlider->SetValue(0.5f);
    controls->OpenSettingsPanel(false);
    // A copy, because the settings it comes from are wiped below before the save is loaded.
    const Vector2 kept = Settings().mainActionButtonPosNormalized;
    EXPECT_LE(std::max(kept.x, kept.y), 0.95f);
    game.RunSeconds(2);
    Settings() = {};
    game.game.window->Resize(700, 1200);
    EXPECT_TRUE(UserSettingsDataManager::Instance()->LoadInData(0));
    game.RunFrames(2);
    EXPECT_EQ(Settings().mainActionButtonPosNormalized, kept);
    EXPECT_EQ(Settings().buttonOpacityNormalized, 0.5f);
}

TEST_F(TouchOverlay, KeepsItsPlacesIfTheDeviceIsTurnedWhileTheyAreMoved) {
    game.game.window->Resize(1600, 720);
    game.RunFrames(2);
    controls->OpenSettingsPanel(true);
    controls->EnterCustomizeControlsMode();
    game.RunFrames(1);
    Touch(PlaceOf(controls->mainButton.button.Get()));
    // 1200 / 1600 = 0.75 and 180 / 720 = 0.25, so after the turn the button belongs at 0.75 * 720
    // = 540 and 0.25 * 1600 = 400.
    Touch({1200, 180});
    Lift();
    game.game.window->Resize(720, 1600);
    game.RunFrames(2);
    controls->OpenSettingsPanel(false);
    game.RunSeconds(1);
    const Vector2 place = PlaceOf(controls->mainButton.button.Get());
    EXPECT_NEAR(place.x, 540, 2);
    EXPECT_NEAR(place.y, 400, 2);
}

TEST_F(TouchOverlay, ChoosesTheFirstActionThatIsPossible) {
    // Any one of these must be enough to rule an action out. The last shows that all required
    // items have to be held: the bread is in the bag, the letter isn't.
    const char* const impossible[] = {
        R"("restrictToMusicPlayer": true)",
        R"("disallowedMapIds": [7, 101])",
        R"("trueBoolConditions": ["Global.cannotDash"])",
        R"("falseBoolConditions": ["Global.canSave"])",
        R"("requiredItems": ["Tallow bread", "Letter home"])",
    };
    InventoryManager::Instance()->ResetInventory();
    InventoryManager::Instance()->TrySetItemCountInInventory(
        FindRecordId(Table::Items, "Tallow bread"), 1);
    for (const char* condition : impossible) {
        SCOPED_TRACE(condition);
        // Each condition gets a file name of its own, so that loading can't hand back the
        // collection read for an earlier one.
        const std::string file =
            "Actions" + std::to_string(std::hash<std::string>()(condition)) + ".json";
        // BACK comes first and is ruled out, while the conditions of the ACCEPT behind it hold, so
        // the search has to go on past the first entry.
        game.WriteContent(
            file, std::string(R"({"conditionalActions": [{"inputWrapperAction": "BACK", )") +
                      condition + R"(}, {"inputWrapperAction": "ACCEPT",
                "restrictToMapScenes": true, "allowInUI": false, "allowInBattles": false,
                "trueBoolConditions": ["Global.canSave"], "requiredItems": ["Tallow bread"]}]})");
        const auto* actions = engine::Asset::Load<OnScreenButtonConditionalActionCollection>(file);
        ASSERT_TRUE(actions->GetCurAction());
        EXPECT_EQ(actions->GetCurAction()->inputWrapperAction, InputWrapperAction::ACCEPT);
    }
}
