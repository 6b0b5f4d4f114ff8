/*
 * Operates the save menu by keys and compares the screen with the files in the save folder. Each
 * test starts its own Shrine game, whose event opens the menu and then sets a switch, so the
 * switch tells whether the event has gone on behind the menu. Other tests open the menu directly
 * and prepare slots through SavegameDataManager. Slots count from 0 in the code, while the files
 * and the screen count from 1. The tests also cover failed writes, files changed from outside and
 * the questions before something is replaced or deleted.
 */
#include <gtest/gtest.h>
#include <linux/capability.h>
#include <sys/stat.h>
#include <sys/syscall.h>

#include <filesystem>
#include <set>

#include "../overworld/MapGame.h"
#include "core/managers/GameManager.h"
#include "core/saving/SavegameDataManager.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/input/Input.h"
#include "engine/kernel/SceneLoader.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/lists/SaveSlotsMenu.h"
#include "screens/saves/SaveMenuUIState.h"

using namespace Plotwright;

namespace {

// A place with a shrine beside the player: it saves, and then lights a lamp.
struct Shrine : MapGame {
    // With has to be static, since it is called before the base class exists.
    explicit Shrine(const std::string& saves = "") : MapGame(With(saves)) {
        Draw(101, {"@A........"});
        WriteEvent(101, "A", R"("spriteInfo": ["Snuff", 0], "commands": [
            {"UIMenu": "SaveMenu"}, {"Set": ["Switches.firstLampBurns", true]}])");
    }
    static engine::Options With(const std::string& saves) {
        engine::Options options;
        options.saves = saves;
        return options;
    }
    // A new game is prepared before the map is entered, so that the map starts on fresh save data.
    void Begin() {
        SavegameDataManager::Instance()->PrepareNewGame();
        Enter(101);
        RunSeconds(1);
    }
    // The key is held for one whole frame, since the game only notices input when a frame runs.
    // The time is spent after the release.
    void Press(const char* action, double seconds = 0.35) {
        engine::Input::Current().Press(action);
        RunFrames(1);
        engine::Input::Current().Release(action);
        RunSeconds(seconds);
    }
    // Opens the menu without the event, so closing it lights no lamp.
    void Open() {
        UIStateController::Instance()->SetUIState(SaveMenuUIState::Instance(), false, true);
        RunSeconds(0.4);
    }
    // Presses it, and gives the sounds that are heard then.
    std::set<std::string> Hear(const char* action) {
        std::set<std::string> heard;
        Press(action, 0);
        for (int frame = 0; frame < 90; ++frame) {
            RunFrames(1);
            for (const char* clip : {"Save", "Shop", "Buzzer"})
                if (!RPGAudioPool::Instance()->GetAudioPoolElementsPlayingClip(clip).empty())
                    heard.insert(clip);
        }
        return heard;
    }
    static bool IsOpen() {
        return UIStateController::Instance()->IsState(SaveMenuUIState::Instance());
    }
    static bool Exists(int slot) { return SavegameDataManager::Instance()->FileExists(slot); }
    static bool LampBurns() {
        std::string ignored;
        return GameVariableReference::FromName("Switches.firstLampBurns", ignored)
            .gameVariable()
            ->boolValue();
    }
    // An empty string means that nothing is selected.
    static std::string Selected() {
        const engine::SceneObject* object = engine::EventSystem::Current()->Selected();
        return object ? object->Name() : "";
    }
};

// As long as it lives, nothing in the folder can be written or deleted, by root neither.
class LockedFolder {
public:
    // Permission bits alone don't stop root, who may write anywhere by CAP_DAC_OVERRIDE. So this
    // right is laid down first, and then the folder loses its write bits.
    explicit LockedFolder(const std::string& path) : m_path(path) {
        syscall(SYS_capget, &m_header, m_rights);
        __user_cap_data_struct fewer[2] = {m_rights[0], m_rights[1]};
        // Only the effective set is reduced. The right stays in the permitted set, and that is
        // what allows the destructor to take it up again.
        fewer[0].effective &= ~(1u << CAP_DAC_OVERRIDE);
        syscall(SYS_capset, &m_header, fewer);
        chmod(m_path.c_str(), 0555);
    }
    // Gives back the folder's write bits and then all rights that the constructor has read, so
    // later tests aren't affected.
    ~LockedFolder() {
        chmod(m_path.c_str(), 0755);
        syscall(SYS_capset, &m_header, m_rights);
    }

private:
    const std::string m_path;
    // The 0 stands for the calling thread.
    __user_cap_header_struct m_header{_LINUX_CAPABILITY_VERSION_3, 0};
    // Version 3 of this interface spreads the capabilities over two structs, so the kernel reads
    // and fills both.
    __user_cap_data_struct m_rights[2]{};
};

}  // namespace

TEST(SaveMenu, ShowsWhatIsStoredAfterAFailure) {
    Shrine game;
    game.Begin();
    SavegameDataManager& saves = *SavegameDataManager::Instance();
    saves.curSavegameData().gameTimer = 60;
    saves.SaveData(0);
    // A save sound that is still playing would otherwise be counted by Hear below.
    game.RunSeconds(4);  // until its sound is over, too
    const auto& list = *SaveMenuUIState::Instance()->saveSlotsMenu;
    auto shown = [&] {
        return static_cast<SaveSlotUIElement&>(*list.slotElements[0]).playTimeText->text;
    };
    game.Open();
    const std::string stored = shown();
    // Differs from the stored 60 seconds, so a menu that shows the running game instead of the
    // file would be found out.
    saves.curSavegameData().gameTimer = 3661;
    // Declared after the game, so it is destroyed first and the folder is open again when the game
    // ends.
    const LockedFolder locked(game.game.options.saves);
    using Sounds = std::set<std::string>;

    // The sets must be equal, so the sound of a successful save may not be heard along with the
    // buzzer.
    EXPECT_EQ(game.Hear("Player/Accept"), Sounds{"Buzzer"});
    game.ExpectError("The save can't be written");
    game.Open();
    EXPECT_EQ(shown(), stored);
    EXPECT_EQ(saves.curFileIndex(), 0) << "the game's own place asks no question the next time";

    // Two steps lead to Delete, and the question that follows has to be answered with Down, since
    // its first answer is no.
    game.Press("Player/Right");
    game.Press("Player/Right");
    game.Press("Player/Accept");
    game.Press("Player/Down");
    EXPECT_EQ(game.Hear("Player/Accept"), Sounds{"Buzzer"});
    game.ExpectError("The save can't be deleted");
    EXPECT_EQ(shown(), stored);
}

TEST(SaveMenu, GoesOnBehindTheSaveWhenThatIsLoaded) {
    // The process id keeps test programs that run at the same time out of each other's folders.
    const std::string saves = testing::TempDir() + "/shrine-saves" + std::to_string(getpid());
    std::filesystem::remove_all(saves);
    {
        Shrine game(saves);
        game.Begin();
        // Turns to the shrine and uses it. The second Accept saves, which closes the menu and lets
        // the event light the lamp.
        game.Press("Player/Right");
        game.Press("Player/Accept", 1);
        ASSERT_TRUE(Shrine::IsOpen());
        EXPECT_TRUE(GameManager::Instance()->IsPaused());
        game.Press("Player/Accept", 2);
        EXPECT_FALSE(Shrine::IsOpen());
        EXPECT_TRUE(Shrine::LampBurns());
        const std::string stored = game.Stored("Savegame1.dat");
        // The save was made while the event stood at the menu, so its position in the event is
        // stored as well.
        EXPECT_NE(stored.find(R"("parsingMode":1,"parsingCommandIndex":2)"), stored.npos) << stored;
    }
    // The first game ended with the block above, so this one knows only what is in the folder.
    Shrine game(saves);
    game.game.scenes->FindFiles();
    MapLoadingManager::Instance()->OnAwake();
    game.RunSeconds(1);
    // The lamp must be dark before loading, or the check below would prove nothing.
    EXPECT_FALSE(Shrine::LampBurns());
    SaveMenuUIState::Instance()->LoadFromSaveSlot(0);
    game.RunSeconds(3);
    // The game was saved before the lamp was lit. It can only burn now if the event has gone on
    // behind the menu, and without opening it again.
    EXPECT_TRUE(Shrine::LampBurns());
    EXPECT_FALSE(Shrine::IsOpen());
    std::filesystem::remove_all(saves);
}

TEST(SaveMenu, ShowsTheNewestGameAtFirst) {
    Shrine game;
    game.Begin();
    for (int slot = 0; slot < 7; ++slot) SavegameDataManager::Instance()->SaveData(slot);
    game.RunSeconds(2);
    game.Open();
    const SaveSlotsMenu& list = *SaveMenuUIState::Instance()->saveSlotsMenu;
    // Slot 6 was written last. The list has scrolled so that its first row shows index 2, which
    // puts 6 in the fifth row. The label counts from 1 and therefore says 7.
    EXPECT_EQ(list.GetDataIndexAtElementIndex(0), 2);
    EXPECT_EQ(list.curSelectedDataIndex(), 6);
    EXPECT_EQ(SaveMenuUIState::Instance()->curSaveFileText->text, "7 / 20");
}

TEST(SaveMenu, LeavesAloneWhatAnotherCopyOfTheGameHasSaved) {
    Shrine game;
    game.Begin();
    SavegameDataManager& saves = *SavegameDataManager::Instance();
    saves.SaveData(0);
    game.RunSeconds(2);
    game.Open();
    const std::string other = R"({"gameTimer": 3661})";
    // Changes the file behind the open menu, which still shows the older save.
    game.Store("Savegame1.dat", other);
    game.Press("Player/Accept", 2);
    // The first Accept finds the change, keeps the file and only reads it in, so the player sees
    // what would be lost.
    EXPECT_TRUE(Shrine::IsOpen());
    EXPECT_EQ(game.Stored("Savegame1.dat"), other);
    EXPECT_EQ(saves.GetDataObject(0)->gameTimer, 3661);
    game.Press("Player/Accept");  // now the player knows
    game.Press("Player/Down");
    // The short time ends before the file is written, so the next line can change it once more
    // after the player has agreed.
    game.Press("Player/Accept", 0.1);
    game.Store("Savegame1.dat", "{}");  // before it was written
    game.RunSeconds(2);
    // The file is compared again when it is written, and a consent that was given for older
    // contents doesn't count for newer ones.
    EXPECT_EQ(game.Stored("Savegame1.dat"), "{}");
    game.ExpectError("Another copy of the game has saved there meanwhile");
}

TEST(SaveMenu, AsksBeforeItReplacesAnotherGame) {
    Shrine game;
    game.Begin();
    SavegameDataManager& saves = *SavegameDataManager::Instance();
    saves.SaveData(0);
    game.RunSeconds(2);
    // The new game has no place of its own yet, so slot 0 now belongs to another game. The time of
    // 77 tells the two apart.
    saves.PrepareNewGame();
    saves.curSavegameData().gameTimer = 77;
    auto played = [&] { return saves.GetDataObject(0)->gameTimer; };

    game.Open();
    // The selection starts at the first free place and not on the older game.
    EXPECT_EQ(SaveMenuUIState::Instance()->saveSlotsMenu->curSelectedDataIndex(), 1);
    game.Press("Player/Up");
    game.Press("Player/Accept");
    // The question starts on the harmless answer, so pressing Accept twice in a row replaces
    // nothing.
    EXPECT_EQ(Shrine::Selected(), "Stay");
    game.Press("Player/Accept");
    EXPECT_EQ(Shrine::Selected(), "1");
    EXPECT_LT(played(), 77);
    game.Press("Player/Accept");
    game.Press("Player/Down");
    game.Press("Player/Accept", 2);
    EXPECT_FALSE(Shrine::IsOpen());
    // The play time may have gone on a little before the save, so it is at least 77.
    EXPECT_GE(played(), 77);
    // From now on it is this game's own place.
    game.Open();
    // One press is enough now, since no question comes up for the game's own place.
    game.Press("Player/Accept", 2);
    EXPECT_FALSE(Shrine::IsOpen());
}

TEST(SaveMenu, CopiesAndDeletesOnlyWhenAsked) {
    Shrine game;
    game.Begin();
    SavegameDataManager::Instance()->SaveData(0);
    SavegameDataManager::Instance()->SaveData(2);
    game.RunSeconds(2);
    const SaveMenuUIState& screen = *SaveMenuUIState::Instance();
    using enum SaveMenuUIState::SelectionState;

    game.Open();  // at the third place
    game.Press("Player/Right");
    EXPECT_EQ(Shrine::Selected(), "Copy");
    game.Press("Player/Accept");
    EXPECT_EQ(screen.selectionState, CopySelect);
    game.Press("Player/Accept");
    EXPECT_EQ(screen.selectionState, CopySelect) << "not onto itself";
    game.Press("Player/Up");
    game.Press("Player/Accept", 1);
    // Slot 1 was empty, so the copy is made without a question.
    EXPECT_TRUE(Shrine::Exists(1));
    EXPECT_EQ(screen.selectionState, SaveLoadSelect);

    game.Press("Player/Right");
    game.Press("Player/Accept");
    game.Press("Player/Up");
    game.Press("Player/Accept");
    // This time the target holds a save, so the question comes first. Each Back then undoes one
    // level only.
    EXPECT_EQ(screen.selectionState, OverwriteModal);
    game.Press("Player/Back");
    EXPECT_EQ(screen.selectionState, CopySelect);
    game.Press("Player/Back");
    EXPECT_EQ(screen.selectionState, SaveLoadSelect);

    game.Press("Player/Right");
    game.Press("Player/Right");
    EXPECT_EQ(Shrine::Selected(), "Delete");
    game.Press("Player/Accept");
    game.Press("Player/Accept");
    EXPECT_TRUE(Shrine::Exists(0)) << "the first answer is no";
    // After a no the selection is on Delete again, so the same button can be pressed at once. Down
    // then leads to yes.
    game.Press("Player/Accept");
    game.Press("Player/Down");
    game.Press("Player/Accept");
    EXPECT_FALSE(Shrine::Exists(0));
    game.Press("Player/Back");
    EXPECT_FALSE(Shrine::IsOpen());
    EXPECT_FALSE(GameManager::Instance()->IsPaused());
}
