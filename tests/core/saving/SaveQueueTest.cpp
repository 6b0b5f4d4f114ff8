/*
 * Checks the queue between a request to save and the file on disk. With the icon in use, requests
 * wait until it has faded in, and are then written together; without it they are written at once.
 * Handlers note each result in written, so its text shows the order, the values and the failures.
 * The tests also cover requests made from handlers, a lock on saving, and a game that ends with
 * requests waiting.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "TestGame.h"
#include "core/saving/SaveActionController.h"
#include "core/saving/SavingIconDisplay.h"
#include "core/saving/SavingWrapper.h"
#include "engine/kernel/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "overworld/rpg/RPGSavegameData.h"

using namespace engine;
using namespace Plotwright;

namespace {

// The icon fades at speed 2, so it takes half a second each way, with a hold of half a second
// between. The times in the tests follow from these numbers.
struct SaveQueue : testing::Test {
    explicit SaveQueue(const std::string& saves = "") : game(WithSaves(saves)) {
        game.Load("Boot", R"([{"GameManagementController": {}, "RPGGlobalSettings": {},
            "SaveActionController": {}, "children": [
                {"name": "Play", "active": true},
                {"name": "Icon", "CanvasGroup": {}, "CanvasGroupFader": {"fadeInSpeed": 2, "fadeOutSpeed": 2},
                 "SavingIconDisplay": {"holdTime": 0.5, "disableObjectsOnPlay": ["../Play"], "failureObject": "./Failed"},
                 "children": [{"name": "Failed", "active": false}]}]}])");
        controller = SaveActionController::Instance();
        icon = SavingIconDisplay::Instance();
    }
    static Options WithSaves(const std::string& saves) {
        Options options;
        options.saves = saves;
        return options;
    }
    // Notes the key, the played time that was written, or "failed".
    SavingAction Save(const std::string& key, const RPGSavegameData& record) {
        // The shared pointer is made from an empty one, so it owns nothing: the record must
        // outlive the action, and later changes to it are seen when it is written.
        SavingAction action{{std::shared_ptr<void>(), &record}, key, 0, {}};
        action.OnSaveAction.Subscribe(controller, [this, key](bool success, int) {
            RPGSavegameData stored;
            // Reads the file back, so the number noted is what was really stored and not what the
            // record holds now.
            if (success) SavingWrapper::LoadObject(stored, key);
            written += key + (success ? std::to_string(int(stored.gameTimer)) : " failed") + " ";
        });
        return action;
    }
    float Alpha() { return icon->Owner()->GetComponent<CanvasGroup>()->alpha; }

    TestGame game;
    SaveActionController* controller;
    SavingIconDisplay* icon;
    RPGSavegameData one, two;
    std::string written;
};

}  // namespace

TEST_F(SaveQueue, WritesTheLastRequestForEachKeyOnceTheIconShows) {
    // The icon must fade in even while the game's time stands still, or saves in a paused game
    // would never be written.
    Time::SetScale(0);
    one.gameTimer = 1;
    two.gameTimer = 2;
    controller->EnqueueSaveAction(Save("A", one), true);
    game.RunSeconds(0.2);
    controller->EnqueueSaveAction(Save("B", one), true);
    // B is already waiting, and without leave to overwrite the new request is refused. The next
    // call may overwrite: it replaces the request for A and puts it behind B.
    EXPECT_FALSE(controller->EnqueueSaveAction(Save("B", two), false));
    controller->EnqueueSaveAction(Save("A", two), true);
    one.gameTimer = 3;  // a record is written as it is then
    game.RunSeconds(0.25);
    EXPECT_EQ(written, "");
    EXPECT_TRUE(controller->InSavingProcess());
    EXPECT_FALSE(Scenes::FindObject("Object/Play")->IsActive());
    // The time is now 0.55 s, past the 0.5 s of the fade.
    game.RunSeconds(0.1);
    EXPECT_EQ(written, "B3 A2 ");
    EXPECT_EQ(Alpha(), 1);

    // During the hold it is too late for this time.
    controller->EnqueueSaveAction(Save("B", two), true);
    // This ends at about 1.5 s, after the hold and the fade out. The waiting request needs another
    // fade in, so it is written at about 2 s.
    game.RunSeconds(0.95);
    EXPECT_EQ(written, "B3 A2 ");
    game.RunSeconds(0.6);
    EXPECT_EQ(written, "B3 A2 B2 ");
    game.RunSeconds(1.1);
    EXPECT_FALSE(controller->InSavingProcess());
}

TEST_F(SaveQueue, TakesRequestsFromThoseWhoHearOfOne) {
    icon->useSaveIcon = false;
    SavingAction action = Save("A", one);
    // Adds requests while A is being reported. B is still written in the same go, but A has had
    // its turn and waits for the next frame. The inner actions lack this handler, so the chain
    // ends.
    action.OnSaveAction.Subscribe(controller, [this](bool, int) {
        controller->EnqueueSaveAction(Save("A", two), true);
        controller->EnqueueSaveAction(Save("B", two), true);
    });
    two.gameTimer = 2;
    controller->EnqueueSaveAction(std::move(action), true);
    EXPECT_EQ(written, "A0 B2 ");
    game.RunFrames(1);
    EXPECT_EQ(written, "A0 B2 A2 ");
    controller->EnqueueSaveAction(Save("C", one), true);
    EXPECT_EQ(written, "A0 B2 A2 C0 ");
}

TEST_F(SaveQueue, GoesOnAfterAFailure) {
    // A folder with something in it stands where the file should go, so writing A must fail.
    std::filesystem::create_directories(game.game.options.saves + "/A.dat/full");
    icon->useSaveIcon = false;
    controller->lockSaving = true;
    controller->EnqueueSaveAction(Save("A", one), true);
    controller->EnqueueSaveAction(Save("B", one), true);
    game.RunFrames(3);
    EXPECT_EQ(written, "");
    controller->lockSaving = false;
    // One frame after the lock is lifted both requests are handled; the failure of A does not hold
    // up B.
    game.RunFrames(1);
    game.ExpectError("The save can't be written");
    EXPECT_EQ(written, "A failed B0 ");
    game.RunSeconds(2);  // players hear of it even where they don't see that the game is saved
    EXPECT_EQ(Alpha(), 1);
    const SceneObject& failure = *Scenes::FindObject("Object/Icon/Failed");
    EXPECT_TRUE(failure.IsActive());
    game.RunSeconds(4);
    EXPECT_EQ(Alpha(), 0);
    icon->useSaveIcon = true;
    // A new request hides the failure sign at once, before anything is written.
    controller->EnqueueSaveAction(Save("B", one), true);
    EXPECT_FALSE(failure.IsActive());
    game.RunSeconds(1);
    EXPECT_EQ(written, "A failed B0 B0 ");
}

TEST(SaveQueueAtTheEnd, WritesWhatStillWaits) {
    std::string saves = testing::TempDir() + "/quitting";
    RPGSavegameData record;
    record.gameTimer = 7;
    {
        // Test is abstract, so an empty TestBody is needed to create the fixture by hand. That way
        // the game ends with the block, and the file can be checked afterwards.
        struct Quitting : SaveQueue {
            using SaveQueue::SaveQueue;
            void TestBody() override {}
        } queue(saves);
        queue.controller->EnqueueSaveAction({record.Clone(), "A", 0, {}}, true);
        // Three frames are too short for the icon to fade in, so the request still waits when the
        // game is destroyed.
        queue.game.RunFrames(3);
        EXPECT_FALSE(std::filesystem::exists(saves + "/A.dat"));
    }
    EXPECT_TRUE(std::filesystem::exists(saves + "/A.dat"));
    std::filesystem::remove_all(saves);
}
