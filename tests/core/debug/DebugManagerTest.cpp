#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "core/debug/LocalizedStringIdGUIDisplay.h"
#include "core/managers/GameManager.h"
#include "engine/input/Input.h"
#include "engine/kernel/Time.h"
#include "engine/ui/UserInterface.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "services/localization/LocalizationManager.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct Debugging : testing::Test {
    GameWithManagers game;
    std::string heard;

    Debugging() : Debugging(Options()) {}
    explicit Debugging(const Options& options) : game(options) {
        game.RunFrames(1);
        RPGDebugManager::Instance()->debugControlsActiveSet.Subscribe(
            RPGDebugManager::Instance(), [this](bool on) { heard += on ? "on " : "off "; });
        game.RunFrames(1);
    }
    void Toggle() {
        Input::Current().Press("Toggle");
        Input::Current().Release("Toggle");
        game.RunFrames(2);
    }
    static bool ShowsRate() {
        return Scenes::FindObject("GameManagement/Debug/Frame rate/Number")->IsActive();
    }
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
        shown += ShowsRate() ? "rate " : "none ";
        Toggle();
    }
    EXPECT_EQ(shown, "none rate rate none ");
    EXPECT_EQ(heard, "on off off on ");
}

TEST_F(Debugging, HasAButtonForEachSwitch) {
    EXPECT_EQ(GameManager::Instance()->timeScaleMultiplier(), 1);
    EXPECT_TRUE(DebugManager::LogSceneChange());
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

TEST_F(Debugging, ShowsWhichTextIsTyped) {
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
    display.SetLocalizedStringId("Inn_4");
    EXPECT_EQ(display.locId, "");
}

TEST_F(DebuggingAProduct, IsOffButStillLogs) {
    Toggle();
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(ShowsRate());
    EXPECT_TRUE(DebugManager::LogSceneChange());
}
