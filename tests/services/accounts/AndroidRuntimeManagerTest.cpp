#include "services/accounts/AndroidRuntimeManager.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "GameWithManagers.h"
#include "core/saving/SaveActionController.h"
#include "core/saving/SavingIconDisplay.h"
#include "engine/data/Files.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

using namespace engine;
using namespace Plotwright;
using Trouble = PlayGames::Trouble;

namespace {

// A folder that plays the online account for several games in turn.
struct Account : testing::Test {
    Account() { std::filesystem::remove_all(cloud); }
    ~Account() override { std::filesystem::remove_all(cloud); }
    std::string Online(const std::string& file) {
        std::string text;
        return ReadFile(cloud + "/" + file, text) ? text : "";
    }
    void PutOnline(const std::string& file, const std::string& text) {
        std::filesystem::create_directories(cloud);
        std::ofstream(cloud + "/" + file) << text;
    }

    std::string cloud = testing::TempDir() + "/cloud";
};

// On a device of its own, with icons that don't hold things up.
struct Device : GameWithManagers {
    explicit Device(const std::string& cloud) : GameWithManagers(WithCloud(cloud)) {
        RunSeconds(3);  // the settings are saved for the first time
        SavingIconDisplay::Instance()->useSaveIcon = false;
        account->ActivatePlayGamesPlatform();
    }
    static Options WithCloud(const std::string& cloud) {
        Options options;
        options.cloud = cloud;
        return options;
    }
    void SignIn() {
        account->AuthenticateAndroidUser(false);
        double limit = Time::RealNow() + 11;
        while (!account->AndroidSavingInitialized() && Time::RealNow() < limit) RunFrames(1);
        EXPECT_TRUE(account->AndroidSavingInitialized());
    }
    void Save(int slot, double played) {
        saves->curSavegameData().gameTimer = played;
        saves->SaveData(slot);
    }
    double Played(int slot) { return saves->GetDataObject(slot)->gameTimer; }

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
        first.RunFrames(10);
        EXPECT_TRUE(first.saves->FileExists(0));
        EXPECT_EQ(first.Stored("Savegame1.dat"), "");
        first.Save(2, 52);
        first.account->AuthenticateAndroidUser(false);  // the game ends in the middle of both
    }
    EXPECT_TRUE(Online("Savegame1.json").starts_with(R"({"description":"Game saved at 20)"));
    EXPECT_NE(Online("Savegame3.json").find(R"("playedTime":52,)"), std::string::npos);

    Device second(cloud);
    second.Save(0, 1);
    second.Save(1, 7);
    second.account->AuthenticateAndroidUser(false);
    second.Save(2, 99);  // waits until it is clear where it belongs
    EXPECT_EQ(second.Stored("Savegame3.dat"), "");
    second.SignIn();
    EXPECT_EQ(second.Played(0), 50);
    EXPECT_EQ(second.Played(1), 7);
    EXPECT_EQ(second.Played(2), 99);
    second.RunFrames(10);
    EXPECT_NE(Online("Savegame3.json").find(R"("playedTime":99,)"), std::string::npos);
}

TEST_F(Account, IsDoneWithoutWhenItDoesntAnswer) {
    for (bool isAnswered : {false, true})
        for (Trouble trouble : {Trouble::Fails, Trouble::NeverAnswers}) {
            Device device(cloud);
            PlayGames& service = *device.account->playGames();
            if (!isAnswered) service.trouble = trouble;
            device.account->signInStatusUpdated.Subscribe(
                device.account, [&service, trouble](bool) { service.trouble = trouble; });
            device.account->AuthenticateAndroidUser(false);
            device.Save(0, 5);
            device.SignIn();
            bool usesCloud = isAnswered && trouble == Trouble::Fails;  // then the saves are missing
            EXPECT_EQ(AndroidRuntimeManager::PlayerSignedIn(), usesCloud);
            device.RunFrames(10);
            EXPECT_EQ(device.Stored("Savegame1.dat").empty(), usesCloud);
            if (usesCloud) device.ExpectError("Saving \"Savegame1\" online failed.");
        }
}

TEST_F(Account, KeepsTheGameThatWasPlayedForLonger) {
    PutOnline("Savegame1.json", R"({"playedTime": 10, "data": "{\"gameTimer\": 10}"})");
    PutOnline("Savegame1.conflict.json", R"({"playedTime": 20, "data": "{\"gameTimer\": 20}"})");
    PutOnline("Savegame2.json", R"({"playedTime": 30, "data": "{\"gameTimer\": 30}"})");
    PutOnline("Savegame2.conflict.json", R"({"playedTime": 20, "data": "{\"gameTimer\": 20}"})");
    Device device(cloud);
    device.SignIn();
    EXPECT_EQ(device.Played(0), 20);
    EXPECT_EQ(device.Played(1), 30);
    device.saves->DeleteData(0);
    device.RunFrames(10);
    EXPECT_EQ(Online("Savegame1.json"), "");
    EXPECT_FALSE(device.saves->FileExists(0));
}

TEST_F(Account, KeepsACopyOfWhatIsDamaged) {
    PutOnline("Savegame1.json", R"({"data": "{\"gameTimer\": 10"})");
    PutOnline("Savegame2.json", R"({"data": "{\"gameTimer\": 20}"})");
    Device device(cloud);
    device.Save(0, 5);
    for (int i = 0; i < 2; ++i) {
        device.SignIn();
        device.ExpectError("A damaged save came from the player's account.");
        EXPECT_EQ(device.Played(0), 0);
        EXPECT_FALSE(device.saves->FileExists(0));
        EXPECT_EQ(device.Played(1), 20);
    }
    EXPECT_EQ(device.Stored("Savegame1.dat.damaged"), R"({"gameTimer": 10)");
    EXPECT_EQ(device.Stored("Savegame1.dat.damaged2"), "");
}
