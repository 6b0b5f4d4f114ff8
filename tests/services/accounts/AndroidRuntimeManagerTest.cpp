/*
 * Checks how savegames, settings and achievements travel between a device and an online account,
 * and what is kept where when the account fails. Account holds the folder with the online files;
 * Device runs one game against it, and several can follow each other in a test. A typical test
 * puts files online, saves before or during the sign-in, runs frames so that the transfers finish,
 * and compares both sides. Slot numbers start at 0 but file names at 1, so slot 0 is "Savegame1".
 */
#include "services/accounts/AndroidRuntimeManager.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "GameWithManagers.h"
#include "core/saving/SaveActionController.h"
#include "core/saving/SavingIconDisplay.h"
#include "core/saving/UserSettingsDataManager.h"
#include "engine/data/Files.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "services/accounts/AchievementsWrapper.h"

using namespace engine;
using namespace Plotwright;
using Trouble = PlayGames::Trouble;

namespace {

// A folder that plays the online account for several games in turn.
struct Account : testing::Test {
    // Cleared before a test too, because a run that was broken off can leave files behind.
    Account() { std::filesystem::remove_all(cloud); }
    ~Account() override { std::filesystem::remove_all(cloud); }
    std::string Online(const std::string& file) {
        std::string text;
        return ReadFile(cloud + "/" + file, text) ? text : "";
    }
    void PutOnline(const std::string& file, const std::string& text) {
        // The constructor has removed the folder, so it may have to be made first.
        std::filesystem::create_directories(cloud);
        std::ofstream(cloud + "/" + file) << text;
    }

    std::string cloud = testing::TempDir() + "/cloud";
};

// On a device of its own, with icons that don't hold things up.
struct Device : GameWithManagers {
    explicit Device(const std::string& cloud) : Device(WithCloud(cloud)) {}
    // Takes whole options so that two devices in a row can share one saves folder; the other
    // constructor sets just the cloud.
    explicit Device(const Options& options) : GameWithManagers(options) {
        RunSeconds(3);  // the settings are saved for the first time
        SavingIconDisplay::Instance()->useSaveIcon = false;
        // The platform is made ready, but signing in is left to the test, which may want to save
        // something before.
        account->ActivatePlayGamesPlatform();
    }
    static Options WithCloud(const std::string& cloud) {
        Options options;
        options.cloud = cloud;
        return options;
    }
    void SignIn() {
        account->AuthenticateAndroidUser(false);
        // Waits until it is settled where saves go, which also happens when the account fails, so
        // this doesn't prove that the player is signed in. The limit must outlast the time the
        // manager gives a service that doesn't answer.
        double limit = Time::RealNow() + 11;
        while (!account->AndroidSavingInitialized() && Time::RealNow() < limit) RunFrames(1);
        EXPECT_TRUE(account->AndroidSavingInitialized());
    }
    void Save(int slot, double played) {
        // The play time serves as the mark by which a test recognizes a save later, through Played
        // or in the file's text.
        saves->curSavegameData().gameTimer = played;
        saves->SaveData(slot);
    }
    double Played(int slot) { return saves->GetDataObject(slot)->gameTimer; }

    // These are set after the base class is built and before the constructor's body, which uses
    // account already.
    AndroidRuntimeManager* account = AndroidRuntimeManager::Instance();
    SavegameDataManager* saves = SavegameDataManager::Instance();
};

}  // namespace

TEST_F(Account, BringsTheSavesToAnotherDevice) {
    {
        Device first(cloud);
        first.SignIn();
        first.Save(0, 50);
        EXPECT_FALSE(first.saves->FileExists(0));  // it is on its way
        first.RunFrames(20);
        EXPECT_TRUE(first.saves->FileExists(0));
        // A save that has arrived online leaves no file of its own on the device.
        EXPECT_EQ(first.Stored("Savegame1.dat"), "");
        first.Save(2, 52);
        first.account->AuthenticateAndroidUser(false);  // the game ends in the middle of both
    }
    EXPECT_TRUE(Online("Savegame1.json").starts_with(R"({"description":"Game saved at 20)"));
    // Slot 2 was given no frame for its upload, so closing the first game has to finish it.
    EXPECT_NE(Online("Savegame3.json").find(R"("playedTime":52,)"), std::string::npos);

    Device second(cloud);
    second.Save(0, 1);
    second.Save(1, 7);
    second.account->AuthenticateAndroidUser(false);
    second.Save(2, 99);  // waits until it is clear where it belongs
    EXPECT_EQ(second.Stored("Savegame3.dat"), "");
    second.SignIn();
    // Slot 0 was saved on both sides before the sign-in, and the online 50 wins over the device's
    // 1. Slot 1 exists on the device alone and is kept. Slot 2 was saved during the sign-in, so 99
    // is newer than the online 52 and replaces it.
    EXPECT_EQ(second.Played(0), 50);
    EXPECT_EQ(second.Played(1), 7);
    EXPECT_EQ(second.Played(2), 99);
    second.RunFrames(20);
    EXPECT_NE(Online("Savegame3.json").find(R"("playedTime":99,)"), std::string::npos);
}

TEST_F(Account, IsDoneWithoutWhenItDoesntAnswer) {
    for (bool isSignedIn : {false, true})
        for (Trouble trouble : {Trouble::Fails, Trouble::NeverAnswers}) {
            Device device(cloud);
            PlayGames& service = *device.account->playGames();
            // The trouble starts either before the sign-in or, through the callback below, as soon
            // as its result is reported. Both ways the player ends up not signed in.
            if (!isSignedIn) service.trouble = trouble;
            device.account->signInStatusUpdated.Subscribe(
                device.account, [&service, trouble](bool) { service.trouble = trouble; });
            device.account->AuthenticateAndroidUser(false);
            device.Save(0, 5);
            device.SignIn();
            EXPECT_FALSE(AndroidRuntimeManager::PlayerSignedIn());
            device.RunFrames(10);
            // The save that was waiting for the sign-in must not be lost; it goes to the device's
            // own file.
            EXPECT_NE(device.Stored("Savegame1.dat"), "");
        }
}

// The saves can't be read then, and mustn't pass for none.
TEST_F(Account, KeepsItsGamesWhileItFailsForAMoment) {
    const std::string online = R"({"playedTime": 10, "data": "{\"gameTimer\": 10}"})";
    PutOnline("Savegame1.json", online);
    Device device(cloud);
    device.Save(0, 5);
    PlayGames& service = *device.account->playGames();
    device.account->signInStatusUpdated.Subscribe(
        device.account, [&service](bool) { service.trouble = Trouble::Fails; });
    // The callback starts the trouble when the sign-in is reported, so the loop below ends just as
    // the saves are to be read.
    device.account->AuthenticateAndroidUser(false);
    while (service.trouble == Trouble::None) device.RunFrames(1);
    device.RunFrames(5);
    service.trouble = Trouble::None;
    device.RunFrames(60);
    device.Save(0, 6);
    device.RunFrames(60);
    // The account works again, but what it holds wasn't read. So saving goes on with the device,
    // and the online 10 is left untouched instead of being overwritten with 6.
    EXPECT_EQ(device.Played(0), 6);
    EXPECT_EQ(Online("Savegame1.json"), online);
    // Otherwise the callback would break the next sign-in as well.
    device.account->signInStatusUpdated.Unsubscribe(device.account);
    device.SignIn();
    device.RunFrames(60);
    // Now the online save can be read, and it comes before the device's 6.
    EXPECT_EQ(device.Played(0), 10);
    EXPECT_EQ(Online("Savegame1.json"), online);
}

TEST_F(Account, IsDoneWithoutWhenSavesWaitWhileItGoes) {
    Device device(cloud);
    // Saved before the sign-in, this is the device's own game in slot 1, and its file stays there
    // after the upload.
    device.Save(1, 1);
    device.SignIn();
    device.RunFrames(20);
    PlayGames& service = *device.account->playGames();
    service.trouble = Trouble::Fails;
    // The account refuses this one, so it is kept on the device as unsent.
    device.Save(0, 5);
    device.RunFrames(10);
    device.ExpectError("Saving \"Savegame1\" online failed.");
    service.trouble = Trouble::None;
    device.account->signInStatusUpdated.Subscribe(
        device.account, [&service](bool) { service.trouble = Trouble::Fails; });
    device.account->AuthenticateAndroidUser(false);
    device.Save(0, 6);  // goes on from what the account has refused
    device.Save(1, 7);  // and this from another game than the device's own
    device.RunFrames(60);
    EXPECT_FALSE(AndroidRuntimeManager::PlayerSignedIn());
    // Slot 0 continues the refused game, so 6 replaces 5 in the unsent file.
    EXPECT_NE(device.Stored("Savegame1.dat.unsent").find(R"("gameTimer":6,)"), std::string::npos);
    EXPECT_NE(device.Stored("Savegame2.dat").find(R"("gameTimer":7,)"), std::string::npos);
    // The 7 takes the place of the device's own game in slot 1, which has nothing to do with it.
    // That game, with its 1, is therefore set aside and not overwritten.
    EXPECT_NE(device.Stored("Savegame2.dat.older").find(R"("gameTimer":1,)"), std::string::npos);
}

TEST_F(Account, StaysSignedInWhenAnotherAttemptFails) {
    PutOnline("Savegame1.json", R"({"data": "{\"gameTimer\": 10}"})");
    Device device(cloud);
    device.account->signInStatusUpdated.Subscribe(device.account, [&](bool) {
        // Unsubscribes first, so that the second attempt's result doesn't start a third.
        device.account->signInStatusUpdated.Unsubscribe(device.account);
        device.account->AuthenticateAndroidUser(true);  // while the saves are still being read
        device.account->playGames()->CancelNextSignIn();
    });
    device.SignIn();
    // The failed second attempt must neither sign the player out nor stop the reading that the
    // first one began.
    EXPECT_TRUE(AndroidRuntimeManager::PlayerSignedIn());
    EXPECT_EQ(device.Played(0), 10);
}

TEST_F(Account, GetsWhatItRefusedAtTheNextSignIn) {
    Options options = Device::WithCloud(cloud);
    // Both devices below use this folder, so the second one finds what the first couldn't send. It
    // lies outside the cloud folder and has to be removed separately.
    options.saves = cloud + "-saves";
    std::filesystem::remove_all(options.saves);
    {
        Device device(options);
        device.SignIn();
        device.RunFrames(10);  // the settings have arrived
        device.account->playGames()->trouble = Trouble::Fails;
        for (int slot = 0; slot < 3; ++slot) device.Save(slot, 5);
        UserSettingsDataManager::Instance()->userSettingsData().musicVolume = 0.25f;
        UserSettingsDataManager::Instance()->SaveData(0);
        device.RunFrames(40);
        for (const char* name : {"Savegame1", "Savegame2", "Savegame3", "UserSettings"})
            device.ExpectError("Saving \"" + std::string(name) + "\" online failed.");
        // A refused save still counts as existing.
        EXPECT_TRUE(device.saves->FileExists(0));
        device.saves->DeleteData(2);
        device.RunFrames(10);
        device.ExpectError("Deleting \"Savegame3\" online failed.");
        // The deletion holds on the device even though the account has refused it.
        EXPECT_FALSE(device.saves->FileExists(2));
    }
    // Meanwhile the player plays on with another device.
    PutOnline("Savegame2.json", R"({"playedTime": 6, "data": "{\"gameTimer\": 6}"})");
    // The date lies far ahead, so these settings are later than those the device has just saved.
    PutOnline("UserSettings.json",
              R"({"data": "{\"dateTime\": \"9999-01-01 00:00:00\", \"musicVolume\": 0.75}"})");
    Device device(options);
    EXPECT_TRUE(device.saves->FileExists(0));
    EXPECT_EQ(device.Played(0), 5);
    // Made before the sign-in, this continues the refused game, and 7 is what has to be sent.
    device.Save(0, 7);
    device.RunFrames(5);
    device.SignIn();
    // Slot 0 has no rival online, so the device's 7 stays and goes up. In slot 1 the online 6 wins
    // over the refused 5, and the online settings win with 0.75 over 0.25.
    EXPECT_EQ(device.Played(0), 7);
    EXPECT_EQ(device.Played(1), 6);
    EXPECT_EQ(UserSettingsDataManager::Instance()->userSettingsData().musicVolume, 0.75f);
    device.RunFrames(10);
    EXPECT_NE(Online("Savegame1.json").find(R"("playedTime":7,)"), std::string::npos);
    EXPECT_EQ(device.Stored("Savegame1.dat.unsent"), "");
    // What lost against the online version is kept under another name.
    EXPECT_NE(device.Stored("Savegame2.dat.older"), "");
    EXPECT_NE(device.Stored("UserSettings.dat.older"), "");
    std::filesystem::remove_all(options.saves);
}

TEST_F(Account, GetsTheDevicesOwnGamesOnce) {
    PutOnline("Savegame1.json", R"({"data": "{\"gameTimer\": 10}"})");
    Device device(cloud);
    device.Save(0, 1);
    device.Save(1, 2);
    device.SignIn();
    // Slot 0 is taken online, so the device's 1 gives way to 10. Slot 1 is free, so the device's 2
    // is sent.
    EXPECT_EQ(device.Played(0), 10);
    EXPECT_EQ(device.Played(1), 2);
    device.RunFrames(30);
    EXPECT_TRUE(device.saves->FileExists(1));
    EXPECT_NE(Online("Savegame2.json").find(R"("playedTime":2,)"), std::string::npos);
    device.saves->DeleteData(1);
    device.RunFrames(10);
    device.SignIn();
    device.RunFrames(30);
    // The device's own file is still there, but it has been handed over once. If it were sent
    // again at the next sign-in, a deleted game would come back.
    EXPECT_FALSE(device.saves->FileExists(1));
    EXPECT_NE(device.Stored("Savegame2.dat"), "");
}

TEST_F(Account, DeletesWhatIsStillOnItsWay) {
    Device device(cloud);
    device.SignIn();
    device.Save(0, 5);
    // No frame has run since the save. An upload that finished after the deletion would bring the
    // slot back.
    device.saves->DeleteData(0);
    device.RunFrames(40);
    EXPECT_EQ(Online("Savegame1.json"), "");
    EXPECT_FALSE(device.saves->FileExists(0));
}

TEST_F(Account, UnlocksAchievementsWhileThePlayerIsSignedIn) {
    Device device(cloud);
    AchievementsWrapper& achievements = *AchievementsWrapper::Instance();
    achievements.UpdateAchievement("HILL_TOWN", -1);
    device.SignIn();
    for (const char* name : {"FIRST_LAMP", "NO_LAMP", "FIRST_LAMP"})
        achievements.UpdateAchievement(name, 40);
    device.RunFrames(40);
    // HILL_TOWN was reported before the sign-in and isn't made up for, NO_LAMP doesn't reach the
    // account, and the repeated FIRST_LAMP is listed once.
    EXPECT_EQ(Online("Achievements.json"), R"({"unlocked":["first-lamp"]})");
}

TEST_F(Account, KeepsTheGameThatWasPlayedForLonger) {
    PutOnline("Savegame1.json", R"({"playedTime": 10, "data": "{\"gameTimer\": 10}"})");
    // A conflict file is a second version of the same slot. In slot 0 it has the longer play time,
    // 20 against 10, and in slot 1 the shorter, 20 against 30, so the choice can't depend on which
    // file a version is in.
    PutOnline("Savegame1.conflict.json", R"({"playedTime": 20, "data": "{\"gameTimer\": 20}"})");
    PutOnline("Savegame2.json", R"({"playedTime": 30, "data": "{\"gameTimer\": 30}"})");
    PutOnline("Savegame2.conflict.json", R"({"playedTime": 20, "data": "{\"gameTimer\": 20}"})");
    Device device(cloud);
    device.SignIn();
    EXPECT_EQ(device.Played(0), 20);
    EXPECT_EQ(device.Played(1), 30);
    device.saves->DeleteData(0);
    device.RunFrames(10);
    // Deleting has to settle both versions, or the one that lost could fill the slot again.
    EXPECT_EQ(Online("Savegame1.json"), "");
    EXPECT_FALSE(device.saves->FileExists(0));
}

TEST_F(Account, KeepsACopyOfWhatIsDamaged) {
    // The file itself is valid JSON, but the save inside it lacks its closing brace.
    PutOnline("Savegame1.json", R"({"data": "{\"gameTimer\": 10"})");
    PutOnline("Savegame2.json", R"({"data": "{\"gameTimer\": 20}"})");
    Device device(cloud);
    device.Save(0, 5);
    for (int i = 0; i < 2; ++i) {
        device.SignIn();
        device.ExpectError("online Savegame1:1: ");
        device.ExpectError("A damaged save was found.");
        // The damaged slot counts as empty; the device's own 5 doesn't slip into its place. Slot 1
        // is read as usual.
        EXPECT_EQ(device.Played(0), 0);
        EXPECT_FALSE(device.saves->FileExists(0));
        EXPECT_EQ(device.Played(1), 20);
    }
    EXPECT_EQ(device.Stored("Savegame1.dat.damaged"), R"({"gameTimer": 10)");
    // The second sign-in finds the same damage and makes no further copy.
    EXPECT_EQ(device.Stored("Savegame1.dat.damaged2"), "");
}
