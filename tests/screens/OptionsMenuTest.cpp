/*
 * Opens the options on a chosen platform and checks what they offer, what they change and when
 * they are stored. OptionsGame goes through the main menu into the options, so a test starts with
 * the screen open. Rows are changed either straight through their selector or by input that has to
 * find them, and the results are read from the live settings, the window or the stored file. Each
 * game brings up its own screens, so they are fetched after it has been built.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "GameWithManagers.h"
#include "core/ui_states/UIStateController.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/options/OptionsMenuUIState.h"
#include "screens/title/MainMenuUIState.h"
#include "services/localization/LocalizationManager.h"
#include "ui/navigation/LayoutGroupNavigationHelper.h"
#include "ui/options/UILeftRightSelector.h"

using namespace Plotwright;

namespace {

struct OptionsGame : GameWithManagers {
    // On is static, so it can build the options before there is an object.
    explicit OptionsGame(engine::RuntimePlatform platform) : OptionsGame(On(platform)) {}
    explicit OptionsGame(const engine::Options& options) : GameWithManagers(options) {
        RunSeconds(0.5);
        UIStateController& states = *UIStateController::Instance();
        states.SetUIState(MainMenuUIState::Instance(), false, true);
        RunFrames(2);
        states.SetUIState(OptionsMenuUIState::Instance(), false, true);
        RunSeconds(0.5);
    }
    static engine::Options On(engine::RuntimePlatform platform) {
        engine::Options options;
        options.platform = platform;
        return options;
    }
    void Press(const char* action) {
        engine::Input::Current().Press(action);
        RunFrames(1);
        engine::Input::Current().Release(action);
        RunSeconds(0.35);
    }
};

// Gives the live data, so a change through it counts at once but raises no event.
RPGUserSettingsData& Settings() {
    return RPGUserSettingsDataManager::Instance()->rpgUserSettingsData();
}

}  // namespace

TEST(OptionsMenu, OffersWhatThePlatformHas) {
    for (auto [platform, has] : {std::pair{engine::RuntimePlatform::Android, false},
                                 {engine::RuntimePlatform::LinuxPlayer, true},
                                 {engine::RuntimePlatform::WindowsPlayer, true}}) {
        OptionsGame game(platform);
        const OptionsMenuUIState& screen = *OptionsMenuUIState::Instance();
        // These three rows belong to a window, which the Android player does not offer.
        for (const UILeftRightSelector* row :
             {screen.screenModeSelector.Get(), screen.resolutionSelector.Get(),
              screen.vSyncSelector.Get()})
            EXPECT_EQ(row->Owner()->IsActive(), has) << row->Name();
        // What can't be seen is passed over.
        for (const engine::Selectable* row : screen.navigationHelper->activeSelectables())
            EXPECT_TRUE(row->Owner()->IsActive());
    }
}

TEST(OptionsMenu, ChangesTheWindowOnlyWhereThatWasAskedFor) {
    OptionsGame game(engine::RuntimePlatform::LinuxPlayer);
    engine::Window& window = *game.game.window;
    OptionsMenuUIState& screen = *OptionsMenuUIState::Instance();
    window.Resize(700, 500);  // by hand
    game.RunFrames(2);
    EXPECT_EQ(screen.resolutionSelector->displayText->text, "700x500");
    screen.musicVolumeSelector->OnToggleLeft();
    // Moving one row must not bring back a chosen size: the window keeps what it was given by hand
    // until the resolution row itself is moved.
    EXPECT_EQ(window.Size(), engine::Vector2(700, 500));
    screen.resolutionSelector->OnToggleLeft();
    EXPECT_EQ(window.Size(), engine::Vector2(544, 416));
    screen.vSyncSelector->OnToggleLeft();
    EXPECT_EQ(window.display.vSyncCount, 0);
}

// On a screen that has room for it, also where none of the other sizes is near it.
TEST(OptionsMenu, LeadsBackToTheWindowsFirstSize) {
    OptionsGame game(engine::RuntimePlatform::LinuxPlayer);
    engine::Window& window = *game.game.window;
    const engine::Vector2 first = window.Size();
    // Gives the display more room than the first size needs; from 544x416 a step to the right has
    // to reach that size.
    window.display.described = {{1366, 768, 60}};
    window.Resize(544, 416);
    game.RunFrames(2);
    OptionsMenuUIState::Instance()->resolutionSelector->OnToggleRight(false);
    EXPECT_EQ(window.Size(), first);
}

TEST(OptionsMenu, SelectsOnlyWhatCanBeSeen) {
    OptionsGame game(engine::RuntimePlatform::LinuxPlayer);
    const OptionsMenuUIState& screen = *OptionsMenuUIState::Instance();
    ASSERT_TRUE(screen.languageSelector->linkedSelectable->IsSelected());
    engine::Input& input = engine::Input::Current();
    engine::InputDevice& mouse = input.Reach(engine::DeviceKind::Mouse);
    const auto& row = engine::RectTransform::Of(*screen.sfxVolumeSelector->Owner());
    // The wheel acts where the mouse lies, so it is put on a row first.
    input.Report(mouse, "position", row.ToWindow(row.Area().Center()));
    auto turnWheel = [&](float notches) {
        input.Scroll({0, notches});
        game.RunFrames(3);
    };
    turnWheel(-2);
    // The language row has been scrolled out of sight, so the selection moves to the next one that
    // shows.
    EXPECT_TRUE(screen.musicVolumeSelector->linkedSelectable->IsSelected());
    turnWheel(2);
    EXPECT_TRUE(screen.musicVolumeSelector->linkedSelectable->IsSelected()) << "it still shows";
    // Far enough to meet both ends. The selection is pushed along, and Down has to go on from it,
    // not begin again at the language.
    turnWheel(-90);
    turnWheel(90);
    const engine::SceneObject* last = engine::EventSystem::Current()->Selected();
    game.Press("Player/Down");
    EXPECT_NE(engine::EventSystem::Current()->Selected(), last);
    EXPECT_FALSE(screen.languageSelector->linkedSelectable->IsSelected());
}

TEST(OptionsMenu, IsSavedWhenItIsLeftChanged) {
    OptionsGame game(engine::RuntimePlatform::Android);
    OptionsMenuUIState& screen = *OptionsMenuUIState::Instance();
    const std::string before = game.Stored("UserSettings.dat");
    game.Press("Player/Back");
    game.RunSeconds(2);
    // Leaving without a change writes nothing.
    EXPECT_EQ(game.Stored("UserSettings.dat"), before);

    UIStateController::Instance()->SetUIState(&screen, false, true);
    game.RunSeconds(0.5);
    // A click beside the arrow is enough, and selects the row.
    const auto& row = *screen.sfxVolumeSelector;
    const engine::Vector2 arrow =
        engine::RectTransform::Of(*row.leftButton->Owner()).ToWindow({-8, 6});
    engine::Input::Current().Touch(0, arrow);
    // Touch and lift fall into the same frame and still have to count as a click.
    engine::Input::Current().Lift(0);
    game.RunSeconds(1);
    EXPECT_FLOAT_EQ(Settings().sfxVolume, 0.9f);
    EXPECT_EQ(engine::EventSystem::Current()->Selected(), row.Owner());
    // The setting is in force already but is not stored until the screen is left.
    EXPECT_EQ(game.Stored("UserSettings.dat"), before);
    game.Press("Player/Back");
    game.RunSeconds(2);
    EXPECT_NE(game.Stored("UserSettings.dat"), before);
}

TEST(OptionsMenu, IsSavedWhenTheGameEndsInIt) {
    engine::Options options = OptionsGame::On(engine::RuntimePlatform::LinuxPlayer);
    options.saves = testing::TempDir() + "/closed-in-the-options";
    // Both games share this folder, so nothing from an earlier run may be left in it.
    std::filesystem::remove_all(options.saves);
    {
        // The block ends the first game with the options still open, which is when the change has
        // to be stored. The second game reads it from the folder.
        OptionsGame game(options);
        OptionsMenuUIState::Instance()->musicVolumeSelector->OnToggleLeft();
    }
    OptionsGame game(options);
    EXPECT_FLOAT_EQ(Settings().musicVolume, 0.9f);
    std::filesystem::remove_all(options.saves);
}

// A click on a row or Enter only selects it. The mouse that lies on it lights nothing any more once
// keys have gone on.
TEST(OptionsMenu, ChangesWhatTheArrowsAreOn) {
    OptionsGame game(engine::RuntimePlatform::LinuxPlayer);
    const UILeftRightSelector& row = *OptionsMenuUIState::Instance()->musicVolumeSelector;
    engine::Input& input = engine::Input::Current();
    engine::InputDevice& mouse = input.Reach(engine::DeviceKind::Mouse);
    const auto& place = engine::RectTransform::Of(*row.Owner());
    for (engine::Vector2 point : {engine::Vector2(1, 1), place.ToWindow(place.Area().Center())})
        input.Report(mouse, "position", point);
    // A reference, so the checks below see the colour as it is at that time.
    const engine::Color& light = row.linkedSelectable->targetGraphic->tint;
    game.RunFrames(2);
    EXPECT_GT(light.a, 0);
    for (float pressed : {1, 0}) input.Report(mouse, "leftButton", {pressed, 0});
    game.RunFrames(2);
    game.Press("Player/Accept");
    EXPECT_TRUE(row.linkedSelectable->IsSelected());
    // Neither the click nor Accept has changed the value; one press to the left then takes 10 off.
    EXPECT_EQ(row.curOptionRangeValue, 100);
    input.Press("Player/Left");
    // Released before a frame has run, which must not lose the press.
    input.Release("Player/Left");
    game.RunFrames(2);
    EXPECT_EQ(row.curOptionRangeValue, 90);
    game.Press("Player/Down");
    EXPECT_EQ(light.a, 0);
}

TEST(OptionsMenu, KeepsAStoredLanguageThatThisBuildLacks) {
    using enum ExtendedSystemLanguage;
    OptionsGame game(engine::RuntimePlatform::Android);
    LocalizationManager& localization = *LocalizationManager::Instance();
    // Catalan is stored but not offered, so French takes its place.
    localization.fallbackLanguages.Add(Catalan, French);
    Settings().userLanguage = Catalan;
    // Raised by hand, as the setting was written straight into the data.
    UserSettingsDataManager::Instance()->DataLoaded.Raise(true, 0);
    EXPECT_EQ(localization.curLanguage, French);
    OptionsMenuUIState& screen = *OptionsMenuUIState::Instance();
    EXPECT_EQ(screen.languageSelector->displayText->text, "Français");
    screen.musicVolumeSelector->OnToggleLeft();
    // Moving another row must leave the stored Catalan alone, although French is shown. Moving the
    // language row itself replaces it, one step on from French.
    EXPECT_EQ(Settings().userLanguage, Catalan);
    screen.languageSelector->OnToggleRight(false);
    EXPECT_EQ(Settings().userLanguage, Japanese);
}
