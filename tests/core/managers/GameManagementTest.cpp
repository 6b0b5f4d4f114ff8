/*
 * Checks how managers that exist once are found, kept, adopted and destroyed around a
 * GameManagementController. Small manager classes defined here stand for real ones and record
 * whether they were woken. Instance() either returns the one manager or throws an error that says
 * what is missing, except while the game quits, when it returns null.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/managers/GameManager.h"
#include "engine/data/Fields.h"

using namespace engine;
using namespace Plotwright;

namespace {

class Jukebox : public GameManagementBehaviour<Jukebox> {
    ENGINE_CLASS(Jukebox, Component)

public:
    int awoken = 0;
    void OnAwake() override { ++awoken; }
};
ENGINE_FIELDS(Jukebox)

class LouderJukebox : public Jukebox {
    ENGINE_CLASS(LouderJukebox, Jukebox)
};
ENGINE_FIELDS(LouderJukebox)

class OwnWakeStep : public GameManagementBehaviour<OwnWakeStep> {
    ENGINE_CLASS(OwnWakeStep, Component)

public:
    bool awoken = false;
    // Replaces the base class's step without calling it, and with it the check for a second
    // instance and the entry as the singleton.
    void WakeStep() override { awoken = true; }
};
ENGINE_FIELDS(OwnWakeStep)

// Looks for a manager while everything is torn down.
class Leaver : public Component {
    ENGINE_CLASS(Leaver, Component)

public:
    inline static Jukebox* found = nullptr;
    // Runs while the game is torn down, when the jukebox may already be gone.
    void DestroyStep() override { found = Jukebox::Instance(); }
};
ENGINE_FIELDS(Leaver)

constexpr auto root = R"([{"name": "Root", "GameManagementController": {},
    "children": [{"name": "Game", "GameManager": {}, "RPGSavegameDataManager": {"enabled": false}},
                 {"name": "Jukebox", "Jukebox": {}}]}])";

// Returns the message of the exception that the action throws, or an empty text if it throws none.
std::string ErrorOf(auto action) {
    try {
        action();
        return "";
    } catch (const std::exception& exception) {
        return exception.what();
    }
}

}  // namespace

TEST(GameManagement, KeepsTheManagersAcrossSceneLoads) {
    TestGame game;
    game.Load("Boot", root);
    Ref<Jukebox> music = Jukebox::Instance();
    game.Load("Map", root);  // a second root goes at once, with its managers
    EXPECT_EQ(Jukebox::Instance(), music);
    EXPECT_EQ(music->awoken, 1);
    EXPECT_EQ(Scenes::FindComponents<Jukebox>(true).size(), 1u);
    EXPECT_EQ(Scenes::FindComponents<GameManagementController>(true).size(), 1u);
    // The new scene is left empty: its own root was destroyed as a duplicate, and the first root
    // does not belong to it.
    EXPECT_TRUE(Scenes::Find("Map")->Roots().empty());
}

TEST(GameManagement, AdoptsAManagerFromAScene) {
    TestGame game;
    game.Load("Boot", R"([{"name": "Root", "GameManagementController": {}},
        {"name": "Band", "position": [1, 0], "children": [
            {"name": "Jukebox", "position": [2, 3], "LouderJukebox": {}, "children": [{}]}]}])");
    // Asking for the base class finds the derived manager in the scene and moves its object below
    // the controller's root.
    Jukebox* music = Jukebox::Instance();
    EXPECT_EQ(&music->GetClass(), &LouderJukebox::ClassInfo());
    EXPECT_EQ(music->Owner()->Path(), "Root/Jukebox");
    // The place in the world is kept by the move: (1, 0) of the band plus (2, 3) gives (3, 3). The
    // child comes along.
    EXPECT_EQ(music->Owner()->Position(), (Vector3{3, 3, 0}));
    EXPECT_EQ(music->Owner()->Children().size(), 1u);
}

TEST(GameManagement, ASecondManagerDestroysItsObject) {
    TestGame game;
    game.Load("Boot", root);
    Ref<Jukebox> music = Jukebox::Instance();
    Ref<Jukebox> second = &game.Make<Jukebox>();
    Ref<OwnWakeStep> unchecked = &game.Make<OwnWakeStep>();
    Ref<OwnWakeStep> uncheckedToo = &game.Make<OwnWakeStep>();
    // The duplicate is never woken, though its object lasts until the next frame has run.
    EXPECT_EQ(second->awoken, 0);
    game.RunFrames(1);
    EXPECT_FALSE(second);
    EXPECT_TRUE(music);
    // Both of these live on, because their WakeStep skips the check, and neither is known as the
    // instance.
    EXPECT_TRUE(unchecked->awoken && uncheckedToo->awoken);
    EXPECT_FALSE(OwnWakeStep::HasInstance());
}

TEST(GameManagement, LooksADestroyedManagerUpAgain) {
    TestGame game;
    game.Load("Boot", root);
    DestroyAtOnce(Jukebox::Instance());
    EXPECT_FALSE(Jukebox::HasInstance());
    Jukebox& another = game.Make<Jukebox>();
    EXPECT_EQ(Jukebox::Instance(), &another);
}

TEST(GameManagement, SaysWhatIsMissing) {
    TestGame game;
    EXPECT_EQ(ErrorOf([] { Jukebox::Instance(); }),
              "Unable to find an existing GameManagementController in the scene. This cannot be "
              "instantiated at runtime");
    // A controller is there now, but a manager on an inactive object does not count, so the error
    // is a different one.
    game.Load("Boot", R"([{"GameManagementController": {},
        "children": [{"active": false, "Jukebox": {}}]}])");
    EXPECT_EQ(ErrorOf([] { Jukebox::Instance(); }),
              "GameManagement template does not have a GameManagementBehaviour of type " +
                  std::string(Jukebox::ClassInfo().name) +
                  ". Please add an Instance for the singleton reference to be valid.");
}

TEST(GameManagement, GivesNoneForWhatIsGoneWhileTheGameQuits) {
    // The second run shows that the quitting state ends with its game and does not leak into the
    // next.
    for (int run = 0; run < 2; ++run) {
        EXPECT_FALSE(GameManager::IsQuitting());
        TestGame game;
        game.Load("Boot", R"([{"GameManagementController": {}, "GameManager": {},
            "children": [{"Leaver": {}}, {"Jukebox": {}}]}])");
        // Set to a real manager first, so a null at the end proves that DestroyStep ran and that
        // Instance() did not throw.
        Leaver::found = Jukebox::Instance();
    }
    EXPECT_EQ(Leaver::found, nullptr);
}
