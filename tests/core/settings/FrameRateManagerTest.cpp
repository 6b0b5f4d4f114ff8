/*
 * Checks which frame rates are offered for a display, and how a chosen one is kept: by showing
 * each picture for several refreshes where the rates divide evenly, and otherwise by a picture
 * time of its own.
 */
#include "core/settings/FrameRateManager.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/window/Window.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct FrameRate : testing::Test {
    // Searches by rate because the index of an option shifts when others are left out. The
    // uncapped option is found as 0, and a rate that isn't offered changes nothing.
    void Choose(int frameRate) {
        const auto& options = manager->curOptions();
        for (int i = 0; i < static_cast<int>(options.size()); ++i)
            if (options[static_cast<size_t>(i)].frameRate == frameRate)
                manager->ApplyFrameRateOption(i);
    }
    TestGame game;
    Scene& scene = game.Load("Boot", R"([{"GameManagementController": {},
        "FrameRateManager": {"platformSettings": [
            {"isDefault": true, "preferredFrameRate": 60, "options": [
                {"frameRate": 30}, {"frameRate": 60, "excludeIfUnsupportedConnectedDisplay": true},
                {"frameRate": 120, "excludeIfUnsupportedConnectedDisplay": true}, {"frameRate": 45},
                {"uncapped": true}]},
            {"targetPlatforms": ["PS5"], "options": [{"frameRate": 5}]}]}}])");
    Display& display = game.game.window->display;
    FrameRateManager* manager = FrameRateManager::Instance();
};

}  // namespace

// At 30 Hz the options for 60 and 120 drop out, which leaves 30, 45 and uncapped. 59 Hz is near
// enough for 60. The mode with 25 Hz mustn't decide.
TEST_F(FrameRate, CanBeWhatTheDisplayCanShow) {
    struct {
        int refreshRate;
        size_t choices;
        int defaultIndex;
    } cases[] = {{30, 3, 1}, {59, 4, 1}, {60, 4, 1}, {144, 5, 1}};
    for (auto each : cases) {
        display.described = {{640, 480, 25}, {1920, 1080, each.refreshRate}};
        manager->RefreshCurOptions();
        EXPECT_EQ(manager->curOptions().size(), each.choices);
        // -1 is no option, so the manager writes the index of its default back into the variable.
        int index = -1;
        manager->ApplyFrameRateOption(index);
        EXPECT_EQ(index, each.defaultIndex);
    }
}

TEST_F(FrameRate, IsHeldByTheDisplayWhereItCan) {
    manager->ignoreUnsupportedDisplayRestriction = true;
    struct {
        int refreshRate, chosen, vSyncCount;
        double pictureTime;
    } cases[] = {{60, 30, 2, 1.0 / 30}, {59, 60, 1, 1.0 / 59},  {120, 60, 2, 1.0 / 60},
                 {60, 45, 1, 1.0 / 45}, {150, 60, 1, 1.0 / 60}, {75, 30, 1, 1.0 / 30},
                 {60, 0, 1, 1.0 / 60}};
    for (auto each : cases) {
        SCOPED_TRACE(std::to_string(each.chosen) + " at " + std::to_string(each.refreshRate));
        display.described = {{1920, 1080, 60}};
        Choose(each.chosen);
        // The display changes after the choice, so the manager has to adapt within a frame. 120 /
        // 60 gives 2 refreshes per picture, but 150 / 60 is 2.5, so the count stays at 1 and the
        // picture time holds the 60.
        display.described = {{1920, 1080, each.refreshRate}};
        game.RunFrames(1);
        EXPECT_EQ(display.vSyncCount, each.vSyncCount);
        EXPECT_DOUBLE_EQ(display.PictureTime(), each.pictureTime);
    }
    display.vSyncCount = 0;  // then the target is the display's to hold
    Choose(45);
    EXPECT_EQ(display.vSyncCount, 0);
    EXPECT_DOUBLE_EQ(display.PictureTime(), 1.0 / 45);
    display.vSyncCount = 1;
    // Without the cap, 45 on a display of 60 Hz isn't held, and pictures follow the display.
    manager->enforceVSyncFramerateCap = false;
    Choose(45);
    EXPECT_DOUBLE_EQ(display.PictureTime(), 1.0 / 60);
}
