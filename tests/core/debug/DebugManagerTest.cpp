/*
 * Drives the debug controls as a player would, with key presses and clicks, and reads the effects
 * on time scale, switches, saves and shown text. The fixture records each change event as "on" or
 * "off" in heard, and lets frames pass after input so that it takes effect. A second fixture runs
 * the same game as a production build, where the toggle does nothing.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "core/debug/LocalizedStringIdGUIDisplay.h"
#include "core/managers/GameManager.h"
#include "database/records/SystemDatabase.h"
#include "engine/input/Input.h"
#include "engine/kernel/Time.h"
#include "engine/ui/UserInterface.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "services/localization/LocalizationManager.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct Debugging : testing::Test {
    GameWithManagers game;
    std::string heard;

    Debugging() : Debugging(Options()) {}
    // The first frame runs before the handler is subscribed, so heard leaves out whatever is
    // raised while the game starts.
    explicit Debugging(const Options& options) : game(options) {
        game.RunFrames(1);
        RPGDebugManager::Instance()->debugControlsActiveSet.Subscribe(
            RPGDebugManager::Instance(), [this](bool on) { heard += on ? "on " : "off "; });
        game.RunFrames(1);
    }
    // The key goes down and up before a frame runs, so even a press that short must be noticed.
    void Toggle() {
        Input::Current().Press("Toggle");
        Input::Current().Release("Toggle");
        game.RunFrames(2);
    }
    static bool ShowsRate() {
        return Scenes::FindObject("GameManagement/Debug/Frame rate/Number")->IsActive();
    }
};

// The options are built in a lambda because the base class needs them complete before this
// constructor's body could set them.
struct DebuggingAProduct : Debugging {
    DebuggingAProduct()
        : Debugging([] {
              Options options;
              options.build = BuildKind::Production;
              return options;
          }()) {}
};

}  // namespace

TEST_F(Debugging, GoesThroughItsModes) {
    std::string shown;
    for (int i = 0; i < 4; ++i) {
        shown += ShowsRate() ? "rate " : "none ";
        Toggle();
    }
    // The toggle goes round three modes: controls with frame rate, frame rate alone, neither. The
    // event is raised at each step, even from off to off, which is why heard has two "off" in a
    // row.
    EXPECT_EQ(shown, "none rate rate none ");
    EXPECT_EQ(heard, "on off off on ");
}

TEST_F(Debugging, HasAButtonForEachSwitch) {
    EXPECT_EQ(GameManager::Instance()->timeScaleMultiplier(), 1);
    EXPECT_TRUE(DebugManager::LogSceneChange());
    Toggle();
    DebugGui& gui = game.game.ui->debugGui;
    constexpr float row = 28;  // from below
    // Click tells whether a button was hit. The test lets a frame pass before it looks for the
    // effect.
    ASSERT_TRUE(gui.Click({150, row}));
    game.RunFrames(1);
    EXPECT_FALSE(DebugManager::LogSceneChange());
    ASSERT_TRUE(gui.Click({250, row}));
    game.RunFrames(1);
    EXPECT_EQ(Time::Scale(), 5);
    // Leaving the mode takes the buttons away and puts the time scale back to 1, so the same click
    // now hits nothing.
    Toggle();
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_FALSE(gui.Click({150, row}));
}

TEST_F(Debugging, FlipsSwitchesByKeys) {
    auto press = [&](const char* action) {
        Input::Current().Press(action);
        Input::Current().Release(action);
        game.RunFrames(2);
    };
    auto& debug = *RPGDebugManager::Instance();
    press("Debug/Invincible");
    EXPECT_FALSE(debug.invincibleOn);
    Toggle();
    for (const char* action : {"Invincible", "SkipBattles", "AllSkills", "FastForward"})
        press(action);
    EXPECT_TRUE(debug.invincibleOn && debug.skipBattlesOn && debug.allSkillsAvailableOn);
    // Fast forward wins while both are on, so the scale stays at 5. Switching it off uncovers slow
    // motion with 0.5.
    press("SlowMotion");
    EXPECT_EQ(Time::Scale(), 5);
    press("FastForward");
    EXPECT_EQ(Time::Scale(), 0.5f);
    press("ManualSave");
    game.RunSeconds(3);
    EXPECT_TRUE(game.Stored("Savegame1.dat").empty()) << "nobody plays yet";
    // A manual save needs a main map; the same key wrote nothing before this call.
    MapLoadingManager::Instance()->SetMainMap(1);
    press("ManualSave");
    game.RunSeconds(3);
    EXPECT_NE(game.Stored("Savegame1.dat"), "");
    // Leaving the mode clears the switches set above, so no cheat stays on unseen.
    Toggle();
    EXPECT_FALSE(debug.invincibleOn || debug.skipBattlesOn || debug.allSkillsAvailableOn);
}

TEST_F(Debugging, StepsThroughTheDifficultyModes) {
    Toggle();
    // The first mode has a switch of its own, the second one two, the third one one.
    game.WriteContent("variables/Modes.json", R"({"class": "VariableTable", "id": 7, "variables": {
        "a": {"at": 0, "value": false}, "b": {"at": 1, "value": false},
        "both": {"at": 2, "value": false}, "c": {"at": 3, "value": false}}})");
    game.Load("Modes", R"([{"GameVariableSet": {"table": "variables/Modes.json"}}])");
    game.RunFrames(1);
    auto& modes = SystemDatabase::Instance()->difficultyModeDisplayData;
    // The number of entries sets the length of the round: the third mode is followed by the first.
    modes.resize(3);
    std::string error;
    auto variable = [&](const char* name) { return GameVariableReference::FromName(name, error); };
    modes[0].modeGVRef = variable("Modes.a");
    modes[1].modeGVRef = variable("Modes.b");
    modes[1].secondaryBoolGVRef = variable("Modes.both");
    modes[2].modeGVRef = variable("Modes.c");
    std::string on;
    for (int i = 0; i < 4; ++i) {
        Input::Current().Press("Debug/NextDifficulty");
        Input::Current().Release("Debug/NextDifficulty");
        game.RunFrames(2);
        for (const char* name : {"a", "b", "both", "c"})
            if (variable((std::string("Modes.") + name).c_str()).gameVariable()->boolValue())
                (on += name) += ' ';
        on += "| ";
    }
    // With no switch on, the first mode counts as current, so the first press leads to the second
    // mode and sets both of its switches. Next come c and a. At the fourth press a stays on beside
    // b and both.
    EXPECT_EQ(on, "b both | c | a | a b both | ");
}

TEST_F(Debugging, ShowsWhichTextIsTyped) {
    // The using declaration makes a protected member reachable. The pointer &Shown::displayString
    // still belongs to the base class, so it can be applied to a display that is no Shown.
    struct Shown : LocalizedStringIdGUIDisplay {
        using LocalizedStringIdGUIDisplay::displayString;
    };
    auto& display = *RPGDebugManager::Instance()->localizedStringIdGUIDisplay;
    const std::string& text = display.*&Shown::displayString;
    LocalizationManager::Instance()->localizationEnabled = true;
    display.SetLocalizedStringId("Inn_3");
    EXPECT_EQ(text, "Loc Id (Copy to Clipboard: Ctrl + C) (Refresh: F12)\nInn_3");
    display.SetLocalizedStringId("");
    EXPECT_EQ(text, "");
    LocalizationManager::Instance()->localizationEnabled = false;
    // With localization off the new id is not taken, and locId stays empty from the call before.
    display.SetLocalizedStringId("Inn_4");
    EXPECT_EQ(display.locId, "");
}

TEST_F(DebuggingAProduct, IsOffButStillLogs) {
    Toggle();
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(ShowsRate());
    EXPECT_TRUE(DebugManager::LogSceneChange());
}
