/*
 * Checks that the game timer of the current savegame counts real seconds, whatever the time scale,
 * and stands still in a pause, and how such a time is written out.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/managers/GameManager.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/data/Fields.h"

using namespace engine;
using namespace Plotwright;

namespace {

class PausesTheClock : public Component, public IGamePauser {
    ENGINE_CLASS(PausesTheClock, Component)

public:
    void OnForceUnpause() override {}
};
ENGINE_FIELDS(PausesTheClock)

struct PlayedTime : testing::Test {
    TestGame game;
    Scene& scene = game.Load("Boot", R"([{"GameManagementController": {}, "GameManager": {},
        "RPGSavegameDataManager": {"enabled": false}, "PausesTheClock": {}}])");
    GameManager& manager = *GameManager::Instance();
    // Refers to the timer inside the current record, so setting it to 0 in a test resets the one
    // the game counts on.
    double& gameTimer = SavegameDataManager::Instance()->curSavegameData().gameTimer;
};

}  // namespace

TEST_F(PlayedTime, IsRealTimeWithoutThePauses) {
    manager.SetTimeScaleMultiplier(5);
    game.RunFrames(1);
    EXPECT_GT(gameTimer, 0);
    gameTimer = 0;
    game.RunSeconds(10);
    EXPECT_NEAR(gameTimer, 10, 1e-5);
    manager.AddPauseSource(Scenes::FindComponent<PausesTheClock>());
    game.RunSeconds(10);
    EXPECT_NEAR(gameTimer, 10, 1e-5);
}

TEST_F(PlayedTime, ReadsAsHoursMinutesAndSeconds) {
    // 3725.9 is one hour, two minutes and 5.9 seconds: fractions are cut off, not rounded, and
    // hours may grow to three digits.
    const std::pair<double, std::string> cases[] = {{0, "00:00:00"},
                                                    {59.99, "00:00:59"},
                                                    {3600, "01:00:00"},
                                                    {3725.9, "01:02:05"},
                                                    {100 * 3600, "100:00:00"}};
    for (auto& [seconds, text] : cases) EXPECT_EQ(manager.FormatGameTime(seconds), text);
}
