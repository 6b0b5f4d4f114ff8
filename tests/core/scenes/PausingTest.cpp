/*
 * Checks when GameManager stops and restarts time as pause sources come and go, are forced out or
 * are destroyed, and while a scene loads. The fixture writes each pause event into raised, so a
 * test can compare both their number and their order.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/managers/GameManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"

using namespace engine;
using namespace Plotwright;

namespace {

// Takes itself off the manager's sources from within OnForceUnpause, so RemoveAllPauseSources has
// to cope with sources that vanish while it is at work.
class StopsTheGame : public Component, public IGamePauser {
    ENGINE_CLASS(StopsTheGame, Component)

public:
    bool wasForced = false;
    void OnForceUnpause() override {
        wasForced = true;
        GameManager::Instance()->RemovePauseSource(this);
    }
};
ENGINE_FIELDS(StopsTheGame)

class LoadsScenes : public GameManager {
    ENGINE_CLASS(LoadsScenes, GameManager)

public:
    void SetLoading(bool isLoading) {
        SetInSceneLoadProcess(isLoading);
        RefreshGameIsPaused();
    }
};
ENGINE_FIELDS(LoadsScenes)

struct Pausing : testing::Test {
    // Members are set up in this order: the scene brings the manager to life, and its LoadsScenes
    // component makes the cast below valid.
    TestGame game;
    Scene& scene = game.Load("Boot", R"([{"GameManagementController": {},
        "RPGSavegameDataManager": {"enabled": false}, "LoadsScenes": {"m_timeScaleMultiplier": 1}}])");
    LoadsScenes& manager = static_cast<LoadsScenes&>(*GameManager::Instance());
    StopsTheGame& menu = game.Make<StopsTheGame>();
    StopsTheGame& shop = game.Make<StopsTheGame>();
    std::string raised;

    Pausing() {
        GameManager::GamePausedUpdated->Subscribe(
            &manager, [this](bool isPaused) { raised += isPaused ? "paused " : "runs "; });
    }
};

}  // namespace

TEST_F(Pausing, LastsUntilTheLastSourceIsGone) {
    manager.AddPauseSource(&menu);
    manager.AddPauseSource(&menu);
    manager.AddPauseSource(&shop);
    EXPECT_EQ(raised, "paused ");
    EXPECT_EQ(Time::Scale(), 0);
    // A multiplier set during a pause leaves time at 0 and takes effect when the last source goes.
    manager.SetTimeScaleMultiplier(2);
    EXPECT_EQ(Time::Scale(), 0);
    manager.RemovePauseSource(&menu);
    manager.RemovePauseSource(&menu);
    EXPECT_EQ(raised, "paused ");
    manager.RemovePauseSource(&shop);
    EXPECT_EQ(raised, "paused runs ");
    EXPECT_EQ(Time::Scale(), 2);
}

TEST_F(Pausing, EndsByForceForAllSources) {
    manager.AddPauseSource(&menu);
    manager.AddPauseSource(&shop);
    manager.RemoveAllPauseSources();
    EXPECT_TRUE(menu.wasForced);
    EXPECT_FALSE(manager.IsPaused());
    EXPECT_EQ(raised, "paused runs ");
}

TEST_F(Pausing, LastsWhileASceneLoads) {
    manager.SetLoading(true);
    Time::SetScale(1);  // as the load does for its own waits
    manager.AddPauseSource(&menu);
    EXPECT_EQ(Time::Scale(), 0);
    // The menu is destroyed without being removed as a source, and still mustn't hold the pause
    // once loading ends.
    DestroyAtOnce(&menu);
    manager.SetLoading(false);
    EXPECT_EQ(raised, "paused paused runs ");
}
