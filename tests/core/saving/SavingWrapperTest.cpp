/*
 * Tries the saving and loading of records on real files in the saves folder. Storage reads and
 * writes raw bytes beside SavingWrapper, which turns a key such as A into A.dat, so a test can
 * spoil a file, load it through the wrapper and look at what is left on disk. Played and IsWhole
 * make and recognise records whose content follows from their timer, and Damage mangles the text
 * of a sound one.
 */
#include "core/saving/SavingWrapper.h"

#include <gtest/gtest.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "TestGame.h"
#include "engine/data/Files.h"
#include "engine/kernel/Random.h"
#include "overworld/rpg/RPGSavegameData.h"
#include "overworld/rpg/RPGUserSettingsData.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct Storage : testing::Test {
    Storage() {
        game.Load("Boot", R"([{"GameManagementController": {}, "RPGGlobalSettings": {}}])");
    }
    std::string PathOf(const std::string& file) { return game.game.options.saves + "/" + file; }
    // Gives an empty string for a file that can't be read as well as for an empty one, so a
    // comparison with "" also holds when there is no such file.
    std::string Text(const std::string& file) {
        std::string text;
        return ReadFile(PathOf(file), text) ? text : "";
    }
    // The folder has to be there first, since a stream doesn't create one. The stream is a
    // temporary and closes at the end of its statement, so the bytes are in the file when Store
    // returns.
    void Store(const std::string& file, std::string_view text) {
        std::filesystem::create_directories(game.game.options.saves);
        std::ofstream(PathOf(file), std::ios::binary) << text;
    }

    TestGame game;
};

// The text repeats one letter picked by the timer, 'a' for 0 and 'b' for 1, so the right content
// of a record can be worked out from its timer.
RPGSavegameData Played(double played, size_t textLength = 10) {
    RPGSavegameData record;
    record.gameTimer = played;
    GameVariable name(GameVariableType::String, 3);
    name.SetStringValue(std::string(textLength, 'a' + static_cast<char>(played)), false);
    record.gameVariablesData.Add(1, {});
    record.gameVariablesData[1].gameVariables() = {name, name};
    return record;
}

// Builds the record that this timer calls for and compares the later of its two variables, so a
// mixture of two records or a missing end shows up. A record without set 1 isn't whole.
bool IsWhole(const RPGSavegameData& record, size_t textLength) {
    const auto* set = record.gameVariablesData.TryGetValue(1);
    return set && set->gameVariables().size() == 2 &&
           set->gameVariables()[1].stringValue() == Played(record.gameTimer, textLength)
                                                        .gameVariablesData[1]
                                                        .gameVariables()[1]
                                                        .stringValue();
}

// Changed, lost, doubled or cut off somewhere.
std::string Damage(std::string text) {
    auto place = [&text] {
        return static_cast<size_t>(Random::Range(0, static_cast<int>(text.size())));
    };
    // Erasing or cutting can use up the text before the rounds are over, and place() needs at
    // least one character to point at.
    for (int i = Random::Range(1, 4); i > 0 && !text.empty(); --i) {
        size_t from = place(), length = place() / 4;
        switch (Random::Range(0, 4)) {
            case 0:
                text[from] = static_cast<char>(Random::Range(0, 256));
                break;
            case 1:
                text.erase(from, length);
                break;
            case 2:
                text.insert(place(), text.substr(from, length));
                break;
            default:
                text.resize(from);
        }
    }
    return text;
}

}  // namespace

TEST_F(Storage, PutsADamagedRecordAside) {
    for (std::string damaged : {"", "{\"gameTimer\": 5", "[1, \"\", 5]", "\xff"}) {
        Store("A.dat", damaged);
        RPGSavegameData record;
        EXPECT_FALSE(SavingWrapper::LoadObject(record, "A"));
        EXPECT_EQ(record.gameTimer, 0);
        game.ExpectError("A.dat");
        game.ExpectError("A damaged save was found.");
        EXPECT_FALSE(SavingWrapper::FileExists("A"));
    }
    // The first copy has no number and counting starts at 2, so these are the second and the
    // fourth text: earlier copies aren't overwritten.
    EXPECT_EQ(Text("A.dat.damaged2"), "{\"gameTimer\": 5");
    EXPECT_EQ(Text("A.dat.damaged4"), "\xff");
}

TEST_F(Storage, KeepsTheOldRecordWhenTheNewOneCantBeWritten) {
    const std::string key(250, 'A');  // leaves no room for the name of another file beside it
    Store(key + ".dat", "{\"gameTimer\": 5}");
    EXPECT_FALSE(SavingWrapper::SaveObject(Played(1), key));
    game.ExpectError("The save can't be written: " + PathOf(key + ".dat"));
    EXPECT_EQ(Text(key + ".dat"), "{\"gameTimer\": 5}");
    EXPECT_TRUE(SavingWrapper::DeleteFile(key));
    EXPECT_FALSE(SavingWrapper::DeleteFile(key));
}

TEST_F(Storage, KeepsACopyOfWhatWasReadOnlyInPart) {
    struct {
        const char *text, *mistake;
        double played;
    } cases[] = {
        {R"({"gameTimer":5,"gameVariablesData":{"m_size":0,"m_keys":[7],"m_values":[{}]}})",
         "there are 1 keys for an \"m_size\" of 0", 5},
        {R"({"gameTimer":"5"})", "expected a number for \"gameTimer\"", 0},
        {R"({"gameTimer":6,"gameVariablesDate":{}})", "has no field \"gameVariablesDate\"", 6},
        {R"({"gameTimer":8,"gameVariablesData":{"m_size":1,"m_keys":[7],"m_valuer":[{}]}})",
         "a dictionary has no \"m_valuer\"", 8}};
    for (auto each : cases) {
        Store("A.dat", each.text);
        // Two loads with no save between them both report the loss, yet leave one copy: the next
        // case ends up in damaged2 and not in damaged3.
        for (int start = 0; start < 2; ++start) {
            RPGSavegameData record;
            EXPECT_TRUE(SavingWrapper::LoadObject(record, "A"));
            EXPECT_EQ(record.gameTimer, each.played);
            game.ExpectError(each.mistake);
            game.ExpectError("A damaged save was found.");
        }
        EXPECT_TRUE(SavingWrapper::SaveObject(Played(1), "A"));
    }
    EXPECT_EQ(Text("A.dat.damaged"), cases[0].text);
    EXPECT_EQ(Text("A.dat.damaged2"), cases[1].text);
    EXPECT_EQ(Text("A.dat.damaged3"), cases[2].text);
    EXPECT_EQ(Text("A.dat.damaged4"), cases[3].text);

    // What an older version didn't know yet is no loss, in the record or in one inside it.
    std::string saved = Text("A.dat");
    // The comma goes with the field, so the JSON stays valid. The second round lacks both fields,
    // as saved keeps the first cut. If a field weren't found, erase would throw and fail the test.
    for (const std::string_view isNew : {R"("m_boolValue":false,)", R"("mapId":0,)"}) {
        saved.erase(saved.find(isNew), isNew.size());
        Store("A.dat", saved);
        RPGSavegameData record;
        EXPECT_TRUE(SavingWrapper::LoadObject(record, "A"));
        EXPECT_EQ(record.gameTimer, 1);
    }
    EXPECT_EQ(Text("A.dat.damaged5"), "");
    EXPECT_EQ(game.log.Count(LogLevel::Warning, ""), 0);
}

// The refusal to save hangs on the last load and not on the state of the file: once a readable
// file has replaced the folder, saving still fails until a load has succeeded.
TEST_F(Storage, NeverSavesOverWhatCantBeRead) {
    std::filesystem::create_directories(PathOf("A.dat"));  // no file can be read there
    RPGSavegameData record;
    EXPECT_FALSE(SavingWrapper::LoadObject(record, "A"));
    game.ExpectError("The save can't be read, and is left as it is");
    std::filesystem::remove(PathOf("A.dat"));
    Store("A.dat", "{\"gameTimer\": 5}");  // now it can again
    EXPECT_FALSE(SavingWrapper::SaveObject(Played(1), "A"));
    game.ExpectError("The save can't be written over one that can't be read");
    EXPECT_TRUE(SavingWrapper::LoadObject(record, "A"));
    EXPECT_EQ(record.gameTimer, 5);
    EXPECT_TRUE(SavingWrapper::SaveObject(Played(1), "A"));
}

TEST_F(Storage, HoldsAWholeRecordWheneverTheGameIsKilled) {
    constexpr size_t length = 50'000;
    const RPGSavegameData games[] = {Played(0, length), Played(1, length)};
    int found[2] = {}, saved[2];
    ASSERT_EQ(pipe(saved), 0);
    // Keeps saving the two in turn, and gives a sign once the first is saved.
    auto startSaver = [&](const std::string& key, size_t first) {
        pid_t saver = fork();
        for (size_t i = first; saver == 0; ++i) {
            SavingWrapper::SaveObject(games[i % 2], key);
            if (i == first) (void)!write(saved[1], "", 1);
        }
        return saver;
    };
    const std::string keys[] = {"A", "B", "C", "D"};  // side by side it takes less time
    for (size_t run = 0; run < 50; ++run) {
        std::vector<pid_t> savers;
        for (const std::string& key : keys) savers.push_back(startSaver(key, run));
        char sign;
        // Each saver sends one byte, so four bytes mean that all four keys hold a first record and
        // the loads below can't fail for want of a file.
        for (size_t i = 0; i < savers.size(); ++i) ASSERT_EQ(read(saved[0], &sign, 1), 1);
        for (pid_t saver : savers) {
            usleep(static_cast<useconds_t>(Random::Range(0, 5'000)));
            kill(saver, SIGKILL);
        }
        // The killed processes have to be gone, and their writes with them, before the files are
        // read.
        for (pid_t saver : savers) waitpid(saver, nullptr, 0);
        for (const std::string& key : keys) {
            RPGSavegameData record;
            ASSERT_TRUE(SavingWrapper::LoadObject(record, key));
            ASSERT_TRUE(IsWhole(record, length));
            ++found[static_cast<int>(record.gameTimer)];
        }
    }
    EXPECT_TRUE(found[0] > 0 && found[1] > 0);
    close(saved[0]);
    close(saved[1]);
}

TEST_F(Storage, SurvivesWhateverAFileHolds) {
    game.log.quiet = true;
    SavingWrapper::SaveObject(Played(1), "Game");
    SavingWrapper::SaveObject(RPGUserSettingsData(), "Settings");
    std::string sound[] = {Text("Game.dat"), Text("Settings.dat")};
    int damaged = 0;
    for (int i = 0; i < 10'000; ++i) {
        Store("A.dat", Damage(sound[i % 2]));
        std::unique_ptr<SaveableDataBase> record = std::make_unique<RPGSavegameData>();
        if (i % 2) record = std::make_unique<RPGUserSettingsData>();
        damaged += !SavingWrapper::LoadObject(*record, "A");
        std::filesystem::remove(PathOf("A.dat.damaged"));
        game.log.lines.clear();
    }
    // Some damage changes nothing, such as erasing a length of 0, and a file read in part still
    // counts as loaded, so fewer than all rounds are expected to fail.
    EXPECT_GT(damaged, 5000);
    EXPECT_EQ(Text("Game.dat"), sound[0]);
}
