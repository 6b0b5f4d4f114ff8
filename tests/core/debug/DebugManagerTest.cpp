#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/debug/FPSDisplay.h"
#include "core/managers/GameManager.h"
#include "engine/input/Input.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/UserInterface.h"
#include "overworld/input/InputWrapper.h"
#include "overworld/rpg/RPGDebugManager.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct Debugging : testing::Test {
    TestGame game;
    std::string heard;

    Debugging() : Debugging(Options()) {}
    explicit Debugging(const Options& options) : game(options) {
        game.WriteContent("input/Actions.json", R"({"Debug": {"Toggle": ["<Keyboard>/f1"]}})");
        Input::Current().LoadActions();
        game.Load("Boot", R"([{"GameManagementController": {}, "children": [
            {"GameManager": {}, "RPGSavegameDataManager": {}, "RPGGlobalSettings": {},
             "InputWrapper": {"actions": {"DEBUG_TOGGLE": "Debug/Toggle"}}},
            {"RPGDebugManager": {"fpsDisplay": "../Rate",
                "logSettings": {"logInBuild": true, "logSceneChange": true}}},
            {"name": "Rate", "FPSDisplay": {"displayLabel": "./Label"},
             "children": [{"name": "Label", "Label": {}}]}]}])");
        RPGDebugManager::Instance()->debugControlsActiveSet.Subscribe(
            RPGDebugManager::Instance(), [this](bool on) { heard += on ? "on " : "off "; });
        game.RunFrames(1);
    }
    void Toggle() {
        Input::Current().Press("Toggle");
        Input::Current().Release("Toggle");
        game.RunFrames(2);
    }
    static Label& RateLabel() { return *Scenes::FindComponent<Label>(true); }
};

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
        shown += RateLabel().Owner()->IsActive() ? "rate " : "none ";
        Toggle();
    }
    EXPECT_EQ(shown, "none rate rate none ");
    EXPECT_EQ(heard, "on off off on ");
}

TEST_F(Debugging, HasAButtonForEachSwitch) {
    EXPECT_EQ(GameManager::Instance()->timeScaleMultiplier(), 1);
    EXPECT_TRUE(DebugManager::LogSceneChange());
    EXPECT_FALSE(DebugManager::LogDialogue());
    Toggle();
    DebugGui& gui = game.game.ui->debugGui;
    constexpr float row = 28;  // from below
    ASSERT_TRUE(gui.Click({150, row}));
    game.RunFrames(1);
    EXPECT_FALSE(DebugManager::LogSceneChange());
    ASSERT_TRUE(gui.Click({250, row}));
    game.RunFrames(1);
    EXPECT_EQ(Time::Scale(), 5);
    Toggle();
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_FALSE(gui.Click({150, row}));
}

TEST_F(DebuggingAProduct, IsOffButStillLogs) {
    Toggle();
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(RateLabel().Owner()->IsActive());
    EXPECT_TRUE(DebugManager::LogSceneChange());
}
